// What a damage has left of the save, until something has made up for the rest.
#pragma once

#include "game/save/states/save_state.h"

namespace Zorv::Save {

class SaveValue;

class DamagedSave {
 public:
  // An entry that is found unreadable or tampered with is lost, if the cloud may have a copy of it.
  static void NoteLossOf(const SaveValue& value);
  // Keeps what is whole, before the game goes on without the rest: a mine that lacks its stage soon sells all it had.
  static void KeepWholePart();

  // Entries or values were lost, in this run or an earlier one.
  static bool Exists();
  // All that was whole at that time, and from an older save the rest.
  static SaveState CompletedFrom(SaveState older);
  // The save has been replaced, or there is nothing to complete it from.
  static void Forget();
};

}  // namespace Zorv::Save
