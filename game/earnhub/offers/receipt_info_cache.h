// The list of the hub's own offers that the player has been paid for, as the keeper of the receipts has it.
#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Zorv::EarningHub::V3 {

struct ResponseClaimedOffers;

// Asks until it has the list, and again for another account or save. An offer whose reward is still owed isn't in it.
class ReceiptInfoCache : public engine::Component {
 public:
  static bool HasCache();
  static const std::vector<std::string>& ClaimedOffers();
  static int TotalClaimedOffers() { return static_cast<int>(ClaimedOffers().size()); }
  static bool HasClaimedOffer(const std::string& uid);
  static void AddClaimedOffer(const std::string& uid);
  // Each time that the list arrives.
  static inline engine::StaticEvent<> CacheLoaded;

  // At once, or as soon as there is a list.
  static void WhenLoaded(const engine::Action<>& question);
  // Goes by the old list until the new one is there: a reward may have been collected on another phone.
  static void Refresh();

  static void Describe(engine::TypeOf<ReceiptInfoCache>& type);

 private:
  void WhenEnabled() override;
  void WhenDisabled() override;

  void Forget();
  void ForgetIfOthers();
  void AskAgain(bool delayed);
  engine::Routine Load(bool delayed);
  void OnReceived(const ResponseClaimedOffers& response);
};

}  // namespace Zorv::EarningHub::V3
