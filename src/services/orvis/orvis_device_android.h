/*
 * Answers device questions on Android by calling the SDK's Java device object, which is looked up
 * anew for each call instead of being kept. Text answers pass through one helper that turns Java
 * objects into strings.
 */
#pragma once

#include "services/orvis/orvis_device.h"
#include "services/orvis/orvis_helper.h"

namespace Orvis {

class OrvisDeviceAndroid final : public OrvisDevice {
 public:
  std::string GetCountry() override { return Text("getCountry"); }
  std::string GetModel() override { return Text("getModel"); }
  void getOpenUDID(OrvisCompletion<std::string> onOpenUDIDReceived) override;
  std::string getPlatform() override { return "Android"; }
  bool isDeviceJailbroken() override { return false; }
  void openSystemSettingsOfApplication() override { Device().Call("openSystemSettingsOfApplication"); }

 private:
  static JavaObject Device() { return OrvisHelper::Class("OrvisDevice").Call<JavaObject>("instance"); }
  static std::string Text(const char* method) {
    // Both a null object and a null text end up as an empty string, so callers can't tell them
    // from an empty answer.
    return OrvisHelper::androidToStringMethod(Device().Call<JavaObject>(method)).value_or("");
  }
};

}  // namespace Orvis
