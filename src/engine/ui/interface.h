#pragma once

#include <vector>

#include "engine/base/single.h"
#include "engine/input/pointer.h"
#include "engine/ui/canvas_part.h"

namespace engine {

class Canvas;

/// All canvases at work: fits them to the window, draws them and finds what a touch lands on.
class Interface : public Single<Interface>, public Raycaster {
 public:
  Interface();
  ~Interface() override;

  /// Once a frame, when everything has moved: canvases follow the window, and layouts are worked out.
  void Update();
  void Draw(Painter& painter);
  void Raycast(Vec2 screenPoint, std::vector<RaycastHit>& hits) override;

 private:
  friend class Canvas;
  void Add(Canvas& canvas) { canvases.push_back(&canvas); }
  void Remove(Canvas& canvas) { std::erase(canvases, &canvas); }
  /// Those that are drawn by their own order, the first one first.
  std::vector<Canvas*> InOrder() const;
  void LanguageChanged();

  std::vector<Canvas*> canvases;
};

}  // namespace engine
