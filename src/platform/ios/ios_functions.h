#pragma once

#include <fmt/format.h>

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <variant>
#include <vector>

namespace Corvane {

/// What one side gives the other to keep and to hand back. Null is a handle, too.
struct IosObject {
  virtual ~IosObject() = default;
};
using IosHandle = std::shared_ptr<IosObject>;
using IosText = std::optional<std::string>;

struct IosValue;
using IosArguments = std::vector<IosValue>;
/// A plain function of the SDK, or one of the game's that it calls back on threads of its own.
using IosFunction = std::function<IosValue(const IosArguments&)>;

/// What crosses between the game and the SDK. The first one is the result of a function that has none.
struct IosValue
    : std::variant<std::monostate, bool, int32_t, int64_t, uint64_t, double, IosText, IosHandle, IosFunction> {
  using variant::variant;
  template <class Enum>
    requires std::is_enum_v<Enum>
  IosValue(Enum value) : variant(int32_t(value)) {}
};

/// Throws when the value is of another kind. Who asks for a plain text gets an empty one for null.
template <class T>
T IosValueAs(const IosValue& value) {
  if constexpr (std::is_enum_v<T>)
    return T(IosValueAs<int32_t>(value));
  else if constexpr (std::is_same_v<T, std::string>)
    return IosValueAs<IosText>(value).value_or("");
  else
    return std::get<T>(value);
}

/// The functions by which the publisher's SDK is called on iOS. Their names are only unique within the class that they
/// serve. One that nobody has added does nothing and gives a fixed result; one that the SDK doesn't have throws.
class IosFunctions {
 public:
  using Results = std::map<std::string, std::map<std::string, IosValue>>;

  IosFunctions();
  static IosFunctions& Get();
  /// What each function of each class gives where the SDK is absent, and so also the kind of its result.
  static const Results& FixedResults();

  void Add(const std::string& className, const std::string& name, IosFunction function);
  IosValue Call(const std::string& className, const std::string& name, const IosArguments& arguments) const;

 private:
  std::map<std::pair<std::string, std::string>, IosFunction> functions;
};

/// The functions that serve one class.
struct IosClass {
  const char* name;

  template <class Result = void, class... Arguments>
  Result Call(const char* function, Arguments&&... arguments) const {
    const IosValue value = IosFunctions::Get().Call(name, function, {IosValue(std::forward<Arguments>(arguments))...});
    if constexpr (!std::is_void_v<Result>) return IosValueAs<Result>(value);
  }
};

}  // namespace Corvane
