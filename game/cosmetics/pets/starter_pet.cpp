// The player's first pet, which is chosen among a few and costs nothing.
#include <algorithm>

#include "engine/draw/material.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/toggle.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/events/economy_events.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/pets/pet_egg_manager.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/data/remote_config/remote_csv.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/rewards/display/offer_reward_display.h"
#include "game/save/saved.h"
#include "game/ui/hud/dialog_turns.h"
#include "game/ui/screens/on_demand.h"
#include "game/ui/screens/ui_screen.h"
#include "ids/data_ids_egg_id.h"

namespace Gameplay::Pets {

namespace {

using Cosmetics::CosmeticManager;
using Cosmetics::CosmeticsDataAccessor;
using engine::Component;
using engine::Ref;
using Zorv::Analytics::AnalyticsManager;

class StarterPetTile : public Component {
 public:
  // Meant to run once for a tile, as the panel does when it starts: each call adds another handler
  // to the toggle and takes none away.
  void Setup(const std::string& petId, const engine::Action<>& toggleChanged) {
    displayedPetId = petId;
    // A pet without a known rarity leaves the display as it was, but the tile still works and can
    // be chosen.
    if (const auto rarity = CosmeticsDataAccessor::TryGetCosmeticRarity(petId)) {
      petDisplay->SetReward(
          {Castle::CastleRewardType::reward_single_cosmetic, 1, {{"cosmeticId", petId}, {"rarity", *rarity}}});
    }
    // Switched off before the handler is added, so this first change is not reported to the panel
    // while it is still filling its tiles.
    toggle->SetIsOn(false);
    // The new value is dropped on purpose of the signature: the panel asks Selected() of its
    // tiles, so there is one source for what is chosen.
    toggle->OnChanged() += {this, [toggleChanged](bool) { toggleChanged(); }};
  }
  bool Selected() const { return toggle->IsOn(); }
  void Deselect() { toggle->SetIsOn(false); }
  const std::string& DisplayedPetId() const { return displayedPetId; }

  static void Describe(engine::TypeOf<StarterPetTile>& type) {
    type.Base<Component>().Field("petDisplay", &StarterPetTile::petDisplay).Field("toggle", &StarterPetTile::toggle);
  }

 private:
  Ref<Offers::OfferRewardDisplay> petDisplay;
  Ref<engine::Toggle> toggle;
  std::string displayedPetId;
};
const engine::Registered<StarterPetTile> starterPetTile;

class PetsStarterSelectionPanel : public Zorv::UI::UiScreen {
 public:
  void OnConfirmPressed() {
    const StarterPetTile* chosen = Chosen();
    // The order matters. Without a choice the exchange is not reached, so an empty press does not
    // use up the one confirmation; after a valid press, a second one during the closing transition
    // ends here and gives no second pet.
    if (!chosen || std::exchange(confirmed, true)) return;
    const std::string& petId = chosen->DisplayedPetId();
    // Has to come before the event at the end: StarterPetOffer::OnChosen looks the item up by its
    // id and uses the result without a test.
    CosmeticManager::AddItem(petId);
    AnalyticsManager::SendAnalyticEvent(Zorv::Analytics::AnalyticsEventItemEarn({{petId + "_0", 1}}));
    AnalyticsManager::SendAnalyticEvent("starter_pet_selected", {{"pet_id", petId}});
    TransitionOut(false);
    onPetSelectionConfirmed.Raise(petId);
  }

  static void Describe(engine::TypeOf<PetsStarterSelectionPanel>& type) {
    using Self = PetsStarterSelectionPanel;
    type.Base<UiScreen>()
        .Field("remoteStarterPets", &Self::remoteStarterPets)
        .Field("grayscaleMaterial", &Self::grayscaleMaterial)
        .Field("confirmButton", &Self::confirmButton)
        .Field("starterPetTiles", &Self::starterPetTiles)
        .Field("onPetSelectionConfirmed", &Self::onPetSelectionConfirmed)
        .Operation("OnConfirmPressed", &Self::OnConfirmPressed);
  }

 private:
  void WhenStarted() override {
    UiScreen::WhenStarted();
    const std::vector<std::string> pets = Choice();
    // Tiles and pets are paired by position. With four tiles and three pets, the tiles 0 to 2 are
    // set up and the last one is hidden; with more pets than tiles, the surplus is not offered.
    for (std::size_t i = 0; i < starterPetTiles.size(); ++i) {
      const auto& tile = starterPetTiles[i];
      tile->Owner().SetActive(i < pets.size());
      // The lambda holds its own copy of the Ref, since it is called long after the loop variable
      // is gone.
      if (i < pets.size()) tile->Setup(pets[i], {this, [this, tile] { OnToggled(*tile); }});
    }
    // No tile is selected yet, so this makes the confirm button start out gray and dead.
    ToggleStateUpdated();
  }

