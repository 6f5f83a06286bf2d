// Asks the phone for a dialog or an advert, and tells how it went.
#include "engine/platform/ad_mediation.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/framework/platform/dialog.h"

namespace app {

using namespace engine;

// Each call to the phone returns at once, and its outcome arrives later through onOutcome. A
// dialog carries its two answers with it, while an advert goes by way of the mediation's events,
// which are subscribed to once, on creation: ShowAdvert loads, OnLoaded shows, and OnFailed tells
// why nothing came.
class PhoneCalls : public Component {
 public:
  void AskQuestion() {
    Zorv::NativeDialog::Dialog::OpenDialog("A rumble below", "The miners have struck something hollow. Dig on?",
                                           "Dig on", Telling("You dug on."), "Run", Telling("You ran."));
  }

  void ShowAdvert() {
    // Raised before the load begins, so that it can't replace an outcome that comes straight away.
    onOutcome.Raise("Looking for an advert...");
    Platform::Get<AdMediation>().Load(AdFormat::Rewarded, kAdUnit);
  }

  static void Describe(TypeOf<PhoneCalls>& type) {
    type.Base<Component>()
        .Field("onOutcome", &PhoneCalls::onOutcome)
        .Operation("AskQuestion", &PhoneCalls::AskQuestion)
        .Operation("ShowAdvert", &PhoneCalls::ShowAdvert);
  }

 private:
  static constexpr char kAdUnit[] = "gallery";

  void WhenCreated() override {
    AdEvents& adverts = Platform::Get<AdMediation>().rewarded;
    adverts.OnAdLoadedEvent += {this, &PhoneCalls::OnLoaded};
    adverts.OnAdLoadFailedEvent += {this, &PhoneCalls::OnFailed};
    adverts.OnAdDisplayFailedEvent += Telling("The advert could not be shown.");
    adverts.OnAdDisplayedEvent += Telling("You closed the advert before its end.");
    adverts.OnAdReceivedRewardEvent += Telling("You watched the advert to its end.");
  }

  // The events belong to the rewarded format as a whole, so an advert loaded for another unit must
  // not be shown from here.
  void OnLoaded(const std::string& unit, const MaxAdInfo& /*advert*/) {
    if (unit == kAdUnit) Platform::Get<AdMediation>().Show(AdFormat::Rewarded, kAdUnit);
  }

  void OnFailed(const std::string& unit, const MaxErrorInfo& error) {
    if (unit == kAdUnit) onOutcome.Raise(error.message);
  }

  // The action keeps the bare pointer and reads it when it runs. Pass string literals, not the
  // text of a temporary string.
  Action<> Telling(const char* outcome) {
    return {this, [this, outcome] { onOutcome.Raise(outcome); }};
  }

  SceneEvent<std::string> onOutcome;
};
static const Registered<PhoneCalls> registered;

}  // namespace app
