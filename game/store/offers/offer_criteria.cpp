// Criteria on the store's timed offers.
#include <algorithm>

#include "engine/types/describe.h"
#include "game/framework/conditions/criterion.h"
#include "game/store/offers/offer_manager.h"

namespace Zorv::Conditions {

namespace {

using ::Data::OfferType;
using Gameplay::Offers::OfferManager;

class CriterionAnyOfferActive : public Criterion {
 public:
  bool IsEnabled() const override { return OfferManager::AnyOfferActive(); }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    OfferManager::OnSetActiveOffer() += onRefreshState;
  }
};
const engine::Registered<CriterionAnyOfferActive> anyOfferActive;

class CriterionOfferActive : public Criterion {
 public:
  bool IsEnabled() const override { return OfferManager::CurrentOffer() == offerType; }

  static void Describe(engine::TypeOf<CriterionOfferActive>& type) {
    type.Base<Criterion>().Field("offerType", &CriterionOfferActive::offerType);
  }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    OfferManager::OnSetActiveOffer() += onRefreshState;
    OfferManager::OnSetOfferExpired() += onRefreshState;
    OfferManager::OnSetPurchasedOffers() += onRefreshState;
  }

  OfferType offerType = OfferType::None;
};
const engine::Registered<CriterionOfferActive> offerActive;

// The offer has expired, and its last showing is to come.
class CriterionOfferLastChance : public Criterion {
 public:
  bool IsEnabled() const override { return OfferManager::LastChanceOffer() == offerType; }

  static void Describe(engine::TypeOf<CriterionOfferLastChance>& type) {
    type.Base<Criterion>().Field("offerType", &CriterionOfferLastChance::offerType);
  }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    OfferManager::OnSetLastChanceOffer() += onRefreshState;
  }

  OfferType offerType = OfferType::None;
};
const engine::Registered<CriterionOfferLastChance> offerLastChance;

class CriterionOfferShown : public Criterion {
 public:
  bool IsEnabled() const override { return std::ranges::count(OfferManager::PreviousOffers(), offerType) > 0; }

  static void Describe(engine::TypeOf<CriterionOfferShown>& type) {
    type.Base<Criterion>().Field("offerType", &CriterionOfferShown::offerType);
  }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    OfferManager::OnSetPreviousOffers() += onRefreshState;
  }

  OfferType offerType = OfferType::None;
};
const engine::Registered<CriterionOfferShown> offerShown;

class CriterionOfferPurchased : public Criterion {
 public:
  bool IsEnabled() const override { return std::ranges::count(OfferManager::PurchasedOffers(), offerType) > 0; }

  static void Describe(engine::TypeOf<CriterionOfferPurchased>& type) {
    type.Base<Criterion>().Field("offerType", &CriterionOfferPurchased::offerType);
  }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    OfferManager::OnSetPurchasedOffers() += onRefreshState;
  }

  OfferType offerType = OfferType::None;
};
const engine::Registered<CriterionOfferPurchased> offerPurchased;

}  // namespace

}  // namespace Zorv::Conditions
