/*
 * Follows the copies of one ObjectPool as they are taken, returned and destroyed, up to the end of
 * the pool itself. A copy counts as taken once it is active, so Get may hand out the same one
 * until then.
 */
#include "core/collections/object_pool.h"

#include "support/engine_test.h"

namespace Corvane {
namespace {

using Pools = engine::EngineTest;
using engine::Ref;
using engine::SceneObject;

TEST_F(Pools, GiveTheSameCopiesAgain) {
  File("coin.xml", "<object name='coin'/>");
  SceneObject& widget = SceneObject::Make("widget");
  ObjectPool& pool = SceneObject::Make("pool").Add<ObjectPool>();
  pool.sample = engine->assets.Load<engine::Template>("coin");
  SceneObject& first = pool.Get();
  EXPECT_EQ(&pool.Get(), &first) << "not taken yet";
  first.SetActive(true);
  Ref<SceneObject> second = pool.Get();
  EXPECT_FALSE(second == &first);
  first.SetParent(&widget);
  first.Get<ObjectPool::PooledObject>()->ReturnToPool();
  EXPECT_EQ(first.Parent(), &pool.Object());
  EXPECT_EQ(&pool.Get(), &first);
  // A free copy that is destroyed must be forgotten, so Get moves on to the second, which was
  // never activated.
  first.DestroyNow();
  EXPECT_EQ(&pool.Get(), second.Get());
  second->SetActive(true);
  second->SetParent(&widget);
  pool.Object().DestroyNow();
  second->Get<ObjectPool::PooledObject>()->ReturnToPool();
  // The copy is gone after a frame, and the Ref then turns false.
  Frames(1);
  EXPECT_FALSE(second) << "nobody takes it back any more";
}

}  // namespace
}  // namespace Corvane
