#pragma once

#include <atomic>
#include <functional>
#include <memory>

#include "services/orvis/orvis_helper.h"

namespace Orvis {

/// Who hears of the SDK's events: a pointer or a function. An event counts only for one who is there both when it comes
/// and when the main thread takes it up.
template <class T>
class Listener {
 public:
  void Set(T listener) {
    place->isSet = bool(listener);
    place->listener = std::move(listener);
  }
  const T& Get() const { return place->listener; }

  /// `tell` is given the listener.
  template <class Tell>
  void Hear(Tell tell) const {
    if (place->isSet)
      OrvisDoOnMainThread::Execute([place = place, tell = std::move(tell)] {
        if (place->listener) std::invoke(tell, place->listener);
      });
  }

 private:
  struct Place {
    std::atomic<bool> isSet = false;
    T listener{};  ///< Used on the main thread alone.
  };
  std::shared_ptr<Place> place = std::make_shared<Place>();
};

}  // namespace Orvis
