// Takes snapshots of the saved data, and restarts the game from one.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/save/states/cloud_save_state.h"
#include "game/save/states/save_state.h"

namespace engine {
class TextAsset;
}

namespace Zorv::Save {

// Names a development snapshot.
struct SaveStateInfo {
  enum class Source { EditorAsset = 0, DuringGameplaySave = 1 };

  std::string stateName;
  Source stateSource = Source::EditorAsset;
  bool asCloudSave = false;
};

class SaveStateManager {
 public:
  using ResetGameOptions = Lifecycle::ResetGameOptions;

  // Below the assets folder.
  static constexpr std::string_view RelativeResourcesSaveFileDirectory = "Zorv/SaveStates/";
  static std::string AbsoluteStreamingAssetsFileDirectory();

  // Copies of the managed values that hold data, without the protected ones.
  static SaveState GetCurrentSaveState();
  static std::string GetCurrentSaveStateSerialized();

  // Replaces all saved data and resets the game; with `dontReset` it does nothing. Saves and changes are blocked until
  // the old scenes are gone, and `onComplete` runs then, before any object of the reset scene is created.
  static void LoadSaveState(SaveState saveState, const ResetGameOptions& options, engine::Action<> onComplete = {});
  // These tell whether there was a state to load. The text may be a cloud record too.
  static bool LoadSaveState(std::string_view json, const ResetGameOptions& options);
  static bool LoadSaveState(const SaveStateInfo& info, const ResetGameOptions& options);
  // Starts the game over as a new player.
  static bool ResetSaveState();
  static void LoadSaveValue(std::string_view saveKey, const engine::Any& value);
  // The old data is still there.
  static inline engine::StaticEvent<> LoadingSaveStateAction;
  // The data is rewritten, and the old scenes are still there.
  static inline engine::StaticEvent<> LoadedSaveStateAction;

  static std::optional<SaveState> TryDeserializeToSaveState(std::string_view json);
  static std::optional<CloudSave::CloudSaveState> TryDeserializeToCloudSaveState(std::string_view json);

  // Development snapshots: text assets in "Zorv/SaveStates/", and files in the app's data folder.
  static void SaveCurrentState(const SaveStateInfo& info);
  // The cloud save hands in what makes the text of a snapshot `asCloudSave`.
  static void SetCloudRecordWriter(std::function<std::string()> writer);
  static std::vector<SaveStateInfo> GetSaveStateInfos();
  static void DeleteSaveState(const SaveStateInfo& info);
  static std::vector<std::shared_ptr<engine::TextAsset>> GetResourcesSaveStateAssets();
  static std::shared_ptr<engine::TextAsset> GetSaveStateAsset(std::string_view name);
  static std::optional<std::string> TryGetEditorSaveStateJson(std::string_view name);
};

}  // namespace Zorv::Save
