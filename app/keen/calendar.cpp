// The log tells when each feature first opens to the keen player; what it does there is told by that feature's habit.
#include <set>

#include "app/keen/habit.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/ui/screens/ui_screen_manager.h"

namespace app::Keen {
namespace {

struct Feature {
  const char* name;
  const char* condition;
};

// The subscriptions in WatchFeatures keep references to these entries, so the array has to outlive
// them, as it does at namespace scope.
constexpr Feature kFeatures[] = {
    {"the wardrobe", "CosmeticsEnabled"},
    {"the store", "StoreOpen"},
    {"the spellbook", "ArtifactsEnabled"},
    {"today's tasks", "DailyTasksActive"},
    {"the first week", "FirstWeekIsOn"},
    {"the earn hub", "EarningHubCanShow"},
    {"the cavern", "EventsUnlocked"},
    {"timed offers", "OfferShouldSeeStarterPack"},
    {"the friend for hire", "SocialHelperEnabled"},
    {"challenges", "ChallengesUnlocked"},
    {"the league", "LeaderboardEnabled"},
    {"pets", "PetSystemEnabled"},
    {"the weekly checklist", "ChecklistIsOn"},
};

void WatchFeatures() {
  using Gameplay::Cosmetics::CosmeticManager;
  using Zorv::Conditions::ConditionManager;
  for (const Feature& feature : kFeatures) {
    // What is open at the start counts as known and isn't logged. Once set, the flag stays set, so
    // a feature that closes and opens again isn't met twice.
    ConditionManager::SubscribeToConditionEnableStateChange(
        feature.condition,
        [&feature, isKnown = ConditionManager::IsConditionEnabled(feature.condition)](bool isOpen) mutable {
          // A closing stops at isOpen and leaves the flag as it was.
          if (isOpen && !std::exchange(isKnown, true)) Log(std::string("meets ") + feature.name);
        });
  }
  // Among them the left hand and the second pet.
  CosmeticManager::OnSlotUpdated() += [known = std::set<std::string>()](const std::string& slot) mutable {
    // A locked slot isn't put into the set, so its later unlocking is still told. From the second
    // time on, insert gives false.
    if (CosmeticManager::GetSlotUnlockedState(slot) && known.insert(slot).second) Log("can wear something at " + slot);
  };
}

void WatchScreens() {
  Zorv::UI::UiScreenManager::ScreenDisplayAction() += [] { Log("sees " + FrontScreen()->Owner().Name()); };
}

// These two make no move. They are here for their watch, which runs once before the first glance,
// so their rank holds nobody up.
const Habit seeScreens(Rank::Pickup, [] { return false; }, &WatchScreens);
const Habit meetFeatures(Rank::Pickup, [] { return false; }, &WatchFeatures);

}  // namespace
}  // namespace app::Keen
