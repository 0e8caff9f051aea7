/*
 * Answers configuration queries from a table of fake values first and from the wrapped provider
 * otherwise. The typed getters go through Fake, which yields nothing unless the mode is
 * OverrideValues. Events of the wrapped provider are passed on as the decorator's own, and a
 * change of mode or of a fake value raises the same pair of events, so observers need no second
 * path.
 */
#include "configuration/remote/config_override_decorator.h"

namespace Corvane {

ConfigOverrideDecorator::ConfigOverrideDecorator(std::shared_ptr<IRemoteConfigProvider> provider)
    : origin(std::move(provider)) {
  // The provider is used at once and so must not be null.
  origin->OnBeforeFetch.Add(this, &ConfigOverrideDecorator::HandleBeforeFetch);
  origin->OnRequestCompleted.Add(this, &ConfigOverrideDecorator::HandleCompleted);
}

ConfigOverrideDecorator::~ConfigOverrideDecorator() {
  // The provider is shared and can outlive this object, so its listeners must not keep pointing
  // here.
  origin->OnBeforeFetch.Remove(this, &ConfigOverrideDecorator::HandleBeforeFetch);
  origin->OnRequestCompleted.Remove(this, &ConfigOverrideDecorator::HandleCompleted);
}

void ConfigOverrideDecorator::SetMode(OverrideMode value) {
  if (mode == value) return;
  mode = value;
  NotifyObservers();
}

// Observers are told even while the mode leaves fake values out of use.
void ConfigOverrideDecorator::SetFakeValue(const std::string& key, RemoteValue value) {
  fakeValues[key] = std::move(value);
  NotifyObservers();
}

void ConfigOverrideDecorator::NotifyObservers() {
  OnBeforeFetch.Tell();
  OnRequestCompleted.Tell(true);
}

template <class T>
const T* ConfigOverrideDecorator::Fake(const std::string& key) const {
  // The mode is checked here, so switching back hides the fake values without deleting them.
  const RemoteValue* value = mode == OverrideMode::OverrideValues ? fakeValues.Find(key) : nullptr;
  // The kind must match exactly: a fake int32_t 5 is found by GetInt, while GetLong falls through
  // to the provider.
  return value ? std::get_if<T>(value) : nullptr;
}

bool ConfigOverrideDecorator::GetBool(const std::string& key, bool defaultValue) const {
  // Testing the pointer and not the value lets a fake false win over a true from the provider.
  const bool* fake = Fake<bool>(key);
  return fake ? *fake : origin->GetBool(key, defaultValue);
}
int32_t ConfigOverrideDecorator::GetInt(const std::string& key, int32_t defaultValue) const {
  const int32_t* fake = Fake<int32_t>(key);
  return fake ? *fake : origin->GetInt(key, defaultValue);
}
int64_t ConfigOverrideDecorator::GetLong(const std::string& key, int64_t defaultValue) const {
  const int64_t* fake = Fake<int64_t>(key);
  return fake ? *fake : origin->GetLong(key, defaultValue);
}
float ConfigOverrideDecorator::GetFloat(const std::string& key, float defaultValue) const {
  const float* fake = Fake<float>(key);
  return fake ? *fake : origin->GetFloat(key, defaultValue);
}
std::string ConfigOverrideDecorator::GetString(const std::string& key, const std::string& defaultValue) const {
  const std::string* fake = Fake<std::string>(key);
  return fake ? *fake : origin->GetString(key, defaultValue);
}

engine::OrderedMap<std::string, RemoteValue> ConfigOverrideDecorator::GetDictionary() const {
  // Works on a copy, so laying fake values over it leaves the provider's own data unchanged.
  engine::OrderedMap<std::string, RemoteValue> dictionary = origin->GetDictionary();
  if (mode == OverrideMode::OverrideValues)
    for (const auto& [key, value] : fakeValues) dictionary[key] = value;
  return dictionary;
}

}  // namespace Corvane
