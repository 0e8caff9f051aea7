/*
 * Parses a call written as text and runs it on a component found from a scene object. Parse looks
 * up the class and the call and converts the written arguments once; each Invoke then searches for
 * its target anew, so it follows changes in the scene.
 */
#include "engine/describe/operation.h"

#include "engine/base/log.h"
#include "engine/describe/assets.h"

namespace engine {

// For "door:Hinge.Turn(90, 2)" the path is "door", the class Hinge, the call Turn and the
// arguments "90" and "2". False means the text has the wrong shape; true also comes back after an
// error already reported here, and `operation` is then unchanged.
bool Operation::Parse(Operation& operation, std::string_view text, const ContentPlace& place) {
  Operation read;
  read.text = text;
  std::string_view rest = text, given;
  if (size_t open = rest.find('('); open != std::string_view::npos) {
    if (!rest.ends_with(')')) return false;
    given = rest.substr(open + 1, rest.size() - open - 2);
    rest = rest.substr(0, open);
  }
  if (size_t colon = rest.rfind(':'); colon != std::string_view::npos) {
    read.path = rest.substr(0, colon);
    rest.remove_prefix(colon + 1);
  }
  size_t dot = rest.find('.');
  if (dot == std::string_view::npos) return false;
  std::string_view className = rest.substr(0, dot), callName = rest.substr(dot + 1);

  const auto* named = Types::Get().Find(className);
  if (!named) return place.Error("\"{}\": there is no class {}", text, className), true;
  for (const TypeInfo* type : *named) {
    read.type = type;
    read.call = type->FindCall(callName);
    if (read.call) break;
  }
  if (!read.call) {
    place.Error("\"{}\": {} has no operation {}; it has: {}", text, className, callName, read.type->CallNames());
    return true;
  }
  const Call& call = *read.call->what;
  while (!given.empty()) {
    size_t comma = std::min(given.find(','), given.size());
    std::string_view argument = given.substr(0, comma);
    given.remove_prefix(std::min(comma + 1, given.size()));
    while (argument.starts_with(' ')) argument.remove_prefix(1);
    // Checked before the reader for this position is fetched, as there is none beyond the arity.
    // Too few arguments are accepted, since Invoke can supply the rest.
    if (read.arguments.size() == call.arity) {
      place.Error("\"{}\": {} takes {} arguments", text, callName, call.arity);
      return true;
    }
    read.arguments.push_back(call.read[read.arguments.size()](argument, place));
  }
  operation = std::move(read);
  return true;
}

Component* Operation::Target(SceneObject& from) const {
  SceneObject* at = path.empty() ? &from : FindReferred(&from, path);
  // Without a path the search climbs from `from` through its parents; with one, only the object it
  // names is looked at.
  for (SceneObject* one = at; one; one = path.empty() ? one->Parent() : nullptr)
    for (const auto& component : one->Components())
      for (const TypeInfo::Of<Call>& known : component->Description().calls)
        if (known.what == call->what) return component.get();
  return nullptr;
}

// Failure shows here only as a default Value; the overload below tells it apart.
Value Operation::Invoke(SceneObject& from, std::span<const Value> given) const {
  Value result;
  Invoke(from, given, result);
  return result;
}

bool Operation::Invoke(SceneObject& from, std::span<const Value> given, Value& result) const {
  if (!call) return false;
  Component* target = Target(from);
  if (!target) {
    Log::Error("{} calls {}, but no {} is there", from.Path(), text, type->name);
    return false;
  }
  // The operation may belong to a base, and the target's class may have the base at another place.
  const auto* own = target->Description().FindCall(call->what->name);
  // Written arguments come first and given ones fill up: with arity 3, one written and three
  // given, the last given one is dropped. Places still open get default Values.
  std::vector<Value> all = arguments;
  for (size_t i = 0; all.size() < own->what->arity && i < given.size(); ++i) all.push_back(given[i]);
  all.resize(own->what->arity);
  return Guarded([&] { result = own->what->invoke(static_cast<char*>(dynamic_cast<void*>(target)) + own->shift, all); },
                 [&] { return from.Path() + " calls " + text; });
}

}  // namespace engine
