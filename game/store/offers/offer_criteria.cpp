// Criteria on the store's timed offers.
#include <algorithm>

#include "engine/types/describe.h"
#include "game/framework/conditions/criterion.h"
#include "game/store/offers/offer_manager.h"

namespace Zorv::Conditions {

namespace {

using ::Data::OfferType;
using Gameplay::Offers::OfferManager;

// Holds for whichever offer it is, so it has no type to set and doesn't share the base of the
// criteria below.
class CriterionAnyOfferActive : public Criterion {
 public:
  bool IsEnabled() const override { return OfferManager::AnyOfferActive(); }

 private:
  // Hooks the refresh to the events after which IsEnabled() may answer differently. A criterion
  // that leaves one out isn't asked again when that event comes.
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    OfferManager::OnSetActiveOffer() += onRefreshState;
    OfferManager::OnSetLastChanceOffer() += onRefreshState;
  }
};
const engine::Registered<CriterionAnyOfferActive> anyOfferActive;

// Shared base of the criteria that ask about one certain offer. Each of them adds its own question
// and the events that can change the answer.
class OfferCriterion : public Criterion {
 public:
  // A template, so that the derived classes inherit it and need no description of their own:
  // Member is whichever of them is being described.
  template <class Member>
  static void Describe(engine::TypeOf<Member>& type) {
    type.template Base<Criterion>().Field("offerType", &OfferCriterion::offerType);
  }

 protected:
  // An empty list gives false, and a type that is listed twice counts like one listed once.
  bool IsIn(const std::vector<OfferType>& offers) const { return std::ranges::count(offers, offerType) > 0; }

  OfferType offerType = OfferType::None;
};

class CriterionOfferActive : public OfferCriterion {
 public:
  // With the type left at None this holds while no offer runs, because CurrentOffer() is None
  // then.
  bool IsEnabled() const override { return OfferManager::CurrentOffer() == offerType; }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    // A running offer can give way to another, run out or be bought, and each of these has its own
    // event.
    OfferManager::OnSetActiveOffer() += onRefreshState;
    OfferManager::OnSetOfferExpired() += onRefreshState;
    OfferManager::OnSetPurchasedOffers() += onRefreshState;
  }
};
const engine::Registered<CriterionOfferActive> offerActive;

// The offer has expired, and its last showing is to come.
class CriterionOfferLastChance : public OfferCriterion {
 public:
  bool IsEnabled() const override { return OfferManager::LastChanceOffer() == offerType; }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    OfferManager::OnSetLastChanceOffer() += onRefreshState;
  }
};
const engine::Registered<CriterionOfferLastChance> offerLastChance;

// Asks the list of previous offers and not the current one, so it stays on for as long as the type
// is in that list.
class CriterionOfferShown : public OfferCriterion {
 public:
  bool IsEnabled() const override { return IsIn(OfferManager::PreviousOffers()); }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    OfferManager::OnSetPreviousOffers() += onRefreshState;
  }
};
const engine::Registered<CriterionOfferShown> offerShown;

// Reads the list of purchased offers, whatever offer is running at the time.
class CriterionOfferPurchased : public OfferCriterion {
 public:
  bool IsEnabled() const override { return IsIn(OfferManager::PurchasedOffers()); }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    OfferManager::OnSetPurchasedOffers() += onRefreshState;
  }
};
const engine::Registered<CriterionOfferPurchased> offerPurchased;

}  // namespace

}  // namespace Zorv::Conditions
