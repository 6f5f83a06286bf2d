// An offer of the hub's web page that the game itself carries out and rewards.
#pragma once

#include <memory>
#include <string>

#include "engine/base/event.h"
#include "game/save/saved.h"

namespace Zorv::EarningHub::Webview {

namespace InternalOffers {

// Why a claim failed, kept for the page or the offer to show.
class InternalOfferClaimError {
 public:
  InternalOfferClaimError() = default;
  explicit InternalOfferClaimError(std::string errorMessage, std::string errorPayload = "")
      : errorMessage(std::move(errorMessage)), errorPayload(std::move(errorPayload)) {}

  const std::string& ErrorMessage() const { return errorMessage; }
  const std::string& ErrorPayload() const { return errorPayload; }

  static void Describe(engine::TypeOf<InternalOfferClaimError>& type);

 private:
  std::string errorMessage;
  std::string errorPayload;
};

}  // namespace InternalOffers

struct InternalOfferStateInfo {
  bool hasStarted = false;
  bool hasInitiatedClaim = false;
  bool claimSucceeded = false;
  std::shared_ptr<InternalOffers::InternalOfferClaimError> claimError;  // Of the last claim, if that failed.

  static void Describe(engine::TypeOf<InternalOfferStateInfo>& type);
};

// A family: the hub makes one of each. Its name, without "InternalOffer", is the end of its saved key.
class InternalOffer : public engine::Trackable, public Save::ISaveValueVariant {
 public:
  using ClaimError = InternalOffers::InternalOfferClaimError;
  static constexpr std::string_view StateInfoSaveKey = "earnhub_internal_offer_state";

  void Initialize();
  void StartOffer();
  // Pays once. After a failure the player may try again, unless the offer allows a single attempt.
  void ClaimOffer();

  InternalOfferStateInfo OfferStateInfo() const { return savedOfferStateInfo->Value(); }
  void SetOfferStateInfo(InternalOfferStateInfo info) { savedOfferStateInfo->SetValue(std::move(info)); }
  std::string SaveValueVariant() const override;

  engine::Event<InternalOfferStateInfo> claimConcludedAction;
  engine::Event<> claimSuccessAction;  // For an offer to raise.

  static void Describe(engine::TypeOf<InternalOffer>& type);

 protected:
  virtual bool CanOnlyTryClaimOnce() const = 0;
  virtual void ProcessInitialize() = 0;
  virtual void ProcessStartOffer(bool isFirstStart) = 0;
  // Calls exactly one of the two, once.
  virtual void ProcessClaimOffer(engine::Action<> onSuccess, engine::Action<ClaimError> onFailure) = 0;

 private:
  void Conclude(std::shared_ptr<ClaimError> error);
  std::string TypeName() const;

  Save::Saved<Save::SaveValueOf<InternalOfferStateInfo>> savedOfferStateInfo;
};

}  // namespace Zorv::EarningHub::Webview
