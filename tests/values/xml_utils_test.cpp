/*
 * Checks reading and writing of XML attributes, child texts, lists and dictionaries, and the
 * reading of level ids from text. What cannot be read falls back to a default or is skipped, and
 * several of these cases must also leave a line in the log, which Logged looks for.
 */
#include "values/xml_utils.h"

#include "configuration/level_id.h"
#include "support/quiet_test.h"
#include "values/time_delta.h"

namespace Corvane {

using XmlUtilsTest = QuietTest;

TEST_F(XmlUtilsTest, AttributesFallBackAndAreReplaced) {
  Xml xml("<e n='12a' s='' t='1500'/>");
  EXPECT_EQ(XmlUtils::GetAttrValue(xml, "n", 5), 5);
  EXPECT_EQ(XmlUtils::GetAttrValue(xml, "missing", 5), 5);
  EXPECT_EQ(XmlUtils::GetAttrValue(xml, "s", "default"), "");
  EXPECT_EQ(XmlUtils::GetAttrValue(xml, "t", TimeDelta()), TimeDelta::FromSec(1.5f));
  engine::UtcTime date;
  // A failed try does not leave the date alone but sets it to the earliest one.
  EXPECT_FALSE(XmlUtils::TryGetAttrValue(xml, "n", date));
  EXPECT_EQ(date, engine::EarliestDate<engine::UtcTime>);

  // Adding replaces: 7 gives way to 8, the change makes it 9, and the attribute ends up last.
  XmlUtils::AddAttrValue(xml, "n", 7);
  XmlUtils::AddAttrValue(xml, "n", 8);
  EXPECT_TRUE(XmlUtils::TryChangeAttr<int>(xml, "n", [](int n) { return n + 1; }));
  EXPECT_FALSE(XmlUtils::TryChangeAttr<int>(xml, "missing", [](int n) { return n; }));
  EXPECT_EQ(Written(xml), "<e s=\"\" t=\"1500\" n=\"9\"/>");
}

TEST_F(XmlUtilsTest, ChildTextsTakeTheLastThatCanBeRead) {
  Xml xml("<e><n>1</n><n> 2 </n><n>1,000</n><s>a</s><s>b</s></e>");
  EXPECT_EQ(XmlUtils::GetDirectNode(xml, "n", 9), 2);
  EXPECT_TRUE(Logged("1,000"));
  EXPECT_EQ(XmlUtils::GetDirectNode(xml, "x", 9), 9);
  EXPECT_EQ(XmlUtils::GetDirectNode(xml, "s", ""), "b");
}

TEST_F(XmlUtilsTest, ListsAndDictionariesKeepTheirOrder) {
  Xml xml("<e><l level='3'/><x/><l level='1'/><l level='2'/></e>");
  std::vector<int> counts;
  // The maker is told how many records are kept so far; its second one is null and dropped, so the
  // count stays 1 and levels 3 and 2 remain.
  auto list = XmlUtils::LoadNodeList(xml, "l", [&](int count) {
    counts.push_back(count);
    return counts.size() == 2 ? nullptr : std::make_unique<LevelId>();
  });
  EXPECT_EQ(counts, (std::vector{0, 1, 1}));
  ASSERT_EQ(list.size(), 2u);
  EXPECT_EQ(list[1]->level, 2);

  Xml named("<e><d name='b' value='1'/><d value='7'/><d name='a' value='2'/><d name='b' value='3'/></e>");
  // The second b overwrites the value 1 with 3 but keeps the first one's place.
  engine::OrderedMap<std::string, int> dictionary = XmlUtils::LoadNodeDict(named, "d", 0);
  EXPECT_EQ(dictionary, (engine::OrderedMap<std::string, int>{{"b", 3}, {"a", 2}}));
  EXPECT_TRUE(Logged("string attribute wrong(name)")) << "one nameless child does not cost the others";
  Xml saved;
  XmlUtils::SaveNodeDict(saved, "d", dictionary);
  EXPECT_EQ(Written(saved), "<e><d name=\"b\" value=\"3\"/><d name=\"a\" value=\"2\"/></e>");

  auto levels = XmlUtils::LoadNodeDict(Xml("<e><d name='a' level='4'/></e>"), "d",
                                       [](const std::string&, int number) { return LevelId(number, 0, 0); });
  EXPECT_EQ(levels.At("a").level, 4);
}

TEST_F(XmlUtilsTest, ARecordOfTheLastParentCounts) {
  Xml xml("<e><p><l level='1'/></p><p><l level='2'/><l level='3'/></p><p/></e>");
  // The empty last parent is passed over; the one before it gives its first record, level 2.
  EXPECT_EQ(XmlUtils::LoadFromXPath(xml, "p", "l", LevelId()).level, 2);
  EXPECT_EQ(XmlUtils::LoadFromXPath(xml, "l", LevelId(0, 0, 9)).level, 9);
  EXPECT_EQ(XmlUtils::LoadFromXPathStrict(xml, "p[2]/l[2]", LevelId()).level, 3);
}

TEST_F(XmlUtilsTest, LevelIdsComeFromTheirTexts) {
  LevelId id(9, 9, 9);
  // A part that is no number keeps its old value, here 9, while the others are taken.
  id.LoadFromString("2-x-15");
  EXPECT_EQ(id, LevelId(2, 9, 15));
  EXPECT_TRUE(Logged("Failed to parse location string!"));
  id.LoadFromString("2-3-15-9");
  EXPECT_EQ(id, LevelId(2, 3, 15));
  EXPECT_TRUE(Logged("Incorrect string format"));
  id.LoadFromString("4");
  EXPECT_EQ(id, LevelId(4, 3, 15));
  EXPECT_LT(LevelId::Unknown, LevelId());
  EXPECT_LT(LevelId(0, 0, 99), LevelId(0, 1, 0));
}

}  // namespace Corvane
