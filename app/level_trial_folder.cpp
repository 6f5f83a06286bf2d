#include "app/level_trial_folder.h"

#include "engine/storage/files.h"
#include "engine/storage/folder_lock.h"

namespace app {

Options OnCopyOfTheSave(Options options) {
  namespace fs = std::filesystem;
  const fs::path original = options.DataFolder();
  options.data = original / "level_trial";
  // The original may be in use: by the editor, in which the level is open.
  const engine::FolderLock notWhileAnotherTrialRuns(options.data);
  engine::Files::DeleteContents(options.data);
  for (const fs::directory_entry& entry : fs::directory_iterator(original)) {
    if (entry.path() == options.data) continue;
    fs::copy(entry.path(), options.data / entry.path().filename(), fs::copy_options::recursive);
  }
  // Or the trial would reach the player's cloud save, and his sats.
  if (!options.outside.empty() && fs::exists(options.outside)) {
    fs::copy(options.outside, options.data / "outside",
             fs::copy_options::recursive | fs::copy_options::overwrite_existing);
  }
  options.outside.clear();
  return options;
}

}  // namespace app
