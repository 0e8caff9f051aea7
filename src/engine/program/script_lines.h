#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/base/single.h"
#include "engine/time/routine.h"

namespace engine {

/// Lines that the game adds to those which every script may have: `NAME word …`.
class ScriptLines : public Single<ScriptLines> {
 public:
  using Words = std::vector<std::string>;
  /// The script goes on when the routine has ended. What it throws ends the run.
  using Line = std::function<Routine(Words words)>;

  void Add(const std::string& name, Line line) { lines[name] = std::move(line); }
  /// Null when there is none of that name.
  const Line* Find(const std::string& name) const {
    auto found = lines.find(name);
    return found == lines.end() ? nullptr : &found->second;
  }

 private:
  std::map<std::string, Line> lines;
};

}  // namespace engine
