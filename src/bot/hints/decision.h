#pragma once

#include <stdexcept>
#include <vector>

#include "engine/scene/component.h"

namespace Corvane {

/// A question about the level that content puts together, with yes or no for an answer.
class DecisionComponent : public engine::Component {
 public:
  static void Describe(engine::Type<DecisionComponent>& type) {
    type.Field("invertResult", &DecisionComponent::invertResult);
  }
  bool IsTrue() { return Decide() != invertResult; }

 protected:
  virtual bool Decide() = 0;

 private:
  bool invertResult = false;
};

class DecisionAggregator : public DecisionComponent {
 public:
  static void Describe(engine::Type<DecisionAggregator>& type) {
    type.Base<DecisionComponent>().Field("decisions", &DecisionAggregator::decisions);
  }

 protected:
  std::vector<engine::Ref<DecisionComponent>> decisions;
};

/// All of them; none are asked after the first no.
class DecisionAnd : public DecisionAggregator {
 protected:
  bool Decide() override;
};

/// Any of them; none are asked after the first yes.
class DecisionOr : public DecisionAggregator {
 protected:
  bool Decide() override;
};

enum class Operator { Lesser, LesserOrEquals, Equals, GreaterOrEquals, Greater };

class OperatorComparer {
 public:
  template <class V>
  static bool Compare(V first, V second, Operator op) {
    switch (op) {
      case Operator::Lesser:
        return first < second;
      case Operator::LesserOrEquals:
        return first <= second;
      case Operator::Equals:
        return first == second;
      case Operator::GreaterOrEquals:
        return first >= second;
      case Operator::Greater:
        return first > second;
    }
    throw std::invalid_argument("Unknown operator");
  }
};

}  // namespace Corvane
