#pragma once

#include <memory>
#include <vector>

#include "engine/describe/assets.h"
#include "engine/tree/task.h"
#include "engine/tree/variable.h"

namespace engine {

/// A behaviour in a file of its own, for any object that follows it:
///
///     <tree>
///       <variable name="seat" type="object"/>
///       <Wait seconds="1"/>
///       <GoTo target="$seat"/>
///     </tree>
///
/// Its tasks are done one after the other, as in a `Sequence`. Each `BehaviorTree` works with copies of them.
class TreeAsset : public Asset {
 public:
  struct Declaration {
    std::shared_ptr<Variable> variable;  ///< With its first value.
    bool global = false;                 ///< Stands for the global variable of that name.
  };
  using Declarations = std::vector<Declaration>;

  static void Describe(Type<TreeAsset>& type);

  /// Declares the variables anew, also those that are there already; only global ones keep their value.
  void DeclareIn(VariableTable& variables) const;
  const TaskList& Tasks() const { return tasks; }

 private:
  Declarations declarations;
  TaskList tasks;
};

template <>
struct Content<TreeAsset::Declarations> {
  /// One declaration; the others stand beside it.
  static void Element(TreeAsset::Declarations& all, const ContentPlace& place);
};

}  // namespace engine
