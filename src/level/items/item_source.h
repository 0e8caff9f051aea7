#pragma once

#include "level/items/item_type.h"

namespace Corvane {

/// A station that gives things.
class IItemSource {
 public:
  virtual ~IItemSource() = default;
  /// What it gives, or gives first.
  virtual ItemType SourceType() const = 0;
  virtual bool CanProduce(const ItemType& type) const { return type && type == SourceType(); }
  /// What it gave can lie there again until somebody wants it.
  virtual bool TakesBack() const { return false; }
  virtual void TakeBack() {}
};

/// A station that takes things.
class IItemConsumer {
 public:
  virtual ~IItemConsumer() = default;
  virtual bool CanConsume(const ItemType& type) const = 0;
};

}  // namespace Corvane
