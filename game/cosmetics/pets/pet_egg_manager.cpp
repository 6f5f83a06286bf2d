/*
 * Keeps the saved slots of the nest and takes an egg from its arrival through its timer to the pet
 * that it yields. Initialise hooks it up: slots are prepared once a scene has loaded or the game
 * was reset, readiness is checked on each update, and notifications follow the suggested times.
 * Queries that go through HasSlot answer false until the slots are prepared. Eggs from the nest
 * and eggs hatched directly both end in HatchEgg, whose event tells the views.
 */
#include "game/cosmetics/pets/pet_egg_manager.h"

#include <algorithm>

#include "engine/loop/hooks.h"
#include "engine/random/random.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/events/economy_events.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/log_categories.h"
#include "game/cosmetics/pets/pet_tables.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/data/store/data_accessor.h"
#include "game/device/notifications/local_notification_manager.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/sequences/weighted_list.h"
#include "game/save/saved.h"
#include "game/save/timers/saved_end.h"
#include "ids/data_ids_rarity.h"

namespace Gameplay::Pets {

using engine::DateTime;
using engine::Time;
using engine::TimeSpan;
using Zorv::LocalNotifications::LocalNotificationManager;
using Rarities = ::Data::DataIdsRarity;

namespace {

using namespace Zorv::Save;
using SaveValueArrayPetEgg = SaveValueOf<std::vector<PetEggSlot>>;

constexpr Zorv::Debugging::CategoryLog<Zorv::Debugging::CosmeticLogs> kLog;

StaticSaved<PetEggManager, SaveValueArrayPetEgg> savedEggs("Current Eggs");

// Scheduling and cancelling both use this id, so it has to stay the same for the two.
constexpr const char* kNotificationInstanceId = "pet_egg_hatch_ready";
constexpr const char* kNotificationId = "EggReady";

struct State {
  bool isInitialised = false;
  // What CheckReadyEgg saw last, so that it can tell a change from a repeat.
  bool previousEggReadyState = false;
};
constinit engine::Static<State> state;

// The pointer leads into the saved vector, so changes through it change the save's value, and it
// must not be kept across a resize. With 4 slots, -1 and 4 both give null.
PetEggSlot* SlotAt(int index) {
  auto& eggs = savedEggs->Value();
  return index >= 0 && index < std::ssize(eggs) ? &eggs[index] : nullptr;
}

bool HasSlot(auto matches) { return state->isInitialised && std::ranges::any_of(savedEggs->Value(), matches); }

// Rounds a moment down to a full second, so that the difference of two moments is a whole number.
double WholeSeconds(DateTime time) { return std::floor((time - DateTime(1970, 1, 1)).TotalSeconds()); }

// After a reset too, which leaves the nest without slots.
void PrepareNest() {
  auto& eggs = savedEggs->Value();
  // Only ever adds slots, so a save with more of them keeps its eggs.
  if (eggs.size() < PetEggManager::SlotCount) eggs.resize(PetEggManager::SlotCount);
  for (PetEggSlot& slot : eggs) slot.ReplaceUnknownEgg();
  // Set before the event, as listeners may ask HasEgg and its like, which answer false without it.
  state->isInitialised = true;
  PetEggManager::OnLoaded().Raise();
}

void CheckReadyEgg() {
  if (!state->isInitialised) return;
  const bool isReady = PetEggManager::HasEggReady();
  // Raised in both directions: when an egg becomes ready, and when the ready one has been taken
  // out.
  if (std::exchange(state->previousEggReadyState, isReady) != isReady) PetEggManager::OnEggReadyStateChanged().Raise();
}

void ScheduleNotifications() {
  const PetEggSlot* egg = PetEggManager::GetEgg(PetEggManager::HatchingEggIndex());
  // With no egg hatching the index is -1, for which GetEgg gives null, and nothing is scheduled.
  if (!egg) return;
  LocalNotificationManager::ScheduleNotification(kNotificationInstanceId, kNotificationId, /*cancelOnAppFocus=*/true,
                                                 TimeSpan::FromSeconds(egg->TimeRemaining()));
}

void ClearNotifications() { LocalNotificationManager::CancelNotification(kNotificationInstanceId); }

}  // namespace

DateTime PetEggSlot::HatchEnd() const {
  return Zorv::Timing::SavedEnd(hatchDateTime, TimeSpan::FromSeconds(HatchTime()), Time::TrustedUtcNow());
}

// The end itself doesn't count as ready, only a moment after it.
bool PetEggSlot::IsReady() const { return isHatching && Time::TrustedUtcNow() > HatchEnd(); }

double PetEggSlot::HatchTime() const { return PetEggManager::EggData().GetEggHatchTime(eggId); }

double PetEggSlot::TimeRemaining() const {
  // Both moments are rounded down before the subtraction: an end at 100.7 and a present of 90.9
  // give 10, not 9.8. So this can be 0 just before IsReady turns true. An egg that hasn't been
  // started reports its full time.
  return isHatching ? WholeSeconds(HatchEnd()) - WholeSeconds(Time::TrustedUtcNow()) : HatchTime();
}

double PetEggSlot::SkipPrice() const {
  // The cost falls in step with the time: with 900 of 3600 seconds left and a full cost of 80, the
  // price is 0.25 * 80 = 20. The hatch time must be above 0, as it is the divisor.
  return TimeRemaining() / HatchTime() * PetEggManager::EggData().GetEggHatchCost(eggId);
}

void PetEggSlot::AddEgg(const std::string& newEggId) {
  eggId = newEggId;
  // The date may stay as it was, since it isn't read for the time left or for readiness until
  // StartHatching has set it anew.
  isHatching = false;
}

void PetEggSlot::ReplaceUnknownEgg() {
  const DataAssetPetEgg& known = PetEggManager::EggData();
  // An empty table leaves the id alone, as there is no first item to take.
  if (HasEgg() && !known.TryGetDataForItem(eggId) && known.TotalItems() > 0) eggId = known.ItemIds().front();
}

void PetEggSlot::StartHatching() {
  isHatching = true;
  // Saves the end and not the start.
  hatchDateTime.SetDateTime(Time::TrustedUtcNow().AddSeconds(HatchTime()));
}

void PetEggSlot::Describe(engine::TypeOf<PetEggSlot>& type) {
  type.Field("eggId", &PetEggSlot::eggId)
      .Field("isHatching", &PetEggSlot::isHatching)
      .Field("hatchDateTime", &PetEggSlot::hatchDateTime);
}

const std::vector<PetEggSlot>& PetEggManager::GetEggs() { return savedEggs->Value(); }

const PetEggSlot* PetEggManager::GetEgg(int index) { return SlotAt(index); }

bool PetEggManager::HasEgg() { return HasSlot(&PetEggSlot::HasEgg); }

bool PetEggManager::HasFreeEggSlot() {
  return HasSlot([](const PetEggSlot& slot) { return !slot.HasEgg(); });
}

// Also true for a ready egg, as its flag stays set until the slot is cleared. So the next egg
// can't be started before the ready one is opened.
bool PetEggManager::HasEggHatching() { return HasSlot(&PetEggSlot::IsHatching); }

bool PetEggManager::HasEggReady() { return HasSlot(&PetEggSlot::IsReady); }

int PetEggManager::HatchingEggIndex() {
  const auto& eggs = savedEggs->Value();
  const auto found = std::ranges::find_if(eggs, &PetEggSlot::IsHatching);
  return found == eggs.end() ? -1 : static_cast<int>(found - eggs.begin());
}

bool PetEggManager::IsCountingDown(int index) {
  const PetEggSlot* slot = GetEgg(index);
  return slot && slot->IsHatching() && !slot->IsReady();
}

const DataAssetPetEgg& PetEggManager::EggData() { return *Zorv::Data::DataAccessor::GetData<DataAssetPetEgg>(); }

void PetEggManager::AddEgg(const std::string& eggId) {
  auto& eggs = savedEggs->Value();
  // Takes the free slot with the lowest index.
  const auto free = std::ranges::find_if_not(eggs, &PetEggSlot::HasEgg);
  if (free == eggs.end()) return OnEggAddFailed().Raise(eggId);
  free->AddEgg(eggId);
  OnEggAddSuccess().Raise(static_cast<int>(free - eggs.begin()));
}

void PetEggManager::StartEggHatchingTimer(int index) {
  PetEggSlot* slot = SlotAt(index);
  // An empty or invalid slot is passed over without an event; the failure event is kept for a busy
  // nest.
  if (!slot || !slot->HasEgg()) return;
  if (HasEggHatching()) return OnStartEggTimerFailed().Raise(index);
  slot->StartHatching();
  OnStartEggTimerSuccess().Raise(index);
}

bool PetEggManager::HatchEggFromQueue(int index, bool forceReady) {
  PetEggSlot* slot = SlotAt(index);
  if (!slot || !slot->HasEgg() || (!slot->IsReady() && !forceReady)) return false;
  // A copy, because EggId() refers into the slot that the next line clears.
  const std::string eggId = slot->EggId();
  // Cleared before HatchEgg raises its event, so that displays refreshed by it find the slot
  // empty.
  slot->ClearEgg();
  HatchEgg(eggId);
  return true;
}

void PetEggManager::HatchEgg(const std::string& eggId) {
  const std::string petId = SelectPetFromEgg(eggId);
  if (petId.empty()) return kLog.Error("Something went wrong with hatching the egg. Invalid pet id.");
  // The pet is added before the event, as the hatch view reads its record to tell a new pet from a
  // further copy.
  Cosmetics::CosmeticManager::AddItem(petId);
  Zorv::Analytics::AnalyticsManager::SendAnalyticEvent(Zorv::Analytics::AnalyticsEventItemEarn({{petId + "_0", 1}}));
  OnEggHatched().Raise(eggId, petId);
}

// A rarity without pets gives its chance to the others.
std::string PetEggManager::SelectPetFromEgg(std::string_view eggId) {
  const DataPetEgg& egg = EggData().GetFirstDataForItem(eggId);
  Zorv::Helper::WeightedList<std::string_view> rarities;
  rarities.Add(Rarities::Common, egg.weightCommon);
  rarities.Add(Rarities::Rare, egg.weightRare);
  rarities.Add(Rarities::Epic, egg.weightEpic);
  rarities.Add(Rarities::Legendary, egg.weightLegendary);
  rarities.Add(Rarities::Ultimate, egg.weightUltimate);
  // Draws a rarity by weight and then one of its pets. If weights are 70 and 30 and the first
  // rarity has no pets, it is removed and the second is drawn next. Each failed pass removes a
  // rarity, so the loop ends.
  while (rarities.Count() > 0) {
    const std::string_view rarity = rarities.PickRandom();
    std::vector<std::string> pets = egg.availablePetIds;
    std::erase_if(
        pets, [&](const std::string& id) { return Cosmetics::CosmeticsDataAccessor::GetCosmeticRarity(id) != rarity; });
    // Pets of one rarity share its chance evenly: 30 percent over 3 pets makes 10 percent each.
    if (!pets.empty()) return pets[engine::Random::Range(0, static_cast<int>(pets.size()))];
    rarities.Remove(rarity);
  }
  return {};
}

void PetEggManager::Initialise() {
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction() += &PrepareNest;
  LocalNotificationManager::SuggestedNotificationScheduleTimeAction() += &ScheduleNotifications;
  LocalNotificationManager::SuggestedNotificationCancelTimeAction() += &ClearNotifications;
  Zorv::Lifecycle::LifecycleEventBroadcaster::UpdateAction() += &CheckReadyEgg;
}
// Runs Initialise at startup, so that the nest is subscribed without anyone calling it.
static const engine::StartupHook hook(&PetEggManager::Initialise);

}  // namespace Gameplay::Pets
