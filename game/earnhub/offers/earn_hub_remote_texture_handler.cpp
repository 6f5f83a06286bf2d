/*
 * Fetches offer pictures over the web and hands each to whoever asked for it. Two maps in one
 * shared state, both keyed by id, hold the callbacks that wait for a running download and the
 * textures already received. A request is matched with the waiting callbacks, then with the cache,
 * and goes to the network only after both, so an id has one download at a time. The answer fills
 * the cache if it succeeded, then reaches the waiting callbacks, and last DataReceived.
 */
#include "game/earnhub/offers/earn_hub_remote_texture_handler.h"

#include <map>
#include <vector>

#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/earnhub/log_categories.h"
#include "game/earnhub/offers/earn_hub_v3_data_accessor.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/web/requests/web_request.h"

namespace Zorv::EarningHub::V3 {
namespace {

using Handler = EarnHubRemoteTextureHandler;

constexpr Debugging::CategoryLog<EarningHubLogs> kLog;

struct State {
  // An entry stands for a running download: it is made just before the request and taken out when
  // the answer comes.
  std::map<std::string, std::vector<Handler::OnResult>> requestedTextures;
  std::map<std::string, std::shared_ptr<engine::Texture>> textureCache;
};
constinit engine::Static<State> state;

EarnHubTextureDownloadResult ResultOf(const std::string& id, const Web::ResponseWithTexture& response) {
  if (response.Success()) {
    state->textureCache[id] = response.Texture();
    kLog.Info("Texture for " + id + " received & cached!");
    return EarnHubTextureDownloadResult::Success(response.Texture());
  }
  kLog.Warning("Failed to get texture for offer uid: " + id + ".\nUsing fallback instead.");
  return EarnHubTextureDownloadResult::Failure(response.Error() ? response.Error()->Message() : "");
}

void OnDownloaded(const std::string& id, const Web::ResponseWithTexture& response) {
  const EarnHubTextureDownloadResult result = ResultOf(id, response);
  // Taken out before anyone is called, because a callback may ask for the same id again. That
  // would otherwise lengthen the list being walked or, after a failure, join a download that is
  // already over.
  const auto waiting = state->requestedTextures.extract(id);
  for (const Handler::OnResult& onResult : waiting.mapped()) {
    engine::Guarded("EarnHubRemoteTextureHandler", [&] { onResult(result); });
  }
  Handler::DataReceived().RaiseGuarded(id, result);
}

}  // namespace

void EarnHubRemoteTextureHandler::GetTextureForOffer(const std::string& uid, const OnResult& onResult) {
  if (const auto offer = EarnHubV3DataAccessor::GetOfferByUid(uid)) GetTextureFromUrl(uid, offer->iconUrl, onResult);
}

void EarnHubRemoteTextureHandler::GetTextureFromUrl(const std::string& id, const std::string& url,
                                                    const OnResult& onResult) {
  if (url.empty()) return onResult(EarnHubTextureDownloadResult::Failure("Icon URL invalid!"));
  // The id alone decides. If "a" is loading from one address and is asked for with another, both
  // callers get the picture from the first.
  if (const auto requested = state->requestedTextures.find(id); requested != state->requestedTextures.end()) {
    requested->second.push_back(onResult);
    return kLog.Info("Already requested texture for uid " + id + ", skipping");
  }
  if (const auto cached = state->textureCache.find(id); cached != state->textureCache.end()) {
    kLog.Info("Texture for uid: " + id + " found in cache, using it.");
    return onResult(EarnHubTextureDownloadResult::Success(cached->second));
  }
  // Entered before the request starts, since OnDownloaded relies on finding the entry.
  state->requestedTextures[id] = {onResult};
  const auto timeout = static_cast<float>(EarningHubManager::Settings().V3Settings()->iconDownloadTimeout);
  Web::WebRequest::GetTexture({.url = url, .timeout = timeout},
                              [id](const Web::ResponseWithTexture& response) { OnDownloaded(id, response); });
}

}  // namespace Zorv::EarningHub::V3
