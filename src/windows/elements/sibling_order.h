#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"

namespace Corvane {

struct SiblingOrderInfo;

/// A child whose place among its siblings the configuration decides.
class ISiblingOrder {
 public:
  virtual ~ISiblingOrder() = default;
  virtual int Order() const = 0;
  virtual engine::SceneObject& SiblingTransform() const = 0;
};

/// Keeps the children that registered in the order of their numbers, before all others.
class SiblingOrderer : public engine::Component {
 public:
  void OrderSiblings();

  std::vector<engine::Ref<ISiblingOrder>> Siblings;  ///< In the order in which they became active.
};

/// Takes its number from the entry `configName` of the configuration's "sibling_orders"; without one that is 0.
class ConfiguredSiblingOrder : public engine::Component, public ISiblingOrder {
 public:
  static void Describe(engine::Type<ConfiguredSiblingOrder>& type);

  int Order() const override;
  engine::SceneObject& SiblingTransform() const override { return Object(); }

  void OnCreate() override;
  void OnActivate() override;
  void OnDeactivate() override;

 private:
  std::string configName;
  const SiblingOrderInfo* siblingOrderInfo = nullptr;
  engine::Ref<SiblingOrderer> siblingOrderer;
};

}  // namespace Corvane
