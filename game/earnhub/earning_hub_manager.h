// The hub of offers that pay sats: when it starts, what it consists of, and how it opens.
#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/object.h"

namespace Zorv::EarningHub {

class EarningHubSettings;
enum class EarningHubPlatformCategory;
namespace Notifications {
class NotificationCheck;
}
namespace UI {
class EarnHubDisplay;
class EarningsHubDisplayHandler;
}  // namespace UI

// The conditions that the settings name.
struct EarnHubConditionIds {
  static const std::string& EarnHubCanInitialize();
  static const std::string& EarnHubCanShow();
};

// It starts after the first scene, as soon as its condition lets it, and then lasts for the run in an object of its
// own.
class EarningHubManager {
 public:
  static EarningHubSettings& Settings();

  static bool RequiresConditionToInit();
  static bool InitConditionIsEnabled();
  // Whether every step of its start is over. Only then can it open.
  static bool IsInitialized();
  static inline engine::StaticEvent<> Initialized;
  static void WhenReady(const engine::Action<>& action) {
    IsInitialized() ? action() : Initialized().Resubscribe(action);
  }
  static bool CanShow();
  // When that changes, and once when the hub starts while it may already be shown.
  static inline engine::StaticEvent<> CanShowStateChangeAction;

  // True when it opened. It refuses to while it is on its way in or out.
  static bool TryOpenEarningHub(bool showIdLinkIfNoUserId);
  static void OpenWebview();
  static void ForceCloseEarningHub();
  // The hub's screen or its web page.
  static bool IsDisplayingEarnhub();
  // When either opens, and when it is closed by force.
  static inline engine::StaticEvent<> DisplayStateChangeAction;

  static bool HasAvailablePlatforms(EarningHubPlatformCategory category);
  static bool HasAnyPlatformsToShow();
  static bool HasGamesToShow();
  static bool HubCanShowAnything();

  // Saved.
  static bool HasOpenedInGameEarnhub();
  static void SetHasOpenedInGameEarnhub(bool value);
  static bool HasPreviouslyInteractedWithEarnhub();

  // What its object holds; null or none until that is made.
  static engine::Object* SceneInstance();
  static UI::EarningsHubDisplayHandler* HubDisplay();
  static UI::EarnHubDisplay* ActiveDisplay();
  static const std::vector<engine::Ref<Notifications::NotificationCheck>>& NotificationChecks();
  static engine::Object* ExtrasParent();
  // For every countdown of the hub.
  static engine::Object* TimersParent();

  static void Initialize();
};

}  // namespace Zorv::EarningHub
