/*
 * Checks what follows an upgrade's tier: numbers, bounds, rewards, and the looks of scene objects.
 * The tests write small assets, set tiers in the records and read the result back. Values and
 * rewards change as soon as the record does, whereas objects keep their look until a reveal, a
 * preview or its clearing changes it. Tier -1 means that the upgrade is not there yet.
 */
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "upgrades/upgradeable_objects.h"
#include "upgrades/upgradeable_values.h"
#include "upgrades/upgrades_test.h"

namespace Corvane {
namespace {

using engine::SceneObject;

class Upgradeables : public UpgradesTest {
 protected:
  // Wraps the content in an object, writes it as a template and returns a copy. The running number
  // gives each content a path of its own, so that two calls in one test cannot get in each other's
  // way.
  SceneObject& Make(const std::string& content) {
    File(fmt::format("made/{}.xml", ++made), "<object name='it'>" + content + "</object>");
    return engine->assets.Load<engine::Template>(fmt::format("made/{}", made))->Copy();
  }
  /// The names of the active objects right below one.
  static std::string Shown(const SceneObject& object) {
    std::string names;
    for (const auto& child : object.Children())
      if (child->ActiveSelf()) names += child->Name() + ";";
    return names;
  }
  int made = 0;
};

TEST_F(Upgradeables, ValuesFollowTheTier) {
  File("values/speed.xml", R"(<UpgradeableFloat key="sofa" tiers="1 1.5 2"/>)");
  File("values/luck.xml", R"(<UpgradeableFloat key="sign" tiers="0.25"/>)");
  File("values/both.xml", R"(<MultiplyUpgradableFloat Parameters="values/speed values/luck"/>)");
  File("values/view.xml", R"(<UpgradeableBounds key="sofa" unavailable="9 9 1 1">
    <tiers><tier value="0 0 1 1"/><tier value="0 0 2 4"/></tiers></UpgradeableBounds>)");
  // The second parameter is there to let T be deduced; its value is not used. The asset must
  // provide a T, since the cast gives null otherwise.
  const auto value = [&]<class T>(const char* path, T) {
    return dynamic_cast<IValueProvider<T>*>(engine->assets.Load<engine::Asset>(path))->Value();
  };
  // The sofa has no tier yet. Speed names no value for that case and gives its first one, while
  // the view has one of its own.
  EXPECT_EQ(value("values/speed", 0.f), 1);
  EXPECT_EQ(value("values/view", engine::Box()).center.x, 9);
  Record("sofa").SetTier(1);
  EXPECT_EQ(value("values/speed", 0.f), 1.5f);
  EXPECT_EQ(value("values/view", engine::Box()).extents.y, 4);
  // Tier 5 lies beyond the three speeds, so the last one, 2, stays in force. The expected 2.25 is
  // the sum with luck's 0.25; the product would be 0.5.
  Record("sofa").SetTier(5);
  EXPECT_EQ(value("values/both", 0.f), 2.25f);
}

TEST_F(Upgradeables, RewardsFollowTheirUpgrades) {
  File("values/pay.xml", R"(<UpgradeableOrderRewardConfig key="sofa">
    <tiers><tier value="10 8 -4"/><tier value="20 16 8"/></tiers></UpgradeableOrderRewardConfig>)");
  File("values/more.xml", R"(<BonusOrderRewardConfig rewardConfig="@values/pay">
    <bonus><value baseValue="5" additiveMultiplier="0.5"/></bonus></BonusOrderRewardConfig>)");
  Inplaceable<Order::RewardConfig> pay;
  pay.SetReference(engine->assets.Load<engine::Asset>("values/more"));
  // The base value is added first, then the multiplier applies as 1 + 0.5, and the fraction is cut
  // off: (10 + 5) * 1.5 = 22.5 gives 22, and (-4 + 5) * 1.5 = 1.5 gives 1. At the next tier, (20 +
  // 5) * 1.5 = 37.5 gives 37.
  EXPECT_EQ(pay.Value().fast, 22);
  EXPECT_EQ(pay.Value().slow, 1);
  Record("sofa").SetTier(1);
  EXPECT_EQ(pay.Value().fast, 37);
}

TEST_F(Upgradeables, SeveralUpgradesMakeOneNumber) {
  // One step of the desk counts for two of the sofa, so each pair here has a number of its own: 1
  // and 3 make 1 + 2 * 3 = 7. If one of them is missing, the result is -1.
  const struct {
    int sofa, desk, combined;
  } cases[] = {{0, 0, 0}, {1, 0, 1}, {0, 2, 4}, {1, 3, 7}, {-1, 0, -1}};
  for (const auto& [sofa, desk, combined] : cases) {
    Record("sofa").SetTier(sofa);
    Record("desk").SetTier(desk);
    EXPECT_EQ(CombinedTier({"sofa", "desk"}), combined) << sofa << " " << desk;
  }
}

TEST_F(Upgradeables, ObjectsLookLikeTheirTier) {
  SceneObject& sofa = Make(R"(
    <UpgradeableSceneObject upgradeId="sofa" tiers="old new" unavailable="gap"/>
    <object name="gap"/><object name="old" active="false"/><object name="new"/>)");
  auto& look = *sofa.Get<UpgradeableObjectBase>();
  EXPECT_EQ(Shown(sofa), "gap;");
  Record("sofa").SetTier(0);
  EXPECT_EQ(Shown(sofa), "gap;") << "it changes when it is revealed";
  // A preview beyond the last tier shows the last one.
  look.SetPreviewTier(7);
  EXPECT_EQ(Shown(sofa), "new;");
  sofa.SetActive(false);
  // Set while the object is switched off, the preview for -1 must still be in force when it comes
  // back.
  look.SetPreviewTier(-1);
  sofa.SetActive(true);
  EXPECT_EQ(Shown(sofa), "gap;") << "a preview outlasts an activation";
  // Without a preview the look goes to the recorded tier, 0, which the object had not taken up so
  // far.
  look.ClearPreviews();
  EXPECT_EQ(Shown(sofa), "old;");
  EXPECT_EQ(look.GetCurrentTier()->Name(), "old");

  const std::string both = R"(<object name="gap"/><object name="first"/><object name="second"/>)";
  EXPECT_EQ(
      Shown(Make(R"(<MultiplyUpgradableSceneObject Keys="sign" Tiers="first second" Unavailable="gap"/>)" + both)),
      "gap;");
}

TEST_F(Upgradeables, TheJournalShowsAnyTier) {
  // The template's root has another name on purpose: the preview is listed in the card under the
  // key of its upgrade.
  File("looks/desk.xml", R"(<object name="any"><UpgradeableSceneObject upgradeId="desk" tiers="old new"/>
                              <object name="old"/><object name="new"/></object>)");
  Item("desk").shopPreview = engine->assets.Load<engine::Template>("looks/desk");
  SceneObject& card = Make("");
  SceneObject& picture = Shop().FindOrCreateShopPreview(card, "desk", 1);
  EXPECT_EQ(Shown(picture), "new;");
  // Asking again for the same key must give the same object, switched to the other tier, not a
  // second picture.
  EXPECT_EQ(&Shop().FindOrCreateShopPreview(card, "desk", 0), &picture);
  EXPECT_EQ(Shown(picture), "old;");
  Shop().FindOrCreateShopPreview(card, "sofa", 0);
  Shop().FindOrCreateShopPreview(card, "sofa", 0);
  EXPECT_EQ(Shown(card), "desk;sofa;");
}

TEST_F(Upgradeables, InstancesKeepTheirPreviews) {
  File("looks/old.xml", "<object name='old'/>");
  File("looks/new.xml", R"(<object name='new'><UpgradeableSceneObject upgradeId="sofa" tiers="plain fine"/>
                             <object name="plain"/><object name="fine"/></object>)");
  Record("sofa").SetTier(0);
  // The first and the third tier use the same template, so a change of tier does not always mean a
  // different look.
  SceneObject& sofa = Make(R"(<UpgradeableInstance upgradeId="sofa" tiers="looks/old looks/new looks/old"/>)");
  auto& look = *sofa.Get<UpgradeableInstance>();
  EXPECT_EQ(Shown(sofa), "old;");
  look.SetPreviewTier(1);
  const engine::Ref<SceneObject> second = look.Instance();
  EXPECT_EQ(Shown(*second), "fine;") << "what is inside shows the same tier";
  // Goes away from the second tier and back without a frame in between. The same instance must
  // return, not a new copy.
  look.SetPreviewTier(2);
  look.SetPreviewTier(1);
  EXPECT_EQ(look.Instance(), second.Get());
  look.ClearPreviews();
  // The frame lets the change settle. After it the sofa has a single child, yet the previewed
  // instance still exists, so it was put aside and not destroyed.
  Frames(1);
  EXPECT_EQ(sofa.Children().size(), 1u);
  EXPECT_TRUE(second);

  // Switching the sofa off and on must not add a second copy beside the first.
  sofa.SetActive(false);
  Frames(1);
  sofa.SetActive(true);
  EXPECT_EQ(Shown(sofa), "old;");
  EXPECT_EQ(sofa.Children().size(), 1u);
}

}  // namespace
}  // namespace Corvane
