/*
 * Answers questions about the subscription groups in the settings, where each group has tiers and
 * each tier names one product. Lookups go from a group id, or from a product id, to the group and
 * on to the tier; details of a product then come from the SubscriptionCatalogue. The tiers hold
 * base ids, so a variant has to be turned into its base id before it can be found. Once the
 * product info is loaded, tiers whose product doesn't exist are reported.
 */
#include "game/store/subscriptions/subscription_groups_manager.h"

#include <algorithm>

#include "engine/loop/hooks.h"
#include "engine/text/format.h"
#include "game/framework/logging/category_log.h"
#include "game/purchasing/log_categories.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/purchasing/subscriptions/subscription_catalogue.h"

namespace Zorv::Purchasing {

using Group = SubscriptionGroupsManager::Group;
using Tier = SubscriptionGroupsManager::Tier;
using ProductIds = SubscriptionGroupsManager::ProductIds;

constexpr Debugging::CategoryLog<Debugging::PurchasingLogs> kLog(typeid(SubscriptionGroupsManager));

// Only warns: the tier stays in its group, and the lookups below go on returning it.
static void ReportMissingProducts() {
  for (const Group& group : SubscriptionGroupsManager::Settings().groups) {
    for (const Tier& tier : group.tiers) {
      if (PurchasingManager::HasProduct(tier.productId.Value())) continue;
      kLog.Warning(engine::Format("Group {0}, Tier {1} contains product {2} but that product doesn't exist",
                                  group.groupId.Value(), tier.tierId.Value(), tier.productId.Value()));
    }
  }
}
// The check waits for the product info, since the products can't be judged before it is loaded.
static const engine::StartupHook hook([] { PurchasingManager::ProductInfoLoadedAction() += &ReportMissingProducts; });

// Compares ids exactly, so productId must be a base id here. The pointer leads into the group that
// was passed in, and the caller doesn't own it.
static const Tier* FindTier(const Group& group, std::string_view productId) {
  const auto tier = std::ranges::find(group.tiers, productId, [](const Tier& t) { return t.productId.Value(); });
  return tier == group.tiers.end() ? nullptr : &*tier;
}

// Groups are searched in the order of the settings, so a product that stands in two of them
// belongs to the first.
static const Group* FindGroupOf(std::string_view baseProductId) {
  for (const Group& group : SubscriptionGroupsManager::Settings().groups) {
    if (FindTier(group, baseProductId)) return &group;
  }
  return nullptr;
}

// Keeps the order of the tiers, which TryGetFirstProductInGroup relies on in the same way when it
// takes tier 0.
static ProductIds ProductsOf(const Group& group) {
  ProductIds products;
  for (const Tier& tier : group.tiers) products.push_back(tier.productId.Value());
  return products;
}

std::vector<std::string> SubscriptionGroupsManager::GetAllGroupIds() {
  std::vector<std::string> ids;
  for (const Group& group : Settings().groups) ids.push_back(group.groupId.Value());
  return ids;
}

const Group* SubscriptionGroupsManager::TryGetGroup(std::string_view groupId) {
  const auto& groups = Settings().groups;
  const auto found = std::ranges::find(groups, groupId, [](const Group& group) { return group.groupId.Value(); });
  return found == groups.end() ? nullptr : &*found;
}

// Takes a variant as well as a base id, because the id is reduced to its base before the search.
const Group* SubscriptionGroupsManager::TryGetProductGroup(std::string_view productId) {
  return FindGroupOf(SubscriptionCatalogue::BaseIdOf(productId));
}

const Tier* SubscriptionGroupsManager::TryGetProductTier(std::string_view productId) {
  const Group* group = TryGetProductGroup(productId);
  // The tier is sought with the same base id that found the group. With the variant's own id the
  // group would be found and the tier missed.
  return group ? FindTier(*group, SubscriptionCatalogue::BaseIdOf(productId)) : nullptr;
}

// The tier is looked for inside the one group only, so two groups may use the same tier id without
// being mixed up. An unknown group and an unknown tier both give null.
const Tier* SubscriptionGroupsManager::TryGetTierInGroup(std::string_view groupId, std::string_view tierId) {
  const Group* group = TryGetGroup(groupId);
  if (!group) return nullptr;
  const auto tier = std::ranges::find(group->tiers, tierId, [](const Tier& t) { return t.tierId.Value(); });
  return tier == group->tiers.end() ? nullptr : &*tier;
}

// With variants, the result is made up of what the catalogue defines for each base id, tier by
// tier, and the base list itself isn't added to it. An unknown group gives an empty list either
// way.
ProductIds SubscriptionGroupsManager::GetAllProductsInGroup(std::string_view groupId, bool includeVariants) {
  const Group* group = TryGetGroup(groupId);
  const ProductIds products = group ? ProductsOf(*group) : ProductIds{};
  if (!includeVariants) return products;
  ProductIds variants;
  for (const std::string& id : products) {
    const ProductIds ids = SubscriptionCatalogue::IdsDefinedWith(id);
    variants.insert(variants.end(), ids.begin(), ids.end());
  }
  return variants;
}

// An unknown group gives nothing, but a known one must have at least one tier: at(0) throws on an
// empty list.
std::optional<std::string> SubscriptionGroupsManager::TryGetFirstProductInGroup(std::string_view groupId) {
  const Group* group = TryGetGroup(groupId);
  return group ? std::optional(group->tiers.at(0).productId.Value()) : std::nullopt;
}

// Expects a base id, which is compared as it stands, without the BaseIdOf step of
// TryGetProductGroup. No group gives nullopt and not an empty list.
std::optional<ProductIds> SubscriptionGroupsManager::TryGetAllProductsInGroupContainingProductId(
    std::string_view productId) {
  const Group* group = FindGroupOf(productId);
  return group ? std::optional(ProductsOf(*group)) : std::nullopt;
}

// Nothing comes back in two cases: the group has no such tier, or the catalogue has no info on its
// product.
std::optional<SubscriptionDetailedInfo> SubscriptionGroupsManager::TryGetSubscriptionInfo(std::string_view groupId,
                                                                                          std::string_view tierId) {
  const Tier* tier = TryGetTierInGroup(groupId, tierId);
  return tier ? SubscriptionCatalogue::TryGetInfo(tier->productId.Value()) : std::nullopt;
}

// An unknown group passes an empty list of ids to the catalogue, so callers needn't check the
// group first.
std::vector<SubscriptionDetailedInfo> SubscriptionGroupsManager::GetAllSubscriptionInfosInGroup(
    std::string_view groupId, bool includeVariants) {
  return SubscriptionCatalogue::InfosOf(GetAllProductsInGroup(groupId, includeVariants));
}

}  // namespace Zorv::Purchasing
