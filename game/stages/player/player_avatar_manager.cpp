/*
 * Keeps the index of the chosen portrait in a save value and tells listeners which pictures belong
 * to it. The manager is a single component that Instance makes on demand and fills with the table
 * of avatars. A change goes through SetAvatar, which stores the index and then announces the
 * portrait and the hands. PlayerAvatarDisplay passes these on to its scene, and
 * PlayerAvatarCycleBehaviour lets buttons ask for the next or previous one.
 */
#include "game/stages/player/player_avatar_manager.h"

#include <algorithm>

#include "engine/draw/sprite.h"
#include "engine/loop/hooks.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/data/store/rows_of.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/objects/instantiate_helper.h"
#include "game/save/saved.h"

namespace Data {

void DataPlayerAvatar::Describe(engine::TypeOf<DataPlayerAvatar>& type) {
  type.Field("mainAvatar", &DataPlayerAvatar::mainAvatar).Field("hands", &DataPlayerAvatar::hands);
}

struct DataAssetPlayerAvatar : Zorv::Data::DataAsset<DataPlayerAvatar> {};
static const engine::Registered<DataAssetPlayerAvatar> registered;

}  // namespace Data

namespace Gameplay::Stages {
namespace {

Zorv::Save::StaticSaved<PlayerAvatarManager, Zorv::Save::SaveValueInt> saveCurrentAvatar("CurrentAvatar",
                                                                                         Zorv::Save::SaveOnChange());

struct State {
  engine::Ref<PlayerAvatarManager> instance;
};
constinit engine::Static<State> state;

}  // namespace

PlayerAvatarManager& PlayerAvatarManager::Instance() {
  if (!state->instance) {
    state->instance = Zorv::Helper::InstantiateHelper::InstantiateComponent<PlayerAvatarManager>(true);
    state->instance->avatars = Zorv::Data::RowsOf<Data::DataAssetPlayerAvatar>();
    // Announcing from an empty table would throw in GetAvatarData. The instance is already
    // assigned here, so a listener that calls Instance during the announcement gets this object
    // instead of making a second.
    if (!state->instance->avatars.empty()) state->instance->Announce();
  }
  return *state->instance;
}
static const engine::StartupHook hook([] {
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &PlayerAvatarManager::Instance;
});

int PlayerAvatarManager::CurrentAvatarIndex() const { return saveCurrentAvatar->Value(); }

const Data::DataPlayerAvatar& PlayerAvatarManager::GetAvatarData(int avatarIndex) const {
  // This check must come first: with no rows LastIndex is -1, and std::clamp is undefined when its
  // lower bound exceeds the upper. With 5 rows, index 9 gives row 4 and -2 gives row 0. Reads are
  // clamped as well as writes because a saved index may lie beyond a table that has since become
  // shorter.
  if (avatars.empty()) throw engine::Error("There are no avatars.");
  return avatars[std::clamp(avatarIndex, 0, LastIndex())];
}

void PlayerAvatarManager::SetAvatar(int avatarIndex) {
  // Taking the minimum first and the maximum last gives 0 even for an empty table, where
  // std::clamp couldn't be used.
  saveCurrentAvatar->SetValue(std::max(std::min(avatarIndex, LastIndex()), 0));
  Announce();
}

// Needs at least one row. SetAvatar calls it even if the index stays the same, so listeners may
// get the same pictures again.
void PlayerAvatarManager::Announce() const {
  OnSetAvatar().Raise(CurrentAvatar());
  OnSetAvatarHands().Raise(CurrentAvatarHands());
}

void PlayerAvatarManager::Describe(engine::TypeOf<PlayerAvatarManager>& type) { type.Base<engine::Component>(); }
static const engine::Registered<PlayerAvatarManager> registeredManager;

// Hands the avatar to the scene: at its start, and at each change.
class PlayerAvatarDisplay : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PlayerAvatarDisplay>& type) {
    type.Base<engine::Component>()
        .Field("onSetAvatar", &PlayerAvatarDisplay::onSetAvatar)
        .Field("showHands", &PlayerAvatarDisplay::showHands)
        .Field("onSetAvatarHands", &PlayerAvatarDisplay::onSetAvatarHands);
  }

 private:
  using Picture = PlayerAvatarManager::Picture;

  void WhenStarted() override {
    // Reads before it subscribes. The first call of Instance may make the manager, which announces
    // at once, and an earlier subscription would then raise onSetAvatar twice.
    SetAvatar(PlayerAvatarManager::Instance().CurrentAvatar());
    PlayerAvatarManager::OnSetAvatar() += {this, &PlayerAvatarDisplay::SetAvatar};
    if (!showHands) return;
    SetHands(PlayerAvatarManager::Instance().CurrentAvatarHands());
    PlayerAvatarManager::OnSetAvatarHands() += {this, &PlayerAvatarDisplay::SetHands};
  }

  void SetAvatar(const Picture& avatar) { onSetAvatar.Raise(avatar); }
  void SetHands(const Picture& hands) { onSetAvatarHands.Raise(hands); }

  engine::SceneEvent<Picture> onSetAvatar;
  bool showHands = false;
  engine::SceneEvent<Picture> onSetAvatarHands;
};
static const engine::Registered<PlayerAvatarDisplay> registeredDisplay;

// For the buttons that leaf through the avatars.
class PlayerAvatarCycleBehaviour : public engine::Component {
 public:
  // With 5 avatars, the next after index 4 is 0 and the one before 0 is 4.
  void NextAvatar() { PlayerAvatarManager::Instance().NextAvatar(); }
  void PreviousAvatar() { PlayerAvatarManager::Instance().PreviousAvatar(); }

  static void Describe(engine::TypeOf<PlayerAvatarCycleBehaviour>& type) {
    type.Base<engine::Component>()
        .Operation("NextAvatar", &PlayerAvatarCycleBehaviour::NextAvatar)
        .Operation("PreviousAvatar", &PlayerAvatarCycleBehaviour::PreviousAvatar);
  }
};
static const engine::Registered<PlayerAvatarCycleBehaviour> registeredCycle;

}  // namespace Gameplay::Stages
