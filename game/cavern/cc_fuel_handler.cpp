/*
 * Keeps the fuel tank: it spends and adds units, regenerates them from a saved due time, and
 * remembers fuel taken for a run that hasn't begun. After loading, OnLoad first gives back such
 * fuel, then catches up on what fell due during the absence, and from then on OnUpdate checks
 * about once a second. A changed amount is announced through TellFuel, and the due time through
 * OnSetNextFuelRefill. A full tank has no running clock; ExpendFuel starts it when the amount
 * falls below the cap.
 */
#include "game/cavern/cc_fuel_handler.h"

#include <algorithm>

#include "engine/loop/hooks.h"
#include "engine/time/time.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/events/economy_events.h"
#include "game/cavern/cc_event_data_accessor.h"
#include "game/cavern/cc_event_manager.h"
#include "game/cavern/cc_event_notifications_helper.h"
#include "game/device/notifications/local_notification_manager.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/save/saved.h"
#include "game/save/timers/saved_end.h"

namespace Gameplay::Events {

// Some of it was paid for, so it must outlast the week, whose end clears the cavern's own namespace.
struct CavernTank {};

}  // namespace Gameplay::Events

namespace Events::CrystalCavern {

using Gameplay::Events::CavernTank;
using namespace Zorv::Save;
using engine::DateTime;
using engine::TimeSpan;
using namespace Zorv::Analytics;
using Zorv::LocalNotifications::LocalNotificationManager;

static StaticSaved<CavernTank, SaveValueInt> saveCurrentFuel("Caverns Event Fuel");
static StaticSaved<CavernTank, SaveValueDateTime> saveNextFuel("Caverns Event Next Fuel");
// Not zero only between paying for a run and NoteRunBegan. Whatever is found here later is owed to
// the player.
static StaticSaved<CavernTank, SaveValueInt> saveFuelForRun("Caverns Event Fuel For Run");
static const engine::StartupHook hook(&CCFuelHandler::Initialise);

namespace {

constexpr const char* kFuelId = "crystal_caverns_fuel";
constexpr const char* RefuelNotificationId = "CCEventRefuel";
constexpr const char* RefuelNotificationInstanceId = "crystal_caverns_refuel";

struct FuelState {
  // Far in the past, so the first update isn't held back by the one-second interval.
  float lastUpdate = -1e9f;
  bool isInitialized = false;
};
constinit engine::Static<FuelState> regeneration;

DateTime Now() { return engine::Time::TrustedUtcNow(); }
TimeSpan Recovery(int units) { return TimeSpan::FromSeconds(CCEventDataAccessor::FuelRecoverySeconds() * units); }

void SetNext(DateTime next) { saveNextFuel->SetValue(Zorv::Serialization::SerializableDateTime(next)); }

void TellFuel() {
  CCFuelHandler::OnSetCurrentFuel().Raise(CCFuelHandler::CurrentFuel());
  CCFuelHandler::OnSetIsFull().Raise(CCFuelHandler::IsFuelMax());
}

// Whoever hadn't moved yet as the last one ended has his fuel back first.
void FillForTheWeek() {
  CCFuelHandler::GiveBackUnused();
  // Tops up to the default but takes nothing away: 7 stays 7 with a default of 5. The refund has
  // to come first. With 2 in the tank and 3 owed the result is 5, while topping up first would
  // give 8.
  saveCurrentFuel->SetValue(std::max(CCFuelHandler::CurrentFuel(), CCEventDataAccessor::DefaultFuel()));
  TellFuel();
}

}  // namespace

void CCFuelHandler::Initialise() {
  CCEventNotificationsHelper::OnCompileEventNotifications() += &CCFuelHandler::OnCompileNotifications;
  CCEventNotificationsHelper::OnClearNotifications() += &CCFuelHandler::ClearNotifications;
  CCEventManager::OnEventDataReset() += &FillForTheWeek;
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction() += &CCFuelHandler::OnLoad;
}

// Only of a tank that is full before the event ends.
void CCFuelHandler::OnCompileNotifications(TimeSpan remainingEventTime) {
  // Skipped when the tank is full already, when no clock has been stored, or when the event ends
  // before the tank fills.
  if (IsFuelMax() || !saveNextFuel->IsPopulated() || Now() + remainingEventTime < FullTime()) return;
  LocalNotificationManager::ScheduleNotification(RefuelNotificationInstanceId, RefuelNotificationId,
                                                 /*cancelOnAppFocus=*/true, FullTime() - Now());
}

void CCFuelHandler::ClearNotifications() { LocalNotificationManager::CancelNotification(RefuelNotificationInstanceId); }

void CCFuelHandler::OnLoad() {
  GiveBackUnused();
  TellFuel();
  // OnLoad runs again after a game reset, and a second subscription would double the updates.
  if (!std::exchange(regeneration->isInitialized, true)) {
    Zorv::Lifecycle::LifecycleEventBroadcaster::UpdateAction() += &CCFuelHandler::OnUpdate;
  }
  CheckRefuelStatus();
}

// Ahead of what has regenerated since, which stops at the tank's size.
void CCFuelHandler::GiveBackUnused() {
  const int unused = saveFuelForRun->Value();
  if (unused == 0) return;
  // Cleared before the fuel is added, so a listener that gets back here during AddFuel can't have
  // the refund paid twice.
  saveFuelForRun->SetValue(0);
  AddFuel(unused, {"crystal_caverns", "unused"});
}

void CCFuelHandler::OnUpdate() {
  if (engine::Time::UnscaledNow() - regeneration->lastUpdate < 1 || IsFuelMax()) return;
  regeneration->lastUpdate = engine::Time::UnscaledNow();
  CheckRefuelStatus();
}

int CCFuelHandler::CurrentFuel() {
  // The first reading of a new save stores the default, so a later change of the table doesn't
  // alter a tank already in use.
  if (!saveCurrentFuel->IsPopulated()) saveCurrentFuel->SetValue(CCEventDataAccessor::DefaultFuel());
  return saveCurrentFuel->Value();
}

int CCFuelHandler::MaxFuel() { return CCEventDataAccessor::FuelSoftCap(); }

DateTime CCFuelHandler::NextRefillTime() {
  // Without a stored time a unit is due now, and CheckRefuelStatus adds it to a tank that isn't
  // full.
  return saveNextFuel->IsPopulated() ? Zorv::Timing::SavedEnd(*saveNextFuel, Recovery(1), Now()) : Now();
}

DateTime CCFuelHandler::FullTime() {
  // The next unit has its own due time, so only those after it are counted. With a cap of 5 and 2
  // in the tank, 2 more recoveries follow the next refill.
  const int after = MaxFuel() - CurrentFuel() - 1;
  return after <= 0 ? NextRefillTime() : NextRefillTime() + Recovery(after);
}

// After an absence it catches up in the rhythm of the stored times.
void CCFuelHandler::CheckRefuelStatus() {
  if (IsFuelMax() || Now() < NextRefillTime()) return;
  int added = 0;
  while (!IsFuelMax() && Now() >= NextRefillTime()) {
    // The next time builds on the due time and not on now, so waiting time isn't lost. With 600
    // seconds a unit, a due time of 10:00 and the clock at 10:25, units count for 10:00, 10:10 and
    // 10:20, and the next is due at 10:30.
    const DateTime due = NextRefillTime();
    saveCurrentFuel->SetValue(CurrentFuel() + 1);
    ++added;
    // No new time is set for a full tank. ExpendFuel sets one when it is needed.
    if (IsFuelMax()) break;
    SetNext(due + Recovery(1));
    // A bound on the catching up. From zero the tank is full after MaxFuel() units, so more than
    // that are added only if the amount was negative; the rhythm then starts again from now.
    if (added <= MaxFuel()) continue;
    SetNext(Now() + Recovery(1));
    break;
  }
  // One analytics event covers all the units that were caught up.
  AnalyticsManager::SendAnalyticEvent(
      AnalyticsEventCurrencyEarn(kFuelId, kFuelId, added, CurrentFuel(), {"crystal_caverns", "regen_timer"}));
  TellFuel();
  if (!IsFuelMax()) OnSetNextFuelRefill().Raise(NextRefillTime());
}

// Neither stops at the cap nor touches the due time, so a unit already on its way keeps its
// moment.
void CCFuelHandler::AddFuel(int amount, const Categories& analyticsCategories) {
  saveCurrentFuel->SetValue(CurrentFuel() + amount);
  TellFuel();
  AnalyticsManager::SendAnalyticEvent(
      AnalyticsEventCurrencyEarn(kFuelId, kFuelId, amount, CurrentFuel(), analyticsCategories));
}

// The clock of a full tank stands, and starts as it is first drawn from.
bool CCFuelHandler::ExpendFuel(int amount, const Categories& analyticsCategories) {
  if (CurrentFuel() < amount) return false;
  // Noted before the draw, to catch the step from full to not full. With a cap of 5, going from 7
  // to 6 starts no clock, but going from 6 to 4 does. A tank that was already short keeps its
  // running clock.
  const bool wasFull = IsFuelMax();
  saveCurrentFuel->SetValue(CurrentFuel() - amount);
  TellFuel();
  if (wasFull && !IsFuelMax()) {
    SetNext(Now() + Recovery(1));
    OnSetNextFuelRefill().Raise(NextRefillTime());
  }
  AnalyticsManager::SendAnalyticEvent(
      AnalyticsEventCurrencySpend(kFuelId, kFuelId, amount, CurrentFuel(), analyticsCategories));
  return true;
}

bool CCFuelHandler::ExpendFuelForRun(int amount, const Categories& analyticsCategories) {
  if (!ExpendFuel(amount, analyticsCategories)) return false;
  // Written only after the fuel has been taken, as otherwise a refused payment could be refunded.
  // It holds one amount, so a run must begin or be refunded before the next is paid for.
  saveFuelForRun->SetValue(amount);
  return true;
}

// From here the fuel counts as used, and GiveBackUnused finds nothing to return.
void CCFuelHandler::NoteRunBegan() { saveFuelForRun->SetValue(0); }

}  // namespace Events::CrystalCavern
