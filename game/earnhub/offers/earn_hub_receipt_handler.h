// Which of the hub's own offers the player has been paid for, and the way to be paid for one more.
#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/types/type_of.h"
#include "game/earnhub/chosen_class.h"

namespace Zorv::EarningHub::V3 {

struct ResponseClaimedOffers {
  static ResponseClaimedOffers Success(std::vector<std::string> uids) { return {true, std::move(uids)}; }
  static ResponseClaimedOffers Failed() { return {}; }

  bool WasSuccessful = false;
  std::vector<std::string> ClaimedOffers;
};

// Whoever keeps the receipts. A family of which the hub's settings name one; a member needs no Describe of its own,
// only its Registered line.
class IEarnHubReceiptHandler {
 public:
  virtual ~IEarnHubReceiptHandler() = default;

  virtual bool CanUse() const = 0;
  virtual void GetAllClaimedOffers(const engine::Action<ResponseClaimedOffers>& onSuccess,
                                   const engine::Action<>& onFail) = 0;
  virtual void TryRedeemOffer(const std::string& uid, const engine::Action<>& onSuccess,
                              const engine::Action<>& onFail) = 0;
  // For tools. No handler forgets a receipt.
  virtual void DEBUG_ClearOffersClaimedData(const engine::Action<>& /*onSuccess*/, const engine::Action<>& /*onFail*/) {
  }

  static void Describe(engine::TypeOf<IEarnHubReceiptHandler>&) {}
  template <class Member>
  static void Describe(engine::TypeOf<Member>& type) {
    type.template Base<IEarnHubReceiptHandler>();
  }
};

struct DropdownEarnHubReceiptHandler : ChosenClass<IEarnHubReceiptHandler> {
  using ChosenClass::ChosenClass;
};

// Each question waits until the ReceiptInfoCache has its list.
class EarnHubReceiptHandler {
 public:
  static void TotalOffersClaimed(const engine::Action<int>& onAnswer);
  static void HasClaimedOffer(const std::string& uid, const engine::Action<bool>& onAnswer);
  static void GetClaimedOffers(const engine::Action<std::vector<std::string>>& onAnswer);
  // onComplete pays, and then calls ReceiptInfoCache::AddClaimedOffer: a second answer, however late, is ignored.
  static void TryRedeemOffer(const std::string& uid, const engine::Action<>& onComplete,
                             const engine::Action<>& onFail);
};

}  // namespace Zorv::EarningHub::V3
