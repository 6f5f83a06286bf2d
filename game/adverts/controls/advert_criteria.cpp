// Criteria on what the advert platforms are doing.
#include <algorithm>

#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "game/adverts/advert_manager.h"
#include "game/adverts/platforms/advert_platform.h"
#include "game/framework/conditions/criterion.h"

namespace Zorv::Adverts {
namespace {

// Puts the criteria below into one search group. Each of them reads its answer from AdvertManager
// when asked, and uses OnInitialize to name the actions after which it has to be asked again.
class AdvertCriterion : public Conditions::Criterion {
 public:
  std::string CriterionSearchGroupCategory() const override { return "Adverts"; }
};

// A hidden banner counts. The last report of an advert comes while it still counts, so this stays on until the next.
class CriterionAdvertDisplaying : public AdvertCriterion {
 public:
  bool IsEnabled() const override { return AdvertManager::IsAdActive(adType); }
  std::string CriterionSummaryDisplayString() const override { return engine::EnumName(adType); }

  // As the criterion has a single field, the data can give it as a bare value: {
  // CriterionAdvertDisplaying: "VideoReward" }.
  static void Describe(engine::TypeOf<CriterionAdvertDisplaying>& type) {
    type.Base<Criterion>().Field("adType", &CriterionAdvertDisplaying::adType);
  }

 private:
  // A display begins in one way and ends in three: finished, cancelled or failed. Without any one
  // of these, the condition would keep its old state after such an ending until another report
  // came.
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    AdvertManager::AdDisplayStartAction() += onRefreshState;
    AdvertManager::AdDisplayEndAction() += onRefreshState;
    AdvertManager::AdDisplayUserCancelledAction() += onRefreshState;
    AdvertManager::AdDisplayFailAction() += onRefreshState;
  }

  // Holds where the data names no type.
  AdType adType = AdType::Interstitial;
};
const engine::Registered<CriterionAdvertDisplaying> displaying;

// It has no fields and so no Describe; the data gives just its name. Its overrides are private and
// are reached through the base class.
class CriterionAdvertPlatformsInitialized : public AdvertCriterion {
  bool IsEnabled() const override { return AdvertManager::IsInitialized(); }
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    AdvertManager::InitializeCompleteAction() += onRefreshState;
  }
};
const engine::Registered<CriterionAdvertPlatformsInitialized> platformsInitialized;

class CriterionAdvertSinglePlatformInitialized : public AdvertCriterion {
 public:
  // The typeid of the dereferenced pointer gives the platform's actual class, whose dotted name is
  // compared with the stored one. An initialized AppLovinAdvertPlatform thus matches
  // "Zorv.Adverts.AppLovinAdvertPlatform". The pointers must not be null, as typeid would then
  // throw.
  bool IsEnabled() const override {
    return std::ranges::any_of(AdvertManager::GetInitializedPlatforms(), [this](const AdvertPlatform* platform) {
      return DropdownAdvertPlatform::Of(typeid(*platform)).Value() == advertPlatformType.Value();
    });
  }

  static void Describe(engine::TypeOf<CriterionAdvertSinglePlatformInitialized>& type) {
    type.Base<Criterion>().Field("advertPlatformType", &CriterionAdvertSinglePlatformInitialized::advertPlatformType);
  }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    // Fires for single platforms, so this criterion need not wait until the whole start is
    // complete.
    AdvertManager::SinglePlatformInitializedAction() += onRefreshState;
  }

  DropdownAdvertPlatform advertPlatformType;
};
const engine::Registered<CriterionAdvertSinglePlatformInitialized> singlePlatformInitialized;

// Like the next, it hears that an advert was used up only when that has ended.
class CriterionAdvertTypeReady : public AdvertCriterion {
 public:
  bool IsEnabled() const override { return AdvertManager::IsAdLoaded(readyAdType); }
  std::string CriterionSummaryDisplayString() const override { return engine::EnumName(readyAdType); }

  static void Describe(engine::TypeOf<CriterionAdvertTypeReady>& type) {
    type.Base<Criterion>().Field("readyAdType", &CriterionAdvertTypeReady::readyAdType);
  }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    // Both a finished load and a used advert reach the criterion through this one action; between
    // its reports the condition keeps the last answer.
    AdvertManager::AdvertCacheStateChangedAction() += onRefreshState;
  }

  AdType readyAdType = AdType::Interstitial;
};
const engine::Registered<CriterionAdvertTypeReady> typeReady;

// Differs from CriterionAdvertTypeReady only in its question: an advert of the type has to be
// loaded on a high-value platform. With the tests' single platform, both come on together.
class CriterionAdvertTypeReadyOnHighValuePlatform : public AdvertCriterion {
 public:
  bool IsEnabled() const override { return AdvertManager::IsHighValuePlatformAdLoaded(adType); }

  static void Describe(engine::TypeOf<CriterionAdvertTypeReadyOnHighValuePlatform>& type) {
    type.Base<Criterion>().Field("adType", &CriterionAdvertTypeReadyOnHighValuePlatform::adType);
  }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    AdvertManager::AdvertCacheStateChangedAction() += onRefreshState;
  }

  AdType adType = AdType::Interstitial;
};
// Like the registrations above, it has to stay although nothing uses its name: the data refers to
// the criterion by class name alone.
const engine::Registered<CriterionAdvertTypeReadyOnHighValuePlatform> typeReadyOnHighValuePlatform;

}  // namespace
}  // namespace Zorv::Adverts
