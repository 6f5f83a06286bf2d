// Tries one type of advert by hand, in the scene AdvertSamples.
#include "engine/base/log.h"
#include "engine/scene/object.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/adverts/advert_manager.h"
#include "game/adverts/remove_adverts_manager.h"

namespace Zorv::Adverts::Example {

// Drives one advert type from a button and writes what happens to labels. The manager's events and
// the outcomes of DisplayAd arrive as callbacks that end in Tell, while Refresh chooses the
// objects to show by whether the type has units and is removed. WhenStarted subscribes first, then
// catches up on what happened before the scene opened.
class ExampleAdvertInteraction : public engine::Component {
 public:
  void OnRequestDisplayAdButtonPressed();

  static void Describe(engine::TypeOf<ExampleAdvertInteraction>& type);

 private:
  void WhenStarted() override;
  void Refresh() const;
  void OnInitialized() const { Tell("Initialisation Complete"); }
  // Not filtered by type, unlike OnLoaded, so requests for other types show up here too.
  void OnRequest(const AdInfo& unit) const { Tell("Requesting Advert " + unit.PlacementId()); }
  void OnLoaded(const AdInstanceInfo& advert) const;
  engine::Action<> Concluding(const char* result, const char* happening);
  void Tell(const std::string& happening) const { textLastThingToHappen->SetText(happening); }
  // Two decimals in an invariant format, so 2.5 reads 2.50 whatever the player's locale.
  void ShowTime(double seconds) const { textRequestTotalTime->SetText(engine::FormatInvariant("{0:F2}", seconds)); }

  AdType adType = AdType::Interstitial;
  engine::Ref<engine::Label> textLastThingToHappen;
  engine::Ref<engine::Label> textRequestTotalTime;
  engine::Ref<engine::Label> textLastAdWatchResult;
  engine::Ref<engine::Object> enabledObject;
  engine::Ref<engine::Object> disabledObject;
  engine::Ref<engine::Object> enabledDefaultInfoObject;
  engine::Ref<engine::Object> enabledRemovedAdsPerkObject;
};

void ExampleAdvertInteraction::WhenStarted() {
  AdvertManager::InitializeCompleteAction() += {this, &ExampleAdvertInteraction::OnInitialized};
  AdvertManager::BeginAdRequestAction() += {this, &ExampleAdvertInteraction::OnRequest};
  AdvertManager::AdRequestCompletedAction() += {this, &ExampleAdvertInteraction::OnLoaded};
  // The manager may have finished initialising before this scene began, and its event would then
  // not reach the label.
  if (AdvertManager::IsInitialized()) OnInitialized();
  // Likewise for an advert that was loaded earlier: OnLoaded isn't called for it, so its time is
  // read from the manager.
  if (AdvertManager::IsAdLoaded(adType)) ShowTime(AdvertManager::LastRequestedTotalTime(adType));
  Refresh();
}

void ExampleAdvertInteraction::Refresh() const {
  const bool hasUnits = AdvertManager::HasMetadataForAdType(adType);
  enabledObject->SetActive(hasUnits);
  disabledObject->SetActive(!hasUnits);
  // A type without units has no removal to show, so the two objects below keep the state they had.
  if (!hasUnits) return;
  const bool isRemoved = RemoveAdvertsManager::IsAdvertTypeRemoved(adType);
  enabledRemovedAdsPerkObject->SetActive(isRemoved);
  enabledDefaultInfoObject->SetActive(!isRemoved);
}

void ExampleAdvertInteraction::OnLoaded(const AdInstanceInfo& advert) const {
  if (advert.AdType != adType) return;
  Tell("Advert Cached");
  ShowTime(advert.RequestTime);
}

void ExampleAdvertInteraction::OnRequestDisplayAdButtonPressed() {
  // A press while the banner is up takes it down. This comes before the check for a loaded advert,
  // since hiding needs none.
  if (adType == AdType::Banner && AdvertManager::IsDisplayingAd(AdType::Banner)) {
    Tell("Hide Banner Called");
    return AdvertManager::HideBannerAd();
  }
  if (!AdvertManager::IsAdLoaded(adType)) return engine::Log::Error("Has no ad to display");
  Tell("Display Ad Called");
  // The callbacks stand in the order watched, cancelled, failed.
  AdvertManager::DisplayAd(adType, "Example Scene Placement", Concluding("Ad Fully Watched", "Ad Fully Watched"),
                           Concluding("Cancelled By User", "Ad Cancelled By User"),
                           Concluding("View Ad Error", "Display Ad Error"));
}

// Makes a callback that fills both labels when the advert ends. It keeps the two pointers and not
// copies of the text, so callers must pass strings that outlive the advert, as literals do.
engine::Action<> ExampleAdvertInteraction::Concluding(const char* result, const char* happening) {
  return {this, [=, this] {
            textLastAdWatchResult->SetText(result);
            Tell(happening);
          }};
}

void ExampleAdvertInteraction::Describe(engine::TypeOf<ExampleAdvertInteraction>& type) {
  type.Base<engine::Component>()
      .Field("adType", &ExampleAdvertInteraction::adType)
      .Field("textLastThingToHappen", &ExampleAdvertInteraction::textLastThingToHappen)
      .Field("textRequestTotalTime", &ExampleAdvertInteraction::textRequestTotalTime)
      .Field("textLastAdWatchResult", &ExampleAdvertInteraction::textLastAdWatchResult)
      .Field("enabledObject", &ExampleAdvertInteraction::enabledObject)
      .Field("disabledObject", &ExampleAdvertInteraction::disabledObject)
      .Field("enabledDefaultInfoObject", &ExampleAdvertInteraction::enabledDefaultInfoObject)
      .Field("enabledRemovedAdsPerkObject", &ExampleAdvertInteraction::enabledRemovedAdsPerkObject)
      .Operation("OnRequestDisplayAdButtonPressed", &ExampleAdvertInteraction::OnRequestDisplayAdButtonPressed);
}
static const engine::Registered<ExampleAdvertInteraction> registered;

}  // namespace Zorv::Adverts::Example
