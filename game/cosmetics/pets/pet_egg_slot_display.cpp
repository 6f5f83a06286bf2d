/*
 * Draws one slot of the nest and turns a tap on it into the step that its egg is waiting for. The
 * manager owns the state; this view only keeps its slot index and reads the rest anew in
 * RefreshDisplay. Manager events trigger that refresh while the view is enabled, and a routine
 * updates the time and price while the egg counts down.
 */
#include "game/cosmetics/pets/pet_egg_slot_display.h"

#include "engine/animation/sequence_player.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "game/cosmetics/data/pack_data_accessor.h"
#include "game/cosmetics/pets/pet_egg_manager.h"
#include "game/device/haptics/haptic_manager.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/localisation/formats/timer_display.h"
#include "game/ui/audio/audio_manager.h"

namespace Gameplay::Pets {

void PetEggSlotDisplay::WhenEnabled() {
  // The events of all slots matter here, not just this one's, since the prompt of a waiting egg
  // depends on whether another is hatching.
  PetEggManager::OnEggHatched() += {this, &PetEggSlotDisplay::RefreshDisplay};
  PetEggManager::OnStartEggTimerSuccess() += {this, &PetEggSlotDisplay::RefreshDisplay};
  PetEggManager::OnEggAddSuccess() += {this, &PetEggSlotDisplay::OnEggAdded};
  // Brings the view up to date with what happened while it was disabled and heard no events.
  RefreshDisplay();
}

// Has to remove the same three pairs that WhenEnabled adds, or a disabled view would still be
// refreshed.
void PetEggSlotDisplay::WhenDisabled() {
  PetEggManager::OnEggHatched() -= {this, &PetEggSlotDisplay::RefreshDisplay};
  PetEggManager::OnStartEggTimerSuccess() -= {this, &PetEggSlotDisplay::RefreshDisplay};
  PetEggManager::OnEggAddSuccess() -= {this, &PetEggSlotDisplay::OnEggAdded};
}

void PetEggSlotDisplay::OnEggAdded(int index) {
  // Only the slot that received the egg plays the animation.
  if (index == eggSlotIndex && director) director->Play();
  RefreshDisplay();
}

void PetEggSlotDisplay::RefreshDisplay() {
  const PetEggSlot* slot = PetEggManager::GetEgg(eggSlotIndex);
  const bool hasEgg = slot && slot->HasEgg();
  // At most one of isReady, isHatching and isWaiting is true, and none for an empty slot. A
  // started egg moves from isHatching to isReady when its time is over.
  const bool isReady = hasEgg && slot->IsReady();
  const bool isHatching = hasEgg && slot->IsHatching() && !isReady;
  const bool isWaiting = hasEgg && !slot->IsHatching();
  // A ready egg keeps the nest busy too, so waiting eggs show the blue prompt until it is opened.
  const bool isNestBusy = PetEggManager::HasEggHatching();
  eggIcon->Owner().SetActive(hasEgg);
  if (hasEgg) eggIcon->SetSprite(Cosmetics::PackDataAccessor::GetPackIcon(slot->EggId()));
  if (getMoreIndicator) getMoreIndicator->SetActive(!hasEgg);
  hatchReadyIndicator->SetActive(isReady);
  hatchCountdownLabel->Owner().SetActive(isHatching);
  skipWaitButton->Owner().SetActive(isHatching);
  startPrompt->SetActive(isWaiting && !isNestBusy);
  greenHatchPrompt->SetActive(isReady);
  blueHatchPrompt->SetActive(isWaiting && isNestBusy);
  // Stops the old routine first, so that repeated refreshes never leave two of them running.
  runningCountdown.Stop();
  if (isHatching) runningCountdown = StartRoutine(CountDown());
}

engine::Routine PetEggSlotDisplay::CountDown() {
  // Asks the manager again after each second, as the egg may have been hatched or become ready
  // meanwhile.
  for (; PetEggManager::IsCountingDown(eggSlotIndex); co_await engine::Seconds{1}) {
    const PetEggSlot& slot = *PetEggManager::GetEgg(eggSlotIndex);
    hatchCountdownLabel->UpdateDisplay(slot.TimeRemaining());
    skipWaitButton->Setup(slot.SkipPrice(), {this, &PetEggSlotDisplay::OnSlotClicked}, {});
  }
  // Swaps the countdown for what the slot holds now, such as a ready egg.
  RefreshDisplay();
}

void PetEggSlotDisplay::OnSlotClicked() {
  Game::Audio::AudioManager::Instance()->Play("Click");
  Zorv::Haptic::HapticManager::Haptic(Zorv::Haptic::HapticType::Selection);
  const PetEggSlot* slot = PetEggManager::GetEgg(eggSlotIndex);
  if (!slot || !slot->HasEgg()) return onEmptySlotClicked.Raise();
  // Hatching is tried first and only works on a ready egg, so a waiting one goes on to have its
  // timer started.
  if (!PetEggManager::HatchEggFromQueue(eggSlotIndex, false)) PetEggManager::StartEggHatchingTimer(eggSlotIndex);
}

void PetEggSlotDisplay::Describe(engine::TypeOf<PetEggSlotDisplay>& type) {
  using Self = PetEggSlotDisplay;
  type.Base<engine::Component>()
      .Field("eggSlotIndex", &Self::eggSlotIndex)
      .Field("eggIcon", &Self::eggIcon)
      .Field("hatchCountdownLabel", &Self::hatchCountdownLabel)
      .Field("skipWaitButton", &Self::skipWaitButton)
      .Field("hatchReadyIndicator", &Self::hatchReadyIndicator)
      .Field("getMoreIndicator", &Self::getMoreIndicator)
      .Field("startPrompt", &Self::startPrompt)
      .Field("greenHatchPrompt", &Self::greenHatchPrompt)
      .Field("blueHatchPrompt", &Self::blueHatchPrompt)
      .Field("director", &Self::director)
      .Field("onEmptySlotClicked", &Self::onEmptySlotClicked)
      .Operation("OnSlotClicked", &Self::OnSlotClicked);
}
static const engine::Registered<PetEggSlotDisplay> registered;

}  // namespace Gameplay::Pets
