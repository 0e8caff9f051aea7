#include "services/orvis/authentication/orvis_authentication_ios.h"

#include "services/orvis/authentication/orvis_authentication_networks.h"
#include "services/orvis/authentication/orvis_avatar.h"

namespace Orvis::iOS {

using Login = OrvisAuthenticationBaseClassiOS;

static OrvisAuthentication* ProviderOf(OrvisAuthenticationNetwork network) {
  using enum OrvisAuthenticationNetwork;
  switch (network) {
    case Facebook:
      return &OrvisAuthenticationFacebook::getInstance();
    case VKontakte:
      return &OrvisAuthenticationVKontakte::getInstance();
    case AppleGameCenter:
      return &OrvisAuthenticationAppleGameCenter::getInstance();
    case SignInWithApple:
      return &OrvisAuthenticationSignInWithApple::getInstance();
    case Amazon:
      return &OrvisAuthenticationAmazon::getInstance();
    case Playdeck:
      return &OrvisAuthenticationPlaydeck::getInstance();
    default:
      return nullptr;
  }
}

void Login::SetDelegate(DelegatePointer delegate) {
  listener.Set(std::move(delegate));
  const auto loggedOut = [listener = listener, network = network](const IosArguments&) {
    listener.Hear([network](const DelegatePointer& delegate) {
      delegate->onAuthenticationProviderDidLogoutUser(ProviderOf(network));
    });
    return IosValue();
  };
  native.functions.Call("delegateNativeSetter", IosHandle(), native.nativeObject, loggedOut);
}

void Login::loginWithScopes(const OrvisAuthenticationScopes& requestedScopes, const CredentialCompletion& completion) {
  native.Ask("loginWithScopesNative", completion,
             TextOf(RecordField<OrvisAuthenticationScopes>::Write(requestedScopes)));
}

std::optional<OrvisAuthenticationAccessToken> Login::getAuthInfo() {
  return OrvisAuthenticationAccessToken::objectFromDictionary(
      Json::Deserialize(native.functions.Call<IosText>("getAuthInfoNative", native.nativeObject)));
}

/// The SDK answers with the path of a file.
static IosHandle PendingAvatar(const OrvisAuthenticationSocialNetwork::PictureCompletion& completion) {
  return Pending(std::function([completion](const std::string& file, const MaybeError& error) {
    completion(OrvisAvatar::Take(file).picture, error);
  }));
}

void OrvisAuthenticationSocialBaseiOS::getAvatarForPlayerWithId(const std::string& playerId,
                                                                OrvisAuthenticationPhotoSize size,
                                                                const PictureCompletion& completion) {
  native.functions.Call("getAvatarForPlayerWithIdNative", PendingAvatar(completion), native.nativeObject, playerId,
                        size, Answer);
}

void OrvisAuthenticationGamesBaseiOS::getAvatarForPlayerWithId(const std::string& playerId,
                                                               OrvisAuthenticationPhotoSize size,
                                                               const PictureCompletion& completion) {
  native.functions.Call("getAvatarForPlayerWithIdNative", PendingAvatar(completion), playerId, size, Answer);
}

}  // namespace Orvis::iOS
