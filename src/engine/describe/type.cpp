/*
 * Finds described fields and operations by name and lists those names for messages. Searches run
 * from the back and lists from the front, so a field described anew is found once but listed
 * twice.
 */
#include "engine/describe/type.h"

namespace engine {

// Later descriptions win, so that a class may describe a field of its base anew.
template <class Kind>
static const TypeInfo::Of<Kind>* FindIn(const std::vector<TypeInfo::Of<Kind>>& all, std::string_view name) {
  // `Base` appends the base's entries, so a class has to call it before describing a field anew
  // for its own entry to win.
  for (auto one = all.rbegin(); one != all.rend(); ++one)
    if constexpr (std::is_same_v<Kind, Field>) {
      if (one->what->Name() == name) return &*one;
    } else {
      if (one->what->name == name) return &*one;
    }
  return nullptr;
}

const TypeInfo::Of<Field>* TypeInfo::FindField(std::string_view field) const { return FindIn(fields, field); }
const TypeInfo::Of<Call>* TypeInfo::FindCall(std::string_view call) const { return FindIn(calls, call); }

static void Append(std::string& list, const std::string& name) {
  // Nameless fields are left out.
  if (!name.empty()) list += (list.empty() ? "" : ", ") + name;
}

std::string TypeInfo::FieldNames() const {
  std::string names;
  for (const auto& field : fields) Append(names, field.what->Name());
  return names.empty() ? "none" : names;
}

std::string TypeInfo::CallNames() const {
  std::string names;
  for (const auto& call : calls) Append(names, call.what->name);
  return names.empty() ? "none" : names;
}

}  // namespace engine
