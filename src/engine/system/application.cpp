/*
 * Settles where a run keeps its files and answers for the device: its number, language, network,
 * browser and clipboard. The constructor fixes both folders and throws unless the data folder can
 * be used; DeviceId later reads and writes there. A language or reachability that was set goes
 * before what the system reports. Under a simulated clock the network, the browser and the
 * system's clipboard are left alone.
 */
#include "engine/system/application.h"

#include <SDL.h>
#include <unistd.h>

#include <fstream>
#include <random>
#include <stdexcept>

#include "engine/base/log.h"
#include "engine/system/atomic_file.h"
#include "engine/system/http.h"
#include "engine/system/main_thread.h"
#include "engine/time/clock.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

constexpr double SecondsBetweenLooks = 1;
constexpr std::string_view MobileInterfaces[] = {"wwan", "ppp", "rmnet"};

// An unset and an empty variable count alike. With HOME as "/home/me" and no XDG_DATA_HOME,
// "com.maker.game" gives "/home/me/.local/share/com.maker.game"; without either, the path starts
// at the current folder.
fs::path UsualDataFolder(const std::string& identifier) {
  if (const char* base = std::getenv("XDG_DATA_HOME"); base && *base) return fs::path(base) / identifier;
  const char* home = std::getenv("HOME");
  return fs::path(home && *home ? home : ".") / ".local/share" / identifier;
}

std::string MakeDeviceId() {
  std::random_device chance;
  return fmt::format("{:08x}{:08x}{:08x}{:08x}", chance(), chance(), chance(), chance());
}

Reachability KindOf(std::string_view interface) {
  // Prefixes are compared because the system numbers its interfaces: "wwan0" is Mobile, while
  // "eth0" matches none and is Lan.
  const bool mobile = std::ranges::any_of(MobileInterfaces, [&](auto prefix) { return interface.starts_with(prefix); });
  return mobile ? Reachability::Mobile : Reachability::Lan;
}

/// The device is connected when the system knows a way to just any address.
Reachability LookAtRoutes() {
  // The order None, Mobile, Lan in the enum matters: std::max picks the better way by it.
  Reachability best = Reachability::None;
  std::string interface, target, prefix, line;
  // Reading the rest of the line brings the next round to a new interface name. The heading line
  // does no harm, since its second word is not the target looked for.
  for (std::ifstream routes("/proc/net/route"); routes >> interface >> target && std::getline(routes, line);)
    if (target == "00000000") best = std::max(best, KindOf(interface));
  for (std::ifstream routes("/proc/net/ipv6_route"); routes >> target >> prefix && std::getline(routes, line);) {
    interface = line.substr(line.find_last_of(' ') + 1);
    // The loopback interface can carry such a route too, though it leads nowhere outside.
    if (target == std::string(32, '0') && prefix == "00" && interface != "lo") best = std::max(best, KindOf(interface));
  }
  return best;
}

}  // namespace

Application::Application(Identity identity, fs::path data, fs::path cloud)
    : identity(std::move(identity)), data(std::move(data)), cloud(std::move(cloud)) {
  std::error_code error;
  // The cloud folder comes first, while an empty `data` still tells that none was named. Then it
  // becomes a neighbour such as "com.maker.game.cloud"; otherwise it lies within `data`.
  if (this->cloud.empty())
    this->cloud = this->data.empty() ? UsualDataFolder(this->identity.identifier + ".cloud") : this->data / "cloud";
  if (this->data.empty()) this->data = UsualDataFolder(this->identity.identifier);
  fs::create_directories(this->data, error);
  // A folder that exists already is no error to create_directories, so its permissions are asked
  // for separately.
  if (!error && ::access(this->data.c_str(), R_OK | W_OK | X_OK) < 0) error.assign(errno, std::generic_category());
  if (error)
    throw std::runtime_error(fmt::format("nothing can be kept in {}: {}.", this->data.string(), error.message()));
}

const std::string& Application::DeviceId() {
  if (!deviceId.empty()) return deviceId;
  const fs::path file = data / "device";
  std::ifstream(file) >> deviceId;
  if (deviceId.empty()) {
    deviceId = MakeDeviceId();
    Guarded([&] { ReplaceFile(file, deviceId + '\n'); }, [] { return "while the device got its number"; });
  }
  return deviceId;
}

std::string Application::Language() const {
  if (language) return *language;
  std::string tag = "en";
  SDL_Locale* locales = SDL_GetPreferredLocales();
  if (locales && locales->language) {
    tag = locales->language;
    if (locales->country) tag += std::string("-") + locales->country;
  }
  SDL_free(locales);
  return tag;
}

Reachability Application::Reachability() {
  if (reachability) return *reachability;
  const Clock& clock = Clock::Get();
  if (clock.Simulated()) return Reachability::Lan;
  // `nextLook` begins at 0, and between looks the last answer is given again, so frequent callers
  // do not read the route tables each time.
  if (clock.RealTime() >= nextLook) {
    seenReachability = LookAtRoutes();
    nextLook = clock.RealTime() + SecondsBetweenLooks;
  }
  return seenReachability;
}

bool Application::OpenAddress(const std::string& address) {
  if (!IsWebAddress(address)) {
    Log::Warning("The address \"{}\" was not opened, since it is no web page.", address);
    return false;
  }
  openedAddress = address;
  if (Clock::Get().Simulated() || SDL_OpenURL(address.c_str()) == 0) return true;
  Log::Warning("No browser could be started for {}.", address);
  return false;
}

std::string Application::Clipboard() const {
  if (Clock::Get().Simulated()) return clipboard;
  const std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
  return text ? text.get() : "";
}

void Application::SetClipboard(const std::string& text) {
  clipboard = text;
  if (!Clock::Get().Simulated()) SDL_SetClipboardText(text.c_str());
}

bool Application::RequestAdvertisingId(std::function<void(const AdvertisingId&)> answer) const {
  // The id is copied into the posted call, so a later SetAdvertisingId does not change this
  // answer.
  if (advertisingId) MainThread::Post([answer = std::move(answer), id = *advertisingId] { answer(id); });
  return advertisingId.has_value();
}

}  // namespace engine
