#pragma once

#include <map>
#include <string>

#include "platform/java/java_classes.h"
#include "platform/orvis/local_sdk.h"

namespace Corvane {

/// Takes the place of the publisher's consent dialog, notes what it is asked, and answers when the test says so.
class ScriptedConsentDialog {
 public:
  /// Comes after the bindings of the services, which install the local dialog.
  void Install() {
    using Methods = std::map<std::string, JavaTarget::Method>;
    const auto note = [this](const std::string& what) {
      return [this, what](const JavaArguments& given) {
        asked += what + "(" + std::get<std::string>(given.back()) + ") ";
        return JavaValue();
      };
    };
    const auto listen = [this](const JavaArguments& given) {
      listener = std::get<JavaObject>(given.at(0));
      return JavaValue();
    };
    const JavaObject dialog = std::make_shared<JavaTarget>(Methods{{"setDelegate", listen},
                                                                   {"setLocalizationLanguage", note("language")},
                                                                   {"showDefaultAgreementAtActivity", note("show")}});
    JavaClasses::Get().Add(OrvisPackage + "OrvisGDPR$OrvisGDPRFactory",
                           std::make_shared<JavaTarget>(
                               Methods{{"getOrvisGDPR", [=](const JavaArguments&) { return JavaValue(dialog); }}}));
  }

  std::string asked;    ///< "language(de) show(570) "
  JavaObject listener;  ///< The game's object that hears the answers.
};

}  // namespace Corvane
