/*
 * Marks the device as a tester's by wrapping the lookup of terms, and finds the name to greet the
 * tester by.
 */
#include "configuration/tester.h"

#include "engine/system/application.h"
#include "engine/text/localization.h"
#include "values/game_answers.h"

namespace Corvane {

static std::string namedTester;

static std::string TermOfDevice() { return "Cheaters/" + engine::Application::Get().DeviceId(); }

void CountAsTester(const std::string& name) {
  namedTester = name;
  auto& terms = GameAnswers::Get().termsOfCategory;
  // Keeps the earlier lookup inside the new one, so other categories answer as before and the
  // device's term is merely added.
  terms = [others = terms](const std::string& category) {
    auto all = others(category);
    if (category == "Cheaters") all.push_back(TermOfDevice());
    return all;
  };
}

std::string TesterName() {
  if (!namedTester.empty()) return namedTester;
  return engine::Localization::Get().Translate(TermOfDevice()).value_or("Tester");
}

}  // namespace Corvane
