// The piggy bank's screen, and the small displays that show the bank elsewhere.
#include "game/economy/wallet/piggy_bank_popup.h"

#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/adverts/remove_adverts_manager.h"
#include "game/economy/wallet/piggy_bank_handler.h"
#include "game/framework/text/currency_helper.h"
#include "game/localisation/localization_manager.h"
#include "game/purchasing/purchase_button.h"
#include "loc_ids/store.h"

namespace Gameplay::Economy {

using namespace Zorv::Adverts;
using namespace Zorv::Localization;
using Zorv::Helper::CurrencyHelper::AsCurrency;

constexpr char kProductId[] = "com.quillworks.piggyb";

static std::string GrowthNote() {
  // The multiplier includes the bank itself: 1.5 means growth by 0.5, and that share is what the
  // percentage formatter gets.
  const double growth = PiggyBankHandler::CapGrowthMultiplier() - 1;
  return LocalizationManager::GetText(LocIdsStore::PiggybankPanelNote,
                                      LocalizationManager::GetPercentageValueFormatter(growth));
}

void PiggyBankPopup::WhenStarted() {
  purchaseButton->Setup(kProductId, "PiggyBank", {this, &PiggyBankPopup::OnPurchased});
  Refresh();
  // Bank and adverts can both change while the screen exists, and either changes what it offers:
  // the amounts, or whether a top-up is free.
  PiggyBankHandler::OnValueUpdated() += {this, &PiggyBankPopup::Refresh};
  RemoveAdvertsManager::RemoveAdvertsUpdateStateAction() += {this, &PiggyBankPopup::Refresh};
  // This override takes the place of the base's start, so that has to be called by hand.
  UiScreen::WhenStarted();
}

void PiggyBankPopup::OnDisplay() {
  Refresh();  // The language may have changed.
  OnOpenedPopup().Raise();
}

// No refresh is needed here: AdFill goes through AddCurrency, whose update reaches Refresh.
void PiggyBankPopup::HandleAdFill() { PiggyBankHandler::AdFill(); }

void PiggyBankPopup::OnPurchased() {
  // The bank pays out first, so whoever hears onPurchase finds the gems in the wallet and the next
  // bank begun.
  PiggyBankHandler::HandlePurchase();
  onPurchase.Raise();
  // A purchase can arrive while the screen is hidden, and then there is nothing to close.
  if (IsDisplaying()) Hide(false);
}

// Everything is read anew from the handler and nothing is kept here, so it may run at any time and
// as often as needed.
void PiggyBankPopup::Refresh() {
  const double content = PiggyBankHandler::CurrentStoredValue();
  currentLabel->SetText("<sprite=1> " + AsCurrency(content));
  progressLabel->SetText(engine::Format("{0}/{1}", content, PiggyBankHandler::Capacity()));
  fillBar->SetValue(PiggyBankHandler::FillPercentage());
  infoLabel->SetText(GrowthNote());
  RefreshTopUp();
}

void PiggyBankPopup::RefreshTopUp() {
  const double room = PiggyBankHandler::Capacity() - PiggyBankHandler::CurrentStoredValue();
  const double topUp = PiggyBankHandler::AdFillValue();
  // In a bank of 100 that holds 80, a top-up of 15 fits and is offered as 15. At 90 only 10 fit,
  // so the text offers to fill the bank with 10, which is what AddCurrency would let in.
  adFillLabel->SetText(topUp <= room ? LocalizationManager::GetText(LocIdsStore::PiggybankAdd, {topUp})
                                     : LocalizationManager::GetText(LocIdsStore::PiggybankFill, {room}));
  // At capacity a top-up would add nothing, so the offer goes.
  adButtonHolder->SetActive(!PiggyBankHandler::IsFull());

  const bool isFree = RemoveAdvertsManager::IsAdvertTypeRemoved(AdType::VideoReward);
  adFillButton->SetActive(!isFree);
  // Just one of the two buttons is switched on. A free top-up that is used up leaves its button in
  // sight but disabled, until a purchase clears the mark.
  adFreeButton->Owner().SetActive(isFree);
  adFreeButton->SetInteractable(!PiggyBankHandler::FreeTopupClaimed());
}

void PiggyBankPopup::Describe(engine::TypeOf<PiggyBankPopup>& type) {
  using Self = PiggyBankPopup;
  type.Base<UiScreen>()
      .Field("fillBar", &Self::fillBar)
      .Field("currentLabel", &Self::currentLabel)
      .Field("progressLabel", &Self::progressLabel)
      .Field("adFillLabel", &Self::adFillLabel)
      .Field("infoLabel", &Self::infoLabel)
      .Field("adButtonHolder", &Self::adButtonHolder)
      .Field("adFillButton", &Self::adFillButton)
      .Field("adFreeButton", &Self::adFreeButton)
      .Field("purchaseButton", &Self::purchaseButton)
      .Field("onPurchase", &Self::onPurchase)
      .Operation("HandleAdFill", &Self::HandleAdFill);
}
static const engine::Registered<PiggyBankPopup> popup;

// Follows the bank from its start on.
class PiggyBankDisplay : public engine::Component {
 private:
  void WhenStarted() override {
    // Refresh is virtual, so the pointer to the base's method still calls the derived display's
    // own. The call below draws the present state, as the event tells only of later changes.
    PiggyBankHandler::OnValueUpdated() += {this, &PiggyBankDisplay::Refresh};
    Refresh();
  }
  virtual void Refresh() = 0;
};

class PiggyBankValueDisplay : public PiggyBankDisplay {
 public:
  static void Describe(engine::TypeOf<PiggyBankValueDisplay>& type) {
    // PiggyBankDisplay has no fields and no description of its own, so the base given here is the
    // component beneath it.
    type.Base<engine::Component>().Field("valueLabel", &PiggyBankValueDisplay::valueLabel);
  }

