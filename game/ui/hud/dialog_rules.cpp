#include "game/ui/hud/dialog_rules.h"

#include <algorithm>

#include "engine/base/static.h"
#include "engine/input/input.h"
#include "engine/time/time.h"
#include "game/save/saved.h"

namespace Game::UI {
namespace {

using engine::Input;
using engine::Time;
using Zorv::Serialization::SerializableDateTime;
using namespace Zorv::Save;

constexpr float kSecondsBetweenLooks = 0.5f;  // Less than a bubble waits, which a dialog precedes.
constexpr float kSecondsOfReturn = 300;       // Who has played for longer isn't interrupted by what could wait.
constexpr float kSecondsBeforeOffers = 60;    // Nothing is sold to who has just closed the store.
constexpr float kSecondsOfRest = 0.5f;        // Nothing opens beneath a finger that goes from tap to tap,
constexpr float kSecondsOfPatience = 2;       // unless that goes on and on.

constinit engine::Static<float> lastReturn;  // Until the first, the run's start.
constinit engine::Static<float> lastDialog;  // But for the claim screen.
StaticSaved<DialogRules, SaveValueDateTime> lastThatCouldWait("LastDialogThatCouldWait");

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
  if (!Attention::IsFree(besides)) return false;
  if (!CanWait(weight)) return true;
  if (lastThatCouldWait->DateTime().Date() == Time::LocalNow().Date()) return false;
  if (Time::UnscaledNow() < *lastReturn + kSecondsOfReturn) return *lastDialog <= *lastReturn;  // One greets.
  return weight == Weight::Offer && Time::UnscaledNow() >= clearSince + kSecondsBeforeOffers;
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

void DialogRules::NoteReturn() { *lastReturn = Time::UnscaledNow(); }

void DialogRules::NoteOpened(Weight weight) {
  *lastDialog = Time::UnscaledNow();
  if (CanWait(weight)) lastThatCouldWait->SetValue(SerializableDateTime(Time::LocalNow()));
}

}  // namespace Game::UI
