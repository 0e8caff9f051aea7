#pragma once

#include "engine/describe/assets.h"

namespace Corvane {

/// An asset that stands for a value of type `T`.
template <class T>
class IValueProvider {
 public:
  virtual ~IValueProvider() = default;
  virtual T Value() const = 0;
};

/// A setting that is written in place or taken from an asset, which several places may share.
template <class T>
class Inplaceable {
 public:
  static void Describe(engine::Type<Inplaceable>& type) {
    type.Field("useReference", &Inplaceable::useReference)
        .Field("reference", &Inplaceable::reference)
        .Field("value", &Inplaceable::value);
  }

  Inplaceable() = default;
  Inplaceable(T value) : value(std::move(value)) {}

  /// The asset's value, or the one in place when there is no asset that provides one.
  T Value() const {
    auto* provider = useReference ? dynamic_cast<IValueProvider<T>*>(reference) : nullptr;
    return provider ? provider->Value() : value;
  }
  void SetValue(T other) {
    value = std::move(other);
    useReference = false;
  }
  void SetReference(engine::Asset* provider) {
    reference = provider;
    useReference = true;
  }

 private:
  bool useReference = false;
  engine::Asset* reference = nullptr;
  T value{};
};

}  // namespace Corvane

/// `time="2.5"` is a value in place, `time="@upgrades/coffee-time"` one that an asset provides.
template <class T>
struct engine::Content<Corvane::Inplaceable<T>> {
  static constexpr const char* expected = "a value, or the path of an asset that provides one after an @";
  static bool Text(Corvane::Inplaceable<T>& value, std::string_view text, const ContentPlace& place) {
    if (text.starts_with('@')) {
      Asset* provider = nullptr;
      ReadValue(provider, text.substr(1), place);
      if (provider && !dynamic_cast<Corvane::IValueProvider<T>*>(provider))
        place.Error("\"{}\" provides no value of this kind", text.substr(1));
      value.SetReference(provider);
    } else {
      T inPlace{};
      ReadValue(inPlace, text, place);
      value.SetValue(std::move(inPlace));
    }
    return true;
  }
};
