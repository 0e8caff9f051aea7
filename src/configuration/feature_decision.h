#pragma once

#include <string>

#include "engine/describe/assets.h"

namespace Corvane {

/// A yes or no that configuration holds and others ask.
class IDecision {
 public:
  virtual ~IDecision() = default;
  virtual bool IsTrue() const = 0;
};

/// One in a file of its own, which may also answer the other way round.
class ScriptableDecision : public engine::Asset, public IDecision {
 public:
  static void Describe(engine::Type<ScriptableDecision>& type);
  bool IsTrue() const final { return IsTrueInternal() != invertResult; }

 private:
  virtual bool IsTrueInternal() const = 0;

  bool invertResult = false;
};

/// Whether the player has come to a feature.
class DecisionFeatureUnlocked final : public ScriptableDecision {
 public:
  static void Describe(engine::Type<DecisionFeatureUnlocked>& type);

 private:
  bool IsTrueInternal() const override;

  std::string featureName;
};

}  // namespace Corvane
