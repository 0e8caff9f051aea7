#pragma once

#include <filesystem>
#include <memory>
#include <string>

#include "platform/behaviour.h"

namespace Corvane {

/// The maker's backend for one machine: it keeps what players decided about the policy, gives them their user ids and
/// stores their saves. It listens on the loopback address only.
class Backend {
 public:
  struct Settings {
    std::filesystem::path data;  ///< Everything is kept in this folder.
    std::string key;             ///< Goes into the check value of every request.
    int port = 0;                ///< 0 lets the system choose.
    bool control = false;        ///< Offers /control, by which tests make it misbehave and look at its journal.
  };

  explicit Backend(Settings settings);
  ~Backend();

  /// 0 when the port could not be had.
  int Port() const;
  void Behave(Behaviour behaviour);
  /// Answers requests until `Stop` is called from another thread.
  void Serve();
  /// Waits for the end of `Serve`, also when that has yet to begin.
  void Stop();

 private:
  struct Rooms;
  std::unique_ptr<Rooms> rooms;
};

}  // namespace Corvane
