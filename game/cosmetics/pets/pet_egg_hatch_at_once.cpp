// Paying for an egg to hatch at once: one of the nest that still takes its time, and one that was won and found no
// place.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "game/cosmetics/pets/pet_egg_manager.h"
#include "game/cosmetics/pets/pet_tables.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/localisation/formats/timer_display_format_helper.h"
#include "game/localisation/localization_manager.h"
#include "game/ui/screens/on_demand.h"
#include "game/ui/screens/ui_screen.h"

namespace Gameplay::Pets {
namespace {

using Economy::CurrencyDependentButton;
using Economy::CurrencyWallet;
using engine::Component;
using engine::Ref;
using engine::Registered;
using engine::TypeOf;
using Zorv::Localization::LocalizationManager;
using Zorv::UI::OnDemand;
using Zorv::UI::UiScreen;

// Offers to hatch an egg that still takes its time, or waits for its turn.
class PetEggSkipUnlockScreen : public Component {
 public:
  // A bad index or an empty place leaves the screen closed and the former slot in force. slotIndex
  // must be set before Refresh and CountDown, which both read it. An older countdown is stopped,
  // so that one alone updates the texts.
  void Setup(int index) {
    const PetEggSlot* slot = PetEggManager::GetEgg(index);
    if (!slot || !slot->HasEgg()) return;
    slotIndex = index;
    screen->Display(false);
    Refresh();
    runningCountdown.Stop();
    runningCountdown = StartRoutine(CountDown());
  }

  // Looks the egg up again, as it may have become ready since the screen was opened; then the
  // price is 0 and nothing is paid.
  void Skip() {
    const PetEggSlot* slot = PetEggManager::GetEgg(slotIndex);
    const double price = slot && !slot->IsReady() ? skipButton->Price() : 0;
    // Payment comes last in the condition, so gems are only touched when there is an egg and a
    // price. If the payment is refused the egg stays, and the screen closes all the same.
    if (slot && slot->HasEgg() && (price == 0 || CurrencyWallet::Gems().RemoveCurrency(price, {"skip_pet_egg_hatch"})))
      PetEggManager::HatchEggFromQueue(slotIndex, true);
    screen->Hide(false);
  }

  static void Describe(TypeOf<PetEggSkipUnlockScreen>& type) {
    using Self = PetEggSkipUnlockScreen;
    type.Base<Component>()
        .Field("screen", &Self::screen)
        .Field("bodyText", &Self::bodyText)
        .Field("skipButton", &Self::skipButton)
        .Field("hatchButton", &Self::hatchButton)
        .Operation("Skip", &Self::Skip);
  }

 private:
  void Refresh() {
    const PetEggSlot* slot = PetEggManager::GetEgg(slotIndex);
    if (!slot || !slot->HasEgg()) return;
    // Exactly one of the two buttons shows: hatching for an egg that is ready, paying for one that
    // isn't.
    hatchButton->Owner().SetActive(slot->IsReady());
    skipButton->Owner().SetActive(!slot->IsReady());
    const std::string left = Zorv::Timing::TimerDisplayFormatHelper::FormatDisplayTime(slot->TimeRemaining());
    // An egg that waits for its turn has no running time to show, so its text takes no argument.
    bodyText->SetText(slot->IsHatching()
                          ? LocalizationManager::GetText("cosmetics_pets_hatchnow_panel_opening_body", {left})
                          : LocalizationManager::GetText("cosmetics_pets_hatchnow_panel_notopening_body"));
    // Skip removes the gems itself. If the button did so too, the player would pay twice.
    skipButton->SetAutoRemoveCurrency(false);
    skipButton->Setup(slot->SkipPrice(), {this, &PetEggSkipUnlockScreen::Skip}, {"skip_pet_egg_hatch"});
  }

  // Refreshes once a second while the slot counts down. The call after the loop shows the final
  // state, such as the hatch button in place of the price; an egg that isn't counting gets just
  // that one.
  engine::Routine CountDown() {
    for (; PetEggManager::IsCountingDown(slotIndex); co_await engine::Seconds{1}) Refresh();
    Refresh();
  }

  Ref<UiScreen> screen;
  Ref<engine::Label> bodyText;
  Ref<CurrencyDependentButton> skipButton;
  Ref<engine::Button> hatchButton;

  // No slot is chosen before Setup.
  int slotIndex = -1;
  engine::RoutineHandle runningCountdown;
};
const Registered<PetEggSkipUnlockScreen> skipUnlockScreen;

// An egg that was won found no place.
class PetEggAddFailedScreen : public Component {
 public:
  void Setup(const std::string& eggId) {
    // The price comes from the egg's kind, as an egg without a place has no slot to ask. The
    // callback keeps its own copy of the id, because the reference may be gone when the button is
    // pressed.
    hatchImmediatelyButton->Setup(PetEggManager::EggData().GetEggHatchCost(eggId),
                                  {this,
                                   [this, eggId] {
                                     // Hatches by id and not by index, since this egg never got
                                     // into the nest.
                                     PetEggManager::HatchEgg(eggId);
                                     screen->Hide(true);
                                   }},
                                  {"egg_reward_hatch_immediately"});
    screen->Display(false);
  }

  static void Describe(TypeOf<PetEggAddFailedScreen>& type) {
    type.Base<Component>()
        .Field("screen", &PetEggAddFailedScreen::screen)
        .Field("hatchImmediatelyButton", &PetEggAddFailedScreen::hatchImmediatelyButton);
  }

 private:
  Ref<UiScreen> screen;
  Ref<CurrencyDependentButton> hatchImmediatelyButton;
};
const Registered<PetEggAddFailedScreen> addFailedScreen;

// Opens those two when the nest asks for them.
class PetEggScreenOpener : public Component {
 public:
  static void Describe(TypeOf<PetEggScreenOpener>& type) {
    type.Base<Component>()
        .Field("skipScreen", &PetEggScreenOpener::skipScreen)
        .Field("addFailedScreen", &PetEggScreenOpener::addFailedScreen);
  }

 private:
  void WhenCreated() override {
    // A timer that couldn't start is reported with the index of its place, an egg that was refused
    // with its id. Setup runs for each report, so a screen that was used before is set to the new
    // egg.
    PetEggManager::OnStartEggTimerFailed() +=
        {this, [this](int index) { skipScreen->Get<PetEggSkipUnlockScreen>().Setup(index); }};
    PetEggManager::OnEggAddFailed() +=
        {this, [this](const std::string& eggId) { addFailedScreen->Get<PetEggAddFailedScreen>().Setup(eggId); }};
  }

  Ref<OnDemand> skipScreen;
  Ref<OnDemand> addFailedScreen;
};
const Registered<PetEggScreenOpener> screenOpener;

}  // namespace
}  // namespace Gameplay::Pets
