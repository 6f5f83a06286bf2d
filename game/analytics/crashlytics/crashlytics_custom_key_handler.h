// One key that tells a crash report something of the game's state.
#pragma once

#include <string>
#include <utility>

#include "engine/base/action.h"
#include "engine/types/type_of.h"

namespace Zorv::Crashlytics {

// A family that the CrashlyticsManager makes before the first scene: a member needs only its Registered line.
class CrashlyticsCustomKeyHandler : public engine::Trackable {
 public:
  virtual std::string Key() const = 0;
  virtual std::string Value() const = 0;

  void Initialize(engine::Action<std::string, std::string> onUpdate) {
    UpdateStateInfoAction = std::move(onUpdate);
    OnInitialize();
  }
  // To be called whenever the value has changed.
  void RequestSetCrashlyticsKey() const {
    if (UpdateStateInfoAction) UpdateStateInfoAction(Key(), Value());
  }

  static void Describe(engine::TypeOf<CrashlyticsCustomKeyHandler>&) {}
  template <class Handler>
  static void Describe(engine::TypeOf<Handler>& type) {
    type.template Base<CrashlyticsCustomKeyHandler>();
  }

 protected:
  // Subscribes to what changes the value, and may send a first one.
  virtual void OnInitialize() = 0;

 private:
  engine::Action<std::string, std::string> UpdateStateInfoAction;
};

}  // namespace Zorv::Crashlytics
