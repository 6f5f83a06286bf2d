// The subscriptions that the app store sells. The game knows each by its base id, and the store may sell it under
// others.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/platform/billing.h"
#include "game/purchasing/subscriptions/subscription_info.h"

namespace Zorv::Purchasing::SubscriptionCatalogue {

// The id itself for whatever the store doesn't sell under another.
std::string BaseIdOf(std::string_view productId);
// The base id and all others under which the store sells the same.
std::vector<std::string> IdsDefinedWith(std::string_view baseProductId);

// None for what is no subscription. It holds only what this player would get: a trial that is used up isn't in it.
std::optional<SubscriptionDetailedInfo> TryGetInfo(std::string_view productId);
// Those that the store knows, in the order of the ids.
std::vector<SubscriptionDetailedInfo> InfosOf(const std::vector<std::string>& productIds);

// Until when one that runs is paid for, and whether it then goes on. None when the store doesn't say.
std::optional<engine::PaidPeriod> TryGetPaidPeriod(std::string_view baseProductId);
// Whether the player once had it, and has it no more.
bool HasLapsed(std::string_view baseProductId);

// Opens the store's page on which the player can end a subscription.
void ShowStorePage();

}  // namespace Zorv::Purchasing::SubscriptionCatalogue
