/*
 * Gathers the texts used for analytics events, parameter keys and their values, so that code
 * refers to a constant and a mistyped name fails to compile. The groups are independent: the same
 * text may stand in several of them, and also twice within one. Being constexpr, the names can
 * build constant event objects, as AnalyticsController does. The services match on the text, so a
 * constant can be renamed freely, but a changed text starts a new event or key for them.
 */
#pragma once

namespace Corvane {

/// The names that analytics events, their parameters and values go by. Some are misspelt, as the services know them.
struct AnalyticsUtils {
  // These are plain character pointers, so == between two of them compares addresses. To compare
  // the words, make one side a std::string or std::string_view.
  struct Event {
    static constexpr const char* LevelStart = "level_start";
    // The engine's service gets "level_complete" for this and "level_fail" for LevelLose, by the
    // second names given in AnalyticsController.
    static constexpr const char* LevelWin = "level_win";
    static constexpr const char* LevelLose = "level_lose";
    static constexpr const char* LevelQuit = "level_quit";
    static constexpr const char* LevelRageQuit = "level_ragequit";
    static constexpr const char* LevelScores = "level_scores";
    static constexpr const char* LevelOrders = "level_orders";
    static constexpr const char* LevelBoosters = "level_boosters";
    // The four flows differ by event name and not by a parameter, so a further resource needs an
    // event of its own.
    static constexpr const char* ResorcesGoldFlow = "gold_flow";
    static constexpr const char* ResorcesCrystalFlow = "crystals_flow";
    static constexpr const char* ResorcesBoostersFlow = "boosters_flow";
    static constexpr const char* ResorcesTokensFlow = "tokens_flow";
    static constexpr const char* AdTryShow = "ad_try_show";
    static constexpr const char* AdOpen = "ad_opened";
    static constexpr const char* AdClose = "ad_closed";
    static constexpr const char* AdStarted = "ad_started";
    static constexpr const char* AdEnded = "ad_ended";
    static constexpr const char* AdReward = "ad_reward";
    static constexpr const char* AdFailed = "ad_failed";
    static constexpr const char* AdGainReward = "ad_gain_reward";
    static constexpr const char* PurchaseComplete = "purchase_complete";
    static constexpr const char* PurchaseFailed = "purchase_failed";
    // Separate from the complete and failed events above, and its text is "real_purchase", not the
    // "purchase" that stands in Source.
    static constexpr const char* Purchase = "real_purchase";
    static constexpr const char* UpgradeBought = "upgrade_bought";
    static constexpr const char* UpgradeReceived = "upgrade_received";
    // Source has a constant with this name and text too. Here it names an event, there a value, so
    // changing one does not change the other.
    static constexpr const char* UpgradeSpeedup = "upgrade_speedup";
    static constexpr const char* UpgradeAdSpeedup = "upgrade_ad_speedup";
    // Differs from the one before only by the ending "_b", so a search for the shorter text finds
    // both.
    static constexpr const char* UpgradeAdSpeedupB = "upgrade_ad_speedup_b";
    static constexpr const char* PolicySigned = "policy_signed";
    static constexpr const char* WinStreakStart = "winstreak_started";
    static constexpr const char* WinStreakLevel = "winstreak_level";
    // Ends in "complete" although the constant says End; look for "winstreak_complete" in the
    // services.
    static constexpr const char* WinStreakEnd = "winstreak_complete";
    static constexpr const char* RateUsShown = "rate_us_shown";
    static constexpr const char* RateUsConfirmed = "rate_us_confirmed";
    static constexpr const char* RateUsRejected = "rate_us_rejected";
    static constexpr const char* VoteUsShown = "vote_us_shown";
    static constexpr const char* VoteUsConfirmed = "vote_us_confirmed";
    static constexpr const char* VoteUsRejected = "vote_us_rejected";
    // Events about notifications begin with "push_", whatever the constants are called.
    static constexpr const char* NotificationRecieved = "push_recieved";
    static constexpr const char* NotificationAppLuanched = "push_appluanched";
    static constexpr const char* NotificationDisabled = "push_disabled";
    static constexpr const char* NotificationDialogueResponse = "push_dialogue_response";
    /// A call of the engine's own analytics that failed.
    static constexpr const char* EngineFail = "velk_fail_event";
  };
  struct Parameter {
    // Region and level are the details common to ordinary events. An event's own details should
    // keep off these two keys, or they would collide.
    static constexpr const char* Region = "region";
    static constexpr const char* Level = "level";
    // What the player has at the moment, as against "amount" below, which belongs to a single
    // flow.
    static constexpr const char* GoldCurrent = "gold_current";
    static constexpr const char* CrystalsCurrent = "crystals_current";
    static constexpr const char* LevelAttempt = "attempt";
    // The same text as WinStreakResult, so one event cannot hold both: they would be a single key.
    static constexpr const char* LevelResult = "result";
    static constexpr const char* LevelTimeleft = "timeleft";
    static constexpr const char* LevelGoalPercent = "goal_percent";
    static constexpr const char* LevelSecondChance = "second_chance";
    static constexpr const char* LevelLoseCondition = "lose_condition";
    static constexpr const char* LevelLoseBanishedGuests = "banished_guest";
    static constexpr const char* LevelScoresGold = "scores_gold";
    static constexpr const char* LevelScoresLikes = "scores_likes";
    static constexpr const char* LevelScoresSmiles = "scores_smiles";
    static constexpr const char* LevelScoresMatches = "scores_matches";
    static constexpr const char* LevelScoresKeys = "scores_keys";
    // An ending and not a whole key: something has to stand before it. "expired" with this ending
    // gives "expired_orders", which is already the key below, so no other order count may use that
    // beginning.
    static constexpr const char* LevelOrdersPostfix = "_orders";
    static constexpr const char* LevelOrdersExpired = "expired_orders";
    static constexpr const char* ResourcesAmount = "amount";
    static constexpr const char* ResourcesSource = "source";
    // A key apart from "source", so an event can hold both.
    static constexpr const char* ResourcesPurchaseSource = "purchase_source";
    static constexpr const char* ResourcesType = "type";
    // The same key as ResourcesType. The event's name tells which kind of type is meant.
    static constexpr const char* AdType = "type";
    // This and the tier below have the same texts as UpgradeId and UpgradeTier, so upgrades are
    // found under the same keys in advertisement events and in upgrade events. Change them in
    // pairs.
    static constexpr const char* AdUpgradeItem = "upgrade_id";
    static constexpr const char* AdUpgradeTier = "upgrade_tier";
    static constexpr const char* UpgradeBuyout = "buyout";
    // Plain "crystals", distinct from "crystals_current", so a price and a balance can go in one
    // event.
    static constexpr const char* UpgradeCrystals = "crystals";
    static constexpr const char* UpgradeTier = "upgrade_tier";
    static constexpr const char* UpgradeId = "upgrade_id";
    static constexpr const char* PurchaseTransactionId = "transaction_id";
    static constexpr const char* PurchaseLocalizedPrice = "localized_price";
    static constexpr const char* PurchaseProductId = "product_id";
    static constexpr const char* PurchaseCurrencyCode = "currency_code";
    static constexpr const char* PurchaseProductType = "product_type";
    static constexpr const char* PurchaseIsFirstPurchase = "first_purchase";
    static constexpr const char* IsCheater = "is_cheater";
    static constexpr const char* WinStreakResult = "result";
    static constexpr const char* Id = "id";
    // A detail inside an event, which does not alter the name the event itself is sent under.
    static constexpr const char* EventName = "event_name";
    static constexpr const char* Status = "status";
  };
  // Fixed answers for parameters that take one of a few words. They are texts like the keys, so
  // the compiler does not notice a key and a value that are swapped.
  struct Value {
    static constexpr const char* LevelResultWin = "win";
    static constexpr const char* LevelResultLose = "lose";
    static constexpr const char* LevelResultQuit = "quit";
    static constexpr const char* LevelResultRageQuit = "ragequit";
    // A word of its own, so that no reason can be told from a missing or empty value.
    static constexpr const char* LevelLoseReasonNone = "none";
    static constexpr const char* LevelLoseReasonTrash = "trash";
    static constexpr const char* LevelLoseReasonBanished = "banished";
    static constexpr const char* LevelLoseReasonExpired = "expired";
    static constexpr const char* LevelLoseReasonGoal = "goal";
  };
  struct Source {
    static constexpr const char* Present = "present";
    static constexpr const char* Debug = "debug";
    static constexpr const char* Purchase = "purchase";
    static constexpr const char* TV = "televisor";
    // Looks like the Latin word but is not equal to it: the first letter takes two bytes in UTF-8,
    // which makes 13 bytes for 12 letters. Typed anew on a Latin keyboard it would count as
    // another source.
    static constexpr const char* Compensation = "\u0441ompensation";  // A Cyrillic letter, as ever.
    static constexpr const char* DailyBonus = "daily_bonus";
    // Equal in text to LevelResultWin, but kept apart: one tells where something came from, the
    // other how a level ended.
    static constexpr const char* LevelWin = "win";
    static constexpr const char* LevelLose = "lose";
    static constexpr const char* Upgrade = "upgrade";
    static constexpr const char* UpgradeExchange = "upgrade_exchange";
    static constexpr const char* UpgradeSpeedup = "upgrade_speedup";
    static constexpr const char* SecondChance = "second_chance";
    static constexpr const char* HotelPassive = "hotel_passive";
    static constexpr const char* WinDoubledAd = "win_doubled_ad";
    static constexpr const char* Booster = "buy_booster";
    // The text says "buy_life", in line with "buy_booster" above.
    static constexpr const char* Live = "buy_life";
    static constexpr const char* Tokens = "tokens_filled";
    static constexpr const char* WinStreakPresent = "winstreak_present";
    static constexpr const char* WinStreakLevelReward = "winstreak_lvl";
    static constexpr const char* Login = "login_reward";
  };
};

}  // namespace Corvane
