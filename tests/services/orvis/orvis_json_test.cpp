/*
 * Checks the SDK's JSON text in both directions, and the helpers that read a value of one type
 * from another.
 */
#include "services/orvis/orvis_json.h"

#include <gtest/gtest.h>

namespace Orvis {

TEST(OrvisJson, ReadsWhatItWrites) {
  const struct {
    const char *read, *written;
  } cases[] = {
      {R"({"a":1})", R"({"a" : 1})"},
      {R"([1, 2.5, "x", true, null, {}])", R"([1,2.5,"x",true,null,{}])"},
      {R"({"z":9007199254740993,"a":{"b":[]}})", R"({"z" : 9007199254740993,"a" : {"b" : []}})"},
      {R"(" \" \\ \n \u0001 Grüße 😀")", R"(" \" \\ \n \u0001 Gr\u00fc\u00dfe \ud83d\ude00")"},
      {"[7.0, 1e20]", "[7,1e+20]"},
      {R"({"a" 1})", "null"},
      {"[1, 2", "null"},
      {"", "null"},
  };
  for (const auto& [read, written] : cases) EXPECT_EQ(Json::Serialize(Json::Deserialize(read)), written);
  EXPECT_TRUE(Json::Deserialize(std::nullopt).is_null());
  // JSON has no NaN, so it becomes null, and a byte that is not UTF-8 becomes the replacement
  // character.
  EXPECT_EQ(Json::Serialize({std::nan(""), "\xff"}), R"([null,"\ufffd"])");
  EXPECT_EQ(Json::Serialize({{"a", 1}, {"b", {2}}, {"c", Value::object()}}, true),
            "\n{\n    \"a\" : 1,\n    \"b\" : [\n        2\n    ],\n    \"c\" : {}\n}");
}

TEST(OrvisJson, ValuesOfAnotherKindAreReadByTheirText) {
  const Value given = {{"seven", "7"},  {"letter", "x"}, {"number", 8.0}, {"null", nullptr},
                       {"half", "2.5"}, {"yes", "TRUE"}, {"flag", true}};
  // The default, 3, is only for an absent key. A value that is present but unreadable, such as "x"
  // or null, gives 0.
  const auto whole = [&](const char* key) { return OrvisJSONHelper::safeGetIntFromDictionary(given, key, 3); };
  const auto flag = [&](const char* key) { return OrvisJSONHelper::safeGetBoolFromDictionary(given, key, true); };
  EXPECT_EQ(whole("seven"), 7);
  EXPECT_EQ(whole("letter"), 0);
  EXPECT_EQ(whole("null"), 0);
  EXPECT_EQ(whole("number"), 8);
  EXPECT_EQ(whole("absent"), 3);
  EXPECT_EQ(OrvisJSONHelper::safeGetDoubleFromDictionary(given, "half", 1), 2.5);
  EXPECT_TRUE(flag("yes") && flag("flag") && flag("absent"));
  EXPECT_FALSE(flag("letter"));

  // A number in a text field is read as null, while the code "12" is converted to 12.
  const OrvisError error = OrvisError::objectFromDictionary({{"description", 5}, {"domain", "net"}, {"code", "12"}});
  EXPECT_EQ(error.ToString(), R"(OrvisError: {"description" : null,"domain" : "net","code" : 12})");
}

}  // namespace Orvis
