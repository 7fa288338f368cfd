#include "online/GeoCountry.h"

#include "engine/Engine.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/platform/Http.h"
#include "engine/platform/PlatformServices.h"
#include "online/Servers.h"
#include "tuning/GameConstants.h"

Routine GeoCountry::GetCurrentGeoCountry(Callback cb) {
  if (GameConstants::ONLINE_SERVICES_ENABLED < 1) co_return;
  const HttpReply reply = co_await engine->platform.http->Send({.address = Servers::Get().country + "/json"});
  if (!reply.IsSuccess()) {
    Log::Info("the player's country can't be found: {}", reply.FailureReason());
    co_return cb(false, "");
  }
  const Json answer = Json::Parse(reply.Text());
  cb(answer["status"] == "success", answer["countryCode"].AsText());
}
