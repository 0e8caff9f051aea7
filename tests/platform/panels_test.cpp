/*
 * Plays the panels of the local store, login and videos inside the real game, and checks what the
 * player has in the end. The helpers tap buttons, press keys and run frames, since panels need
 * time to come in and results may come late. The behaviour set on a service decides whether it
 * succeeds, fails, stalls or answers oddly. The tests then compare purse, crystals, callbacks and
 * the state of the game beneath.
 */
#include "engine/engine.h"
#include "engine/sound/audio_clip.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "events/system_events.h"
#include "platform/advertisements/local_videos.h"
#include "platform/login/local_accounts.h"
#include "platform/panels/panel.h"
#include "platform/store/local_store.h"
#include "player/money/balance_controller.h"
#include "shop/purchases/purchases_controller.h"
#include "support/real_game_test.h"
#include "support/texts_fit.h"
#include "windows/window_manager.h"

namespace Corvane {
namespace {

/// Notes what becomes of a film.
struct Viewer {
  // Every event adds a word to one text, so a single comparison checks both which events came and
  // in what order.
  explicit Viewer(RewardedVideos& videos) {
    videos.Opened.Add(this, &Viewer::OnOpened);
    videos.Started.Add(this, &Viewer::OnStarted);
    videos.Ended.Add(this, &Viewer::OnEnded);
    videos.Rewarded.Add(this, &Viewer::OnRewarded);
    videos.Closed.Add(this, &Viewer::OnClosed);
    videos.ShowFailed.Add(this, &Viewer::OnFailed);
  }
  void OnOpened() { told += "opened "; }
  void OnStarted() { told += "started "; }
  void OnEnded() { told += "ended "; }
  void OnRewarded(const RewardedVideos::Placement&) { told += "rewarded "; }
  void OnClosed() { told += "closed "; }
  void OnFailed(const std::string&) { told += "failed "; }

  std::string told;
};

class Panels : public RealGameTest {
 protected:
  // Casting to a reference throws if another kind of store is installed, so a wrong setup fails at
  // once.
  LocalStore& MyStore() { return dynamic_cast<LocalStore&>(Store::Get()); }
  LocalAccounts& MyAccounts() { return dynamic_cast<LocalAccounts&>(SocialNetwork::Get()); }
  LocalVideos& MyVideos() { return dynamic_cast<LocalVideos&>(RewardedVideos::Get()); }

