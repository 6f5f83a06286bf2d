// Removes adverts until the game ends. Nothing sells that: whoever paid would see them again after a restart.
#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "game/framework/conditions/criterion.h"

namespace Zorv::Purchasing {

// The flag and its event are static, so every instance changes the same state, and a reader needs
// no instance.
class TemporaryAdRemovalHelper : public engine::Component {
 public:
  static bool AdsAreRemoved() { return *adsAreRemoved; }
  static inline engine::StaticEvent<> AdsAreRemovedChangedAction;

  static void Describe(engine::TypeOf<TemporaryAdRemovalHelper>& type) {
    type.Base<engine::Component>().Operation("SetAdRemovedState", &TemporaryAdRemovalHelper::SetAdRemovedState);
  }

 private:
  // Stores the flag before raising the event, so a listener that calls AdsAreRemoved() gets the
  // new value. Setting the value it already has raises the event as well.
  void SetAdRemovedState(bool areRemoved) {
    *adsAreRemoved = areRemoved;
    AdsAreRemovedChangedAction().Raise();
  }

  static constinit engine::Static<bool> adsAreRemoved;
};
constinit engine::Static<bool> TemporaryAdRemovalHelper::adsAreRemoved;
static const engine::Registered<TemporaryAdRemovalHelper> helper;

class CriterionTemporaryAdRemoval : public Conditions::Criterion {
  bool IsEnabled() const override { return TemporaryAdRemovalHelper::AdsAreRemoved(); }
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    // The event carries no value: it only prompts a refresh, and the answer comes from
    // IsEnabled().
    TemporaryAdRemovalHelper::AdsAreRemovedChangedAction() += onRefreshState;
  }
};
static const engine::Registered<CriterionTemporaryAdRemoval> criterion;

}  // namespace Zorv::Purchasing
