#include <map>

#include "engine/system/application.h"
#include "engine/tree/behavior_tree.h"
#include "support/real_game_test.h"

namespace Corvane {
namespace {

using engine::Component;
using engine::Described;
using engine::SceneObject;

struct TypesTest : RealGameTest {
  /// Lets the copy of one that was just made do all that the engine would ask of it.
  void Use(const engine::TypeInfo& type) {
    std::unique_ptr<Described> made(type.make());
    if (dynamic_cast<Component*>(made.get())) {
      lone->Attach(std::unique_ptr<Component>(dynamic_cast<Component*>(made.release())));
      copied = lone->CopyInactive();
      Component& copy = *copied->Components().front();
      EXPECT_EQ(&copy.Description(), &type);
      copied->SetActive(true);
      copy.OnStart();
      copy.OnFrame();
      copy.OnLateFrame();
      return;
    }
    const std::unique_ptr<Described> copy = engine::CopyDescribed(*made, engine::Copier());
    EXPECT_EQ(&copy->Description(), &type);
    if (auto* asset = dynamic_cast<engine::Asset*>(copy.get())) asset->OnLoaded();
    if (auto* task = dynamic_cast<engine::Task*>(copy.get())) {
      task->ActFor(&lone->Add<engine::BehaviorTree>(), lone.Get());
      task->Run();
      task->End();
    }
  }

  engine::Ref<SceneObject> lone, copied;
};

// Most of them miss what content would have given them. They may say so, but none may bring the game down.
TEST_F(TypesTest, EveryClassCanBeMadeCopiedAndUsed) {
  EnterHotel();
  std::map<std::string, const engine::TypeInfo*> all;
  for (const auto& [name, types] : engine->types.All())
    for (const engine::TypeInfo* type : types)
      if (type->make) all[name + " " + type->name] = type;
  for (const auto& [name, type] : all) {
    lone = SceneObject::Make(name, nullptr, false);
    try {
      Use(*type);
    } catch (const std::exception&) {
    } catch (const engine::CannotGoOn& end) {
      EXPECT_NE(end.why.find(type->name), std::string::npos) << end.why;
    }
    for (const auto& object : {copied, lone})
      if (object) object->DestroyNow();
  }
  TakeComplaints();
}

}  // namespace
}  // namespace Corvane
