#pragma once

#include <string>
#include <vector>

#include "boosters/booster_name.h"
#include "engine/animation/animator.h"
#include "engine/animation/curve.h"
#include "engine/animation/rig_player.h"
#include "engine/base/ordered_map.h"
#include "engine/draw/particle_system.h"
#include "engine/time/routine.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Corvane {

class TooltipSummoner;
struct Tutor_TokensActivateToken;

/// One reward that has come out of a chest. Tokens are counted into a bar, and a full bar becomes a booster.
class ChestRewardPlaceHolder : public engine::Component {
 public:
  /// How the tokens of one booster look.
  struct TokenSettings {
    static void Describe(engine::Type<TokenSettings>& type);

    std::string skinName;
    std::shared_ptr<const engine::Sprite> barImage;
    engine::Color textOutline;
    std::vector<engine::Color> effectsColors;  ///< One for each effect.
  };
  static void Describe(engine::Type<ChestRewardPlaceHolder>& type);

  void SetIcon(std::shared_ptr<const engine::Sprite> sprite);
  void SetTooltip(const std::string& term, engine::TermParameters& parameters);
  /// The text as it stands.
  void SetCount(const std::string& text) { counter->SetText(text); }
  void SetCount(const std::string& term, engine::TermParameters& parameters);
  /// Shows something else in place of the icon, if there is anything for that key.
  engine::SceneObject* TryActivateAlterGraphic(const std::string& key);

  void SetToken(BoosterName booster, int amount);
  void HideToken();
  void FlipToken() { animator->SetTrigger("TokenFlip"); }
  /// Counts the new tokens into the bar.
  engine::Routine TokenCountCoro(float counterDuration);
  bool IsToken() const { return isToken; }
  /// A full bar waits until the tutorial has explained it.
  void SetWaitActivationUntilTutorEvent(bool value);

  bool isSuperStaffToken = false;
  engine::Ref<engine::Image> tokensBar;
  engine::Ref<engine::SceneObject> FLY;  ///< The part that comes out of the chest.

  void OnDeactivate() override;

 private:
  /// In place of the tokens that have become it.
  void ShowBooster();
  void SetTokenBarCount(int value, float seconds, float counted);
  void ActivateTutorToken(const Tutor_TokensActivateToken&) { SetWaitActivationUntilTutorEvent(false); }

  engine::Ref<engine::Image> icon;
  engine::Ref<engine::Text> counter;
  engine::Ref<engine::SceneObject> tokenPart;
  engine::Ref<engine::Text> tokenCounter;  ///< How many are still to be counted in.
  engine::Ref<engine::RigPlayer> tokenSkeleton;
  engine::Ref<engine::SceneObject> barSparking;  ///< Rides the end of the bar.
  std::vector<engine::Ref<engine::ParticleSystem>> effectsParticles;
  engine::Curve animationCurve;  ///< How fast they are counted, from 0 to 1.
  engine::OrderedMap<BoosterName, TokenSettings> tokenSettings;
  engine::OrderedMap<std::string, engine::Ref<engine::SceneObject>> alterGraphics;
  engine::Ref<engine::Animator> animator;

  engine::Ref<engine::SceneObject> activatedAlterGraphic;
  engine::Ref<engine::Text> tokenBarText;
  bool isToken = false;
  bool waitActivationUntilTutorEvent = false;
  BoosterName forBooster = BoosterName::SuperStaff;  ///< What the tokens are for.
  int tokensVal = 0;
  int startTokens = 0;      ///< What the player had before.
  int tokensToBooster = 1;  ///< So many fill the bar.
};

}  // namespace Corvane
