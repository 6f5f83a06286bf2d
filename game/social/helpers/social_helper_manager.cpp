/*
 * Runs the helper's cycle: Ready, Active while he works, Cooldown, then Ready again, with three
 * generated candidates on offer. The status with its end, the helper and the candidates are saved;
 * what he wears is kept in memory and filled again from the saved helper when a scene starts.
 * SetActiveHelper begins a stay, AddTime and ExtendToMaxAdTime move its end, and EachFrame lets
 * CheckExpiry end it through ClearHelper. Initialise subscribes all of this, and other code
 * follows it through the events.
 */
#include "game/social/helpers/social_helper_manager.h"

#include <algorithm>
#include <set>

#include "engine/input/input.h"
#include "engine/json/json.h"
#include "engine/loop/hooks.h"
#include "engine/platform/run_figures.h"
#include "engine/random/random.h"
#include "engine/time/time.h"
#include "engine/types/enums.h"
#include "game/adverts/advert_manager.h"
#include "game/cosmetics/wardrobe/helper_outfit.h"
#include "game/data/remote_config/remote_values.h"
#include "game/data/store/data_accessor.h"
#include "game/data/store/rows_of.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/logging/environment_detection.h"
#include "game/save/saved.h"
#include "game/save/timers/idle_time_manager.h"
#include "game/save/timers/saved_end.h"
#include "game/social/helpers/social_helper_requests.h"
#include "game/social/helpers/social_helper_tables.h"
#include "game/social/looks/friend_face.h"
#include "game/social/names/social_data_accessor.h"

