/*
 * Checks the table of SDK functions by itself and the way their answers get back to the game. A
 * function gives a fixed result until another is added under its class and name, and what the
 * added one returns must be of the same kind. Pending wraps a completion in a handle, Answer takes
 * the handle back with a value on any thread, and the completion runs once in the next frame.
 */
#include <thread>

#include "platform/install_platform.h"
#include "services/orvis/ios/ios_helper.h"
#include "support/engine_test.h"

namespace Orvis::iOS {

using Corvane::IosFunctions;

class IosFunctionsTest : public engine::EngineTest {
 protected:
  IosFunctionsTest() { Corvane::InstallPlatform(engine->services); }

  IosFunctions& Functions() { return IosFunctions::Get(); }
};

TEST_F(IosFunctionsTest, EachGivesItsFixedResultUntilTheSdkIsThere) {
  for (const auto& [className, functions] : IosFunctions::FixedResults())
    for (const auto& [name, fixed] : functions) {
      SCOPED_TRACE(className + "." + name);
      // This one is passed an object and a callback in ordinary use, and here there are no
      // arguments, so only its added version is tried.
      if (name != "requestTrackingAuthorizationWithCompletionHandlerNative")
        EXPECT_EQ(Functions().Call(className, name, {}).index(), fixed.index());

      // Returns what it is given, so the next two calls choose the kind of the result: the fixed
      // value passes, and 0.5 is rejected as being of another kind.
      Functions().Add(className, name, [&](const IosArguments& given) { return given.at(0); });
      EXPECT_EQ(Functions().Call(className, name, {fixed}).index(), fixed.index());
      EXPECT_THROW(Functions().Call(className, name, {IosArguments::value_type(0.5)}), std::runtime_error);
      // Differs from the runtime_error thrown for a wrong kind, which shows that the function's
      // own exception passes through unchanged.
      Functions().Add(className, name, [](const IosArguments&) -> IosValue { throw std::domain_error("failing"); });
      EXPECT_THROW(Functions().Call(className, name, {fixed}), std::domain_error);
    }
  // The same name may serve two classes, but not a third one.
  EXPECT_NO_THROW(Functions().Add("OrvisNotificationCenter", "delegateNativeSetter", {}));
  EXPECT_THROW(Functions().Add("OrvisGDPRiOS", "delegateNativeSetter", {}), std::runtime_error);
  EXPECT_THROW(Functions().Call("OrvisLogiOS", "orvisWriteLog", {}), std::runtime_error);
}

TEST_F(IosFunctionsTest, AnAnswerReachesItsCompletionOnceAndOnTheMainThread) {
  using Errors = std::vector<OrvisError>;
  using MaybeErrors = std::optional<Errors>;
  using Identifiers = std::optional<std::vector<std::string>>;
  using Dictionaries = std::optional<std::vector<Value>>;
  std::string heard;
  // Appends rather than assigns, so a second delivery would show as 22 or nonenone.
  const auto note = [&](const auto& list) { heard += list ? std::to_string(list->size()) : "none"; };
  // The completion's parameter type decides how an answer is read: the same {} gives an empty list
  // as MaybeErrors but none as Identifiers.
  const auto identifiers = [&](std::function<void(const Identifiers&)> completion) { return Pending(completion); };
  // A null in a list of errors is dropped, so three entries count as 2, whereas a list of
  // dictionaries keeps it. The last two cases, an empty function and an object not made by
  // Pending, must simply be ignored.
  const struct {
    IosHandle handle;
    IosValue answer;
    const char* heard;
  } cases[] = {
      {Pending(std::function([&](bool value) { heard = value ? "yes" : "no"; })), true, "yes"},
      {Pending(std::function([&](const std::string& value) { heard = value; })), "fine", "fine"},
      {Pending(std::function([&](std::optional<OrvisError> error) { heard = error->Description.value_or(""); })),
       R"({"description":"lost"})", "lost"},
      {Pending(std::function([&](std::optional<OrvisError> error) { heard = error ? "error" : "fine"; })), "null",
       "fine"},
      {Pending(std::function([&](std::optional<OrvisError> error) { heard = error ? "error" : "fine"; })), IosText(),
       "fine"},
      {Pending(std::function([&](const Errors& errors) { heard = std::to_string(errors.size()); })),
       R"([{"code":1},null,{}])", "2"},
      {Pending(std::function([&](const Errors& errors) { heard = std::to_string(errors.size()); })), "{}", "0"},
      {Pending(std::function<void(const MaybeErrors&)>(note)), "{}", "0"},
      {identifiers([&](const Identifiers& ids) { heard = ids->at(0) + ids->at(1); }), R"([1,"a"])", "1a"},
      {identifiers(note), "{}", "none"},
      {Pending(std::function<void(const Dictionaries&)>(note)), R"([{"a":1},null])", "2"},
      {Pending(std::function<void(const Dictionaries&)>(note)), "broken [", "none"},
      {Pending(std::function<void(bool)>()), true, ""},
      {std::make_shared<Corvane::IosObject>(), true, ""},
  };
  for (const auto& [handle, answer, expected] : cases) {
    SCOPED_TRACE(expected);
    std::thread([&] {
      Answer({handle, answer});
      Answer({handle, answer});
    }).join();
    EXPECT_EQ(heard, "");
    Frames(1);
    EXPECT_EQ(std::exchange(heard, {}), expected);
  }
}

TEST_F(IosFunctionsTest, ACompletionIsLetGoAfterItsAnswer) {
  const auto kept = std::make_shared<int>();
  const IosHandle handle = Pending(std::function<void()>([kept] {}));
  EXPECT_EQ(kept.use_count(), 2);
  Answer({handle});
  Frames(1);
  // The handle is still held here, so it was the answer that released the completion and what it
  // had captured.
  EXPECT_EQ(kept.use_count(), 1);
}

TEST_F(IosFunctionsTest, TheSdkTakesItsMemoryFromTheGame) {
  IosFunction allocate;
  Functions().Add("OrvisHelper", "orvis_set_mem_allocation_function", [&](const IosArguments& given) {
    allocate = IosValueAs<IosFunction>(given.at(0));
    return IosValue();
  });
  OrvisHelper::setEngineAllocatorForNativeCode();
  EXPECT_TRUE(IosValueAs<IosHandle>(allocate({16})));
}

TEST(OrvisHelperIOS, WritesTexts) {
  EXPECT_EQ(OrvisHelper::stringDictionaryToJSON({}), std::nullopt);
  EXPECT_EQ(OrvisHelper::stringDictionaryToJSON(Texts()), "{}");
  // Keys stay in the order given, b before a, and only the quote and the line break are escaped.
  EXPECT_EQ(OrvisHelper::stringDictionaryToJSON(Texts{{"b", "ä"}, {"a", "\"\n"}}), R"({"b":"ä","a":"\"\n"})");
}

}  // namespace Orvis::iOS
