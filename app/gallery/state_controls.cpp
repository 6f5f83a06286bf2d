// What acts on the saved data as a whole: a snapshot, the challenge's own values, and a reset.
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/save/multi_save_group.h"
#include "game/save/save_manager.h"
#include "game/save/states/save_state_manager.h"

namespace app {

using namespace engine;
using namespace Zorv::Save;
using Gameplay::Economy::CurrencyWallet;
using Zorv::Lifecycle::ResetGameOptions;
using Variant = MultiSaveGroupVariantGameplayType;

// Buttons and a toggle of the scene call straight into the save system from here. Whether a
// snapshot exists is looked up by its name, and decides if the load button can be pressed, both at
// the start and after taking one.
class StateControls : public Component {
 public:
  // The manager asks before it overwrites the last one.
  void TakeSnapshot() {
    SaveStateManager::SaveCurrentState(snapshot);
    // If the manager is still asking about an overwrite, the earlier snapshot is there already, so
    // the button is right either way.
    load->SetInteractable(HasSnapshot());
  }

  void LoadSnapshot() { SaveStateManager::LoadSaveState(snapshot, ResetGameOptions(0, std::nullopt)); }
  void ResetGame() { Zorv::Lifecycle::ResetGameHandler::ResetGame(); }

  static void Describe(TypeOf<StateControls>& type) {
    type.Base<Component>()
        .Field("challenge", &StateControls::challenge)
        .Field("load", &StateControls::load)
        .Operation("TakeSnapshot", &StateControls::TakeSnapshot)
        .Operation("LoadSnapshot", &StateControls::LoadSnapshot)
        .Operation("ResetGame", &StateControls::ResetGame);
  }

 private:
  void WhenStarted() override {
    load->SetInteractable(HasSnapshot());
    const std::string group(MultiSaveGroup::GameplayType);
    // The lookup throws if the group has no entry.
    challenge->SetIsOn(SaveManager::GroupToCurrentVariantLookup().at(group) == Variant::Challenge);
    // Subscribed after the toggle has been set, so that showing the current variant doesn't switch
    // it or refresh the wallet.
    challenge->OnChanged() += &SetChallenge;
  }

  static void SetChallenge(bool isOn) {
    SaveManager::SetMultiSaveGroupVariant(MultiSaveGroup::GameplayType, isOn ? Variant::Challenge : Variant::Default);
    // A switch raises no event of the wallet's.
    CurrencyWallet::Coins().RefreshWallet();
  }

  bool HasSnapshot() const {
    return std::ranges::count(SaveStateManager::GetSaveStateInfos(), snapshot.stateName, &SaveStateInfo::stateName) > 0;
  }

  Ref<Toggle> challenge;
  Ref<Button> load;

  // With one fixed name there is a single snapshot to take, find and load.
  SaveStateInfo snapshot{"Gallery", SaveStateInfo::Source::DuringGameplaySave};
};
static const Registered<StateControls> registered;

}  // namespace app
