#include "configuration/general_configs.h"

#include <algorithm>

#include "engine/system/application.h"
#include "values/game_answers.h"

namespace Corvane {

bool GeneralConfigs::IsCheater() {
  Cheaters = GameAnswers::Get().termsOfCategory("Cheaters");  // They may be others by now.
  return std::ranges::count(Cheaters, "Cheaters/" + engine::Application::Get().DeviceId()) > 0;
}

}  // namespace Corvane
