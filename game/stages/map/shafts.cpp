// The shaft that grows from tier to tier, and the cage that hangs in it.
#include "engine/animation/animator.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/ui_rect.h"
#include "game/stages/map/clamped_at.h"
#include "game/stages/map/map_animations.h"
#include "game/stages/map/mine_progression_map_manager.h"

namespace Gameplay::Stages {

// Its object's animator has the states "Reveal" and "Idle".
class MineProgressionMapShaftSection : public engine::Component {
 public:
  void SetActive(bool active) { Owner().SetActive(active); }

  void TriggerReveal() {
    SetActive(true);
    ShaftAnim().Play("Reveal");
    ShaftAnim().AdvanceBy(engine::Time::Delta());  // Else it would show whole for a frame.
  }

  static void Describe(engine::TypeOf<MineProgressionMapShaftSection>& type) { type.Base<engine::Component>(); }

 private:
  void WhenStarted() override {
    MineProgressAnimationHandler::OnAnimationSkipped() += {this, &MineProgressionMapShaftSection::OnAnimationSkipped};
  }

  void OnAnimationSkipped() { ShaftAnim().Play("Idle"); }
  engine::Animator& ShaftAnim() const { return Owner().Require<engine::Animator>(); }
};
static const engine::Registered<MineProgressionMapShaftSection> registeredSection;

// Section i leads from tier i down to the next.
class MineProgressionMapShaftsManager : public engine::Component {
  using Self = MineProgressionMapShaftsManager;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("shaftSections", &Self::shaftSections)
        .Operation("TriggerTransition", &Self::TriggerTransition);
  }

 private:
  void WhenCreated() override {
    MineProgressionMapManager::OnTransition() += {this, &Self::HandleTransition};
    MineProgressionMapManager::OnSetUnlockedIndex() += {this, &Self::SetHighestUnlocked};
    // A skip may pass over the cue that reveals the section.
    MineProgressAnimationHandler::OnAnimationSkipped() += {this, [this] { SetHighestUnlocked(cachedTargetIndex); }};
  }

  void SetHighestUnlocked(int highest) {
    for (int i = 0; i < std::ssize(shaftSections); ++i) shaftSections[i]->SetActive(i < highest);
  }

  void HandleTransition(int from, int to) {
    if (from < 0 || from >= std::ssize(shaftSections)) return;
    SetHighestUnlocked(from);
    cachedInitialIndex = from;
    cachedTargetIndex = to;
  }

  void TriggerTransition() { ClampedAt(shaftSections, cachedInitialIndex)->TriggerReveal(); }

  std::vector<engine::Ref<MineProgressionMapShaftSection>> shaftSections;

  int cachedInitialIndex = 0;
  int cachedTargetIndex = 0;
};
static const engine::Registered<MineProgressionMapShaftsManager> registeredShafts;

// Hangs level with the player's tier, and is anchored as the tiers are. The floor's sequence drives its `progress`.
class MineProgressionMapCage : public engine::Component {
  using Self = MineProgressionMapCage;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>().Field("progress", &Self::progress);
  }

 private:
  void WhenCreated() override {
    MineProgressionMapManager::OnSetUnlockedIndex() += {this, [this](int tier) { SetWay(tier, tier); }};
    MineProgressionMapManager::OnTransition() += {this, &Self::SetWay};
  }

  void SetWay(int from, int to) {
    const auto heightOf = [](int tier) {
      return MineProgressionMapManager::Instance()->GetTier(tier).TransformComponent().AnchoredPosition().y;
    };
    startHeight = heightOf(from);
    targetHeight = heightOf(to);
  }

  void AfterUpdate() override {
    auto& rect = Owner().Require<engine::UiRect>();
    const engine::Vec2 place{rect.AnchoredPosition().x, engine::Lerp(startHeight, targetHeight, progress)};
    if (place != rect.AnchoredPosition()) rect.SetAnchoredPosition(place);
  }

  float progress = 0;

  float startHeight = 0;
  float targetHeight = 0;
};
static const engine::Registered<MineProgressionMapCage> registeredCage;

}  // namespace Gameplay::Stages
