#include "engine/draw/draw_list.h"

#include <algorithm>

namespace engine {

DrawList::Piece& DrawList::PieceFor(const State& state, unsigned texture, int& picture) {
  if (!pieces.empty() && pieces.back().state == state) {
    Piece& last = pieces.back();
    picture = int(std::ranges::find(last.textures, texture) - last.textures.begin());
    if (picture < last.texturesInUse) return last;
    if (last.texturesInUse < Program::Pictures) {
      picture = last.texturesInUse++;
      last.textures[size_t(picture)] = texture;
      return last;
    }
  }
  picture = 0;
  Piece& piece = pieces.emplace_back();
  piece.state = state;
  piece.first = indices.size();
  // Places not in use hold the first texture too: what an earlier piece left there may be what is drawn into now.
  piece.textures.fill(texture);
  piece.texturesInUse = 1;
  return piece;
}

void DrawList::Clear() {
  vertices.clear();
  indices.clear();
  pieces.clear();
}

}  // namespace engine
