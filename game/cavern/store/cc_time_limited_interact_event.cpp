// Something that can be done again only after a while, such as an advert for fuel. Those with one id wait together.
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/data/remote_config/remote_values.h"
#include "game/save/save_manager.h"
#include "game/save/saved.h"
#include "game/save/timers/saved_end.h"

namespace Events::CrystalCavern {

using engine::DateTime;
using engine::Time;
using engine::TimeSpan;

// Works out its wait from the saved time of the last use, not from a running countdown, so the
// wait goes on while the screen is closed. The timer's id picks the saved value, and an event
// tells the others with that id when one of them is used.
class CCTimeLimitedInteractEvent : public engine::Component, public Zorv::Save::ISaveValueVariant {
  using Self = CCTimeLimitedInteractEvent;

 public:
  void RegisterInteract() {
    SetReady(false);
    // Saved before the event is raised, because each listener with this id, this one included,
    // works out its remaining time from the saved value.
    saveLastInteract->SetValue(Zorv::Serialization::SerializableDateTime(Time::TrustedUtcNow()));
    onNotifyInteract().Raise(timerId);
  }

  std::string SaveValueVariant() const override { return timerId; }

  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Implements<ISaveValueVariant>()
        .Field("timerId", &Self::timerId)
        .Field("onSetTimerReady", &Self::onSetTimerReady)
        .Field("onSetTimeRemaining", &Self::onSetTimeRemaining)
        .Field("saveLastInteract", &Self::saveLastInteract, Zorv::Save::ManagedSaveValueAttribute("LastInteractTime"))
        .Operation("RegisterInteract", &Self::RegisterInteract);
  }

 private:
  static constexpr float kSecondsBetweenLooks = 0.5f;
  static inline engine::StaticEvent<std::string> onNotifyInteract;

  // Its screen is made long after its scene has loaded, which fills the saved fields of all others.
  void WhenCreated() override { Zorv::Save::SaveManager::InitializeManagedSaveValuesOnObject(*this); }

  void WhenStarted() override {
    // Sets the state both ways at the start, so that listeners are told even when the wait is
    // still on.
    SetReady(Remaining() <= TimeSpan());
    onNotifyInteract() += {this, [this](const std::string& id) {
                             if (id == timerId) SetReady(Remaining() <= TimeSpan());
                           }};
  }

  void EachFrame() override {
    // Looks twice a second, and not at all once ready. Unscaled time keeps it going while the
    // game's time is slowed or stopped.
    if (isReady || Time::UnscaledNow() - lastUpdate < kSecondsBetweenLooks) return;
    lastUpdate = Time::UnscaledNow();
    const TimeSpan remaining = Remaining();
    // Raised before the ready state, so the last value that listeners see can be zero or a little
    // below.
    onSetTimeRemaining.Raise(remaining);
    if (remaining <= TimeSpan()) SetReady(true);
  }

  void SetReady(bool ready) {
    isReady = ready;
    onSetTimerReady.Raise(ready);
  }

  TimeSpan Remaining() const {
    // Never used yet, so there is no wait and it is ready at once.
    if (!saveLastInteract->IsPopulated()) return {};
    const DateTime now = Time::TrustedUtcNow();
    const TimeSpan delay = TimeSpan::FromSeconds(freeInteractDelay.Value());
    // With a delay of 120 seconds, a use 30 seconds ago leaves 90. One 150 seconds ago leaves -30,
    // which counts as ready just as zero does.
    return Zorv::Timing::SavedStart(*saveLastInteract, now, delay) + delay - now;
  }

  std::string timerId;
  engine::SceneEvent<bool> onSetTimerReady;
  engine::SceneEvent<TimeSpan> onSetTimeRemaining;
  Zorv::Save::Saved<Zorv::Save::SaveValueDateTime> saveLastInteract;
  Zorv::RemoteConfig::RemoteFloat freeInteractDelay{"event_ad_boost_delay", 120};
  bool isReady = false;
  float lastUpdate = 0;
};
static const engine::Registered<CCTimeLimitedInteractEvent> registered;

}  // namespace Events::CrystalCavern
