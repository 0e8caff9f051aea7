/*
 * Checks when a pool hands out a copy again and what becomes of copies that are destroyed or
 * outlive their pool. A copy is free while it is inactive and not held; returning it puts it back
 * under the object of the pool.
 */
#include "engine/collections/object_pool.h"

#include "support/engine_test.h"

namespace engine {
namespace {

using Pools = EngineTest;
/// Finds out in its first step what it needs to be shown.
class Bubble : public Component {
 public:
  static void Describe(Type<Bubble>&) {}
  void OnCreate() override { ready = true; }
  bool ready = false;
};

TEST_F(Pools, GiveTheSameCopiesAgain) {
  File("coin.xml", "<object name='coin'/>");
  SceneObject& widget = SceneObject::Make("widget");
  ObjectPool& pool = SceneObject::Make("pool").Add<ObjectPool>();
  pool.sample = engine->assets.Load<Template>("coin");
  SceneObject& first = pool.Get();
  EXPECT_EQ(&pool.Get(), &first) << "not taken yet";
  first.SetActive(true);
  // Held by a Ref, which turns empty when the object is destroyed; the last check relies on that.
  Ref<SceneObject> second = pool.Get();
  EXPECT_FALSE(second == &first);
  first.SetParent(&widget);
  first.Get<ObjectPool::PooledObject>()->ReturnToPool();
  EXPECT_EQ(first.Parent(), &pool.Object());
  EXPECT_EQ(&pool.Get(), &first);
  first.DestroyNow();
  EXPECT_EQ(&pool.Get(), second.Get());
  second->SetActive(true);
  // Moved out from under the pool, so that it is not destroyed together with it.
  second->SetParent(&widget);
  pool.Object().DestroyNow();
  second->Get<ObjectPool::PooledObject>()->ReturnToPool();
  Frames(1);
  EXPECT_FALSE(second) << "nobody takes it back any more";
}

TEST_F(Pools, GiveCopiesThatAreReadyAndFree) {
  engine->types.Add<Bubble>();
  File("bubble.xml", "<object name='bubble'><Bubble/></object>");
  ObjectPool& pool = SceneObject::Make("pool").Add<ObjectPool>();
  pool.sample = engine->assets.Load<Template>("bubble");
  // The second round has an inactive pool: its copies must have run OnCreate all the same, yet be
  // handed out inactive.
  for (bool open : {true, false}) {
    pool.Object().SetActive(open);
    SceneObject& copy = pool.Get();
    EXPECT_TRUE(copy.Get<Bubble>()->ready);
    EXPECT_FALSE(copy.ActiveSelf());
    EXPECT_EQ(copy.Parent(), &pool.Object());

    auto& pooled = *copy.Get<ObjectPool::PooledObject>();
    pooled.held = true;
    EXPECT_NE(&pool.Get(), &copy) << "it only is out of sight";
    pooled.ReturnToPool();
    EXPECT_EQ(&pool.Get(), &copy);
    copy.DestroyNow();
    // With the copy gone, Get gives the other one, which goes too. The next round then has to make
    // its copies anew.
    pool.Get().DestroyNow();
  }
}

}  // namespace
}  // namespace engine
