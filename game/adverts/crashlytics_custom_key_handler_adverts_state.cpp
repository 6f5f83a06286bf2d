// Tells crash reports what adverts did last.
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "game/adverts/advert_manager.h"
#include "game/analytics/crashlytics/crashlytics_manager.h"

namespace Zorv::Adverts::Crashlytics {

using engine::EnumName;
using engine::FormatInvariant;
using Zorv::Crashlytics::CrashlyticsManager;

// Follows the advert manager's events and keeps the latest as a short line, which crash reports
// carry under one key. Each handler passes its line to SetState, which stores it, asks for the key
// to be set and logs it, and then logs a fuller entry. The key thus holds the last step, and the
// log the steps that led to it.
class CrashlyticsCustomKeyHandlerAdvertsState : public Zorv::Crashlytics::CrashlyticsCustomKeyHandler {
 public:
  std::string Key() const override { return "adverts_state"; }
  std::string Value() const override { return currentState; }

 private:
  void OnInitialize() override {
    AdvertManager::BeginAdRequestAction() += {this, &CrashlyticsCustomKeyHandlerAdvertsState::OnRequest};
    AdvertManager::AdRequestCompletedAction() += Noting("request_complete");
    AdvertManager::AdDisplayStartAction() += Noting("display_start");
    AdvertManager::AdDisplayEndAction() += Noting("display_end");
    AdvertManager::AdDisplayUserCancelledAction() += Noting("display_cancelled");
    AdvertManager::AdDisplayFailAction() += {this, &CrashlyticsCustomKeyHandlerAdvertsState::OnDisplayFail};
  }

  void OnRequest(const AdInfo& unit) {
    SetState("request_ad");
    CrashlyticsManager::Log(FormatInvariant("requesting_ad: {0} {1}", EnumName(unit.AdType()), unit.PlacementId()));
  }

  // Makes the handler for the events that carry an AdInstanceInfo. With the step display_end, the
  // state is the type, the network and "display_end", and the log entry begins "ad_display_end:".
  // The pointer is kept, so step must be a literal or live as long.
  engine::Action<AdInstanceInfo> Noting(const char* step) {
    return {this, [this, step](const AdInstanceInfo& advert) {
              const std::string type = EnumName(advert.AdType);
              SetState(FormatInvariant("{0} {1} {2}", type, advert.Network, step));
              CrashlyticsManager::Log(FormatInvariant("ad_{0}: {1} {2} {3} {4}", step, advert.Sdk, advert.Network, type,
                                                      advert.PlacementId));
            }};
  }

  void OnDisplayFail(const AdProcessFailInfo& failure) {
    const std::string type = EnumName(failure.AdType);
    SetState(FormatInvariant("{0} {1} display_fail", type, failure.AdNetwork));
    CrashlyticsManager::Log(
        FormatInvariant("ad_display_fail: {0} {1} {2} {3}", type, failure.AdNetwork, failure.Sdk, failure.PlacementId));
    // The error has an entry of its own and stays out of the key, which keeps to the short form.
    CrashlyticsManager::Log(FormatInvariant("ad display error: {0} {1} {2}", failure.ErrorMessage, failure.ErrorCode,
                                            failure.AdNetworkErrorCode));
  }

  void SetState(std::string state) {
    currentState = std::move(state);
    // Comes after the assignment, since Value hands out whatever currentState holds when it is
    // asked.
    RequestSetCrashlyticsKey();
    CrashlyticsManager::Log("adverts_state: " + currentState);
  }

  std::string currentState = "not_started";
};
static const engine::Registered<CrashlyticsCustomKeyHandlerAdvertsState> crashKey;

}  // namespace Zorv::Adverts::Crashlytics