  /// Waits until the panel has come in.
  void Answer(const std::string& button) {
    Frames(60);
    // A failure here leaves only this helper, and the test that called it goes on.
    ASSERT_TRUE(Panel::Front());
    TapTwice(*engine->scenes.FindObject(button));
  }
  void PressEscape() {
    // Press and release fall into different frames, and the frames after them give a panel time to
    // leave.
    engine->input.Add({.kind = engine::InputEvent::Kind::KeyDown, .key = engine::Key::Escape});
    Frames(1);
    engine->input.Add({.kind = engine::InputEvent::Kind::KeyUp, .key = engine::Key::Escape});
    Frames(60);
  }
  void Look(const std::string& name) {
    Frames(60);
    engine::ExpectTextsFit(*engine, name);
    // Ends with a known window size, and two frames to lay it out, so the next panel does not
    // depend on this one.
    engine->window.Resize(1920, 1080);
    Frames(2);
  }
};

TEST_F(Panels, HaveThePlayerToThemselves) {
  const engine::SceneObject& play = *engine->scenes.FindObject("PlayButton");
  const engine::Audio::Voice music = engine->audio.Play(engine::AudioClip(), "Music", 1, true);
  MyStore().Buy("party_pack");
  Frames(60);
  // The play button lies beneath the open panel, which has to keep the tap from it.
  TapOnce(play);
  Frames(30);
  EXPECT_TRUE(engine->scenes.FindObject("StartMenu")) << "the button beneath was not tapped";
  // Game time and music stand still while the panel is open, and both go on once it has closed.
  EXPECT_EQ(engine->clock.Scale(), 0);
  EXPECT_FALSE(engine->audio.IsPlaying(music));
  PressEscape();
  EXPECT_FALSE(Panel::Front());
  EXPECT_FALSE(WindowManager::Instance().HasWindows()) << "the key was not for the game";
  EXPECT_EQ(engine->clock.Scale(), 1);
  EXPECT_TRUE(engine->audio.IsPlaying(music));
  // The first Escape only closed the panel. With no panel left, the same key reaches the game and
  // opens a window.
  PressEscape();
  EXPECT_TRUE(WindowManager::Instance().HasWindows());
}

TEST_F(Panels, WhatIsPaidComesOnceHoweverTheStoreBehaves) {
  // Here comes means that the crystals are there soon after paying, and comesLater that they are
  // there after a long wait and a new start of the menu. Paid money may never stay without its
  // goods, nor may goods come twice.
  struct {
    Behaviour behaviour;
    float secondsLate;
    bool paid, comes, comesLater;
  } const cases[] = {
      {Behaviour::Ready, 0, true, true, true},    {Behaviour::Ready, 120, true, false, true},
      {Behaviour::Fail, 0, false, false, false},  {Behaviour::Stall, 0, true, false, true},
      {Behaviour::Nonsense, 0, true, true, true},
  };
  const Product& pack = *MyStore().Find("crystals_small");
  const int content = PurchasesController::GetCrystalsInProduct(pack);
  for (const auto& [behaviour, secondsLate, paid, comes, comesLater] : cases) {
    SCOPED_TRACE(engine::EnumName(behaviour) + " " + std::to_string(secondsLate));
    // Taken anew for each case, so the differences below count this purchase alone.
    const int crystals = BalanceController::Instance()->Cryst();
    // Money for three packs: 2 prices are left after a payment and 3 after a failure.
    MyStore().MyPurse().SetMoney(pack.price * 3);
    MyStore().behaviour = behaviour;
    MyStore().secondsLate = secondsLate;
    MyStore().Buy(pack.id);
    Answer("BankSheet/Sheet/Pay");
    Frames(240);
    EXPECT_FALSE(Panel::Front());
    EXPECT_EQ(MyStore().MyPurse().Money(), pack.price * (paid ? 2 : 3));
    EXPECT_EQ(BalanceController::Instance()->Cryst() - crystals, comes ? content : 0);
    // 1300 frames of 0.1 seconds are 130 seconds, enough for the delivery that is 120 seconds
    // late.
    Frames(1300, 0.1);
    // Set before the menu event, so that a stalled purchase with an open receipt can now be
    // completed.
    MyStore().behaviour = Behaviour::Ready;
    EventManager::Fire(StartMenuLoaded{});  // As at the next start.
    Frames(1300, 0.1);
    EXPECT_EQ(BalanceController::Instance()->Cryst() - crystals, comesLater ? content : 0);
    // A receipt left open could bring the same goods again at a later start.
    EXPECT_TRUE(MyStore().MyPurse().Open().empty());
  }
}

TEST_F(Panels, GoodsComeAlsoWhenTheNewsOfThemGoesWrong) {
  struct Clumsy {
    Clumsy() { EventManager::Subscribe(this, &Clumsy::OnPurchase); }
    // The subscription goes by the address of this object, so it must end with it.
    ~Clumsy() { EventManager::Drop(this); }
    void OnPurchase(const Purchase_Complete&) { throw std::runtime_error("stumbled"); }
  } const clumsy;
  const int crystals = BalanceController::Instance()->Cryst();
  MyStore().Buy("crystals_small");
  Answer("BankSheet/Sheet/Pay");
  Frames(240);
  // The exception of the listener ends up in the log and does not stop the crystals from being
  // added.
  EXPECT_NE(TakeComplaints().find("stumbled"), std::string::npos);
  EXPECT_EQ(BalanceController::Instance()->Cryst() - crystals,
            PurchasesController::GetCrystalsInProduct(*MyStore().Find("crystals_small")));
}

TEST_F(Panels, WhoLogsInIsRemembered) {
  int answers = 0;
  const auto logIn = [&](const std::string& button) {
    MyAccounts().LogIn({}, [&] { ++answers; });
    Answer(button);
    Frames(120);
  };
  MyAccounts().Initialize("app", [] {});
  Frames(2);
  logIn("GuestBook/Sheet/XButton");
  EXPECT_FALSE(MyAccounts().IsLoggedIn());
  MyAccounts().behaviour = Behaviour::Fail;
  logIn("GuestBook/Sheet/Nora");
  EXPECT_FALSE(MyAccounts().IsLoggedIn());
  MyAccounts().behaviour = Behaviour::Ready;
  logIn("GuestBook/Sheet/Nora");
  // Closing the book, a failure and a success each call back once, so nobody waits forever for an
  // answer.
  EXPECT_EQ(answers, 3);

  // A second object on the same stored data, as a new run would have. It knows of the login only
  // after it was initialized.
  LocalAccounts next;
  EXPECT_FALSE(next.IsLoggedIn()) << "not before it is ready";
  next.Initialize("app", [] {});
  Frames(2);
  EXPECT_TRUE(next.IsLoggedIn());
  std::string id;
  next.AskProfile("name", [&](const auto& profile) { id = profile.Find("id")->template As<std::string>(); });
  Frames(2);
  EXPECT_EQ(id, "1000000102");
  next.LogOut();
  // The logout through the other object counts here too, so the login is not a private copy of
  // each object.
  EXPECT_FALSE(MyAccounts().IsLoggedIn());
}

TEST_F(Panels, OnlyAFilmSeenToItsEndIsRewarded) {
  Viewer viewer(MyVideos());
  MyVideos().Initialize("key");
  struct {
    Behaviour behaviour;
    bool staysToTheEnd;
    const char* told;
  } const cases[] = {
      {Behaviour::Ready, true, "opened started ended rewarded closed "},
      {Behaviour::Ready, false, "opened started closed "},
      {Behaviour::Nonsense, true, "opened started ended closed rewarded "},
      {Behaviour::Fail, true, "failed failed "},  // Both requests.
      {Behaviour::Stall, true, ""},
  };
  for (const auto& [behaviour, staysToTheEnd, expected] : cases) {
    MyVideos().behaviour = behaviour;
    EXPECT_TRUE(MyVideos().IsAvailable()) << "the next one is there at once";
    MyVideos().Show();
    // While a film is on, a second request changes nothing. Only where showing fails does each
    // request get its own answer.
    MyVideos().Show();
    if (!staysToTheEnd) Answer("Television/Set/XButton");
    Frames(150, 0.1);
    // Takes the text and empties it, so the next case starts from nothing.
    EXPECT_EQ(std::exchange(viewer.told, ""), expected);
  }
}

TEST_F(Panels, AreReadInEveryLanguageAndWindow) {
  // Exactly the price of the party pack, so that one can just be paid.
  MyStore().MyPurse().SetMoney(MyStore().Find("party_pack")->price);
  for (const char* product : {"season_pack", "party_pack"}) {
    MyStore().Buy(product);
    Look(product);
    PressEscape();
  }
  MyAccounts().LogIn({}, [] {});
  Look("guest-book");
  PressEscape();
  MyVideos().Initialize("key");
  for (int film = 0; film < 3; ++film) {
    MyVideos().Show();
    Frames(420);  // By now all that it has to say is there.
    Look("film-" + std::to_string(film));
    PressEscape();
  }
}

}  // namespace
}  // namespace Corvane
