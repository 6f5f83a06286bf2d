#include "game/ui/hud/dialog_rules.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/base/static.h"
#include "engine/input/input.h"
#include "engine/time/time.h"
#include "game/analytics/stats/player_stat_time_played.h"
#include "game/save/saved.h"

namespace Game::UI {
namespace {

using engine::Input;
using engine::Time;
using Zorv::PlayerStats::PlayerStatTimePlayed;
using Zorv::Serialization::SerializableDateTime;
using namespace Zorv::Save;

constexpr float kSecondsBetweenLooks = 0.5f;  // Less than a bubble waits, which a dialog precedes.
constexpr float kSecondsOfReturn = 300;       // Who has played for longer isn't interrupted by what could wait.
constexpr float kSecondsBeforeOffers = 60;    // Nothing is sold to who has just closed the store.
constexpr float kSecondsAfterErrand = 60;     // An advert is enough for a while, also within a return.
constexpr float kSecondsOfRest = 0.5f;        // Nothing opens beneath a finger that goes from tap to tap,
constexpr float kSecondsOfPatience = 2;       // unless that goes on and on.
constexpr double kMinutesOfVisit = 15;        // One dialog is enough for it,
constexpr int kDialogsOfDay = 2;              // and two for a day of visits.
constexpr double kSecondsOfLongPlay = 3600;   // Who plays for hours also meets in hours what others meet in days.

// Until the first, the run's start.
constinit engine::Static<float> lastReturn;  // To the mine, from wherever.
// Of the dialog that is open. It counts once it is closed: who was cut off by a kill sees it again.
constinit engine::Static<std::optional<SerializableDateTime>> opened;
// Saved, since most visits begin with a start of the game. Neither the claim screen counts nor what is urgent.
StaticSaved<DialogRules, SaveValueDateTime> lastDialog("LastDialog");
StaticSaved<DialogRules, SaveValueDouble> secondsPlayedByThen("SecondsPlayedAtLastDialog");
StaticSaved<DialogRules, SaveValueInt> dialogsOfThatDay("DialogsOfLastDay");
StaticSaved<DialogRules, SaveValueDateTime> lastThatCouldWait("LastDialogThatCouldWait");

bool IsOfToday(engine::DateTime time) { return time.Date() == Time::LocalNow().Date(); }

// A date that the phone has put right meanwhile lies ahead, and is no reason to wait for it.
bool HasVisitHadItsDialog() {
  return std::abs((Time::LocalNow() - lastDialog->DateTime()).TotalMinutes()) < kMinutesOfVisit;
}

int DialogsOfToday() { return IsOfToday(lastDialog->DateTime()) ? dialogsOfThatDay->Value() : 0; }

// Since the last dialog. Pauses don't end it: withdrawals, the hub's offers and messages all lead out of the game.
bool HasPlayedForLong() {
  return PlayerStatTimePlayed::TotalSecondsPlayed() >= secondsPlayedByThen->Value() + kSecondsOfLongPlay;
}

// Everything else has a door, behind which it also waits for who comes back after a week.
bool CanWait(Weight weight) { return weight < Weight::Guide; }

}  // namespace

bool DialogRules::MayOpen(Weight weight, const engine::Component& besides) {
  if (!IsTimeFor(weight, besides)) return false;
  if (weight != Weight::Urgent && WaitsForRest()) return false;
  waitsForRestSince.reset();
  return true;
}

bool DialogRules::IsTimeFor(Weight weight, const engine::Component& besides) const {
  if (Time::UnscaledNow() < quietUntil) return false;
  if (weight == Weight::Urgent) return true;
  if (!Attention::IsFree(besides) || HasVisitHadItsDialog()) return false;
  const bool isDayFull = DialogsOfToday() >= kDialogsOfDay;
  if (!CanWait(weight)) return !isDayFull || HasPlayedForLong();
  if (isDayFull || IsOfToday(lastThatCouldWait->DateTime()) || Time::UnscaledNow() < errandRestsUntil) return false;
  if (Time::UnscaledNow() < *lastReturn + kSecondsOfReturn) return true;
  return weight <= Weight::Offer && Time::UnscaledNow() >= clearSince + kSecondsBeforeOffers;
}

// The tap that closed the last screen doesn't count. A bubble may go first meanwhile, and then the patience has run
// out.
bool DialogRules::WaitsForRest() {
  if (Input::QuietSince() <= clearSince || Input::IsQuietFor(kSecondsOfRest)) return false;
  if (!waitsForRestSince) waitsForRestSince = Time::UnscaledNow();
  return Time::UnscaledNow() < *waitsForRestSince + kSecondsOfPatience;
}

float DialogRules::SecondsUntilNextLook() const {
  return std::max(quietUntil - Time::UnscaledNow(), kSecondsBetweenLooks);
}

void DialogRules::KeepQuiet(float seconds) { quietUntil = std::max(quietUntil, Time::UnscaledNow() + seconds); }

void DialogRules::NoteClearView() { clearSince = Time::UnscaledNow(); }

void DialogRules::NoteErrandOver() { errandRestsUntil = Time::UnscaledNow() + kSecondsAfterErrand; }

void DialogRules::NoteReturn() { *lastReturn = Time::UnscaledNow(); }

void DialogRules::NoteOpened(Weight weight) {
  if (weight == Weight::Urgent) return;  // It came at the player's own doing.
  *opened = SerializableDateTime(Time::LocalNow());
  if (CanWait(weight)) lastThatCouldWait->SetValue(**opened);
}

void DialogRules::NoteClosed() {
  const auto time = std::exchange(*opened, std::nullopt);
  if (!time) return;
  const bool isSameDay = time->DateTime().Date() == lastDialog->DateTime().Date();
  dialogsOfThatDay->SetValue(isSameDay ? dialogsOfThatDay->Value() + 1 : 1);
  lastDialog->SetValue(*time);
  secondsPlayedByThen->SetValue(PlayerStatTimePlayed::TotalSecondsPlayed());
}

}  // namespace Game::UI
