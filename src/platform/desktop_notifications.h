#pragma once

#include <chrono>
#include <functional>
#include <map>
#include <string>

struct DBusConnection;
struct DBusMessage;

namespace Corvane {

/// Shows messages on the player's desktop, through the service that the session bus names for it. Without a bus or
/// such a service nothing is shown. Everything belongs to the thread that made it.
class DesktopNotifications {
 public:
  using Clicked = std::function<void()>;

  explicit DesktopNotifications(std::string program);
  ~DesktopNotifications();
  DesktopNotifications(const DesktopNotifications&) = delete;

  /// The service has answered.
  bool Available() const { return available; }
  void Show(const std::string& title, const std::string& text, Clicked clicked);
  /// Hears what the service has to say; takes up to that long.
  void Listen(std::chrono::milliseconds longest);

 private:
  void Read(DBusMessage* message);
  void ReadCapabilities(DBusMessage* reply);

  const std::string program;
  DBusConnection* bus = nullptr;
  bool available = false;
  bool markup = false;  ///< Texts may hold marks like those of a web page.
  uint32_t capabilitiesAsked = 0;
  std::map<uint32_t, Clicked> asked;  ///< By the number of the message.
  std::map<uint32_t, Clicked> shown;  ///< By the service's own number. The player may come back to one hours later.
};

}  // namespace Corvane
