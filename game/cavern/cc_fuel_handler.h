// Fuel: each run through the crystal cavern takes some, and it comes back by itself.
#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/time/date_time.h"

namespace Events::CrystalCavern {

// Regeneration stops at the tank's size; gifts and purchases may go beyond, and outlast the week. All times are the
// trusted clock's, in UTC.
class CCFuelHandler {
 public:
  using Categories = std::vector<std::string>;

  static int CurrentFuel();
  static int MaxFuel();
  static bool IsFuelMax() { return CurrentFuel() >= MaxFuel(); }
  // When the next unit of fuel comes, and when the tank will be full.
  static engine::DateTime NextRefillTime();
  static engine::DateTime FullTime();

  static void AddFuel(int amount, const Categories& analyticsCategories);
  // False, and nothing changes, when there is less.
  static bool ExpendFuel(int amount, const Categories& analyticsCategories);
  // The same for a run. Should the game end before it begins, the next start gives the fuel back.
  static bool ExpendFuelForRun(int amount, const Categories& analyticsCategories);
  static void NoteRunBegan();
  // What was spent for a run that never began.
  static void GiveBackUnused();

  static inline engine::StaticEvent<bool> OnSetIsFull;
  static inline engine::StaticEvent<engine::DateTime> OnSetNextFuelRefill;
  static inline engine::StaticEvent<int> OnSetCurrentFuel;

  static void Initialise();

 private:
  static void OnLoad();
  static void OnUpdate();
  static void CheckRefuelStatus();
  static void OnCompileNotifications(engine::TimeSpan remainingEventTime);
  static void ClearNotifications();
};

}  // namespace Events::CrystalCavern
