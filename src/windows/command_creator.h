#pragma once

#include <functional>

namespace Corvane {

/// What the back key does; empty for nothing.
using BackCommand = std::function<void()>;

/// Decides anew at each press what the back key means for a window or an overlay.
class ICommandCreator {
 public:
  virtual ~ICommandCreator() = default;
  virtual BackCommand CreateCommand() = 0;
};

class ICommandCreatorHolder {
 public:
  virtual ~ICommandCreatorHolder() = default;
  virtual ICommandCreator* CommandCreator() = 0;
};

}  // namespace Corvane
