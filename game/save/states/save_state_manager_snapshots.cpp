// The SaveStateManager's development snapshots, and the one from which a player starts over.
#include "engine/assets/resources.h"
#include "engine/base/log.h"
#include "engine/base/static.h"
#include "engine/storage/files.h"
#include "engine/storage/folders.h"
#include "game/framework/platform/dialog.h"
#include "game/framework/text/game_text.h"
#include "game/save/states/save_state_manager.h"
#include "loc_ids/vivu_vovaze.h"

namespace Zorv::Save {
namespace {

namespace Files = engine::Files;
using enum SaveStateInfo::Source;

constexpr float kResetLoadingSeconds = 2;

// Must be set before a snapshot `asCloudSave` is written, since calling an empty std::function
// throws.
constinit engine::Static<std::function<std::string()>> cloudRecordWriter;

Files::Path FileOf(const SaveStateInfo& info) {
  // The length of 2 is given because the set holds a null character, at which a plain literal
  // would end. A name such as "../Rich" throws here, before any file is looked up, written or
  // deleted.
  if (info.stateName.find_first_of(std::string_view("/\0", 2)) != std::string::npos) {
    throw engine::Error("The name of a save state can't be a path: " + info.stateName);
  }
  const Files::Path folder = info.stateSource == EditorAsset
                                 ? engine::Resources::Folder() / SaveStateManager::RelativeResourcesSaveFileDirectory
                                 : Files::Path(SaveStateManager::AbsoluteStreamingAssetsFileDirectory());
  return folder / (info.stateName + ".txt");
}

void WriteSnapshot(const SaveStateInfo& info) {
  const std::string json =
      info.asCloudSave ? (*cloudRecordWriter)() : SaveStateManager::GetCurrentSaveStateSerialized();
  Files::WriteText(FileOf(info), json + "\n");
}

}  // namespace

std::string SaveStateManager::AbsoluteStreamingAssetsFileDirectory() {
  return engine::Folders::PersistentData().string() + "/Zorv/SaveStates";
}

bool SaveStateManager::ResetSaveState() {
  // Without an asset of this name nothing is reset and the answer is false.
  const std::optional<std::string> json = TryGetEditorSaveStateJson("ResetState");
  if (!json) return false;
  // Starting over is an ordinary load of the asset's text, so it goes through the same reset and
  // blocks.
  return LoadSaveState(
      *json, {kResetLoadingSeconds, Helper::GameText::Get(LocIdsVivuVovaze::VivuvovazeLoadingResettingReset)});
}

bool SaveStateManager::LoadSaveState(const SaveStateInfo& info, const ResetGameOptions& options) {
  std::optional<std::string> json;
  // Assets are found by name among the loaded ones and not by path, so FileOf isn't needed to read
  // them.
  if (info.stateSource == EditorAsset) {
    json = TryGetEditorSaveStateJson(info.stateName);
  } else if (Files::Exists(FileOf(info))) {
    json = Files::ReadText(FileOf(info));
  }
  return json && LoadSaveState(*json, options);
}

void SaveStateManager::SetCloudRecordWriter(std::function<std::string()> writer) {
  *cloudRecordWriter = std::move(writer);
}

// A new name is written at once. An existing file is replaced only after consent, and an existing
// asset is left as it is without a message.
void SaveStateManager::SaveCurrentState(const SaveStateInfo& info) {
  if (!Files::Exists(FileOf(info))) {
    WriteSnapshot(info);
  } else if (info.stateSource == DuringGameplaySave) {
    // The answer comes later, so the callback holds its own copy of `info`. The snapshot is taken
    // on "OK" and has the values of that moment, not those of the call.
    NativeDialog::Dialog::OpenDialog(
        "File Already Exists", "Do you want to overwrite", "OK", [info] { WriteSnapshot(info); }, "Cancel");
  }
}

std::vector<SaveStateInfo> SaveStateManager::GetSaveStateInfos() {
  std::vector<SaveStateInfo> infos;
  // `asCloudSave` stays false in the whole list, whatever the text is. That doesn't hinder
  // loading, which tries both forms.
  for (const auto& asset : GetResourcesSaveStateAssets()) infos.push_back({asset->Name(), EditorAsset});
  // The stem drops the ".txt" that FileOf adds again, so a listed entry can be handed straight
  // back for loading or deleting.
  for (const Files::Path& file : Files::List(AbsoluteStreamingAssetsFileDirectory(), ".txt")) {
    infos.push_back({file.stem(), DuringGameplaySave});
  }
  return infos;
}

void SaveStateManager::DeleteSaveState(const SaveStateInfo& info) {
  if (info.stateSource == DuringGameplaySave) return Files::Delete(FileOf(info));
  engine::Log::Error("Cannot delete save states stored in project from here. Just delete them in the Editor");
}

std::vector<std::shared_ptr<engine::TextAsset>> SaveStateManager::GetResourcesSaveStateAssets() {
  return engine::Resources::LoadAll<engine::TextAsset>(RelativeResourcesSaveFileDirectory);
}

std::shared_ptr<engine::TextAsset> SaveStateManager::GetSaveStateAsset(std::string_view name) {
  // The name must match exactly; if several assets share it, the first one wins.
  for (const auto& asset : GetResourcesSaveStateAssets()) {
    if (asset->Name() == name) return asset;
  }
  return nullptr;
}

std::optional<std::string> SaveStateManager::TryGetEditorSaveStateJson(std::string_view name) {
  const std::shared_ptr<engine::TextAsset> asset = GetSaveStateAsset(name);
  return asset ? std::optional(asset->text) : std::nullopt;
}

}  // namespace Zorv::Save
