/*
 * Turns losing and regaining focus, quitting and restarting into one number of seconds per
 * absence. BeginIdle stores the moment of leaving and marks it as owed; OnReturn sees the mark and
 * calls ProcessIdleTime, at once or when the delay timer completes, which clears the mark and
 * passes the seconds to the callback. The moment and the mark live in the save under the handler's
 * variant, so a new handler in a later run continues where the last one stopped. Whoever replaces
 * a handler must call DestroyHandler on the old one first, which ends its subscriptions and its
 * timer.
 */
#include "game/save/timers/idle_time_handler.h"

#include <algorithm>

#include "engine/math/scalar.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/logging/debug_logger.h"
#include "game/save/save_manager.h"
#include "game/save/timers/idle_time_manager.h"

namespace Zorv::Timing {

using Lifecycle::LifecycleEventBroadcaster;
using Save::SaveManager;
using Save::SaveValue;

// Together with the variant, these strings find the values in existing saves. Under a renamed key,
// a handler would start as if nothing had been stored.
constexpr std::string_view kProcessedSaveKey = "IdleHandlerIdleProcessed";
constexpr std::string_view kUtcOffsetSaveKey = "IdleHandlerIdleBeginUtcOffset";
constexpr std::string_view kLastPlayedSaveKey = "IdleHandlerLastPlayed";

// Ten years. Listeners add absences up, and a save that was changed by hand may have begun one in the year 1.
constexpr double kLongestAbsence = 10 * 365 * 86400;

static constinit engine::Static<int> lastCalculatedIdleTime;

IdleTimeHandler::IdleTimeHandler(IdleTimeProcessOptions options, std::string saveVariant,
                                 engine::Action<int> onIdleDetected)
    : processOptions(options), saveValueVariant(std::move(saveVariant)), idleDetectedAction(std::move(onIdleDetected)) {
  // The variant is set in the initializer list because the saved values below are created with
  // *this, which answers for it through SaveValueVariant.
  delayTimer = SetTimer::CreateTimerInScene("Timer_IdleTimeHandler_" + saveValueVariant + "_ProcessDelay", true);
  delayTimer->SetTimerDuration(processOptions.processDelay);
  savedIdleBeginTime = SaveValue::CreateInstanceVariant<Save::SaveValueDateTime>(IdleBeginSaveKey, *this);
  savedIdleBeginUtcOffset = SaveValue::CreateInstanceVariant<Save::SaveValueInt>(kUtcOffsetSaveKey, *this);
  savedIsProcessed = SaveValue::CreateInstanceVariant<Save::SaveValueBool>(kProcessedSaveKey, *this);
  savedLastPlayed = SaveValue::CreateInstanceVariant<Save::SaveValueDateTime>(kLastPlayedSaveKey, *this);
  // Nothing is owed if no leaving was ever stored or if the stored one has been reported. A last
  // moment of play then means that the earlier run ended without BeginIdle, which would have left
  // the mark at false.
  hasProcessedLastSetIdleTime = !savedIdleBeginTime->Value() || savedIsProcessed->Value();
  if (hasProcessedLastSetIdleTime && savedLastPlayed->Value()) CountFromTheLastMomentOfPlay();
  // Each commit stamps the time, so after a sudden end the absence counts from the last commit and
  // includes the play since then.
  SaveManager::PreCommitAction() +=
      {this, [this] { savedLastPlayed->SetValue(Serialization::SerializableDateTime(engine::Time::TrustedUtcNow())); }};

  LifecycleEventBroadcaster::ApplicationFocusEarlyAction() += {this, &IdleTimeHandler::OnApplicationFocus};
  LifecycleEventBroadcaster::ApplicationQuitEarlyAction() += {this, &IdleTimeHandler::BeginIdleFromAppQuit};
  delayTimer->TimerCompleteAction() += {this, &IdleTimeHandler::ProcessIdleTime};
  // Must stay last: it may start the delay timer or report at once, and both need the saved values
  // and subscriptions above.
  OnReturn();
}

void IdleTimeHandler::DestroyHandler() {
  Expire();  // Ends every subscription.
  idleDetectedAction = nullptr;
  if (delayTimer) delayTimer->Owner().Destroy();
}

// Converts the UTC stamp to the local form that BeginIdle stores. With an offset of 7200, 10:00
// UTC becomes 12:00 and SecondsAway later compares it with UTC plus the same 7200.
void IdleTimeHandler::CountFromTheLastMomentOfPlay() {
  const int utcOffset = IdleTimeManager::UtcOffsetNow();
  savedIdleBeginTime->SetValue(Serialization::SerializableDateTime(savedLastPlayed->DateTime().AddSeconds(utcOffset)));
  savedIdleBeginUtcOffset->SetValue(utcOffset);
  SetProcessed(false);
}

void IdleTimeHandler::OnApplicationFocus(bool hasFocus) { hasFocus ? OnReturn() : BeginIdle(); }

void IdleTimeHandler::BeginIdle() {
  // A quit that follows a loss of focus comes here twice; the second call finds the mark at false
  // and keeps the first moment.
  if (hasProcessedLastSetIdleTime || !savedIdleBeginTime->Value()) {
    savedIdleBeginTime->SetValue(Serialization::SerializableDateTime(IdleTimeManager::GetTrustedDateTimeNow()));
    savedIdleBeginUtcOffset->SetValue(IdleTimeManager::UtcOffsetNow());
    savedIdleBeginTime->Save();
  } else {
    delayTimer->ResetTimer();
  }
  SetProcessed(false);
}

void IdleTimeHandler::OnReturn() {
  // The second test matters after CancelProcessIdleTime on a handler that has no leaving stored:
  // the mark says owed, but there is nothing to count from.
  if (hasProcessedLastSetIdleTime || !savedIdleBeginTime->Value()) return;
  if (engine::Approximately(processOptions.processDelay, 0)) return ProcessIdleTime();
  delayTimer->ResetTimer();
  delayTimer->ActivateTimer(true);
}

void IdleTimeHandler::ProcessIdleTime() {
  // Comes before the callback, so that a listener may call CancelProcessIdleTime without having
  // its mark overwritten. Absences that are too short are settled here too and aren't added to the
  // next one.
  SetProcessed(true);
  if (!savedIdleBeginTime->Value()) return;  // Another save was loaded during the delay.
  const double secondsAway = SecondsAway();
  // Compares before the fraction is cut off: with a minimum of 120, exactly 120 s is dropped,
  // while 120.5 s is reported as 120.
  if (secondsAway <= MinIdleTime()) return;
  const int seconds = *lastCalculatedIdleTime = engine::TruncateToInt(secondsAway);
  Debugging::DebugLogger::Log<Debugging::IdleTimeLogs>(
      saveValueVariant + " reports " + std::to_string(seconds) + " s away", typeid(*this));
  // Guarded, since a listener's error in the constructor would leave the game without this handler.
  engine::Guarded("IdleTimeHandler " + saveValueVariant, [&] { idleDetectedAction(seconds); });
}

double IdleTimeHandler::SecondsAway() const {
  // Uses the offset of the leaving, not today's. Leaving at 12:00 with 7200 is 10:00 UTC; a return
  // at 11:00 UTC gives 13:00 and so 3600 s, even if the phone now shows another zone.
  const int utcOffset =
      savedIdleBeginUtcOffset->IsPopulated() ? savedIdleBeginUtcOffset->Value() : IdleTimeManager::UtcOffsetNow();
  const double seconds =
      (IdleTimeManager::GetTrustedDateTimeNow(utcOffset) - savedIdleBeginTime->DateTime()).TotalSeconds();
  // The cap of 315,360,000 s also keeps the result within an int, which a begin in the year 1
  // would exceed.
  return std::min(seconds, kLongestAbsence);
}

void IdleTimeHandler::CancelProcessIdleTime() {
  SetProcessed(false);
  delayTimer->ResetTimer();
}

void IdleTimeHandler::SetProcessed(bool isProcessed) {
  hasProcessedLastSetIdleTime = isProcessed;
  savedIsProcessed->SetValue(isProcessed);
  savedIsProcessed->Save();
}

int IdleTimeHandler::MinIdleTime() const {
  return processOptions.useDefaultMinIdleTime ? IdleTimeManager::MinIdleTime() : processOptions.minSecondsAway;
}

int IdleTimeHandler::LastCalculatedIdleTime() { return *lastCalculatedIdleTime; }

void IdleTimeProcessOptions::Describe(engine::TypeOf<IdleTimeProcessOptions>& type) {
  type.Field("useDefaultMinIdleTime", &IdleTimeProcessOptions::useDefaultMinIdleTime)
      .Field("minSecondsAway", &IdleTimeProcessOptions::minSecondsAway)
      .Field("processDelay", &IdleTimeProcessOptions::processDelay);
}

// Each key here must be the one with which the constructor creates the same value.
void IdleTimeHandler::Describe(engine::TypeOf<IdleTimeHandler>& type) {
  type.Implements<Save::ISaveValueVariant>()
      .Field("savedIdleBeginTime", &IdleTimeHandler::savedIdleBeginTime,
             Save::ManagedSaveValueAttribute(IdleBeginSaveKey))
      .Field("savedIdleBeginUtcOffset", &IdleTimeHandler::savedIdleBeginUtcOffset,
             Save::ManagedSaveValueAttribute(kUtcOffsetSaveKey))
      .Field("savedIsProcessed", &IdleTimeHandler::savedIsProcessed, Save::ManagedSaveValueAttribute(kProcessedSaveKey))
      .Field("savedLastPlayed", &IdleTimeHandler::savedLastPlayed, Save::ManagedSaveValueAttribute(kLastPlayedSaveKey));
}
static const engine::Registered<IdleTimeHandler> registered;

}  // namespace Zorv::Timing