namespace Game::Social {

using engine::DateTime;
using engine::Time;
using engine::TimeSpan;
using Gameplay::Cosmetics::CosmeticSlotId;
using Gameplay::Economy::UpgradeManager;
using Zorv::Conditions::ConditionManager;
namespace ConditionIdConstants = Zorv::Conditions::ConditionIdConstants;
using Zorv::Data::DataAccessor;
using Zorv::Lifecycle::LifecycleEventBroadcaster;
using Zorv::Timing::IdleTimeManager;
using namespace Zorv::Save;

namespace {

constexpr float kSecondsBetweenChecks = 0.5f;

StaticSaved<SocialHelperManager, SaveSocialHelperStatus> saveSocialHelperStatus("SocialHelperStatus");
// Of the zone whose time the status' end is in.
StaticSaved<SocialHelperManager, SaveValueInt> saveEndUtcOffset("SocialHelperEndUtcOffset");
// Only the status tells whether he is active: this may still hold him for a while after the stay
// has ended.
StaticSaved<SocialHelperManager, SaveSocialHelperPlayer> saveActiveHelper("SocialActiveHelper");
StaticSaved<SocialHelperManager, SaveValueListSocialPlayerHelper> saveAvailableHelpers("SocialAvailableHelpers");
StaticSaved<SocialHelperManager, SaveValueBool> saveHasInteractedWithHelpers("SocialHasInteractedWithHelpers");
// What is left of his time, while that waits for a new stage's first station.
StaticSaved<SocialHelperManager, SaveValueDouble> secondsThatWait("SocialHelperSecondsThatWait");

struct State {
  Zorv::RemoteConfig::RemoteFloat helperCycleDelay{"social_helper_cycle", 300};
  // Of whoever was hired last, also after he left.
  std::vector<DataSocialHelperCosmetic> equippedItems;
  float lastUpdate = 0;
  // In the seconds of Time::Now, as lastUpdate is. Each new set of candidates restarts it,
  // whatever caused the set.
  float lastHelperCycle = 0;
  bool helpersLocked = false;
  bool followsLeftHand = false;
};
constinit engine::Static<State> state;

const DataSocialHelperConfig& Config() { return DataAccessor::GetData<DataAssetSocialHelperConfig>("").Data(); }

// Saves without raising the event, for callers that must raise others first. While he waits for
// the first station the rest of his time is stored too, such as 600 for an end ten minutes ahead;
// otherwise 0, which marks that the end itself counts.
void SaveStatus(SocialHelperState newState, DateTime end) {
  const bool waits = newState == SocialHelperState::Active && UpgradeManager::AwaitsFirstStation();
  secondsThatWait->SetValue(waits ? (end - Time::TrustedLocalNow()).TotalSeconds() : 0);
  saveSocialHelperStatus->SetValue(DataSocialHelperStatus{newState, Zorv::Serialization::SerializableDateTime(end)});
  saveEndUtcOffset->SetValue(IdleTimeManager::UtcOffsetNow());
}

// Neither a journey nor the change to summer time brings the end closer.
void MoveEndToZone(DataSocialHelperStatus& status) {
  const int utcOffset = IdleTimeManager::UtcOffsetNow();
  // In seconds. If the offset goes from 3600 to 7200, an end at 14:00 becomes 15:00, which is the
  // same moment. Without a saved offset there is nothing to compare, and the end stays.
  const int change = saveEndUtcOffset->IsPopulated() ? utcOffset - saveEndUtcOffset->Value() : 0;
  if (change == 0) return;
  status.stateEnd.SetDateTime(status.stateEnd.DateTime().AddSeconds(change));
  // Saved at once, or the next read would move the end a second time.
  saveEndUtcOffset->SetValue(utcOffset);
}

// The event comes after the save, so a listener that asks for the state gets the new one.
void SetStatus(SocialHelperState newState, DateTime end) {
  SaveStatus(newState, end);
  SocialHelperManager::OnUpdateHelperStatus().Raise(newState, end);
}

// As a boost's does. Before that there is nothing that he could help with.
void LetHisTimeWaitForTheFirstStation() {
  const bool isWaiting = secondsThatWait->Value() > 0;
  // Goes on only if he waits and need not, or should wait and does not; other upgrades change
  // nothing.
  if (!SocialHelperManager::AnyHelperActive() || isWaiting == UpgradeManager::AwaitsFirstStation()) return;
  // The end is worked out before SaveStatus changes the waiting seconds. With 600 waiting and the
  // first station just bought it is now plus 600, and from then on it stands still and his time
  // runs.
  SetStatus(SocialHelperState::Active, SocialHelperManager::HelperStateExpiry());
}

void SetEquippedItems(const DataSocialHelperPlayer& helper) {
  // Must come first, since the check in the loop searches this same list. It then lets only the
  // first item of a slot in.
  state->equippedItems.clear();
  for (const DataSocialHelperCosmetic& item : helper.cosmetics) {
    if (SocialHelperManager::TryGetCosmeticForSlot(item.cosmeticSlot)) continue;
    state->equippedItems.push_back(item);
    // Raised after the item is in the list, so that a listener finds it there.
    SocialHelperManager::OnSlotUpdated().Raise(item.cosmeticSlot);
  }
}

// The better they are, the likelier they use their left hand too.
bool TakesPart(std::string_view slotId, SocialHelperPlayerTier tier) {
  if (slotId != CosmeticSlotId::LeftHand) return true;
  // The tier counts as its number. Bad is 0, so the product stays 0 and he never uses that hand;
  // Decent needs a draw of 1, and Good, being 2, needs only 0.5.
  return ConditionManager::IsConditionEnabled(ConditionIdConstants::LeftHandEnabled) &&
         engine::Random::Value() * static_cast<float>(tier) >= 1;
}

const DataSocialHelperPlayerTemplate* TemplateOf(SocialHelperPlayerTier tier) {
  const auto rows = Zorv::Data::RowsOf<DataAssetSocialHelperPlayerTemplates>();
  const auto found = std::ranges::find(rows, tier, &DataSocialHelperPlayerTemplate::playerTier);
  // Null if the table has no row for the tier; GeneratePlayer then gives somebody with a name and
  // nothing to wear.
  return found == rows.end() ? nullptr : &*found;
}

// A name decides on the face, so whoever looks like another gets a new one.
void TellApart(std::vector<DataSocialHelperPlayer>& players) {
  constexpr int kTries = 20;  // A table of names may know only one face.
  std::set<int> faces;
  for (DataSocialHelperPlayer& player : players) {
    // The first keeps his name, and only later ones are renamed. After 20 tries a likeness is
    // accepted, so the loop ends even with a poor table.
    for (int i = 0; i < kTries && faces.contains(FaceOf(player.playerName)); ++i)
      player.playerName = SocialDataAccessor::GenerateName();
    faces.insert(FaceOf(player.playerName));
  }
}

TimeSpan LongestTimeIn(SocialHelperState of) {
  using Manager = SocialHelperManager;
  // The longest that any way of hiring or extending allows, as the end alone does not tell which
  // was used. With 600, 1800 and 3600 it is 3600.
  const float longestStay =
      std::max({Manager::HelperBaseActiveTime(), Manager::HelperAdMaxTime(), Manager::HelperPurchaseMaxTime()});
  return TimeSpan::FromSeconds(of == SocialHelperState::Active ? longestStay : Manager::HelperCooldownTime());
}

void CheckExpiry() {
  const SocialHelperState current = SocialHelperManager::HelperState();
  const DateTime now = Time::TrustedLocalNow();
  const DateTime end = SocialHelperManager::HelperStateExpiry();
  // Ready has no end to wait for, so it is left before the times matter.
  if (current == SocialHelperState::Ready || now < end) return;
  if (current == SocialHelperState::Cooldown) return SetStatus(SocialHelperState::Ready, now);
  // The advert may be the one that lets him stay.
  if (Zorv::Adverts::AdvertManager::IsDisplayingAd(Zorv::Adverts::AdType::VideoReward)) return;
  // The time since the end goes along, so that a stay which ended while the game was closed has
  // its cooldown running from that end and not from now.
  SocialHelperManager::ClearHelper(now - end);
}

void EachFrame() {
  if (Zorv::Debugging::EnvironmentDetection::IsDevelopment() &&
      engine::Input::KeyWentDown(engine::Key::KeypadMultiply) && SocialHelperManager::AnyHelperActive()) {
    // An empty span means that he leaves this moment, with the whole cooldown ahead.
    return SocialHelperManager::ClearHelper({});
  }
  const float now = Time::Now();
  if (now - state->lastUpdate < kSecondsBetweenChecks) return;
  state->lastUpdate = now;
  if (now - state->lastHelperCycle > state->helperCycleDelay.Value()) {
    if (!state->helpersLocked) SocialHelperManager::SetAvailablePlayers();
    // Set while the candidates are locked too, so they change a whole cycle later and not right
    // after the list closes.
    state->lastHelperCycle = now;
  }
  CheckExpiry();
}

void FollowLeftHand() {
  // Scenes start many times in a run; without this each would add one more subscription, and each
  // change would draw new candidates several times.
  if (state->followsLeftHand) return;
  state->followsLeftHand = true;
  ConditionManager::SubscribeToConditionEnableStateChange(ConditionIdConstants::LeftHandEnabled,
                                                          [](bool) { SocialHelperManager::SetAvailablePlayers(); });
}

void OnSceneStarted() {
  SocialHelperManager::SetAvailablePlayers();
  FollowLeftHand();
  const auto helper = SocialHelperManager::ActiveHelper();
  // What he wears is put back before the events below, whose listeners may ask for it.
  if (SocialHelperManager::AnyHelperActive() && helper) SetEquippedItems(*helper);
  SocialHelperManager::OnHelperUpdated().Raise();
  SocialHelperManager::OnUpdateHelperStatus().Raise(SocialHelperManager::HelperState(),
                                                    SocialHelperManager::HelperStateExpiry());
  // Last, so that a stay which ended in the meantime is cleared after the listeners have heard of
  // the saved state.
  CheckExpiry();
}

// The wardrobe lies below, and asks for what he wears.
std::optional<Gameplay::Cosmetics::HelperOutfit::Item> WornIn(std::string_view slotId) {
  const DataSocialHelperCosmetic* item = SocialHelperManager::TryGetCosmeticForSlot(slotId);
  // The items stay in memory after he has left, so the state must be asked as well.
  if (!item || !SocialHelperManager::AnyHelperActive()) return std::nullopt;
  return Gameplay::Cosmetics::HelperOutfit::Item{item->cosmeticId, item->cosmeticLevel};
}

}  // namespace

void SocialHelperManager::Initialise() {
  Gameplay::Cosmetics::HelperOutfit::SetSource(&WornIn);
  OnHelperUpdated() += [] { Gameplay::Cosmetics::HelperOutfit::OnHelperUpdated().Raise(); };
  engine::RunFigures::Collecting() +=
      [](engine::Json& figures) { figures.Set("helper", engine::EnumName(HelperState())); };
  if (auto* config = DataAccessor::GetData<DataAssetSocialHelperConfig>())
    config->DetectedRemoteDataChangeAction += [] { OnConfigUpdate().Raise(); };
  // Raised once even without a config change, for those who subscribed before this.
  OnConfigUpdate().Raise();
  SocialHelperRequestLockHelpers::OnRequestLockHelpers() += &RequestLockHelpers;
  SocialHelperScreenRequestBehaviour::OnRequestOpenScreen() +=
      [](SocialHelperScreenType) { saveHasInteractedWithHelpers->SetValue(true); };
  UpgradeManager::ProductUpgraded() += &LetHisTimeWaitForTheFirstStation;
  // A stage's upgrades may be loaded after the status, so the wait is settled here too and not
  // only at a purchase.
  UpgradeManager::UpgradesInitialised() += &LetHisTimeWaitForTheFirstStation;
  LifecycleEventBroadcaster::FirstFrameAfterSceneStartAction() += &OnSceneStarted;
  LifecycleEventBroadcaster::UpdateAction() += &EachFrame;
}
static const engine::StartupHook hook(&SocialHelperManager::Initialise);

bool SocialHelperManager::SystemEnabled() {
  return ConditionManager::IsConditionEnabled(ConditionIdConstants::SocialHelperEnabled);
}
bool SocialHelperManager::CanDisplayHiredScreen() { return saveHasInteractedWithHelpers->Value() && SystemEnabled(); }

std::vector<DataSocialHelperPlayer> SocialHelperManager::AvailablePlayers() { return saveAvailableHelpers->Value(); }

SocialHelperState SocialHelperManager::HelperState() {
  const auto& status = saveSocialHelperStatus->Value();
  // Before the first hire there is no status, which means Ready.
  return status ? status->state : SocialHelperState::Ready;
}

std::optional<DataSocialHelperPlayer> SocialHelperManager::ActiveHelper() { return saveActiveHelper->Value(); }

// Reading can also write: after a change of zone it moves the saved end. With no status it gives
// now, so nothing remains.
DateTime SocialHelperManager::HelperStateExpiry() {
  auto& status = saveSocialHelperStatus->Value();
  const DateTime now = Time::TrustedLocalNow();
  if (!status) return now;
  const TimeSpan longest = LongestTimeIn(status->state);
  // While he waits, the end runs ahead of the clock: 600 seconds left are still 600 an hour later.
  // The saved figure is held to the longest stay.
  if (secondsThatWait->Value() > 0) return now.AddSeconds(std::min(secondsThatWait->Value(), longest.TotalSeconds()));
  // Must come before SavedEnd, which compares the end with a now in the present zone.
  MoveEndToZone(*status);
  return Zorv::Timing::SavedEnd(status->stateEnd, longest, now);
}

float SocialHelperManager::RemainingSeconds() {
  // An end that has passed but is not yet cleared, as during an advert, gives 0 and nothing
  // negative.
  return static_cast<float>(std::max(0.0, (HelperStateExpiry() - Time::TrustedLocalNow()).TotalSeconds()));
}

float SocialHelperManager::HelperBaseActiveTime() { return Config().helperBaseActiveTime; }
float SocialHelperManager::HelperAdExtendTime() { return Config().helperAdExtendTime; }
float SocialHelperManager::HelperAdMaxTime() { return Config().helperAdMaxTime; }
float SocialHelperManager::HelperPurchaseExtendTime() { return Config().helperPurchaseExtendTime; }
float SocialHelperManager::HelperPurchaseMaxTime() { return Config().helperPurchaseMaxTime; }
float SocialHelperManager::HelperPurchaseExtendCost() { return Config().helperPurchaseExtendCost; }
float SocialHelperManager::HelperCooldownTime() { return Config().helperCooldownTime; }
float SocialHelperManager::HelperCooldownSkipCost() { return Config().helperCooldownSkipCost; }

void SocialHelperManager::SetActiveHelper(const DataSocialHelperPlayer& helper, bool fromHire) {
  SetEquippedItems(helper);
  saveActiveHelper->SetValue(helper);
  const DateTime end = Time::TrustedLocalNow().AddSeconds(HelperBaseActiveTime());
  // Not SetStatus, so that the status event comes last, after the hire is announced and the worker
  // is asked for. By then the helper and his status are both saved.
  SaveStatus(SocialHelperState::Active, end);
  OnHelperHired().Raise();
  OnHelperUpdated().Raise();
  OnRequestSpawnWorker().Raise(fromHire);
  OnUpdateHelperStatus().Raise(SocialHelperState::Active, end);
}

void SocialHelperManager::AddTime(float seconds) {
  if (AnyHelperActive()) SetStatus(SocialHelperState::Active, HelperStateExpiry().AddSeconds(seconds));
}

void SocialHelperManager::ExtendToMaxAdTime() {
  // Counted from now, in place of what was left: with 500 seconds to go and a maximum of 1800 he
  // has 1800, not 2300.
  if (AnyHelperActive()) SetStatus(SocialHelperState::Active, Time::TrustedLocalNow().AddSeconds(HelperAdMaxTime()));
}

void SocialHelperManager::SkipCooldown() {
  // The check keeps a late call from ending a stay that has already begun.
  if (HelperState() == SocialHelperState::Cooldown) SetStatus(SocialHelperState::Ready, Time::TrustedLocalNow());
}

void SocialHelperManager::ClearHelper(TimeSpan timeSinceHelperEnd) {
  const DateTime now = Time::TrustedLocalNow();
  // With a cooldown of 300, a stay that ended 100 seconds ago leaves 200 to wait; one that ended
  // 400 seconds ago gives -100, and the next can be hired at once.
  const double wait = HelperCooldownTime() - timeSinceHelperEnd.TotalSeconds();
  if (wait < 0) {
    SetStatus(SocialHelperState::Ready, now);
  } else {
    SetStatus(SocialHelperState::Cooldown, now.AddSeconds(wait));
  }
  // The function goes to the listeners, so the saved helper is emptied when one of them calls it,
  // and his data is there until then.
  OnRequestRemoveWorker().Raise([] {
    OnHelperUpdated().Raise();
    saveActiveHelper->SetValue(std::nullopt);
  });
  SetAvailablePlayers();
}

void SocialHelperManager::SetAvailablePlayers() {
  // Puts off the timed change, so that a set drawn for another reason also stays for a full cycle.
  state->lastHelperCycle = Time::Now();
  std::vector<DataSocialHelperPlayer> players{GeneratePlayer(SocialHelperPlayerTier::Bad),
                                              GeneratePlayer(SocialHelperPlayerTier::Decent),
                                              GeneratePlayer(SocialHelperPlayerTier::Good)};
  // Before saving and raising, so that nobody sees two with the same face.
  TellApart(players);
  saveAvailableHelpers->SetValue(std::move(players));
  OnUpdateAvailablePlayers().Raise();
}

DataSocialHelperPlayer SocialHelperManager::GeneratePlayer(SocialHelperPlayerTier tier) {
  DataSocialHelperPlayer player{.playerName = SocialDataAccessor::GenerateName(), .playerTier = tier};
  const DataSocialHelperPlayerTemplate* dress = TemplateOf(tier);
  if (!dress) return player;
  player.isPremium = tier == SocialHelperPlayerTier::Good;
  const std::vector<int> levels = dress->GenerateLevels();
  std::vector<std::string> selectedIds;
  for (std::size_t place = 0; place < CosmeticSlotId::AllValues.size(); ++place) {
    const std::string_view slotId = CosmeticSlotId::AllValues.at(place);
    // A slot that is passed over still uses up its place, so the slots after it keep their own
    // levels.
    if (!TakesPart(slotId, tier)) continue;
    // The ids chosen so far go along, so the choice can take account of what he already wears. An
    // empty id leaves the slot bare.
    const std::string itemId = dress->GetCosmeticForSlot(slotId, selectedIds, RandomSelectableSet());
    if (itemId.empty()) continue;
    // The slot's place picks its level. With three levels, place 1 takes the second, and place 4,
    // which has none, takes one of the three at random.
    const std::size_t level = place < levels.size() ? place : engine::Random::Index(levels.size());
    player.cosmetics.push_back({std::string(slotId), itemId, levels.at(level)});
    selectedIds.push_back(itemId);
  }
  return player;
}

void SocialHelperManager::RequestLockHelpers(bool locked) { state->helpersLocked = locked; }

const DataSocialHelperCosmetic* SocialHelperManager::TryGetCosmeticForSlot(std::string_view slotId) {
  const auto found = std::ranges::find(state->equippedItems, slotId, &DataSocialHelperCosmetic::cosmeticSlot);
  // The pointer leads into the list that SetEquippedItems clears, so it must not be kept past the
  // next hire or scene start.
  return found == state->equippedItems.end() ? nullptr : &*found;
}

}  // namespace Game::Social
