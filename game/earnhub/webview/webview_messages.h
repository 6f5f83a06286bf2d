// What the hub's page and the game tell each other. The fields are the page's own names.
#pragma once

#include <string>

#include "engine/types/describe.h"

namespace Zorv::EarningHub {

struct ActiveWebViewAppLoseFocusData {
  std::string focusLostReason;

  static void Describe(engine::TypeOf<ActiveWebViewAppLoseFocusData>& type) {
    type.Field("focusLostReason", &ActiveWebViewAppLoseFocusData::focusLostReason);
  }
};

struct WebviewCloseData {
  std::string closeReason;

  static void Describe(engine::TypeOf<WebviewCloseData>& type) {
    type.Field("closeReason", &WebviewCloseData::closeReason);
  }
};

struct ReceiveWebviewOpenOfferData {
  std::string offerUrl;

  static void Describe(engine::TypeOf<ReceiveWebviewOpenOfferData>& type) {
    type.Field("offerUrl", &ReceiveWebviewOpenOfferData::offerUrl);
  }
};

// For an offer that the game itself carries out.
struct ReceiveWebviewTryInternalOfferActionData {
  std::string action;

  static void Describe(engine::TypeOf<ReceiveWebviewTryInternalOfferActionData>& type) {
    type.Field("action", &ReceiveWebviewTryInternalOfferActionData::action);
  }
};

}  // namespace Zorv::EarningHub
