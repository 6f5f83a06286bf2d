// What a locked slot tells the player, and the offer to open it before its time.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/cosmetics/wardrobe/slot_unlock_helpers.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/localisation/localization_manager.h"
#include "game/ui/screens/ui_screen.h"

namespace Gameplay::Cosmetics {

namespace {

using Zorv::Localization::LocalizationManager;

// Works with either kind of rule, since it asks the base class for the text.
class CosmeticSlotUnlockRequirementDisplay : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CosmeticSlotUnlockRequirementDisplay>& type) {
    type.Base<engine::Component>()
        .Field("label", &CosmeticSlotUnlockRequirementDisplay::label)
        .Field("unlocker", &CosmeticSlotUnlockRequirementDisplay::unlocker);
  }

 private:
  // Read once: a requirement that changes later doesn't reach the label.
  void WhenStarted() override { label->SetText(unlocker->GetUnlockText()); }

  engine::Ref<engine::Label> label;
  engine::Ref<BaseCosmeticSlotUnlockHelper> unlocker;
};
const engine::Registered<CosmeticSlotUnlockRequirementDisplay> requirementDisplay;

// Offers to open a slot that waits for a mine. The holder decides whether the paid way is visible,
// and the button leads to Unlock.
class CosmeticSlotUnlockOfferScreen : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CosmeticSlotUnlockOfferScreen>& type) {
    using Self = CosmeticSlotUnlockOfferScreen;
    type.Base<engine::Component>()
        .Field("screen", &Self::screen)
        .Field("unlockHelper", &Self::unlockHelper)
        .Field("mineUnlockLabel", &Self::mineUnlockLabel)
        .Field("skipUnlockHolder", &Self::skipUnlockHolder)
        .Field("unlockButton", &Self::unlockButton)
        .Field("localizationBodyId", &Self::localizationBodyId)
        .Field("remoteAllowSkipUnlock", &Self::remoteAllowSkipUnlock)
        .Field("remoteSkipUnlockCost", &Self::remoteSkipUnlockCost);
  }

 private:
  // Fills the screen once without waiting for a change, then again whenever the switch or the
  // price changes.
  void WhenStarted() override {
    RefreshDisplay();
    remoteAllowSkipUnlock.SubscribeToValueChangeDetection({this, &CosmeticSlotUnlockOfferScreen::RefreshDisplay});
    remoteSkipUnlockCost.SubscribeToValueChangeDetection({this, &CosmeticSlotUnlockOfferScreen::RefreshDisplay});
  }

  void RefreshDisplay() {
    // Asked for afresh on each refresh, as the mine is itself a remote value.
    const int mine = unlockHelper->UnlockMine();
    // Mines count from 0, but the player sees them from 1. For mine 4 the header gets 5, while
    // GetMineName takes the 4 as it is.
    const std::string place =
        LocalizationManager::GetText("header_mine", LocalizationManager::GetNumberValueFormatter(mine + 1)) + " - " +
        Economy::CurrentLevelPropertiesAccessor::GetMineName(mine);
    // The place goes into the body text as one piece, so the translation decides where it stands.
    mineUnlockLabel->SetText(
        LocalizationManager::GetText(localizationBodyId, LocalizationManager::GetStringReplaceFormatter(place)));
    // The button below is set up even while its holder is hidden, so it has its price when the
    // switch turns on.
    skipUnlockHolder->SetActive(remoteAllowSkipUnlock.Value());
    // The price is handed over as a value, so a new one reaches the button through another Setup.
    // The slot's id goes along with the reason for the spending.
    unlockButton->Setup(remoteSkipUnlockCost.Value(), {this, &CosmeticSlotUnlockOfferScreen::Unlock},
                        {"skip_slot_unlock", unlockHelper->UnlockSlotId()});
  }

  // Given to the button as its callback. The slot is forced open first, through the helper's
  // event, and then the screen closes.
  void Unlock() {
    unlockHelper->TryForceUnlock();
    screen->Hide(false);
  }

  engine::Ref<Zorv::UI::UiScreen> screen;
  // The mine helper rather than the base class, because the text needs UnlockMine.
  engine::Ref<MineLevelCosmeticSlotUnlockHelper> unlockHelper;
  engine::Ref<engine::Label> mineUnlockLabel;
  engine::Ref<engine::Object> skipUnlockHolder;
  engine::Ref<Economy::CurrencyDependentButton> unlockButton;
  std::string localizationBodyId;
  Zorv::RemoteConfig::RemoteBool remoteAllowSkipUnlock;
  Zorv::RemoteConfig::RemoteDouble remoteSkipUnlockCost;
};
const engine::Registered<CosmeticSlotUnlockOfferScreen> offerScreen;

}  // namespace

}  // namespace Gameplay::Cosmetics
