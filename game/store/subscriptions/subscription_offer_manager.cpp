/*
 * Goes from a product id to its offer group, and from the group to the store's records of the
 * products to offer. A special offer is sought among the group's sub offers in the order of the
 * settings, then in the base offer; the base lookups leave that choice out. Groups are found by id
 * only once the product info has loaded, while the search for an owned product reads the settings
 * without waiting for it.
 */
#include "game/store/subscriptions/subscription_offer_manager.h"

#include <algorithm>

#include "engine/loop/hooks.h"
#include "engine/text/format.h"
#include "game/framework/logging/category_log.h"
#include "game/purchasing/log_categories.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/purchasing/subscriptions/subscription_catalogue.h"

namespace Zorv::Purchasing {

using Debugging::PurchasingLogs;
using Infos = std::vector<SubscriptionDetailedInfo>;

constexpr Debugging::CategoryLog<PurchasingLogs> kLog(typeid(SubscriptionOfferManager));

// A product that the app store lacks is never offered.
static void ReportMissingProducts() {
  const auto report = [](const std::string& message) { kLog.Warning(message); };
  for (const SubscriptionOfferGroup& group : SubscriptionOfferManager::Settings().subscriptionOfferGroups) {
    // Of each offer only the id it goes by is checked here, not the other products it lists.
    if (!PurchasingManager::HasProduct(group.BaseProductId())) {
      report(engine::Format("Offer {0} defines productId {1} in its base offer, but that product doesn't exist",
                            group.groupId.Value(), group.BaseProductId()));
    }
    // The index goes into the message and counts from 0, so "(1)" points to the second sub offer
    // of the group.
    for (int index = 0; index < std::ssize(group.subOffers); ++index) {
      const std::string& id = group.subOffers[index].OfferId();
      if (PurchasingManager::HasProduct(id)) continue;
      report(engine::Format("Offer {0} defines productId {1} in sub fallback ({2}), but that product doesn't exist",
                            group.groupId.Value(), id, index));
    }
  }
}
// Subscribed at startup but run when the product info has loaded, since the check compares the
// settings with it.
static const engine::StartupHook hook([] { PurchasingManager::ProductInfoLoadedAction() += &ReportMissingProducts; });

// Null before the product info has loaded or when no group has the id; of several groups with the
// same id the first is found. The result points into the current settings, so use it at once and
// don't keep it.
static const SubscriptionOfferGroup* FindGroup(std::string_view groupId) {
  if (!PurchasingManager::HasProductInfo()) return nullptr;
  const auto& groups = SubscriptionOfferManager::Settings().subscriptionOfferGroups;
  const auto found =
      std::ranges::find_if(groups, [groupId](const SubscriptionOfferGroup& group) { return group.groupId == groupId; });
  return found == groups.end() ? nullptr : &*found;
}

static bool HasFreeOrIntroPeriod(const SubscriptionDetailedInfo& info) { return info.PriceInfo.HasFreeOrIntroPeriod(); }

std::vector<std::string> SubscriptionOfferManager::GetAllOfferGroupIds() {
  std::vector<std::string> ids;
  for (const SubscriptionOfferGroup& group : Settings().subscriptionOfferGroups) ids.push_back(group.groupId.Value());
  return ids;
}

// Works in two passes: it gathers the sub offers that are available now, then returns the first of
// them that passes the price check. The order in the settings is thus their priority.
static std::optional<SubscriptionOfferInfo> FindSubOffer(const SubscriptionOfferGroup& group) {
  std::vector<const SubscriptionOfferConditional*> candidates;
  for (const SubscriptionOfferConditional& offer : group.subOffers) {
    if (offer.IsAvailable()) candidates.push_back(&offer);
  }
  if (candidates.empty()) {
    kLog.Info("There are no sub offers that are AlwaysAvailable or have their condition enabled");
    return std::nullopt;
  }
  kLog.Info(engine::Format("There are {0} sub offers that are enabled for evaluation", candidates.size()));
  for (const SubscriptionOfferConditional* offer : candidates) {
    kLog.Info("Evaluating offer: " + offer->OfferId());
    const Infos infos = SubscriptionCatalogue::InfosOf(offer->ProductIds());
    // A single product without such a period rules the offer out. For an empty list all_of is
    // true, so an offer without any store records is returned here as an empty list and ends the
    // search.
    if (std::ranges::all_of(infos, &HasFreeOrIntroPeriod)) {
      kLog.Info("This offer has a free/intro period so will return this offer");
      return SubscriptionOfferInfo{infos};
    }
    kLog.Info("None of the products in the offer have a free or intro period. So cannot return this offer");
  }
  kLog.Info("None of the sub offers are valid");
  return std::nullopt;
}

std::optional<SubscriptionOfferInfo> SubscriptionOfferManager::TryGetSpecialOffer(std::string_view offerGroupId) {
  kLog.Info("Trying to get special offer for offer group: " + std::string(offerGroupId));
  // FindGroup would also find nothing at this point; asking here first lets the log tell a store
  // that isn't ready from an unknown group.
  if (!PurchasingManager::HasProductInfo()) {
    kLog.Info("System not initialized, cannot return offer");
    return std::nullopt;
  }
  // This switch holds back special offers only. The base offer lookups don't ask it.
  if (!SystemEnabled()) {
    kLog.Info("System is not enabled, cannot return offer");
    return std::nullopt;
  }
  const SubscriptionOfferGroup* group = FindGroup(offerGroupId);
  if (!group) {
    kLog.Info("There is no offer group with offer group id: " + std::string(offerGroupId));
    return std::nullopt;
  }
  // Any sub offer that was found wins here, even one with an empty list; the base offer is looked
  // at only when there was none.
  if (const auto subOffer = FindSubOffer(*group)) return subOffer;

  kLog.Info("Will now check to see if the base offer has an offer");
  Infos infos = GetAllSubscriptionInfosFromOffer(offerGroupId, group->BaseProductId());
  // The base offer is thinned out product by product, where a sub offer counts as a whole. If the
  // monthly plan has a free week and the yearly one has nothing, the monthly one is still offered
  // alone.
  std::erase_if(infos, [](const SubscriptionDetailedInfo& info) { return !HasFreeOrIntroPeriod(info); });
  if (infos.empty()) return std::nullopt;
  kLog.Info(engine::Format("Base offer has {0} products with active free/intro trial. Will return the base offer",
                           infos.size()));
  return SubscriptionOfferInfo{infos};
}

std::optional<SubscriptionOfferInfo> SubscriptionOfferManager::TryGetSpecialFromBaseProductId(
    std::string_view productId) {
  // Any product of the group leads here, also one that only a sub offer lists.
  const auto groupId = TryGetOfferGroupFromProductId(productId);
  return groupId ? TryGetSpecialOffer(*groupId) : std::nullopt;
}

std::optional<SubscriptionOfferInfo> SubscriptionOfferManager::TryGetBaseOfferFromGroup(std::string_view offerGroupId) {
  const SubscriptionOfferGroup* group = FindGroup(offerGroupId);
  if (!group) return std::nullopt;
  return SubscriptionOfferInfo{GetAllSubscriptionInfosFromOffer(offerGroupId, group->BaseProductId())};
}

std::optional<SubscriptionOfferInfo> SubscriptionOfferManager::TryGetBaseOfferFromProductId(
    std::string_view productId) {
  const auto groupId = TryGetOfferGroupFromProductId(productId);
  return groupId ? TryGetBaseOfferFromGroup(*groupId) : std::nullopt;
}

// Tries the special offer first and falls back to the base offer both when there is no special one
// and when its list is empty.
std::optional<SubscriptionOfferInfo> SubscriptionOfferManager::TryGetOfferFromProductId(std::string_view productId) {
  const auto special = TryGetSpecialFromBaseProductId(productId);
  // Of a special one the app store may sell nothing here.
  const bool isForSale = special && special->HasValidSubscriptionInfos();
  return isForSale ? special : TryGetBaseOfferFromProductId(productId);
}

std::optional<std::string> SubscriptionOfferManager::TryGetOfferGroupFromProductId(std::string_view productId) {
  if (!PurchasingManager::HasProductInfo()) return std::nullopt;
  // Groups list base ids, so a variant is turned into its base id before it is compared.
  const std::string baseId = SubscriptionCatalogue::BaseIdOf(productId);
  for (const SubscriptionOfferGroup& group : Settings().subscriptionOfferGroups) {
    // A product may be in several groups; the first in the settings wins.
    if (std::ranges::count(group.ProductIds(), baseId) > 0) return group.groupId.Value();
  }
  return std::nullopt;
}

Infos SubscriptionOfferManager::GetAllSubscriptionInfosFromOffer(std::string_view offerGroupId,
                                                                 std::string_view offerProductId) {
  const SubscriptionOfferGroup* group = FindGroup(offerGroupId);
  if (!group) return {};
  // Only the id that an offer goes by is compared, and as it stands: neither a variant nor another
  // product of the offer is resolved here. The base offer comes before the sub offers if they
  // share an id.
  if (group->baseOffer.OfferId() == offerProductId)
    return SubscriptionCatalogue::InfosOf(group->baseOffer.ProductIds());
  for (const SubscriptionOfferConditional& offer : group->subOffers) {
    if (offer.OfferId() == offerProductId) return SubscriptionCatalogue::InfosOf(offer.ProductIds());
  }
  return {};
}

// Covers the base offer and the sub offers, whether or not these are available now. An unknown
// group gives an empty list.
Infos SubscriptionOfferManager::GetAllSubscriptionInfosInGroup(std::string_view offerGroupId) {
  const SubscriptionOfferGroup* group = FindGroup(offerGroupId);
  return group ? SubscriptionCatalogue::InfosOf(group->ProductIds()) : Infos{};
}

std::optional<std::vector<std::string>> SubscriptionOfferManager::TryGetAllProductsInGroupContainingProduct(
    std::string_view productId) {
  const auto groupId = TryGetOfferGroupFromProductId(productId);
  // A remote table may have left out the group's id.
  const SubscriptionOfferGroup* group = groupId ? FindGroup(*groupId) : nullptr;
  return group ? std::optional(group->ProductIds()) : std::nullopt;
}

// The save knows it also while the app store doesn't answer.
std::optional<std::string> SubscriptionOfferManager::TryGetOwnedProduct(std::string_view productId) {
  const std::string baseId = SubscriptionCatalogue::BaseIdOf(productId);
  for (const SubscriptionOfferGroup& group : Settings().subscriptionOfferGroups) {
    const std::vector<std::string> ids = group.ProductIds();
    // A group without the product is passed over. One that has it but of which nothing is owned
    // doesn't end the search either, as a later group may list the product too.
    if (std::ranges::count(ids, baseId) == 0) continue;
    const auto owned = std::ranges::find_if(ids, &PurchasingManager::Owns);
    // This may be another id than the one asked for: whoever asks for the base plan and owns a sub
    // offer's product gets the latter.
    if (owned != ids.end()) return *owned;
  }
  return std::nullopt;
}

}  // namespace Zorv::Purchasing
