/*
 * Checks a purse that gains 100 a day up to 450 and writes each payment to its file together with
 * a receipt. Opened makes a new Purse each time, so what one has done reaches the next only
 * through the disk, and the simulated clock decides which day it is.
 */
#include "platform/store/purse.h"

#include "support/engine_test.h"
#include "support/full_disk.h"

namespace Corvane {
namespace {

using engine::Decimal;

class PurseTest : public engine::EngineTest {
 protected:
  PurseTest() { Date(1); }

  void Date(int day) {
    engine->clock.Simulate(std::chrono::sys_days(std::chrono::year(2026) / 6 / day) + std::chrono::hours(12));
  }
  /// As the next run of the game finds it.
  Purse Opened() { return Purse(folder + "/purse.json", {.aDay = 100, .most = 450}); }
};

TEST_F(PurseTest, FillsDayByDayUpToItsMost) {
  EXPECT_EQ(Opened().Money(), 100);
  Date(3);
  EXPECT_EQ(Opened().Money(), 300) << "also for who has never paid";
  // Going back from day 3 to day 2 lowers the sum from 300 to 200, so merely looking into the
  // purse has stored nothing.
  Date(2);
  EXPECT_EQ(Opened().Money(), 200);
  Date(20);
  EXPECT_EQ(Opened().Money(), 450);
  Opened().SetMoney(1000);
  Date(22);
  EXPECT_EQ(Opened().Money(), 1000) << "what came in another way stays";
  Opened().SetMoney(0);
  // Last used on day 22, the purse gives nothing on day 5 but counts on from there, so day 6
  // brings 100.
  Date(5);
  EXPECT_EQ(Opened().Money(), 0);
  Date(6);
  EXPECT_EQ(Opened().Money(), 100) << "the clock was wrong when the purse was last used";
}

TEST_F(PurseTest, PaysOnlyTogetherWithAReceiptOnTheDisk) {
  Purse purse = Opened();
  EXPECT_FALSE(purse.Pay(101, {"a", "pack", "?"}));
  {
    const engine::FullDisk disk;
    EXPECT_FALSE(purse.Pay(40, {"b", "pack", "?"}));
  }
  EXPECT_NE(TakeComplaints().find("cannot be written"), std::string::npos);
  EXPECT_TRUE(purse.Pay(40, {"c", "pack", "\"text\""}));
  // 100 - 40 - 59.99 leaves 0.01, which also shows that the refused payments "a" and "b" took
  // nothing.
  EXPECT_TRUE(purse.Pay(Decimal(5999, 2), {"d", "gems", "?"}));

  Purse next = Opened();
  EXPECT_EQ(next.Money().Text(), "0.01");
  ASSERT_EQ(next.Open().size(), 2u);
  EXPECT_EQ(next.Open()[0].text, "\"text\"");
  next.Confirm("c");
  EXPECT_EQ(Opened().Open().at(0).product, "gems");
}

TEST_F(PurseTest, BeginsAnewWhereItsFileIsDamaged) {
  // Here money is a text and not a number, so the whole file is refused and the first day's 100
  // are back.
  File("purse.json", R"({"money": "900", "today": 20000})");
  EXPECT_EQ(Opened().Money(), 100);
  EXPECT_NE(TakeComplaints().find("cannot be read"), std::string::npos);
}

}  // namespace
}  // namespace Corvane
