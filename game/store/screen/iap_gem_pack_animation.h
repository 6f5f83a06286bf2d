// Celebrates gems that were paid for: they fly in, and their total counts up.
#pragma once

#include <memory>

#include "engine/math/curve.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
class Image;
class Label;
class Particles;
class Sprite;
}  // namespace engine
namespace Game::Audio {
class AudioFader;
}
namespace Game::UI {
class CurrencyBlast;
}
class ScaleAnimation;

namespace Gameplay::Offers {

class IAPGemPackAnimation : public engine::Component {
 public:
  // For gems that are already in the wallet.
  void StartGemAnimation(int gems);
  void StartGemAnimation(double gems) { StartGemAnimation(static_cast<int>(gems)); }
  void SetContainerBackSprite(std::shared_ptr<engine::Sprite> sprite);
  void SetContainerFrontSprite(std::shared_ptr<engine::Sprite> sprite);

  static void Describe(engine::TypeOf<IAPGemPackAnimation>& type);

 private:
  engine::Routine Count(int gems);
  void Burst(int count);
  void ShowTotal() const;

  engine::Ref<Game::UI::CurrencyBlast> gemBlaster;
  engine::Ref<engine::Label> totalGemDisplay;
  engine::Curve gemTickCurve = engine::Curve::Constant(1);
  engine::Ref<engine::Image> containerBack;
  engine::Ref<engine::Image> containerFront;
  float blasterTickRate = 0.25f;  // Seconds from burst to burst.
  float maxBlastAmount = 6;       // Gems in the largest.
  float startDelay = 0.5f;
  float maxGems = 1000;  // As many take maxTime.
  float minTime = 1;
  float maxTime = 3;
  engine::Ref<Game::Audio::AudioFader> gemAudioFader;
  engine::Ref<engine::Particles> gemArriveParticles;
  engine::Ref<ScaleAnimation> totalPulse;
  engine::Ref<engine::Button> finishButton;

  double total = 0;  // As far as it has counted. The last bursts arrive when that is over.
};

}  // namespace Gameplay::Offers
