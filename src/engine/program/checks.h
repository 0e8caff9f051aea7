#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/base/single.h"

namespace engine {

/// What scripts can ask for with `expect`: whoever knows something worth checking adds it here.
class Checks : public Single<Checks> {
 public:
  using Words = std::vector<std::string>;

  Checks();
  ~Checks();

  /// `expect NAME word …` holds when the check returns nothing; else it returns what is the case instead.
  using Check = std::function<std::string(const Words& words)>;
  void Add(const std::string& name, Check check) { checks[name] = std::move(check); }
  /// `expect NAME text` holds when that is what the function returns.
  void AddValue(const std::string& name, std::function<std::string()> value);

  /// Empty when it holds.
  std::string Ask(const std::string& name, const Words& words) const;

 private:
  std::map<std::string, Check> checks;
  int logReceiver;
  std::string complaints;  ///< Warnings and errors since they were last asked for.
};

}  // namespace engine
