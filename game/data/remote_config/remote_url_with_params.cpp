/*
 * Relays the parameter events of whichever address is current through events of its own, and
 * prepares the parameters again after each detected change of the address.
 */
#include "game/data/remote_config/remote_url_with_params.h"

namespace Zorv::Web {

RemoteUrlWithParams::RemoteUrlWithParams() { FollowChanges(); }

RemoteUrlWithParams::RemoteUrlWithParams(std::string key, UrlWithParams defaultValue, std::string debugKey)
    : RemoteJson(std::move(key), std::move(defaultValue), std::move(debugKey)) {
  FollowChanges();
}

// The base's copy brings no subscribers along, so the new object has to subscribe itself.
RemoteUrlWithParams::RemoteUrlWithParams(const RemoteUrlWithParams& other) : RemoteJson(other) { FollowChanges(); }

RemoteUrlWithParams& RemoteUrlWithParams::operator=(const RemoteUrlWithParams& other) {
  // The subscription made at construction survives an assignment, so none is added here.
  RemoteJson::operator=(other);
  return *this;
}

void RemoteUrlWithParams::InitializeCachedParameters() {
  Value()->InitializeCachedParameters({this, [this] { allParamsReadyAction.Raise(); }},
                                      {this, [this] { paramValueUpdatedAction.Raise(); }});
}

void RemoteUrlWithParams::FollowChanges() {
  DetectedValueChangeAction() += {this, &RemoteUrlWithParams::InitializeCachedParameters};
}

}  // namespace Zorv::Web
