/*
 * Loads small scenes made up in memory and checks what a LoadingModel reports on the way. The
 * model does not move by itself: Step runs one engine frame and then Upd, and the fixture's two
 * handlers collect the progress values and count the ends.
 */
#include "windows/loading/loading_model.h"

#include "support/engine_test.h"
#include "windows/loading/scenes_loading_controller.h"

namespace Corvane {
namespace {

class Loading : public engine::EngineTest {
 protected:
  Loading() {
    File("scenes/Hotel.xml", "<scene><object name='desk'/></scene>");
    model.OnProgressChanged.Add(this, &Loading::OnProgress);
    model.OnLoadingFinished.Add(this, &Loading::OnFinished);
  }
  void OnProgress() { progress.push_back(model.LoadingProgress()); }
  void OnFinished() { ++finished; }
  void Step(int frames) {
    while (frames-- > 0) {
      Frames(1);
      model.Upd();
    }
  }

  LoadingModel model;
  std::vector<float> progress;
  int finished = 0;
};

TEST_F(Loading, ActivatesTheSceneWhenItIsThere) {
  model.SetLerpProgress(false);
  model.LoadScene("Hotel", false);
  Step(4);
  // Four steps give three values, so a step that changes nothing is not reported.
  EXPECT_EQ(progress, (std::vector<float>{0, 0.9f, 1}));
  EXPECT_EQ(finished, 1);
  EXPECT_NE(engine->scenes.FindObject("desk"), nullptr);
}

TEST_F(Loading, SmoothsTheWayUpOnly) {
  model.SetLerpProgress(true);
  model.LoadScene("Hotel", true);
  // Enough frames for the smoothed value to reach exactly 1.
  Step(30);
  EXPECT_TRUE(std::ranges::is_sorted(progress));
  EXPECT_GT(progress.size(), 2u);
  EXPECT_EQ(progress.back(), 1);
  EXPECT_EQ(finished, 1);
  model.LoadScene("Hotel", true);
  // No frame runs after LoadScene here, so a smoothed fall from 1 to 0 would show.
  EXPECT_EQ(model.LoadingProgress(), 0) << "back to the start at once";
}

TEST_F(Loading, TellsOfASceneThatIsNotThere) {
  model.SetLerpProgress(false);
  model.LoadScene("Nowhere", true);
  Step(3);
  // A failed load counts as finished too, so whoever waits for the end is not left waiting.
  EXPECT_EQ(finished, 1);
  EXPECT_TRUE(model.Failed());
  EXPECT_EQ(TakeComplaints(), "there is no scene \"Nowhere\"\n");
  model.LoadScene("Hotel", true);
  Step(4);
  // Failed belongs to the latest load: the good one clears it.
  EXPECT_FALSE(model.Failed());
}

TEST_F(Loading, KnowsHowEachSceneIsLoaded) {
  SceneLoadingParams game = ScenesLoadingController::TemplateOf("GameScene");
  EXPECT_FALSE(game.ModeFlags & AutoHideLoading);
  EXPECT_TRUE(game.ModeFlags & AutoShowLoading);
  EXPECT_FLOAT_EQ(game.ProgressDisplayThreshold, 0.65f);
  // Names are matched by case, and an unmatched name still yields parameters.
  EXPECT_FALSE(ScenesLoadingController::TemplateOf("gamescene").AllowActivation);
}

}  // namespace
}  // namespace Corvane
