// What the player sees when a pet hatches.
#include "engine/animation/sequence_player.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/packs/card_progress.h"
#include "game/cosmetics/pets/pet_behaviour.h"
#include "game/cosmetics/pets/pet_egg_manager.h"
#include "game/cosmetics/wardrobe/cosmetic_item_stat_display.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/device/haptics/haptic_manager.h"
#include "game/localisation/localization_manager.h"
#include "game/ui/scene/object_layers.h"
#include "game/ui/screens/on_demand.h"
#include "game/ui/screens/ui_screen.h"

namespace Gameplay::Pets {

namespace {

using Cosmetics::CosmeticManager;
using Cosmetics::CosmeticsDataAccessor;
using engine::Component;
using engine::Ref;
using Zorv::Haptic::HapticManager;

// Takes one hatched pet from the waiting egg to the closed screen. Setup fills the screen and
// leaves the sequence paused on its first frame, taps start it and then skip it, and closing runs
// the action that Setup was given.
class PetEggOpenAnimation : public Component {
 public:
  void Setup(const std::string& petId, engine::Action<> onComplete) {
    // Closing leaves the last pet in place, so it is removed here, before ShowPet adds another
    // under the same parent.
    if (pet) pet->Owner().Destroy();
    screen->Display(true);
    ShowPet(petId);
    nameLabel->SetText(CosmeticsDataAccessor::GetCosmeticName(petId));
    ShowGain(petId);
    onSetRarity.Raise(CosmeticsDataAccessor::GetCosmeticRarity(petId));
    Rewind();
    hasStarted = false;
    tapToHatchPrompt->Owner().SetActive(true);
    cachedHatchCompleteAction = std::move(onComplete);
  }

  // The first tap cracks the egg, and the next one skips to the pet.
  void OnTapped() {
    // The exchange yields false for the first tap after Setup and sets the flag at once, so each
    // later tap lands in this branch.
    if (std::exchange(hasStarted, true)) {
      director->JumpToEnd();
      return HapticManager::StopAllHaptic();
    }
    StartAnimation();
    HapticManager::Haptic("EggHatch");
    tapToHatchPrompt->Owner().SetActive(false);
  }
  void StartAnimation() { director->Play(); }
  // Back only closes once the sequence has been started and has stopped playing. Before that it
  // counts as a tap, so the player can't leave without hatching the egg.
  void OnBackPressed() { hasStarted && !director->IsPlaying() ? OnClosePressed() : OnTapped(); }

  void OnClosePressed() {
    Rewind();
    screen->Hide(true);
    // The member is emptied before the action runs, so an action that leads to another Setup
    // doesn't lose the one stored there.
    std::exchange(cachedHatchCompleteAction, {})();
  }

  static void Describe(engine::TypeOf<PetEggOpenAnimation>& type) {
    using Self = PetEggOpenAnimation;
    type.Base<Component>()
        .Field("screen", &Self::screen)
        .Field("director", &Self::director)
        .Field("tapToHatchPrompt", &Self::tapToHatchPrompt)
        .Field("nameLabel", &Self::nameLabel)
        .Field("skillLabel", &Self::skillLabel)
        .Field("progress", &Self::progress)
        .Field("petParent", &Self::petParent)
        .Field("onSetRarity", &Self::onSetRarity)
        .Operation("OnTapped", &Self::OnTapped)
        .Operation("OnBackPressed", &Self::OnBackPressed)
        .Operation("OnClosePressed", &Self::OnClosePressed);
  }

 private:
  void ShowPet(const std::string& petId) {
    const engine::Object* model = CosmeticsDataAccessor::GetCosmeticModel(petId);
    // A pet without a model still gets its name, gain and rarity shown.
    if (!model) return;
    engine::Object& shown = model->Copy(petParent.Get());
    // The copy takes over the layer of its parent, whatever layer the model was made on.
    Zorv::General::ChangeObjectLayer::ChangeLayer(shown, petParent->Layer());
    pet = shown.Require<PetBehaviour>();
    pet->Deactivate();
  }

  void ShowGain(const std::string& petId) {
    const Cosmetics::CosmeticRecord record = CosmeticManager::GetCosmeticFromItemId(petId);
    // PetEggManager::HatchEgg adds the pet before it raises the event that leads here, so the
    // record already counts this copy. That is why some exp is allowed for a new pet: with a
    // MergeValue() of 10, level 0 with 10 exp is new, and with 11 it is not.
    const bool isNew = record->level == 0 && record->exp <= record->MergeValue();
    skillLabel->Owner().SetActive(isNew);
    progress->Owner().SetActive(!isNew);
    if (!isNew) return progress->Show(petId, 1);
    // Takes the last buff of level 0, so each pet needs at least one there.
    const std::string skill = CosmeticsDataAccessor::GetCosmeticBuffs(petId, 0).back().BuffId;
    skillLabel->SetText(Zorv::Localization::LocalizationManager::GetText(
        std::string(Cosmetics::CosmeticPetAbilityDisplay::AbilityDescriptionPrefix) + skill));
  }

  // Puts the sequence on its first frame and holds it there. The pose is applied at time 0 before
  // the pause, so the view shows the start even if it was left at the end.
  void Rewind() {
    director->Play();
    director->SetTime(0);
    director->PoseNow();
    director->Pause();
  }

  Ref<Zorv::UI::UiScreen> screen;
  Ref<engine::SequencePlayer> director;
  Ref<engine::Label> tapToHatchPrompt;
  Ref<engine::Label> nameLabel;
  Ref<engine::Label> skillLabel;
  Ref<Cosmetics::CardProgress> progress;
  Ref<engine::Object> petParent;
  engine::SceneEvent<std::string> onSetRarity;

  // True from the first tap until the next Setup; closing doesn't reset it.
  bool hasStarted = false;
  Ref<PetBehaviour> pet;
  engine::Action<> cachedHatchCompleteAction;
};
const engine::Registered<PetEggOpenAnimation> openAnimation;

// Links the egg manager to the animation, and tells the scene when a hatch begins and when the
// player has closed it.
class PetEggHatchAnimationController : public Component {
 public:
  static void Describe(engine::TypeOf<PetEggHatchAnimationController>& type) {
    using Self = PetEggHatchAnimationController;
    type.Base<Component>()
        .Field("eggAnimation", &Self::eggAnimation)
        .Field("onEggHatchStart", &Self::onEggHatchStart)
        .Field("onEggHatchComplete", &Self::onEggHatchComplete);
  }

 private:
  void WhenCreated() override {
    PetEggManager::OnEggHatched() +=
        {this, [this](const std::string& /*eggId*/, const std::string& petId) {
           // The screen is set up before the start event, so its listeners find the new pet in
           // place. The complete event comes from OnClosePressed, not from the end of the
           // sequence.
           eggAnimation->Get<PetEggOpenAnimation>().Setup(petId, {this, [this] { onEggHatchComplete.Raise(); }});
           onEggHatchStart.Raise();
         }};
  }

  Ref<Zorv::UI::OnDemand> eggAnimation;
  engine::SceneEvent<> onEggHatchStart;
  engine::SceneEvent<> onEggHatchComplete;
};
const engine::Registered<PetEggHatchAnimationController> hatchAnimationController;

}  // namespace

}  // namespace Gameplay::Pets
