/*
 * Takes an offer from its start to its claim and writes each step to the save before the offer's
 * own code runs. Initialize has to come first, because it binds the saved state that the other
 * methods read. Each step takes a copy of that state, changes it and sets it back. A claim's
 * result returns through one of two callbacks to Conclude, which saves it and then tells the
 * listeners.
 */
#include "game/earnhub/webview/internal_offer.h"

#include "engine/text/strings.h"
#include "game/earnhub/log_categories.h"
#include "game/framework/logging/category_log.h"
#include "game/save/serialization/serializer.h"

namespace Zorv::EarningHub::Webview {

constexpr Debugging::CategoryLog<EarningHubLogs> kLog;

void InternalOffer::Initialize() {
  savedOfferStateInfo =
      Save::SaveValue::CreateInstanceVariant<Save::SaveValueOf<InternalOfferStateInfo>>(StateInfoSaveKey, *this);
  kLog.Info(TypeName() + ": " + Serialization::Serializer::Serialize(OfferStateInfo()));
  ProcessInitialize();
}

void InternalOffer::StartOffer() {
  InternalOfferStateInfo info = OfferStateInfo();
  // The exchange gives back the old value: false at the very first start, true from then on, also
  // after a restart of the game.
  const bool isFirstStart = !std::exchange(info.hasStarted, true);
  SetOfferStateInfo(info);
  ProcessStartOffer(isFirstStart);
}

void InternalOffer::ClaimOffer() {
  InternalOfferStateInfo info = OfferStateInfo();
  if (info.claimSucceeded) {
    return kLog.Info("ClaimOffer called but offer " + TypeName() +
                     " has already successfully claimed. Exiting process");
  }
  if (CanOnlyTryClaimOnce() && info.hasInitiatedClaim) {
    return kLog.Info("ClaimOffer called but offer " + TypeName() +
                     " can only try to claim once and a claim has already been initiated. Exiting process");
  }
  // Saved before the claim is processed, so an attempt that never reports back still counts for an
  // offer that allows only one.
  info.hasInitiatedClaim = true;
  SetOfferStateInfo(info);
  kLog.Info("ClaimOffer " + TypeName() + " process start");
  const auto onSuccess = [this] {
    kLog.Info("ClaimOffer " + TypeName() + " success");
    Conclude(nullptr);
  };
  const auto onFailure = [this](const ClaimError& error) { Conclude(std::make_shared<ClaimError>(error)); };
  ProcessClaimOffer({this, onSuccess}, {this, onFailure});
}

// A null error means success, which also wipes the error of an earlier failure. The state is read
// afresh, as it may have changed since the claim began.
void InternalOffer::Conclude(std::shared_ptr<ClaimError> error) {
  InternalOfferStateInfo info = OfferStateInfo();
  info.claimSucceeded = !error;
  info.claimError = std::move(error);
  SetOfferStateInfo(info);
  claimConcludedAction.Raise(info);
}

// Names the derived class, which typeid can do only once construction is over: in this class's
// constructor it would still name InternalOffer.
std::string InternalOffer::TypeName() const { return engine::SimpleName(typeid(*this)); }

// "TestInternalOffer" gives "Test". Renaming an offer's class changes its key, and the state saved
// under the old name is no longer found.
std::string InternalOffer::SaveValueVariant() const { return engine::Replace(TypeName(), "InternalOffer", ""); }

void InternalOffers::InternalOfferClaimError::Describe(engine::TypeOf<InternalOfferClaimError>& type) {
  type.Field("errorMessage", &InternalOfferClaimError::errorMessage)
      .Field("errorPayload", &InternalOfferClaimError::errorPayload);
}

void InternalOfferStateInfo::Describe(engine::TypeOf<InternalOfferStateInfo>& type) {
  type.Field("hasStarted", &InternalOfferStateInfo::hasStarted)
      .Field("hasInitiatedClaim", &InternalOfferStateInfo::hasInitiatedClaim)
      .Field("claimSucceeded", &InternalOfferStateInfo::claimSucceeded)
      .Field("claimError", &InternalOfferStateInfo::claimError);
}

void InternalOffer::Describe(engine::TypeOf<InternalOffer>& type) { type.Base<Save::ISaveValueVariant>(); }

}  // namespace Zorv::EarningHub::Webview
