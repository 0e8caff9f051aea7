#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/animation/rig_player.h"
#include "engine/ui/text.h"

namespace Corvane {

class Order;
struct Level_Reset;

/// A sign with a number, such as what a deed would bring just now. It plays its clip when that changes, or the one
/// called "less" when it falls.
class WorthSign : public engine::Component {
 public:
  static void Describe(engine::Type<WorthSign>& type) {
    type.Field("number", &WorthSign::number).Field("people", &WorthSign::people);
  }

  /// Nothing is seen of it for 0. One of the people is shown for each who brings that.
  void Show(int value, int count = 0);

 private:
  engine::Ref<engine::Text> number;
  engine::Ref<engine::SceneObject> people;
  int shown = 0;
};

/// Lets those whom one deed serves pay more, the more they are. Its sign tells what all who wait would pay, so that one
/// may wait for somebody else.
class Company : public engine::Component {
 public:
  static void Describe(engine::Type<Company>& type);

  /// The deed is done anew.
  void Begin();
  /// The guest is the next one to pay for it. They pay one after another, so it may have to wait a moment.
  bool Serve(engine::Ref<engine::SceneObject> guest);
  /// What that one has to share with others to be in their company.
  std::string Look(const engine::RigPlayer* guest) const;
  /// A picture is still on the way to its place.
  bool IsShowing() const;

  void OnFrame() override;

 private:
  struct Served {
    std::string look;  ///< What they share.
    engine::Ref<engine::RigPlayer> figure;
    std::shared_ptr<Order> order;  ///< Soon they may wish for something else.
  };

  /// What so many before it add to a guest's pay.
  int Bonus(size_t before) const;
  /// Tells what all who are waiting for the deed would pay.
  void ShowWorth() const;
  void OnLevelReset(const Level_Reset&);
  /// Shows those who are served together, and what they pay in all.
  void Portray(const std::string& look);

  std::vector<int> bonuses;  ///< For the first one, the second one, and so on; the last goes for all others.
  float apart = 0.25f;       ///< Seconds between two who pay.
  std::string alike;         ///< Only those who share this word of their skins are company; without it, all are.
  engine::Ref<WorthSign> sign;
  /// Each shows those who were served together one time, and what they paid.
  std::vector<engine::Ref<WorthSign>> pictures;
  size_t picture = 0;                       ///< The next one.
  std::map<std::string, size_t> portrayed;  ///< By what they share, their picture.
  std::vector<Served> served;
  double last = -1;
};

}  // namespace Corvane
