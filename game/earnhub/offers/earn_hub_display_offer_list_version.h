// The hub as a list of its own offers, and one row for an offerwall.
#pragma once

#include <vector>

#include "game/earnhub/display/earn_hub_display.h"
#include "game/earnhub/offers/earn_hub_offer_data.h"

namespace engine {
class Object;
class Particles;
}  // namespace engine

namespace Zorv::EarningHub {
class EarningHubPlatform;
enum class EarningHubPlatformState;
}  // namespace Zorv::EarningHub

namespace Zorv::EarningHub::UI {

class EarnHubDisplayRow;
class EarnHubOfferDisplay;
class EarnHubOfferwallDisplay;

class EarnHubDisplayOfferListVersion : public EarnHubDisplay {
 public:
  // The unpaid offers that the player may see: the featured one, what can be collected, then by priority.
  static std::vector<V3::EarnHubOfferData> GetOffersToDisplay(const std::vector<std::string>& paidUids);
  // The entry is wanted, and its platform has offers.
  static bool CanShowOfferwallOption();
  // Whether the list would have any row at all.
  static bool HasAnythingToShow();
  // With the offerwall's row, one offer less.
  int OfferDisplayCap() const { return CanShowOfferwallOption() ? maxOfferCap - 1 : maxOfferCap; }

  // Fills the list anew, unless a row is collecting.
  void UpdateOfferDisplays(bool animate);
  void UpdateOfferDisplaysWithAnimation() { UpdateOfferDisplays(true); }

  static void Describe(engine::TypeOf<EarnHubDisplayOfferListVersion>& type);

 private:
  void OnEarnHubInitialized() override;
  void OnOfferClaimed();
  void OnOfferClaimedFailed(const std::string& uid);
  void OnPlatformStateChanged(EarningHubPlatform& platform, EarningHubPlatformState newState);
  void Fill(const std::vector<std::string>& paidUids, bool animate);
  // Switches the old rows off, and fills those that come.
  void PlaceRows(const std::vector<std::string>& paidUids, bool animate);
  void PlaceOffers(const std::vector<V3::EarnHubOfferData>& offers, bool animate);
  engine::Routine HideInSequence();
  engine::Routine ShowInSequence();
  engine::Routine ReplaceInSequence(std::vector<std::string> paidUids);
  engine::Routine CelebrateAndUpdate();

  int maxOfferCap = 5;
  engine::Ref<EarnHubOfferDisplay> specialOfferDisplay;
  std::vector<engine::Ref<EarnHubOfferDisplay>> stdOfferDisplays;
  engine::Ref<EarnHubOfferwallDisplay> offerwallListContainer;
  engine::Ref<EarnHubOfferwallDisplay> offerwallStaticContainer;  // May be missing: then the row is in the list.
  engine::Ref<engine::Object> noOffersContainer;
  std::vector<engine::Ref<engine::Particles>> offerClaimEffects;
  float secondsAfterClaim = 1.7F;  // A little more than a row's celebration.

  engine::Ref<EarnHubOfferwallDisplay> activeOfferwall;
  std::vector<engine::Ref<EarnHubDisplayRow>> placedRows;
  engine::RoutineHandle showing;
  engine::RoutineHandle celebrating;
};

}  // namespace Zorv::EarningHub::UI
