/*
 * Answers HTTP requests in place of a sign-in service and a spreadsheet service, keeping the
 * sheets as records in a BackendStore. A client first opens the consent page, which makes a fresh
 * code and remembers the client's challenge; the token request must then bring that code and the
 * verifier behind the challenge. With the token it can create a sheet, append rows and ask whether
 * the sheet is in the bin. The browser reads the same records as a web page and needs no token.
 * The members code and challenge hold one sign-in at a time, so a new consent page replaces the
 * one before.
 */
#include "platform/backend/spreadsheets.h"

#include <fmt/format.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include <algorithm>

namespace Corvane {

using httplib::Request;
using httplib::Response;

namespace {

constexpr const char* Kind = "spreadsheet";
constexpr const char* Token = "a tester on this computer";

constexpr const char* Style =
    "<meta charset=\"utf-8\"><style>body{font:15px sans-serif;margin:2em;color:#333}h1{font-size:1.4em}"
    "table{border-collapse:collapse}td{border:1px solid #ccc;padding:4px 8px;white-space:pre-line;vertical-align:top}"
    "tr:first-child td{position:sticky;top:0}td:first-child{position:sticky;left:0}"
    ".yes{background:#2a7;color:#fff;padding:.6em 1.4em;border-radius:6px;text-decoration:none}</style>";

// Goes sign by sign over the original text, so the ampersand of a replacement is never replaced
// again. Quotation marks are covered because the links of the consent page stand inside quoted
// attributes.
std::string Escaped(const std::string& text) {
  std::string escaped;
  for (char sign : text) {
    if (sign == '<')
      escaped += "&lt;";
    else if (sign == '&')
      escaped += "&amp;";
    else if (sign == '"')
      escaped += "&quot;";
    else
      escaped += sign;
  }
  return escaped;
}

// Twelve bytes become 24 hexadecimal digits, so the word fits into a path or a query without any
// encoding.
std::string RandomWord() {
  unsigned char bytes[12];
  RAND_bytes(bytes, sizeof bytes);
  std::string word;
  for (unsigned char byte : bytes) word += fmt::format("{:02x}", byte);
  return word;
}

/// What a client has to have sent with its question for consent to be given `verifier`'s token.
std::string ChallengeOf(const std::string& verifier) {
  unsigned char digest[EVP_MAX_MD_SIZE], text[2 * EVP_MAX_MD_SIZE];
  unsigned size = 0;
  EVP_Digest(verifier.data(), verifier.size(), digest, &size, EVP_sha256(), nullptr);
  // EVP_EncodeBlock returns the length without the closing zero it also writes, so the string
  // holds just the base64 text.
  std::string challenge(reinterpret_cast<char*>(text), size_t(EVP_EncodeBlock(text, digest, int(size))));
  std::ranges::replace(challenge, '+', '-');
  std::ranges::replace(challenge, '/', '_');
  // A SHA-256 digest has 32 bytes, which base64 turns into 44 signs with one "=" at the end; 43
  // remain. Together with the two replacements above this is the form of base64 meant for URLs.
  return challenge.substr(0, challenge.find('='));
}

void Deny(Response& response, int status, const char* why) {
  response.status = status;
  response.set_content(BackendStore::Json{{"error", why}}.dump(), "application/json");
}

void SendJson(Response& response, const BackendStore::Json& data) {
  response.set_content(data.dump(), "application/json");
}

std::string CellOf(const BackendStore::Json& cell) {
  std::string style;
  if (const auto format = cell.find("userEnteredFormat"); format != cell.end()) {
    const auto& color = (*format)["backgroundColor"];
    // Parts run from 0 to 1 and are cut, not rounded: 0.5 gives 127. A part that is left out
    // counts as 0, so a colour without parts is black.
    const auto part = [&](const char* name) { return int(color.value(name, 0.0) * 255); };
    style = fmt::format("background:rgb({},{},{});", part("red"), part("green"), part("blue"));
    if (format->at("textFormat").value("bold", false)) style += "font-weight:bold";
  }
  // Only stringValue is shown. A cell without a value, or with a value of another sort, becomes an
  // empty one and still keeps its place in the row.
  const auto value = cell.find("userEnteredValue");
  const std::string text = value == cell.end() ? "" : value->value("stringValue", "");
  return fmt::format("<td style=\"{}\">{}</td>", style, Escaped(text));
}

}  // namespace

void Spreadsheets::Offer(httplib::Server& server, const std::function<Handler(Handler)>& guarded) {
  // Turns a method into a handler, with the token check inside what `guarded` wraps. The handlers
  // hold `this`, so this object must live as long as the server uses them.
  const auto call = [&](void (Spreadsheets::*method)(const Request&, Response&), bool signedIn) {
    return guarded([this, method, signedIn](const Request& request, Response& response) {
      // A missing header reads as an empty text and is refused like a wrong one.
      if (signedIn && request.get_header_value("Authorization") != std::string("Bearer ") + Token)
        return Deny(response, 401, "Sign in first.");
      (this->*method)(request, response);
    });
  };
  server.Get("/consent", call(&Spreadsheets::Consent, false));
  server.Post("/token", call(&Spreadsheets::GiveToken, false));
  server.Post("/v4/spreadsheets", call(&Spreadsheets::Create, true));
  server.Post("/v4/spreadsheets/([^/:]+):batchUpdate", call(&Spreadsheets::Change, true));
  server.Get("/drive/v3/files/([^/]+)", call(&Spreadsheets::Look, true));
  server.Get("/spreadsheets/([^/]+)", call(&Spreadsheets::Show, false));
  server.Post("/spreadsheets/([^/]+)/(bin|delete)", call(&Spreadsheets::Remove, false));
}

void Spreadsheets::Consent(const Request& request, Response& response) {
  const std::string back = request.get_param_value("redirect_uri");
  if (!back.starts_with("http://127.0.0.1:")) return Deny(response, 400, "The answer must stay on this computer.");
  // Stored when the page is served, not when the player allows it; the link for "Allow" is what
  // carries the code back to the client.
  code = RandomWord();
  challenge = request.get_param_value("code_challenge");
  // get_param_value has decoded the state, so it is encoded again for the link. Escaping for the
  // page comes last, over the whole link, because its "&" stands in an attribute.
  const std::string state = httplib::detail::encode_query_param(request.get_param_value("state"));
  const auto link = [&](const std::string& answer) { return Escaped(back + "?" + answer + "&state=" + state); };
  response.set_content(
      fmt::format("{}<h1>The bot's journal</h1><p>The hotel's bot would like to write its journal into a spreadsheet "
                  "of yours. It stays on this computer.</p><p><a class=\"yes\" href=\"{}\">Allow</a> &nbsp; "
                  "<a href=\"{}\">No, thank you</a></p>",
                  Style, link("code=" + code), link("error=access_denied")),
      "text/html");
}

void Spreadsheets::GiveToken(const Request& request, Response& response) {
  const bool again = request.get_param_value("grant_type") == "refresh_token";
  // Any grant type other than refresh_token is taken as the exchange of a code. An empty code
  // means that none is waiting; without that check a request that brings no code would match it.
  const bool fits = again ? request.get_param_value("refresh_token") == Token
                          : !code.empty() && request.get_param_value("code") == code &&
                                ChallengeOf(request.get_param_value("code_verifier")) == challenge;
  if (!fits) return Deny(response, 400, "invalid_grant");
  // A code works once. After a refused attempt it stays, so the client may try again.
  code.clear();
  Json answer = {{"access_token", Token}, {"expires_in", 3600}, {"token_type", "Bearer"}};
  if (!again) answer["refresh_token"] = Token;
  SendJson(response, answer);
}

void Spreadsheets::Create(const Request& request, Response& response) {
  Json sheet = Json::parse(request.body);
  const std::string id = RandomWord();
  sheet["spreadsheetId"] = id;
  sheet["spreadsheetUrl"] = "http://" + request.get_header_value("Host") + "/spreadsheets/" + id;
  // Creates the list and its first entry if the request named no sheets. The first sheet has the
  // id 0 in any case.
  sheet["sheets"][0]["properties"]["sheetId"] = 0;
  // Rows are kept beside the sheet's description, not in it, so the answer below holds only the
  // description.
  if (!store.Write({Kind, id}, {{"sheet", sheet}, {"trashed", false}, {"rows", Json::array()}}))
    return Deny(response, 507, "The folder cannot be written.");
  SendJson(response, sheet);
}

void Spreadsheets::Change(const Request& request, Response& response) {
  const BackendStore::Identity identity{Kind, request.matches[1]};
  auto record = store.Read(identity);
  if (!record || record->contains("deleted")) return Deny(response, 404, "There is no such spreadsheet.");
  const Json change = Json::parse(request.body);
  // An order without appendCells throws here, before anything is written, so a batch is stored
  // whole or not at all. Rows go to the end in the order they came.
  for (const Json& order : change.at("requests"))
    for (const Json& row : order.at("appendCells").at("rows")) (*record)["rows"].push_back(row);
  if (!store.Write(identity, *record)) return Deny(response, 507, "The folder cannot be written.");
  SendJson(response, {{"spreadsheetId", identity.id}});
}

void Spreadsheets::Look(const Request& request, Response& response) {
  const auto record = store.Read({Kind, request.matches[1]});
  if (!record || record->contains("deleted")) return Deny(response, 404, "There is no such file.");
  // A sheet in the bin is still found and says so, while a deleted one is answered with 404.
  SendJson(response, {{"trashed", (*record)["trashed"]}});
}

void Spreadsheets::Show(const Request& request, Response& response) {
  const auto record = store.Read({Kind, request.matches[1]});
  if (!record || record->contains("deleted")) return Deny(response, 404, "There is no such spreadsheet.");
  const std::string title = Escaped((*record)["sheet"]["properties"].value("title", ""));
  std::string page =
      fmt::format("<title>{0}</title><meta http-equiv=\"refresh\" content=\"5\">{1}<h1>{0}</h1><table>", title, Style);
  for (const Json& row : (*record)["rows"]) {
    page += "<tr>";
    for (const Json& cell : row.at("values")) page += CellOf(cell);
    page += "</tr>\n";
  }
  response.set_content(page + "</table>", "text/html");
}

// The route lets only "bin" or "delete" through as the second match. Both merely set a mark: the
// record stays in the store, and the other methods treat "deleted" as absent.
void Spreadsheets::Remove(const Request& request, Response& response) {
  const BackendStore::Identity identity{Kind, request.matches[1]};
  auto record = store.Read(identity);
  if (!record) return Deny(response, 404, "There is no such spreadsheet.");
  (*record)[request.matches[2] == "bin" ? "trashed" : "deleted"] = true;
  store.Write(identity, *record);
  SendJson(response, Json::object());
}

}  // namespace Corvane
