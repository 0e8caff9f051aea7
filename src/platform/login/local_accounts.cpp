/*
 * Plays a social network with a fixed table of accounts and one preference, the chosen name, which
 * is what lasts between runs. LogIn starts Ask as a routine that shows a panel and waits for its
 * answer. Replies go through Answer and look at the behaviour inside it, so what counts is the
 * behaviour when the reply is given.
 */
#include "platform/login/local_accounts.h"

#include <algorithm>

#include "engine/system/preferences.h"
#include "platform/analytics.h"
#include "platform/panels/panel.h"

namespace Corvane {

using engine::Preferences;

struct Account {
  const char *name, *id;
};
/// Those of the panel, by the names that its buttons choose.
static constexpr Account Accounts[] = {{"Emma", "1000000101"}, {"Nora", "1000000102"}, {"Oskar", "1000000103"}};

static constexpr const char* preference = "LocalAccounts_LoggedIn";

/// How long one sees who was chosen.
static constexpr float welcomeSeconds = 0.6f;

std::string LocalAccounts::Name() { return Preferences::Get().Text(preference); }

void LocalAccounts::Remember(const std::string& name) {
  Preferences::Get().SetText(preference, name);
  Preferences::Get().Save();
}

void LocalAccounts::Initialize(const std::string&, std::function<void()> done) {
  Answer([this, done = std::move(done)] {
    initialized = behaviour != Behaviour::Fail;
    done();
  });
}

void LocalAccounts::ActivateApp() { Analytics::Get().Send(AnalyticsSink::Facebook, "ActivateApp", {}); }

void LocalAccounts::LogIn(const std::vector<std::string>&, std::function<void()> done) {
  engine::Routines::Get().Start(Ask(std::move(done)));
}

// Takes done by value, as the routine lives on after LogIn has returned.
engine::Routine LocalAccounts::Ask(std::function<void()> done) {
  const auto book = Panel::Open<Panel>("outside/guest-book");
  const std::string name = co_await Panel::Answer(book);
  if (!name.empty()) co_await engine::RealSeconds(welcomeSeconds);
  co_await Panel::Close(book);
  Answer([this, name, done = std::move(done)] {
    // Without a choice, or on Fail, whoever was logged in before stays so; done is called all the
    // same.
    if (!name.empty() && behaviour != Behaviour::Fail) Remember(name);
    done();
  });
}

void LocalAccounts::AskProfile(const std::string&, std::function<void(const Profile&)> done) {
  Answer([this, done = std::move(done)] {
    // Compares texts, not pointers, since Name gives a std::string.
    const auto account = std::ranges::find(Accounts, Name(), &Account::name);
    // Stricter than logging in, where just Fail is refused: here anything but Ready gives an empty
    // profile.
    const bool known = behaviour == Behaviour::Ready && account != std::end(Accounts);
    done(known ? Profile{{"id", account->id}, {"name", account->name}} : Profile());
  });
}

}  // namespace Corvane
