#pragma once

#include <map>
#include <string>

#include "engine/collections/object_pool.h"

namespace Corvane {

struct Upgrades_TimerChange;
struct Upgrades_UpgradeDelivered;

/// Lists what is being delivered in the menu, and when it comes. A tap on a line opens the journal there.
class StatusBar : public engine::Component {
 public:
  static void Describe(engine::Type<StatusBar>& type);

  void OnCreate() override;

 private:
  struct Row {
    engine::Ref<engine::SceneObject> object;
    int64_t seconds = -1;  ///< Those that are written.
  };

  void OnTimer(const Upgrades_TimerChange& event);
  void OnDelivered(const Upgrades_UpgradeDelivered& event);
  Row& RowOf(const std::string& upgrade);

  engine::Ref<engine::SceneObject> content;
  engine::Ref<engine::ObjectPool> pool;
  std::map<std::string, Row> statused;
};

}  // namespace Corvane
