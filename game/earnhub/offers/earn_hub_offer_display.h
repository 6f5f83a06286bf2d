// A row with one of the hub's own offers: to be opened, waiting, or to be collected.
#pragma once

#include <optional>
#include <string>

#include "engine/scene/scene_event.h"
#include "game/earnhub/offers/earn_hub_display_row.h"
#include "game/earnhub/offers/earn_hub_offer_status_data.h"

namespace engine {
class Button;
class CanvasGroup;
class Label;
class Object;
class RawImage;
}  // namespace engine

namespace Zorv::Localization {
class BaseLocalizationHandler;
class LocalizationHandlerText;
class TimerDisplayLocalizedText;
}  // namespace Zorv::Localization

namespace Zorv::Timing {
class SetTimer;
}

namespace Zorv::EarningHub::V3 {
struct EarnHubTextureDownloadResult;
}

namespace Zorv::EarningHub::UI {

// Shows words of an offer, which may be the id of a text, so that they follow the language.
void ShowCopy(Localization::BaseLocalizationHandler& label, const std::string& copy);

class EarnHubOfferDisplay : public EarnHubDisplayRow {
 public:
  // In the look of the offer's state. It comes into sight when its object is switched on.
  void DisplayOffer(const V3::EarnHubOfferData& offer, bool animate);
  // Frees the row, and switches it off.
  void ResetDisplay();
  const std::optional<V3::EarnHubOfferData>& OfferDisplayed() const { return offerDisplayed; }
  // From the press that collects until the row has celebrated, or the claim has failed.
  bool IsClaiming() const { return isClaiming; }
  void OnOfferButtonPressed();

  static void Describe(engine::TypeOf<EarnHubOfferDisplay>& type);

 private:
  struct Look {
    engine::Ref<engine::Object> container;
    engine::Ref<engine::Button> button;
    engine::Ref<engine::Label> reward;

    static void Describe(engine::TypeOf<Look>& type);
  };

  void WhenCreated() override;
  void WhenDisabled() override;

  void ShowLook(const Look* shown);
  void RefreshContent(V3::EarnHubOfferState progress);
  void RefreshTimerDisplay();
  void OnTimerTicked(int seconds);
  void LeaveTimer();
  void RefreshIcon();
  void OnIcon(const std::string& uid, const V3::EarnHubTextureDownloadResult& result);

  void OpenTarget(bool startTimer);
  void Claim();
  void EndClaim();
  void OnOfferClaimed(const std::string& uid);
  void OnOfferClaimedFailed(const std::string& uid);
  engine::Routine Celebrate();

  engine::Ref<engine::CanvasGroup> stdElements;  // All but the celebration.
  Look available;
  Look waiting;
  Look claimable;
  engine::Ref<engine::Object> offerGraphicContainer;
  engine::Ref<engine::RawImage> offerGraphic;
  engine::Ref<engine::Object> fallbackGraphic;
  engine::Ref<engine::Label> fallbackAmount;
  engine::Ref<Localization::LocalizationHandlerText> titleLabel;
  engine::Ref<Localization::LocalizationHandlerText> bodyLabel;
  engine::Ref<Localization::LocalizationHandlerText> costLabel;
  engine::Ref<Localization::LocalizationHandlerText> offerClaimCostLabel;
  engine::Ref<Localization::TimerDisplayLocalizedText> timerLabel;
  engine::Ref<engine::Object> offerClaimVisualStartPos;  // Where the sats fly off.
  engine::Ref<engine::Object> notificationContainer;     // The dot on a reward that waits.
  engine::Ref<engine::Object> claimVisual;
  float claimVisualSeconds = 1.6F;
  engine::SceneEvent<> onCollected;

  std::optional<V3::EarnHubOfferData> offerDisplayed;
  engine::Ref<Timing::SetTimer> offerTimer;
  bool isClaiming = false;
};

}  // namespace Zorv::EarningHub::UI
