#pragma once

#include <atomic>
#include <tuple>
#include <utility>

#include "platform/ios/ios_functions.h"
#include "services/orvis/orvis_listener.h"

/// The SDK's forms for iOS.
namespace Orvis::iOS {

using Corvane::IosArguments;
using Corvane::IosClass;
using Corvane::IosFunction;
using Corvane::IosHandle;
using Corvane::IosText;
using Corvane::IosValue;
using Corvane::IosValueAs;

/// What all calls to the SDK have in common.
struct OrvisHelper {
  /// Lets the SDK take the memory for its answers from the game.
  static void setEngineAllocatorForNativeCode();
  static IosHandle allocUnmanagedMemory(int32_t cb);

  static IosText stringDictionaryToJSON(const std::optional<Texts>& dictionary);
  /// Empty unless the text is an array.
  template <class Transform>
  static auto iosJsonArrayToList(const IosText& json, const Transform& transform) {
    std::vector<decltype(transform(Value()))> list;
    if (const Value array = Json::Deserialize(json); array.is_array())
      for (const Value& element : array) list.push_back(transform(element));
    return list;
  }
  /// Empty counts as 0; another text that is no number throws.
  static int32_t appNumber(const std::string& appId);
};

// How what the SDK says becomes what a completion or listener takes

/// A record that has no such function of its own specialises this one. Null when the dictionary holds none.
template <class Record>
std::optional<Record> RecordOf(const Value& dictionary) {
  return Record::objectFromDictionary(dictionary);
}

template <class T>
void Read(const IosValue& given, T& plainValue) {
  plainValue = IosValueAs<T>(given);
}
template <class Record>
void Read(const IosValue& given, std::optional<Record>& record) {
  if (const Value value = Json::Deserialize(IosValueAs<IosText>(given)); value.is_object())
    record = RecordOf<Record>(value);
}
template <class Record>
void Read(const IosValue& given, std::vector<Record>& records) {
  const Value array = Json::Deserialize(IosValueAs<IosText>(given));
  if (!array.is_array()) return;
  for (const Value& element : array)
    if (element.is_object())
      if (auto record = RecordOf<Record>(element)) records.push_back(std::move(*record));
}
/// A list that is none is empty.
template <class Record>
void Read(const IosValue& given, std::optional<std::vector<Record>>& records) {
  Read(given, records.emplace());
}
void Read(const IosValue& given, IosText& text);
void Read(const IosValue& given, std::optional<std::vector<std::string>>& identifiers);
void Read(const IosValue& given, std::optional<std::vector<Value>>& dictionaries);

/// Reads the arguments from `first` on.
template <class... T>
std::tuple<T...> ReadAll(const IosArguments& given, size_t first) {
  std::tuple<T...> values;
  std::apply([&](T&... value) { (Read(given.at(first++), value), ...); }, values);
  return values;
}

/// A completion on its way through the SDK.
class PendingCompletion : public Corvane::IosObject {
 public:
  using Answer = std::function<void(const IosArguments&)>;

  explicit PendingCompletion(Answer answer) : answer(std::move(answer)) {}
  /// Only the first answer counts; then the completion is let go.
  void Run(const IosArguments& given) {
    if (!answered.test_and_set()) std::exchange(answer, nullptr)(given);
  }

 private:
  std::atomic_flag answered;
  Answer answer;
};

/// The handle that an asynchronous call takes, together with `Answer` as its callback. What the SDK then gives reaches
/// `completion` on the main thread.
template <class... Arguments>
IosHandle Pending(std::function<void(Arguments...)> completion) {
  if (!completion) return nullptr;
  return std::make_shared<PendingCompletion>([completion = std::move(completion)](const IosArguments& given) mutable {
    OrvisDoOnMainThread::Execute([completion = std::move(completion), given] {
      std::apply(completion, ReadAll<std::decay_t<Arguments>...>(given, 1));
    });
  });
}
/// For an `OrvisCompletion`.
template <template <class...> class Completion, class... Arguments>
IosHandle Pending(const Completion<Arguments...>& completion) {
  return completion ? Pending(std::function<void(Arguments...)>(completion)) : nullptr;
}
IosValue Answer(const IosArguments& given);

template <class T>
class Listener : public Orvis::Listener<T> {
 public:
  /// The callback for an event that goes to one method of the listener.
  template <class Target, class... Arguments>
  IosFunction Event(void (Target::*method)(Arguments...)) const {
    return [self = *this, method](const IosArguments& given) {
      self.Hear([method, given](const T& listener) {
        std::apply([&](const auto&... value) { ((*listener).*method)(value...); },
                   ReadAll<std::decay_t<Arguments>...>(given, 0));
      });
      return IosValue();
    };
  }
};

}  // namespace Orvis::iOS
