#include "services/orvis/authentication/orvis_authentication_networks.h"

namespace Orvis {

using Network = OrvisAuthenticationNetwork;

void OrvisAuthenticationFacebook::deleteGameRequestWithId(const std::string& requestId,
                                                          const OrvisErrorCompletion& completion) {
  const JavaObject facebook = getAndroidNativeObjectForNetwork(Network::Facebook);
  if (!facebook) return completion(NotSupported());
  facebook.Call("deleteGameRequest", requestId, ErrorProxy(completion));
}

using VK = OrvisAuthenticationVKontakte;

void VK::sendPostOnWall(const OrvisAuthenticationPost& post, const std::string& userId,
                        const OrvisErrorCompletion& completion) {
  if (!vk) return completion(NotSupported());
  const JavaObject sent = OrvisHelper::New("vk.OrvisVK$OrvisVKPostOnWall");
  sent.Call("setMessage", post.Message);
  sent.Call("setPhotoUris", OrvisHelper::engineListToAndroidList(std::array{post.LocalImageURL}, std::identity()));
  sent.Call("setFriendsOnly", false);
  if (!userId.empty()) sent.Call("setUserId", userId);
  vk.Call("postOnWall", sent, ErrorProxy(completion));
}

void VK::joinGroup(const std::string& groupId, const OrvisErrorCompletion& completion) {
  if (!vk) return completion(NotSupported());
  vk.Call("joinGroup", groupId, ErrorProxy(completion));
}

void VK::leaveGroup(const std::string& groupId, const OrvisErrorCompletion& completion) {
  if (!vk) return completion(NotSupported());
  vk.Call("leaveGroup", groupId, ErrorProxy(completion));
}

void VK::isGroupMember(const std::string& groupId, const FlagCompletion& completion) {
  if (!vk) return completion(false, NotSupported());
  vk.Call("isGroupMember", groupId,
          AnswerProxy([=](const auto& given) { completion(JavaValueAs<bool>(given.at(0), "onSuccess"), {}); },
                      [=](const OrvisError& error) { completion(false, error); }));
}

}  // namespace Orvis
