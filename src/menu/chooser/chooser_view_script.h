#pragma once

#include <functional>
#include <string>

#include "engine/base/ordered_map.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "windows/elements/pretty_timer_with_letters.h"

namespace Corvane {

class ConfigurableCoinAssetProvider;
struct Income_TimerChange;
struct LocationInfo;

/// A hotel in the chooser: how far the player has come in it, what it has earned meanwhile, or why it is closed. A tap
/// leads there.
class ChooserViewScript : public engine::Component {
 public:
  static void Describe(engine::Type<ChooserViewScript>& type);

  enum class HeaderType { None, Orange, Violet };
  enum class BackType { Blue, Green };
  enum class FrameType { Green, Gray, White };

  void Init(int region, int location, const LocationInfo& info, const engine::Sprite* picture);
  /// For a hotel that is still to come.
  void Init(const engine::Sprite* picture);

  /// The player takes what the hotel has earned; it flies from the object.
  std::function<void(const engine::SceneObject& source, int region, int location)> onIncomeClick;

 private:
  void SetHeader(HeaderType type);
  void SetFrame(FrameType type);
  void ShowCoins();
  void OnClick();
  void GetIncome();
  void OnTimer(const Income_TimerChange& event);

  engine::Ref<engine::Button> btn;
  engine::Ref<engine::Image> locImg;
  engine::Ref<engine::Text> hotelProgress;
  engine::Ref<engine::SceneObject> completeCheck, lockedTint;
  engine::Ref<engine::Image> incomeReadyCoinImage, incomeNotReadyCoinImage;
  ConfigurableCoinAssetProvider* coinAssetProvider = nullptr;
  engine::OrderedMap<HeaderType, engine::Ref<engine::SceneObject>> headers;
  engine::OrderedMap<BackType, const engine::Sprite*> backs;
  engine::OrderedMap<FrameType, engine::Ref<engine::SceneObject>> frames;
  std::vector<engine::Ref<engine::Text>> Titles;
  engine::Ref<engine::Text> note;
  engine::Ref<PrettyTimerWithLetters> timer;
  engine::Ref<engine::SceneObject> timerBack;
  engine::Ref<engine::Button> incomeButton;
  engine::Ref<engine::SceneObject> incomeButtonFlyResourcePoint, incomeFrameGlow;

  int regionNumber = 0, hotelNumber = 0;
  std::string LocationName;  ///< Empty for one that is still to come.
};

}  // namespace Corvane
