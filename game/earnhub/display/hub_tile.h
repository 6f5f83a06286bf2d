// A tile of the platforms screen: a logo, a line of text and a button that leads out.
#pragma once

#include <memory>
#include <string>

#include "engine/scene/component.h"

namespace engine {
class Button;
class Image;
class Sprite;
}  // namespace engine
namespace Zorv::Localization {
class BaseLocalizationHandler;
}

namespace Zorv::EarningHub {
class EarningHubPlatform;
namespace Games {
class EarningHubGame;
}
}  // namespace Zorv::EarningHub

namespace Zorv::EarningHub::UI {

class HubTile : public engine::Component {
 public:
  bool IsActive() const;
  // Shows what it has been set up for, while that is available.
  virtual void RefreshDisplay() = 0;

  static void Describe(engine::TypeOf<HubTile>& type);

 protected:
  void Show(bool isAvailable, const std::string& textLocId, const std::shared_ptr<engine::Sprite>& logo);
  virtual void OnCallToActionPressed() = 0;

 private:
  void WhenCreated() override;

  engine::Ref<engine::Image> logoGraphic;
  engine::Ref<Localization::BaseLocalizationHandler> descriptionText;
  engine::Ref<engine::Button> callToActionButton;
};

// For an offerwall.
class EarningPartnerDisplay : public HubTile {
 public:
  void SetupForPlatform(std::shared_ptr<EarningHubPlatform> newPlatform);
  const std::shared_ptr<EarningHubPlatform>& Platform() const { return platform; }
  void RefreshDisplay() override;

  static void Describe(engine::TypeOf<EarningPartnerDisplay>& type);

 private:
  void OnCallToActionPressed() override;

  std::shared_ptr<EarningHubPlatform> platform;
};

// For another game of the maker's.
class EarningHubGameDisplay : public HubTile {
 public:
  void SetupForGame(std::shared_ptr<Games::EarningHubGame> newGame);
  const std::shared_ptr<Games::EarningHubGame>& Game() const { return game; }
  void RefreshDisplay() override;

  static void Describe(engine::TypeOf<EarningHubGameDisplay>& type);

 private:
  void OnCallToActionPressed() override;

  std::shared_ptr<Games::EarningHubGame> game;
};

}  // namespace Zorv::EarningHub::UI
