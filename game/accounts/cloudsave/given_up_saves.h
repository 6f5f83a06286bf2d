// What the player gave up for another mine on the cards of two accounts. The old phone still has it, and it may be the
// longer one: without this it would come back, and take the chosen mine's place.
#pragma once

#include "game/save/states/cloud_save_state.h"

// The chosen save carries this along.
namespace Zorv::CloudSave::GivenUpSaves {

// The player keeps this phone's save and gives up that record.
void Add(const CloudSaveState& record);
// How long this phone's save must have been played for to be worth as much as the record. Of a mine that was given up
// for the other, only what was played since counts.
double PlayTimeToMatch(const CloudSaveState& record);
// Whether the record goes back to such a choice of the very mine that is on this phone.
bool HoldsChosen(const CloudSaveState& record);

}  // namespace Zorv::CloudSave::GivenUpSaves
