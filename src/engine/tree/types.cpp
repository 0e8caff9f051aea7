/*
 * Makes the tree component, the tree asset, the variable types and the standard tasks known to the
 * given registry. Those entered with AddAs get an explicit name.
 */
#include "engine/tree/types.h"

#include "engine/tree/behavior_tree.h"
#include "engine/tree/tasks/actions.h"
#include "engine/tree/tasks/flow.h"
#include "engine/tree/tasks/people.h"
#include "engine/tree/tree_asset.h"

namespace engine {

void RegisterTreeTypes(Types& types) {
  types.Add<BehaviorTree>();
  types.AddAs<TreeAsset>("tree");

  // These names are what content writes as the type of a variable; Variable::OfType looks them up
  // and makes an instance. A new kind of variable needs an entry of this sort to be declared in a
  // tree.
  types.AddAs<VariableOf<Ref<SceneObject>>>("object");
  types.AddAs<VariableOf<std::vector<Ref<SceneObject>>>>("objects");
  types.AddAs<VariableOf<std::string>>("text");
  types.AddAs<VariableOf<bool>>("bool");
  types.AddAs<VariableOf<int>>("int");
  types.AddAs<VariableOf<float>>("float");
  types.AddAs<VariableOf<Vec3>>("position");
  types.AddAs<VariableOf<Color>>("color");
  // Holds a Value as it is, so Content<Value> goes by the look of a text instead of a declared
  // type.
  types.AddAs<VariableOf<Value>>("any");

  types.Add<tasks::Sequence>();
  types.Add<tasks::Selector>();
  types.Add<tasks::RandomSelector>();
  types.Add<tasks::Parallel>();
  types.Add<tasks::Race>();
  types.Add<tasks::Repeat>();
  types.Add<tasks::Invert>();
  types.Add<tasks::ForceSuccess>();
  types.Add<tasks::ForceFailure>();
  types.Add<tasks::While>();

  types.Add<tasks::Wait>();
  types.Add<tasks::WaitForEvent>();
  types.Add<tasks::Compare>();
  types.Add<tasks::IsSet>();
  types.Add<tasks::Set>();
  types.Add<tasks::Call>();
  types.Add<tasks::SendEvent>();
  types.Add<tasks::SetActive>();
  types.Add<tasks::Destroy>();
  types.Add<tasks::Log>();

  types.Add<tasks::WalkTo>();
  types.Add<tasks::Perform>();
}

}  // namespace engine
