/*
 * Writes the open drawing to named files, reads them back, and keeps an autosave beside them.
 * Names become paths in FileOf, which throws on one that isn't a plain file name, while Save and
 * Load run guarded and turn an error into false. The autosave is restored once at the start, and
 * only then may AutoSave write: after each 60 seconds, when focus is lost and on quitting.
 */
#include "game/leveleditor/level/level_editor_save_manager.h"

#include "engine/storage/folders.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/leveleditor/manager/level_editor_manager.h"
#include "game/leveleditor/one_in_scene.h"

namespace LevelEditor {

using engine::Files::Path;

namespace {
constexpr std::string_view kAutoSave = "_autosave";
constexpr float kAutoSaveSeconds = 60;

Path FileOf(std::string_view saveName) {
  if (!engine::Files::IsPlainName(saveName))
    throw engine::Error("A level can't be named '" + std::string(saveName) + "'.");
  return Path(LevelEditorSaveManager::SaveDirectory()) /
         (std::string(saveName) + LevelEditorSaveManager::kFileExtension);
}
}  // namespace

LevelEditorSaveManager& LevelEditorSaveManager::Instance() { return OneInScene<LevelEditorSaveManager>(); }

std::string LevelEditorSaveManager::SaveDirectory() {
  // The empty last part makes the path end in a separator, so a file name can be appended to the
  // text directly.
  return (engine::Folders::Root() / "LevelEditor" / "Saves" / "").string();
}

std::vector<std::string> LevelEditorSaveManager::SaveFiles() {
  std::vector<std::string> names;
  for (const Path& file : engine::Files::List(SaveDirectory(), kFileExtension)) {
    // The name is checked without its ending, as a designer would type it, but is listed with it.
    if (IsValidName(file.stem().string()) && file.stem() != kAutoSave) names.push_back(file.filename());
  }
  return names;
}

bool LevelEditorSaveManager::GetFileExists(std::string_view saveName) {
  // The name is checked first because FileOf throws on a bad one. LoadData and DeleteSave ask
  // here, so to them such a name is simply a file that doesn't exist.
  return IsValidName(saveName) && engine::Files::Exists(FileOf(saveName));
}

engine::DateTime LevelEditorSaveManager::GetFileTime(std::string_view saveName) {
  // There is no such check here: a name that isn't plain throws.
  return engine::Files::TimeOf(FileOf(saveName));
}

std::optional<LevelEditorLevelData> LevelEditorSaveManager::LoadData(std::string_view saveName) {
  if (!GetFileExists(saveName)) return std::nullopt;
  return LevelEditorLevelData::FromText(engine::Files::ReadText(FileOf(saveName)));
}

void LevelEditorSaveManager::DeleteSave(std::string_view saveName) {
  if (GetFileExists(saveName)) engine::Files::Delete(FileOf(saveName));
}

bool LevelEditorSaveManager::Save(const std::string& saveName) {
  return engine::Guarded(this, [&] {
    LevelEditorManager& editor = LevelEditorManager::Instance();
    engine::Files::WriteText(FileOf(saveName), editor.Save().ToText());
    // The name changes only after the file is written, so a failed write leaves the drawing under
    // its old name.
    editor.SetCurrentLevelName(saveName);
  });
}

bool LevelEditorSaveManager::Load(const std::string& saveName) {
  bool isLoaded = false;
  wasTooLarge = false;
  engine::Guarded(this, [&] {
    const std::optional<LevelEditorLevelData> level = LoadData(saveName);
    // A file that doesn't exist ends the load here, with isLoaded still false and the drawing
    // untouched.
    if (!level) return;
    // Noted before LoadLevel, which throws on such a level and would skip anything after it.
    // Exactly 1000 objects don't count as too many, 1001 do.
    wasTooLarge = level->objectsData.size() > LevelEditorLevelData::kMostObjects;
    LevelEditorManager::Instance().LoadLevel(*level);
    LevelEditorManager::Instance().SetCurrentLevelName(saveName);
    isLoaded = true;
  });
  return isLoaded;
}

void LevelEditorSaveManager::AutoSave() {
  // An autosave before the restore would replace the last drawing with the one that is open at the
  // start.
  if (!mayAutoSave) return;
  engine::Guarded(this,
                  [] { engine::Files::WriteText(FileOf(kAutoSave), LevelEditorManager::Instance().Save().ToText()); });
  // The wait starts again even after a failed write, so a full disk, say, gives one error a minute
  // and not one a frame.
  secondsToAutoSave = kAutoSaveSeconds;
}

// A damaged one is set aside, since the next would replace it.
void LevelEditorSaveManager::RestoreAutoSave() {
  try {
    if (const std::optional<LevelEditorLevelData> level = LoadData(kAutoSave)) {
      // The level name isn't set, so the restored drawing doesn't pass for a saved level called
      // _autosave.
      LevelEditorManager::Instance().LoadLevel(*level);
    }
  } catch (...) {
    engine::LogCaughtError(this);
    engine::Files::SetAside(FileOf(kAutoSave));
  }
}

void LevelEditorSaveManager::WhenStarted() {
  RestoreAutoSave();
  // This must follow the restore. It is reached after a damaged autosave too, since
  // RestoreAutoSave catches the error.
  mayAutoSave = true;
  secondsToAutoSave = kAutoSaveSeconds;
}

void LevelEditorSaveManager::EachFrame() {
  secondsToAutoSave -= engine::Time::Delta();
  if (secondsToAutoSave <= 0) AutoSave();
}

void LevelEditorSaveManager::WhenFocusChanged(bool hasFocus) {
  if (!hasFocus) AutoSave();
}

void LevelEditorSaveManager::WhenQuitting() { AutoSave(); }

void LevelEditorSaveManager::Describe(engine::TypeOf<LevelEditorSaveManager>& type) { type.Base<engine::Component>(); }
static const engine::Registered<LevelEditorSaveManager> registered;

}  // namespace LevelEditor
