// Starts the offerwall platforms, and knows how each of them stands.
#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "game/earnhub/i_earn_hub_initializer.h"
#include "game/earnhub/platforms/earning_hub_platform.h"
#include "game/framework/ids/dropdown_variable.h"

namespace Zorv::EarningHub {

// The class name of a platform.
struct DropdownEarningPlatformType : Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
};

// A step of the hub's start, over once every platform that is switched on has tried to start. One that failed is tried
// again every five seconds, together with the others.
class EarningHubPlatformManager : public engine::Component, public IEarnHubInitializer {
 public:
  using PlatformList = std::vector<std::shared_ptr<EarningHubPlatform>>;

  void OnEarnHubInitialized(engine::Action<> onCompleted) override;
  static bool IsInitialized();
  static bool IsInitializing();
  // Again after each retry.
  static inline engine::StaticEvent<> Initialized;

  static const PlatformList& AllPossiblePlatforms();
  static bool HasAnyPlatformsToEnable() { return !AllPossiblePlatforms().empty(); }
  // Those that were switched on when the hub started.
  static const PlatformList& ToInitializePlatforms();
  static PlatformList InitializedPlatforms();
  static PlatformList AvailablePlatforms();
  // Those that have started once, whatever they can show now.
  static const PlatformList& GetActivePlatformsOfType(EarningHubPlatformCategory category);

  static EarningHubPlatformState GetPlatformState(const EarningHubPlatform& platform);
  // Of a class by its name. One that is no platform is NotAvailable.
  static EarningHubPlatformState GetPlatformState(std::string_view platformClass);
  static EarningHubPlatformState GetPlatformState(const engine::Type* platformClass);
  static void SetPlatformState(const engine::Type& platformClass, EarningHubPlatformState newState);
  static inline engine::StaticEvent<> PlatformStateChanged;
  static inline engine::StaticEvent<EarningHubPlatform&, EarningHubPlatformState> PlatformStateChangedCtx;

  // Null for a class that is no platform.
  static std::shared_ptr<EarningHubPlatform> GetPlatformInstance(const engine::Type& platformClass);
  template <class Platform>
  static std::shared_ptr<Platform> GetPlatform() {
    return std::static_pointer_cast<Platform>(GetPlatformInstance(engine::TypeFor<Platform>()));
  }
  template <class Platform>
  static void DisplayEarnHubPlatformOffers() {
    DisplayEarnHubPlatformOffers(engine::TypeFor<Platform>());
  }
  static void DisplayEarnHubPlatformOffers(const engine::Type& platformClass);
  // What each available platform calls the player, by its parameter's name.
  static std::vector<std::pair<std::string, std::string>> GetAvailablePlatformIds();

  static void Describe(engine::TypeOf<EarningHubPlatformManager>& type);
};

}  // namespace Zorv::EarningHub
