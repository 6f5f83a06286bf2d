// What the requests to the ad-revenue service have in common.
#pragma once

#include <optional>

#include "engine/json/json.h"

namespace Zorv::Adverts::OvaroFields {

// Who is asking, in which app and on what device.
engine::Json::Object Sender(const std::optional<std::string>& userId, const std::string& platform);
void SetUnlessBlank(engine::Json& fields, std::string_view key, const std::string& text);
// By the device's clock.
std::int64_t UnixMillisecondsNow();

}  // namespace Zorv::Adverts::OvaroFields
