/*
 * Declares what the game asks of the SDK about its player, and the Android form, which passes it
 * on to Java. The identifier and the dictionary are both drawn from getCurrentUser, so a platform
 * has to supply only that one to answer all three.
 */
#pragma once

#include "services/orvis/orvis_facade.h"
#include "services/orvis/orvis_helper.h"

namespace Orvis {

/// Who the player is, as the SDK sees it.
class OrvisUsers : public OrvisFacade<OrvisUsers> {
 public:
  struct OrvisUser {
    std::string UserId;
    int64_t LoginTime = 0, RegisterTime = 0;

    Value ToDictionary() const {
      // A list of pairs that each begin with a text becomes a JSON object, whose keys keep this
      // order.
      return {{"UserId", UserId}, {"LoginTime", LoginTime}, {"RegisterTime", RegisterTime}};
    }
  };

  virtual void setUserId(const std::string& userId) = 0;
  virtual void logoutCurrentUser() = 0;
  virtual std::string generateUserIdentifier() = 0;
  virtual OrvisUser getCurrentUser() = 0;
  virtual void sendUserJsonData(const Value& jsonData) = 0;
  virtual void markCheaterWithFailInt(int32_t failInt, int32_t trueInt, const std::string& comment) = 0;

  // Android leaves this as it is, so asking for the id alone also reads both times, and throws
  // when one of them is not valid.
  virtual std::string getCurrentUserIdentifier() { return getCurrentUser().UserId; }
  Value getCurrentUserDictionary() { return getCurrentUser().ToDictionary(); }
};

class OrvisUsersAndroid final : public OrvisUsers {
 public:
  void setUserId(const std::string& userId) override { Users().Call("setUserId", userId); }
  void logoutCurrentUser() override { Users().Call("logoutCurrentUser"); }
  std::string generateUserIdentifier() override { return Users().Call<std::string>("generateUserIdentifier"); }
  OrvisUser getCurrentUser() override;
  void sendUserJsonData(const Value& jsonData) override {
    Users().Call("sendUserJsonData", Users(), Json::Serialize(jsonData, true));
  }
  void markCheaterWithFailInt(int32_t failInt, int32_t trueInt, const std::string& comment) override {
    Users().Call("markUserAsCheater", failInt, trueInt, comment);
  }

 private:
  // Fetched anew for each call, so no Java object is kept between calls.
  static JavaObject Users() { return OrvisHelper::Class("OrvisUsers").Call<JavaObject>("instance"); }
};

}  // namespace Orvis
