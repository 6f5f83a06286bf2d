/*
 * Builds the address of a configuration request, sends it and turns the reply into ad unit
 * settings. FetchConfig sends first, then starts a routine on OvaroInternal that waits for the
 * call and passes the parsed result to the completion. The readers throw at a wrong shape, and
 * TryParseRemoteConfig turns that into an empty result, so no half-read configuration gets out.
 * The request factory is shared state: replacing it affects later fetches from any instance.
 */
#include "game/adverts/ovaro/ovaro_remote_config_fetcher.h"

#include <algorithm>
#include <cmath>

#include "engine/base/log.h"
#include "engine/net/http.h"
#include "engine/net/url.h"
#include "engine/scene/routine.h"
#include "engine/text/strings.h"
#include "game/adverts/ovaro/ovaro_internal.h"

namespace Zorv::Adverts {
namespace {

using engine::Json;
using Fetcher = OvaroRemoteConfigFetcher;

struct State {
  std::function<engine::HttpRequest(const std::string&)> requestFactory = [](const std::string& url) {
    return engine::HttpRequest{url};
  };
};
constinit engine::Static<State> state;

bool IsMissing(const Json* member) { return !member || member->IsNull(); }

// A null unit passes this check of the shape; the search for null units in TryParseRemoteConfig
// deals with it afterwards.
bool IsValidAdUnit(const Json::Member& unit) {
  if (unit.value.IsNull()) return true;
  const Json* enabled = unit.value.Find("enabled");
  const Json* parameters = unit.value.Find("extra_parameters");
  return enabled && enabled->IsBool() && (IsMissing(parameters) || parameters->IsObject());
}

// The readers throw at a value of the wrong kind.

std::string ReadParameter(const Json& value) {
  if (value.IsNull()) return "";
  // Scalars are printed as JSON, so 0.5 becomes "0.5" and true becomes "true". An object or a list
  // ends up in AsText, which throws and so voids the whole answer.
  return value.IsNumber() || value.IsBool() ? value.Print(Json::Style::Standard) : value.AsText();
}

std::optional<OvaroAdUnitConfig> ReadAdUnit(const Json& unit) {
  if (unit.IsNull()) return std::nullopt;
  // Dereferenced without a check because ReadAdType has called IsValidAdType first, which makes
  // sure that "enabled" is there and is a boolean.
  OvaroAdUnitConfig read{.Enabled = unit.Find("enabled")->AsBool()};
  if (const Json* parameters = unit.Find("extra_parameters"); !IsMissing(parameters)) {
    for (const auto& [key, value] : parameters->Members()) read.ExtraParameters[key] = ReadParameter(value);
  }
  return read;
}

OvaroAdTypeConfig ReadAdType(const Json* adType) {
  if (!Fetcher::IsValidAdType(adType)) throw engine::Error("No list of ad units.");
  OvaroAdTypeConfig read;
  // A missing ad type is valid and means no units. This return has to come before "ad_id" is
  // dereferenced.
  if (IsMissing(adType)) return read;
  for (const auto& [id, unit] : adType->Find("ad_id")->Members()) read.AdId[id] = ReadAdUnit(unit);
  return read;
}

OvaroMasterConfig ReadMaster(const Json* master) {
  if (IsMissing(master)) return {};
  if (!master->IsObject()) throw engine::Error("No master record.");
  const Json* verbose = master->Find("verbose_logging");
  // A missing value stays unset instead of becoming false, which keeps "not said" apart from "no".
  return IsMissing(verbose) ? OvaroMasterConfig{} : OvaroMasterConfig{verbose->AsBool()};
}

// Empty when nothing could be sent.
engine::HttpCall Send(const std::string& configUrl, const Fetcher::QueryParams& queryParams, float timeoutSeconds) {
  // The text changes once the request has been built, so one handler can report both a failed
  // setup and a failed send.
  std::string warning = "[Ovaro] Remote config request setup failed: ";
  try {
    engine::HttpRequest request = state->requestFactory(Fetcher::BuildRequestUrl(configUrl, queryParams));
    warning = "[Ovaro] Remote config fetch failed unexpectedly: ";
    // Whole seconds, and at least one: 0.2 gives 1, 2.5 gives 3, and infinity or NaN gives 1.
    request.timeout = std::isfinite(timeoutSeconds) ? std::max(std::ceil(timeoutSeconds), 1.0F) : 1;
    return engine::Http::Send(std::move(request));
  } catch (const std::exception& error) {
    engine::Log::Warning(warning + error.what());
    return nullptr;
  }
}

// Both parameters are taken by value, since the routine goes on after FetchConfig has returned and
// references would dangle.
engine::Routine AwaitAnswer(engine::HttpCall call, Fetcher::Completion onCompleted) {
  co_await engine::Until([&call] { return call->IsDone(); });
  const auto config = call->Succeeded() ? Fetcher::TryParseRemoteConfig(call->body) : std::nullopt;
  onCompleted(config.has_value(), config.value_or(OvaroAdUnitsConfig()));
}

}  // namespace

void OvaroRemoteConfigFetcher::FetchConfig(const std::string& configUrl, const QueryParams& queryParams,
                                           float timeoutSeconds, Completion onCompleted) {
  const engine::HttpCall call = engine::IsBlank(configUrl) ? nullptr : Send(configUrl, queryParams, timeoutSeconds);
  if (!call) return onCompleted(false, {});
  OvaroInternal::Instance().StartRoutine(AwaitAnswer(call, std::move(onCompleted)));
}

std::string OvaroRemoteConfigFetcher::BuildRequestUrl(std::string configUrl, const QueryParams& queryParams) {
  for (const auto& [key, value] : queryParams) {
    if (engine::IsBlank(value)) continue;
    // Looked up again for each parameter: the first one added to a bare address brings the
    // question mark, the next an ampersand. An address with a query, such as "u?x=1", continues
    // with an ampersand.
    configUrl += engine::Contains(configUrl, "?") ? '&' : '?';
    configUrl += engine::PercentEncode(key) + '=' + engine::PercentEncode(value);
  }
  return configUrl;
}

std::optional<OvaroAdUnitsConfig> OvaroRemoteConfigFetcher::TryParseRemoteConfig(std::string_view payload) {
  try {
    const Json answer = Json::Parse(payload);
    const Json* config = answer.Find("config");
    if (!config || config->Members().empty()) return std::nullopt;
    OvaroAdUnitsConfig read;
    read.Master = ReadMaster(config->Find("master"));
    read.Interstitial = ReadAdType(config->Find("interstitial"));
    read.Rewarded = ReadAdType(config->Find("rewarded"));
    if (OvaroAdUnitsConfigValidator::TryFindNullAdUnitConfig(read)) return std::nullopt;
    return read;
  } catch (const engine::Error&) {
    return std::nullopt;
  }
}

bool OvaroRemoteConfigFetcher::IsValidAdType(const Json* token) {
  if (IsMissing(token)) return true;
  const Json* units = token->Find("ad_id");
  return units && units->IsObject() && std::ranges::all_of(units->Members(), &IsValidAdUnit);
}

std::function<engine::HttpRequest(const std::string&)>& OvaroRemoteConfigFetcher::RequestFactory() {
  return state->requestFactory;
}

}  // namespace Zorv::Adverts