 private:
  void Refresh() override { valueLabel->SetText("<sprite=1>" + AsCurrency(PiggyBankHandler::CurrentStoredValue())); }

  engine::Ref<engine::Label> valueLabel;
};
static const engine::Registered<PiggyBankValueDisplay> valueDisplay;

class PiggyBankFillProgressDisplay : public PiggyBankDisplay {
 public:
  static void Describe(engine::TypeOf<PiggyBankFillProgressDisplay>& type) {
    type.Base<engine::Component>().Field("fillImage", &PiggyBankFillProgressDisplay::fillImage);
  }

 private:
  // The share needs no clamping here: FillPercentage gives 1 for a full bank and never less than
  // 0.
  void Refresh() override { fillImage->SetFillAmount(PiggyBankHandler::FillPercentage()); }

  engine::Ref<engine::Image> fillImage;
};
static const engine::Registered<PiggyBankFillProgressDisplay> fillProgressDisplay;

class PiggyBankProgressTextDisplay : public PiggyBankDisplay {
 public:
  static void Describe(engine::TypeOf<PiggyBankProgressTextDisplay>& type) {
    type.Base<engine::Component>().Field("onSetProgressAmount", &PiggyBankProgressTextDisplay::onSetProgressAmount);
  }

 private:
  // The text goes to a scene event instead of a fixed label, so the scene settles who shows it.
  // Both numbers are formatted as currency, unlike those of the popup's progressLabel.
  void Refresh() override {
    onSetProgressAmount.Raise(AsCurrency(PiggyBankHandler::CurrentStoredValue()) + "/" +
                              AsCurrency(PiggyBankHandler::Capacity()));
  }

  engine::SceneEvent<std::string> onSetProgressAmount;
};
static const engine::Registered<PiggyBankProgressTextDisplay> progressTextDisplay;

class PiggyBankDescriptionText : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PiggyBankDescriptionText>& type) {
    type.Base<engine::Component>().Field("infoLabel", &PiggyBankDescriptionText::infoLabel);
  }

 private:
  // Written once, without following the bank: the growth comes from the data row, and neither
  // gains nor purchases change it.
  void WhenStarted() override { infoLabel->SetText(GrowthNote()); }

  engine::Ref<engine::Label> infoLabel;
};
static const engine::Registered<PiggyBankDescriptionText> descriptionText;

}  // namespace Gameplay::Economy
