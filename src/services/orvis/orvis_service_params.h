#pragma once

#include <string>
#include <variant>
#include <vector>

#include "services/orvis/orvis_helper.h"

namespace Orvis {

/// One value of a parameter record with its names on both devices. An empty name means that the device has no use for
/// it; what is secret is never written out.
struct OrvisParameter {
  const char* androidKey;
  const char* iosKey;
  std::variant<std::string, bool> value;
  bool isSecret = false;
};
using OrvisParameters = std::vector<OrvisParameter>;

/// How the SDK is started. Each record says once, in `Parameters`, what it holds.
struct OrvisServiceParams {
  struct OrvisExtraOptionsiOS {
    bool ShouldResetBadge = false, AllowPushNotifications = false, OrvisNotificationCenterSupported = false;
    bool DefferedOrvisNotificationCenterStart = false;
    std::string StorePath{};
    bool DisablePaymentsCheck = false, AutomaticPaymentTracking = false;
    bool AutomaticallyShowIDFARequestAtStartup = false;

    OrvisParameters Parameters() const;
  };
  struct OrvisExtraOptionsAndroid {
    std::string PushNotificationsSenderId;
    bool LocalPushNotificationsEnabled = false;
    std::string PushIcon, PushLargeIcon, BillingType;

    OrvisParameters Parameters() const;
  };

  std::string AppId{}, AppSecret{};
  bool Debug = false, TestDevice = false, CrashReportEnabled = false, LocationTrackingEnabled = false;
  OrvisExtraOptionsiOS IOSExtraOptions{};
  OrvisExtraOptionsAndroid AndroidExtraOptions{};

  static OrvisServiceParams initWithAppId(std::string appId, std::string appSecret) {
    return {.AppId = std::move(appId), .AppSecret = std::move(appSecret)};
  }

  OrvisParameters Parameters() const;
  OrvisAndroidBundle ToBundle() const;
  Value ToDictionary() const;
  std::string ToString() const;
};

/// The other companies' SDKs that this one brings along. Only those that are named here are started.
struct OrvisExternalSDKParams {
  struct Partner {
    const char* androidKey;
    const char* iosKey;
    OrvisParameters parameters;
  };
  std::vector<Partner> partners;

  OrvisAndroidBundle ToBundle() const;
  Value ToDictionary() const;
  std::string ToString() const;
};

struct OrvisVantrellParams {
  std::string AppId;
  bool Debug = false, ForwardMetrics = false;
  operator OrvisExternalSDKParams::Partner() const;
};

struct OrvisAppsFlyerParams {
  std::string AppsFlyerDevKey, AppleAppId;
  bool Debug = false;
  operator OrvisExternalSDKParams::Partner() const;
};

}  // namespace Orvis
