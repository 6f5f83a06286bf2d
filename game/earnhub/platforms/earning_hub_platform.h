// An outside provider of offers, whose catalogue opens from the hub.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/draw/sprite.h"
#include "engine/platform/app_facts.h"
#include "game/data/remote_config/remote_values.h"

namespace Zorv::Timing {
class SetTimer;
}

namespace Zorv::EarningHub {

enum class EarningHubPlatformCategory { Unassigned, OfferWall, GiftCard };

enum class EarningHubPlatformState {
  NotAvailable,  // Nobody has set it up.
  NotInitialized,
  Initialized,
  FailedToInitialize,
  Available,
  Unavailable,
};

// A family, of which the EarningHubPlatformManager makes one of each. A member needs no Describe of its own, only its
// Registered line, and must derive from this very class.
class EarningHubPlatform : public engine::Trackable {
 public:
  virtual std::string AnalyticsName() const = 0;
  virtual std::string RemotePlatformID() const = 0;
  virtual std::string EnabledRemoteKey() const = 0;
  virtual std::shared_ptr<engine::Sprite> PlatformLogoGraphic() const = 0;
  virtual EarningHubPlatformCategory PlatformCategory() const = 0;
  virtual std::vector<engine::RuntimePlatform> SupportedRuntimePlatforms() const = 0;
  // Whether it could show offers now. It is asked every second.
  virtual bool IsAvailable() const = 0;
  // Under which name analytics hears what the platform calls the player.
  virtual std::string PlatformUuidParamName() const = 0;
  virtual std::optional<std::string> PlatformUuid() const = 0;
  // Opens the catalogue. The placement says from where, and may be empty.
  virtual void Display(const std::string& placement) = 0;
  // One of the parameters that providers are told has changed.
  virtual void OnParameterUpdated() {}

  bool SupportsRunningPlatform() const;
  bool IsRemoteEnabled() const;
  std::string TextLocId() const;

  // Reads the remote switch, and starts again whenever the player comes back.
  void InitializeToggleState();
  void Initialize(const engine::Action<>& onComplete = {}, const engine::Action<>& onFail = {});
  // True for good after the first start that succeeded.
  bool IsInitialized() const { return isInitialized; }

  engine::Event<> PlatformInitializeCompleteAction;
  engine::Event<> PlatformInitializeFailedAction;
  engine::Event<> PlatformBecomesAvailableAction;
  engine::Event<> PlatformBecomesUnavailableAction;

  static void Describe(engine::TypeOf<EarningHubPlatform>&) {}
  template <class Member>
  static void Describe(engine::TypeOf<Member>& type) {
    type.template Base<EarningHubPlatform>();
  }

 protected:
  // Starts the provider, and calls one of the two when that is decided.
  virtual void OnInitialize(engine::Action<> onComplete, engine::Action<> onFail) = 0;
  virtual void OnPlatformBecomesAvailable();
  virtual void OnPlatformBecomesUnavailable();
  virtual void OnPlatformAvailableStateChanged(bool /*isAvailable*/) {}

 private:
  void OnApplicationFocus(bool hasFocus);
  void OnInitializedSuccessfully();
  void OnInitializeFailed() { PlatformInitializeFailedAction.Raise(); }
  void CheckChangeInAvailability();

  std::optional<RemoteConfig::RemoteBool> remoteIsEnabled;
  bool isInitialized = false;
  bool lastAvailableState = false;
  engine::Ref<Timing::SetTimer> statusTimer;
};

// What the hub's settings hold for one platform.
struct EarningHubPlatformSettings {
  int tabPos = 0;
  std::shared_ptr<engine::Sprite> platformGraphic;
  std::string textLocId;

  static void Describe(engine::TypeOf<EarningHubPlatformSettings>& type);
};

}  // namespace Zorv::EarningHub
