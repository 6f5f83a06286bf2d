// A pack of cosmetics that the store gives away now and then.
#pragma once

#include "game/store/items/timed_resettable_handler.h"

namespace Gameplay::Cosmetics {
class CosmeticPackHandler;
}

namespace Gameplay::Offers {

class TimedCosmeticPackHandler : public TimedResettableHandler {
 public:
  bool IsAvailable() { return !saveHasClaimed->Value(); }
  const std::string& PackId() const { return packId; }
  // Opens it, once a period.
  void Claim();

  engine::Event<bool> OnPackAvailableStateChanged;

  std::string SaveValueVariant() const override { return packId; }

  static void Describe(engine::TypeOf<TimedCosmeticPackHandler>& type);

 private:
  void OnReset() override;

  std::string packId;
  engine::Ref<Cosmetics::CosmeticPackHandler> packHandler;
  Zorv::Save::Saved<Zorv::Save::SaveValueBool> saveHasClaimed;
};

}  // namespace Gameplay::Offers
