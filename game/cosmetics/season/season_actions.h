// Bases of the components that follow the season.
#pragma once

#include "engine/scene/component.h"
#include "game/cosmetics/season/cosmetic_delivery_manager.h"

namespace Gameplay::Cosmetics {

// Hears of the current set when it starts and whenever it is set, which may be to the same one again.
class CosmeticDeliverySetDependantAction : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CosmeticDeliverySetDependantAction>& type);

 protected:
  // An override calls this too.
  void WhenStarted() override;
  virtual void OnSetCurrentSet(CosmeticPackSet set) = 0;
};

// The same for the state of the season.
class CosmeticDeliveryStateDependantAction : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CosmeticDeliveryStateDependantAction>& type);

 protected:
  void WhenStarted() override;
  virtual void SetState(CosmeticPackState state) = 0;
};

// Asks whatever scene has one for the season's offer.
class CosmeticDeliveryRequestDisplayOfferBehaviour : public engine::Component {
 public:
  static void RequestDisplay() { OnRequestDisplayOffer().Raise(); }
  static inline engine::StaticEvent<> OnRequestDisplayOffer;

  static void Describe(engine::TypeOf<CosmeticDeliveryRequestDisplayOfferBehaviour>& type);
};

// Lets a scene ask for the panel that tells what the set holds.
class CosmeticDeliveryRequestDisplayInfoBehaviour : public engine::Component {
 public:
  static void RequestDisplay() { OnRequestDisplayInfoPanel().Raise(); }
  static inline engine::StaticEvent<> OnRequestDisplayInfoPanel;

  static void Describe(engine::TypeOf<CosmeticDeliveryRequestDisplayInfoBehaviour>& type);
};

}  // namespace Gameplay::Cosmetics
