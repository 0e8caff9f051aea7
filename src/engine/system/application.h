#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <string>

#include "engine/base/single.h"

namespace engine {

/// Thrown where the run cannot go on. It is no std::exception, so that nothing on the way out takes it for a mistake of
/// one object; the program ends with these words for the player.
struct CannotGoOn {
  std::string why;
};

/// How the device reaches the internet.
enum class Reachability { None, Mobile, Lan };

/// The program as a whole and the device that it runs on.
class Application : public Single<Application> {
 public:
  struct Identity {
    std::string identifier;  ///< Such as "com.maker.game".
    std::string name;
    std::string version;
  };

  /// An empty `data` is the usual place for the identifier. Throws when the folder cannot be read and written, since
  /// all that is played would be lost. An empty `cloud` is the usual place, too, or lies within the `data` that is
  /// named.
  explicit Application(Identity identity, std::filesystem::path data = {}, std::filesystem::path cloud = {});

  const std::string& Identifier() const { return identity.identifier; }
  const std::string& Name() const { return identity.name; }
  const std::string& Version() const { return identity.version; }

  const std::filesystem::path& DataFolder() const { return data; }  ///< All that this player's run keeps; it exists.
  /// What players keep outside of their own folders, so that several of them reach it. It may still have to be made.
  const std::filesystem::path& CloudFolder() const { return cloud; }

  /// Made once for each data folder and the same ever after.
  const std::string& DeviceId();
  void SetDeviceId(std::string id) { deviceId = std::move(id); }

  /// The system's language, such as "de" or "pt-BR"; "en" when it names none.
  std::string Language() const;
  void SetLanguage(std::string tag) { language = std::move(tag); }

  /// A run with fixed steps counts as connected unless it is told otherwise.
  engine::Reachability Reachability();
  void SetReachability(std::optional<engine::Reachability> value) { reachability = value; }

  /// Shows a web address in the player's browser; anything but http and https is refused. A run with fixed steps only
  /// remembers it.
  bool OpenAddress(const std::string& address);
  const std::string& OpenedAddress() const { return openedAddress; }

  /// What was copied last, here or in another program. A run with fixed steps has a clipboard of its own.
  std::string Clipboard() const;
  void SetClipboard(const std::string& text);

  /// What the device tells advertisers about the player.
  struct AdvertisingId {
    std::string id;
    bool trackingEnabled = true;
    std::string error{};
  };
  /// False when the device has none, as computers do; else `answer` is called in a later frame.
  bool RequestAdvertisingId(std::function<void(const AdvertisingId&)> answer) const;
  void SetAdvertisingId(std::optional<AdvertisingId> value) { advertisingId = std::move(value); }

  /// The run ends after this frame.
  void Quit() { quitting = true; }
  bool Quitting() const { return quitting; }

 private:
  Identity identity;
  std::filesystem::path data, cloud;
  std::string deviceId, openedAddress, clipboard;
  std::optional<std::string> language;
  std::optional<engine::Reachability> reachability;
  std::optional<AdvertisingId> advertisingId;
  engine::Reachability seenReachability = engine::Reachability::None;
  double nextLook = 0;
  bool quitting = false;
};

}  // namespace engine
