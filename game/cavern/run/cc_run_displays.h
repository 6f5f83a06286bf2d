// What the run shows at the top of the screen: the tank, and the chips of crystal so far.
#pragma once

#include "engine/scene/component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace Events::CrystalCavern {

class CCGameplayHandlerRocksCollected;
class CCGameplayHandlerTimer;

class CCTimerBar : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CCTimerBar>& type);

 private:
  void EachFrame() override;

  engine::Ref<CCGameplayHandlerTimer> timerHandler;
  engine::Ref<engine::Image> fill;
};

class CCCollectedESCDisplay : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CCCollectedESCDisplay>& type);

 private:
  void WhenCreated() override;
  void Show(double amount);

  engine::Ref<engine::Label> amountDisplay;
  engine::Ref<CCGameplayHandlerRocksCollected> rocksCollectedHandler;
};

}  // namespace Events::CrystalCavern
