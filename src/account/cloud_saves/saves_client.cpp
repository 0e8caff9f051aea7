/*
 * Uploads saves to the backend and asks for them by the id of a social account. Both ways build an
 * address under URL and a token from what identifies the request, then leave the sending to
 * NetworkController. The completion gets the reply, and SaveIn takes the save out of it.
 */
#include "account/cloud_saves/saves_client.h"

#include "engine/base/md5.h"
#include "services/backend/response_dto.h"
#include "services/consent/gdpr.h"
#include "services/network/network_controller.h"

namespace Corvane {

namespace {

/// There is more in the replies, of which nothing is read.
struct ResponseSaveDataDto {
  std::string data;
};

// A reply without "data" makes at() throw, so it can't pass for an empty save.
void from_json(const nlohmann::json& json, ResponseSaveDataDto& save) { json.at("data").get_to(save.data); }

}  // namespace

static void to_json(nlohmann::ordered_json& json, const RequestSaveDataDto& save) {
  json = {{"stateVersion", save.stateVersion},
          {"appVersion", save.appVersion},
          {"deviceId", save.deviceId},
          {"idfa", save.idfa},
          {"time", save.time},
          {"fbId", save.fbId},
          {"appleId", save.appleId},
          {"data", save.data}};
}

SavesClient::SavesClient() : URL(GDPR::URL() + "/savedata"), KEY(GDPR::TOKEN_KEY()) {}

// KEY goes behind the identifying text: the account id for a download, the device id and time for
// an upload.
std::string SavesClient::Token(const std::string& identified) const { return engine::MD5::Md5Sum(identified + KEY); }

void SavesClient::GetByFbId(const std::string& id, engine::Http::Completion completion) const {
  Get("/getByFbId/", id, std::move(completion));
}
void SavesClient::GetByAppleId(const std::string& id, engine::Http::Completion completion) const {
  Get("/getByAppleId/", id, std::move(completion));
}

void SavesClient::Get(const char* path, const std::string& id, engine::Http::Completion completion) const {
  // The address takes the encoded id, the token the raw one.
  NetworkController::GetRequest(URL + path + engine::PercentEncoded(id), Token(id), std::move(completion));
}

void SavesClient::Set(const RequestSaveDataDto& save, engine::Http::Completion completion) const {
  NetworkController::PostRequest(URL + "/set", JsonText(save), Token(save.ToString()), std::move(completion));
}

std::string SavesClient::SaveIn(const engine::HttpReply& reply) {
  return ResponseDto<ResponseSaveDataDto>::Parse(reply.text).data.data;
}

}  // namespace Corvane