  // The panel only closes with a choice, so there must be one, whatever the remote setting says.
  std::vector<std::string> Choice() const {
    std::vector<std::string> pets = remoteStarterPets.Value();
    // Retired or unknown ids in the remote list would otherwise fill a tile. The default list is
    // not filtered, which is why the result can be relied on to hold whatever that list holds.
    std::erase_if(pets, [](const std::string& pet) { return !CosmeticsDataAccessor::GetCosmeticIsActive(pet); });
    return pets.empty() ? remoteStarterPets.DefaultValue() : pets;
  }

  // Whoever picks another one lets go of the first.
  void OnToggled(const StarterPetTile& tile) {
    // Only a tile that was switched on clears the others. If clearing one reports a change in
    // turn, that tile is already off, skips this branch and merely refreshes the button, so the
    // calls do not go round in circles.
    if (tile.Selected()) {
      for (const auto& other : starterPetTiles)
        if (other.Get() != &tile) other->Deselect();
    }
    ToggleStateUpdated();
  }

  const StarterPetTile* Chosen() const {
    const auto found = std::ranges::find_if(starterPetTiles, [](const auto& tile) { return tile->Selected(); });
    return found == starterPetTiles.end() ? nullptr : found->Get();
  }

  void ToggleStateUpdated() {
    const bool isChosen = Chosen() != nullptr;
    confirmButton->SetInteractable(isChosen);
    // A null material gives the image back its normal look. The button may have no image, and then
    // only its being pressable changes.
    if (engine::Image* image = confirmButton->Image()) image->SetMaterial(isChosen ? nullptr : grayscaleMaterial);
  }

  Zorv::RemoteConfig::RemoteCsvString remoteStarterPets;
  std::shared_ptr<engine::Material> grayscaleMaterial;
  Ref<engine::Button> confirmButton;
  std::vector<Ref<StarterPetTile>> starterPetTiles;
  engine::SceneEvent<std::string> onPetSelectionConfirmed;

  bool confirmed = false;
};
const engine::Registered<PetsStarterSelectionPanel> starterSelectionPanel;

// Offers the choice in its turn, until it was made. The pet comes along at once, and brings an egg for the nest.
class StarterPetOffer : public Component {
 public:
  // The slot must be open before the pet is put on, and the item must already be owned, because
  // the lookup is dereferenced at once. The saved flag is set first and keeps Offer silent from
  // then on, in later sessions too.
  void OnChosen(const std::string& petId) {
    hasChosen->SetValue(true);
    CosmeticManager::UnlockSlot(Cosmetics::CosmeticSlotId::Pet01);  // Its own rule takes half a minute to look.
    CosmeticManager::EquipItem(CosmeticManager::GetCosmeticFromItemId(petId)->instanceId);
    PetEggManager::AddEgg(firstEgg.Value());
  }

  static void Describe(engine::TypeOf<StarterPetOffer>& type) {
    type.Base<Component>()
        .Field("condition", &StarterPetOffer::condition)
        .Field("panel", &StarterPetOffer::panel)
        .Field("firstEgg", &StarterPetOffer::firstEgg)
        .Field("hasChosen", &StarterPetOffer::hasChosen, Zorv::Save::ManagedSaveValueAttribute("HasChosenStarterPet"))
        .Operation("OnChosen", &StarterPetOffer::OnChosen);
  }

 private:
  void WhenStarted() override {
    using Zorv::Conditions::ConditionManager;
    // Subscribes and then also asks once, because the condition may have been on before this
    // component started and would then report no change.
    ConditionManager::SubscribeToConditionEnableStateChange(condition, {this, &StarterPetOffer::Offer});
    Offer(ConditionManager::IsConditionEnabled(condition));
  }

  void Offer(bool isDue) {
    // hasAsked is set only when the first two tests let the call through. A condition that is off
    // at the start thus does not spend the question: the call with true asks later, and after that
    // further changes do nothing until the component is made anew.
    if (!isDue || hasChosen->Value() || std::exchange(hasAsked, true)) return;
    // The panel is fetched inside the callback, so it is not needed before the dialog gets its
    // turn.
    Game::UI::DialogTurns::Ask({this, [this] { panel->Get<PetsStarterSelectionPanel>().Display(false); }},
                               Game::UI::Weight::Guide);
  }

  std::string condition;
  Ref<Zorv::UI::OnDemand> panel;
  ::Data::DataIdsEggId firstEgg;
  Zorv::Save::Saved<Zorv::Save::SaveValueBool> hasChosen;
  bool hasAsked = false;
};
const engine::Registered<StarterPetOffer> starterPetOffer;

}  // namespace

}  // namespace Gameplay::Pets
