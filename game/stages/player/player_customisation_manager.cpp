/*
 * Keeps the character's chosen options and the player's name in two save values behind static
 * functions, and raises an event when a setter replaces either. Steps change a copy and write it
 * back whole, so they take the same path as any other new data and reach the same listeners.
 * Defaults are stored once the first valid scene has loaded.
 */
#include "game/stages/player/player_customisation_manager.h"

#include "engine/loop/hooks.h"
#include "engine/types/describe.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/localisation/localization_manager.h"
#include "game/save/saved.h"
#include "loc_ids/level_complete.h"

namespace Gameplay::Stages {
namespace {

using namespace Zorv::Save;
using Manager = PlayerCustomisationManager;
using CustomisationDataSaveValue = SaveValueOf<PlayerCustomisationData>;

// Both the stored default and the mark of an unnamed player. With another word here, players saved
// under the old one would count as named.
constexpr const char* kFirstName = "Player";

StaticSaved<Manager, CustomisationDataSaveValue> savePlayerCustomisation("CurrentCharacterSettings", SaveOnChange());
StaticSaved<Manager, SaveValueString> savePlayerName("PlayerName", SaveOnChange());

void StoreDefaults() {
  if (!savePlayerCustomisation->IsPopulated()) savePlayerCustomisation->SetValue({});
  if (!savePlayerName->IsPopulated()) savePlayerName->SetValue(kFirstName);
}
const engine::StartupHook hook([] { Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &StoreDefaults; });

void StepValue(CustomisationGroupTypeEnum groupType, const std::string& groupId, int step) {
  PlayerCustomisationData data = Manager::PlayerCustomisationData();
  // A group without a choice is left alone, though the event is still raised below. The result may
  // leave the range: a step down from 0 hands -1 to the listeners.
  if (int* value = data.ChoicesOf(groupType).TryGetValue(groupId)) *value += step;
  Manager::SetPlayerCustomisationData(std::move(data));
}

}  // namespace

void PlayerCustomisationData::Describe(engine::TypeOf<PlayerCustomisationData>& type) {
  type.Field("MaterialGroupData", &PlayerCustomisationData::MaterialGroupData)
      .Field("ObjectGroupData", &PlayerCustomisationData::ObjectGroupData);
}

PlayerCustomisationData& Manager::PlayerCustomisationData() { return savePlayerCustomisation->Value(); }

void Manager::SetPlayerCustomisationData(Stages::PlayerCustomisationData data) {
  // Stored before the event, since listeners read the data back from the save value.
  savePlayerCustomisation->SetValue(std::move(data));
  OnCustomisationUpdated().Raise();
}

void Manager::IncrementValue(CustomisationGroupTypeEnum groupType, const std::string& groupId) {
  StepValue(groupType, groupId, 1);
}

void Manager::DecrementValue(CustomisationGroupTypeEnum groupType, const std::string& groupId) {
  StepValue(groupType, groupId, -1);
}

// The fallback covers a read that comes before StoreDefaults has run.
std::string Manager::PlayerName() { return savePlayerName->Value().value_or(kFirstName); }

std::string Manager::ShownName() {
  if (IsNamed()) return PlayerName();
  return Zorv::Localization::LocalizationManager::GetText(LocIdsLevelComplete::ProfileFirstName);
}

// Compares the text itself, so a player who enters the default word still counts as unnamed, and
// ShownName gives the translated text.
bool Manager::IsNamed() { return PlayerName() != kFirstName; }

void Manager::SetPlayerName(const std::string& newName) {
  savePlayerName->SetValue(newName);
  OnPlayerNameUpdated().Raise(newName);
}

}  // namespace Gameplay::Stages
