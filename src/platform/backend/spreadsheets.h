#pragma once

#include <httplib.h>

#include <functional>

#include "platform/backend/store.h"

namespace Corvane {

/// Plays the two services that the bot's journal needs, for one tester: the sign-in with its page of consent, and
/// spreadsheets, which can be looked at in the browser.
class Spreadsheets {
 public:
  using Handler = std::function<void(const httplib::Request&, httplib::Response&)>;

  explicit Spreadsheets(BackendStore& store) : store(store) {}

  /// `guarded` wraps each call that the game makes.
  void Offer(httplib::Server& server, const std::function<Handler(Handler)>& guarded);

 private:
  using Json = BackendStore::Json;

  void Consent(const httplib::Request& request, httplib::Response& response);
  void GiveToken(const httplib::Request& request, httplib::Response& response);
  void Create(const httplib::Request& request, httplib::Response& response);
  void Change(const httplib::Request& request, httplib::Response& response);
  void Look(const httplib::Request& request, httplib::Response& response);
  void Show(const httplib::Request& request, httplib::Response& response);
  /// Into the bin, or out of the world.
  void Remove(const httplib::Request& request, httplib::Response& response);

  BackendStore& store;
  std::string code, challenge;  ///< Of the consent that was given last.
};

}  // namespace Corvane
