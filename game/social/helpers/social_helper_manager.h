// The friend whom the player hires for a while: who is on offer, who works, and until when.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "engine/time/time_span.h"
#include "game/social/helpers/data_social_helper_player.h"

namespace Game::Social {

// Ready, then Active from a hire until his time is up, then Cooldown, then Ready again. All ends are local times of the
// trusted clock, and go by while the game is closed. In a new stage his time waits for the first station.
class SocialHelperManager {
 public:
  static bool SystemEnabled();
  // Whether the player has ever opened one of the friend's screens, and still can.
  static bool CanDisplayHiredScreen();

  static std::vector<DataSocialHelperPlayer> AvailablePlayers();
  static SocialHelperState HelperState();
  static bool AnyHelperActive() { return HelperState() == SocialHelperState::Active; }
  // Whoever is hired, until he has left the floor: that is a little after his time is up.
  static std::optional<DataSocialHelperPlayer> ActiveHelper();
  static engine::DateTime HelperStateExpiry();
  // 0 once it is over.
  static float RemainingSeconds();

  // As the table has them now; times in seconds.
  static float HelperBaseActiveTime();
  static float HelperAdExtendTime();
  static float HelperAdMaxTime();
  static float HelperPurchaseExtendTime();
  static float HelperPurchaseMaxTime();
  static float HelperPurchaseExtendCost();
  static float HelperCooldownTime();
  static float HelperCooldownSkipCost();

  static void SetActiveHelper(const DataSocialHelperPlayer& helper, bool fromHire);
  // These three do nothing in another state than the one that they are about.
  static void AddTime(float seconds);
  static void ExtendToMaxAdTime();  // Also where he would have stayed longer.
  static void SkipCooldown();
  static void ClearHelper(engine::TimeSpan timeSinceHelperEnd);

  static void SetAvailablePlayers();
  static DataSocialHelperPlayer GeneratePlayer(SocialHelperPlayerTier tier);
  // While locked, time alone brings no new candidates.
  static void RequestLockHelpers(bool locked);
  // What the helper wears; none for an empty slot.
  static const DataSocialHelperCosmetic* TryGetCosmeticForSlot(std::string_view slotId);

  static inline engine::StaticEvent<std::string> OnSlotUpdated;
  static inline engine::StaticEvent<> OnHelperUpdated;
  static inline engine::StaticEvent<> OnHelperHired;
  static inline engine::StaticEvent<SocialHelperState, engine::DateTime> OnUpdateHelperStatus;
  static inline engine::StaticEvent<> OnUpdateAvailablePlayers;
  // Asks the floor for the helper's worker; true when the helper was hired just now.
  static inline engine::StaticEvent<bool> OnRequestSpawnWorker;
  // Asks the floor to take that worker away, and then to call the action.
  static inline engine::StaticEvent<engine::Action<>> OnRequestRemoveWorker;
  static inline engine::StaticEvent<> OnConfigUpdate;

  static void Initialise();
};

}  // namespace Game::Social
