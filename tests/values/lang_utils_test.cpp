/*
 * Checks text checksums, Base64 in both directions and small helpers for dictionaries and lists
 * against fixed results.
 */
#include "values/lang_utils.h"

#include <gtest/gtest.h>

namespace Corvane {

TEST(LangUtils, ChecksumsReadTheTextBackwards) {
  // A one-letter text reads the same both ways, so the order of reading shows in "abc".
  EXPECT_EQ(LangUtils::CRC32String(""), 0u);
  EXPECT_EQ(LangUtils::CRC32String("a"), 0x7B6C4331u);
  EXPECT_EQ(LangUtils::CRC32String("abc"), 0x1EB6E2BEu);
}

TEST(LangUtils, Base64GivesTextsBack) {
  for (const char* text : {"", "a", "ab", "abc", "Отель", "宿 🏨"})
    EXPECT_EQ(LangUtils::StringFromBase64(LangUtils::StringToBase64(text)), text);
  EXPECT_EQ(LangUtils::StringToBase64("hotel"), "aG90ZWw=");
  EXPECT_EQ(LangUtils::StringFromBase64(" aG90\nZWw= "), "hotel");
  // Decoding refuses missing, misplaced and surplus padding, though blanks and line breaks around
  // the letters are skipped.
  for (const char* wrong : {"<root/>", "aG9", "aG90ZWw", "=aG9", "aG==aG90", "a===", "aG90===="})
    EXPECT_THROW(LangUtils::StringFromBase64(wrong), std::invalid_argument) << wrong;
  // The bytes are 61 FF C0: the letter a, then two that become one replacement character each.
  EXPECT_EQ(LangUtils::StringFromBase64("Yf/A"), "a\uFFFD\uFFFD") << "what is no UTF-8 is replaced";
}

TEST(LangUtils, CountsInDictionaries) {
  engine::OrderedMap<std::string, int> counts;
  LangUtils::UpdateOrAdd(counts, std::string("coins"), 5);
  LangUtils::UpdateOrAdd(counts, std::string("coins"), 3);
  EXPECT_EQ(LangUtils::GetFromDict(counts, std::string("coins"), 0), 8);
  EXPECT_EQ(LangUtils::GetFromDict(counts, std::string("keys"), -1), -1);
  EXPECT_EQ(LangUtils::GetOrCreateFromDict(counts, std::string("keys"), [] { return 2; }), 2);
  EXPECT_TRUE(LangUtils::HasDuplicates(std::vector{1, 2, 1}));
  EXPECT_FALSE(LangUtils::HasDuplicates(std::vector<int>()));
}

}  // namespace Corvane
