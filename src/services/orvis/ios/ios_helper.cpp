/*
 * Prepares what crosses to the iOS SDK and reads what comes back. Memory for answers is handed out
 * through a registered allocator, dictionaries leave as JSON, and the answer to an asynchronous
 * call arrives in Answer, which wakes the completion that was sent along.
 */
#include "services/orvis/ios/ios_helper.h"

#include "engine/base/log.h"
#include "engine/base/read_text.h"

namespace Orvis::iOS {

/// What the SDK keeps its answers in.
struct Memory : Corvane::IosObject {
  explicit Memory(int32_t size) : bytes(size) {}
  std::vector<char> bytes;
};

void OrvisHelper::setEngineAllocatorForNativeCode() {
  static constexpr IosClass functions{"OrvisHelper"};
  functions.Call("orvis_set_mem_allocation_function",
                 [](const IosArguments& given) { return allocUnmanagedMemory(IosValueAs<int32_t>(given.at(0))); });
}

IosHandle OrvisHelper::allocUnmanagedMemory(int32_t cb) {
  engine::Log::Info("allocUnmanagedMemory: {}", cb);
  return std::make_shared<Memory>(cb);
}

// Bytes that are not valid UTF-8 are replaced, where the default handling would throw. A missing
// dictionary stays missing and does not turn into a text.
IosText OrvisHelper::stringDictionaryToJSON(const std::optional<Texts>& dictionary) {
  if (!dictionary) return std::nullopt;
  return ValueOf(*dictionary).dump(-1, ' ', false, Value::error_handler_t::replace);
}

int32_t OrvisHelper::appNumber(const std::string& appId) {
  int32_t number = 0;
  if (!appId.empty() && !engine::ReadNumber(appId, number)) throw std::invalid_argument("the app's id is no number");
  return number;
}

void Read(const IosValue& given, IosText& text) { text = IosValueAs<IosText>(given); }

// An empty array gives an empty list, but JSON of another kind leaves the value unset, so the two
// can be told apart.
void Read(const IosValue& given, std::optional<std::vector<std::string>>& identifiers) {
  const IosText json = IosValueAs<IosText>(given);
  if (Json::Deserialize(json).is_array()) identifiers = OrvisHelper::iosJsonArrayToList(json, TextOf);
}

void Read(const IosValue& given, std::optional<std::vector<Value>>& dictionaries) {
  const Value array = Json::Deserialize(IosValueAs<IosText>(given));
  if (array.is_array()) dictionaries.emplace(array.begin(), array.end());
}

// The first argument is the handle that Pending made. An empty completion has a null handle, for
// which the cast gives null, and the answer is dropped.
IosValue Answer(const IosArguments& given) {
  if (auto* pending = dynamic_cast<PendingCompletion*>(IosValueAs<IosHandle>(given.at(0)).get())) pending->Run(given);
  return {};
}

}  // namespace Orvis::iOS
