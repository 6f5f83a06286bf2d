// Components by which a scene sets off a currency burst, or hears one arrive.
#pragma once

#include <string>

#include "engine/scene/scene_event.h"
#include "game/ui/flights/currency_blast.h"

namespace engine {
class Label;
}

namespace Game::UI {

// Sets off a large burst from its own place, on the handler of that name in any loaded scene.
class ExtremeCurrencyBlastRequest : public engine::Component {
 public:
  bool HasCurrencyBlaster() { return currencyBlastHandler || TryGetBlaster(); }
  bool TryGetBlaster();
  // Without such a handler nothing happens.
  void TryBurst(int count);

  static void Describe(engine::TypeOf<ExtremeCurrencyBlastRequest>& type);

 private:
  std::string targetBlasterName;
  engine::Ref<ExtremeCurrencyBlastHandler> currencyBlastHandler;
};

class CustomCoinBlast : public engine::Component {
 public:
  void Blast(int count);
  void BlastCustom(engine::Vec3 from, int count);

  engine::SceneEvent<> onArrive;

  static void Describe(engine::TypeOf<CustomCoinBlast>& type);

 private:
  engine::Ref<engine::Object> origin;
  engine::Ref<CurrencyBlast> blaster;
};

}  // namespace Game::UI
