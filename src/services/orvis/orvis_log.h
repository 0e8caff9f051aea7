/*
 * Passes log lines to the Java class OrvisLog under a shared tag, and on Android drops those about
 * payments.
 */
#pragma once

#include "services/orvis/orvis_facade.h"
#include "services/orvis/orvis_helper.h"

namespace Orvis {

/// The SDK's own log.
class OrvisLog : public OrvisFacade<OrvisLog> {
 public:
  static constexpr const char* Tag = "ORV_Hotel ";

  virtual void addLog(const std::string& msg) = 0;
  virtual void addPaymentLog(const std::string& msg) = 0;
};

class OrvisLogAndroid final : public OrvisLog {
 public:
  // The tag ends in a space, so "start" arrives as "ORV_Hotel start".
  void addLog(const std::string& msg) override { log.Call("vp", Tag + msg); }
  void addPaymentLog(const std::string&) override {}

 private:
  JavaObject log = OrvisHelper::Class("OrvisLog");
};

}  // namespace Orvis
