// Tell a lesson that a building can be built, or was chosen.
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/castle/castle_manager.h"
#include "game/ui/scene/scene_to_canvas_transform_tracker.h"

namespace Gameplay::Tutorial {
namespace {

using namespace Castle;
using engine::Ref;

// Thins out polling to one frame in ten. The frame count is shared, so the listeners that use this
// all check in the same frame.
bool IsTenthFrame() { return engine::Time::FrameCount() % 10 == 0; }

class CastleSectionAvailableListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CastleSectionAvailableListener>& type) {
    type.Base<engine::Component>()
        .Field("targetSpecificSection", &CastleSectionAvailableListener::targetSpecificSection)
        .Field("targetSection", &CastleSectionAvailableListener::targetSection)
        .Field("onBuildingAvailable", &CastleSectionAvailableListener::onBuildingAvailable);
  }

 private:
  void EachFrame() override {
    // The flag is tested before targetSection is used, so the section may stay empty while the
    // flag is off. In that case this listener raises nothing.
    if (!IsTenthFrame() || !targetSpecificSection) return;
    // This is a poll, not a change event: it raises again at each check while the section stays
    // available, so whatever is wired to it must accept repeats.
    if (targetSection->CurrentState() == CastleSectionState::Available) onBuildingAvailable.Raise();
  }

  bool targetSpecificSection = false;
  Ref<CastleSection> targetSection;
  engine::SceneEvent<> onBuildingAvailable;
};
const engine::Registered<CastleSectionAvailableListener> castleSectionAvailableListener;

// A section that is built already counts as selected.
class CastleSectionSelectedListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CastleSectionSelectedListener>& type) {
    type.Base<engine::Component>()
        .Field("requireSpecificSection", &CastleSectionSelectedListener::requireSpecificSection)
        .Field("targetSection", &CastleSectionSelectedListener::targetSection)
        .Field("tracker", &CastleSectionSelectedListener::tracker)
        .Field("onSelected", &CastleSectionSelectedListener::onSelected);
  }

 private:
  void WhenEnabled() override {
    // The reference is kept so that WhenDisabled leaves the same manager that was joined here. A
    // scene without a castle gives an empty one, and then only the polling below can raise the
    // event.
    castle = CastleManager::Instance();
    if (castle) castle->onSelectSection += {this, &CastleSectionSelectedListener::OnSelect};
    if (tracker && targetSection) tracker->target = targetSection->DisplayAnchor();
    // A section built earlier won't be chosen again, so waiting for onSelectSection alone would
    // leave the lesson stuck. The flag requires targetSection to be assigned.
    if (requireSpecificSection && targetSection->IsBuilt()) onSelected.Raise();
  }

  void WhenDisabled() override {
    if (castle) castle->onSelectSection -= {this, &CastleSectionSelectedListener::OnSelect};
  }

  void EachFrame() override {
    // The comparison relies on the order of the enum: Unlocked and the states after it count. It
    // raises every frame while that holds.
    if (requireSpecificSection && targetSection->CurrentState() >= CastleSectionState::Unlocked) onSelected.Raise();
  }

  void OnSelect(const Ref<CastleSection>& section) const {
    // requireSpecificSection plays no part here, so choosing the target raises the event even when
    // the flag is off.
    if (section == targetSection) onSelected.Raise();
  }

  bool requireSpecificSection = false;
  Ref<CastleSection> targetSection;
  Ref<SceneToCanvasTransformTracker> tracker;
  engine::SceneEvent<> onSelected;
  Ref<CastleManager> castle;
};
const engine::Registered<CastleSectionSelectedListener> castleSectionSelectedListener;

}  // namespace
}  // namespace Gameplay::Tutorial
