// The backend's side of the withdraw cipher. It shares the deployment's two settings with the game, and no code.
#pragma once

#include <optional>
#include <string_view>

#include "engine/json/json.h"

namespace services {

// The withdraw record. None for a packet that is damaged, or was made with another key.
std::optional<engine::Json> OpenWithdrawPacket(std::string_view packet);

}  // namespace services
