// What decides between two saves of an account.
#pragma once

#include <compare>
#include <string>

#include "engine/time/date_time.h"
#include "game/save/states/cloud_save_state.h"

namespace Zorv::CloudSave {

// The latest decision about the account holds: the player's on the cards of two accounts, or support's, whose record
// overwrites. Some phone still has the save that was given up, and it may be the longer one. Among saves that go back
// to the same decision, or to none, the one that was played for longer stays.
struct SaveClaim {
  static SaveClaim OfLocalSave();
  static SaveClaim Of(const CloudSaveState& record);
  static SaveClaim Of(const CloudSaveState& record, const std::string& playerId);

  // Whether that save takes the place of the one on this phone.
  bool BeatsLocalSave() const;
  auto operator<=>(const SaveClaim&) const = default;
  // For logs.
  std::string ToString() const;

  engine::DateTime decided;  // The save carries it along, and for another account it counts as none.
  double playTime = 0;
};

// The time of a decision against that save. It is the later one also where a phone's date was wrong.
engine::DateTime DecideAgainst(const SaveClaim& claim);
void NoteDecisionInLocalSave(engine::DateTime decided);
void NoteDecisionIn(CloudSaveState& record, engine::DateTime decided);

}  // namespace Zorv::CloudSave
