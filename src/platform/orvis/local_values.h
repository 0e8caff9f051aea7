#pragma once

#include <initializer_list>
#include <nlohmann/json.hpp>

#include "platform/java/java_object.h"

namespace Corvane {

/// A class of this machine's form of the SDK, of which only static members count.
inline JavaObject JavaClassOf(JavaTarget::Methods staticMethods, JavaTarget::Fields staticFields = {}) {
  return std::make_shared<JavaTarget>(std::move(staticMethods), std::move(staticFields));
}

/// A method that does nothing but answer.
inline JavaTarget::Method Always(JavaValue answer) {
  return [answer = std::move(answer)](const JavaArguments&) { return answer; };
}

/// The SDK's list.
class LocalList : public JavaTarget {
 public:
  explicit LocalList(JavaArguments items = {});

 private:
  JavaArguments items;
};

/// The SDK's map, and the device's bundle, which is filled by the kind of what it holds.
class LocalMap : public JavaTarget {
 public:
  using Json = nlohmann::ordered_json;
  explicit LocalMap(Json values = Json::object());
  /// Throws when it is no JSON.
  static JavaObject OfText(const std::string& json);

 private:
  Json values;
};

/// An object that keeps what "setX" tells it and answers it to "getX". It begins with these properties, and passes over
/// the `ignored` methods.
class LocalRecord : public JavaTarget {
 public:
  explicit LocalRecord(Fields properties, std::initializer_list<const char*> ignored = {});
};

}  // namespace Corvane
