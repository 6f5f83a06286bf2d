// The row that leads to an offerwall.
#pragma once

#include "game/earnhub/offers/earn_hub_display_row.h"

namespace engine {
class Button;
class Object;
class RawImage;
}  // namespace engine

namespace Zorv::Localization {
class LocalizationHandlerText;
}

namespace Zorv::EarningHub::V3 {
struct EarnHubTextureDownloadResult;
}

namespace Zorv::EarningHub::UI {

class EarnHubOfferwallDisplay : public EarnHubDisplayRow {
 public:
  // Its words and its picture, as remote configuration has them.
  void Setup();
  void OnOfferwallButtonPressed();

  static void Describe(engine::TypeOf<EarnHubOfferwallDisplay>& type);

 private:
  void WhenCreated() override;
  void OnIcon(const V3::EarnHubTextureDownloadResult& result);

  engine::Ref<engine::RawImage> graphic;
  engine::Ref<engine::Object> fallbackGraphic;
  engine::Ref<Localization::LocalizationHandlerText> bodyLabel;
  engine::Ref<Localization::LocalizationHandlerText> buttonLabel;
  engine::Ref<engine::Button> offerButton;
};

}  // namespace Zorv::EarningHub::UI
