// One floor of the mine on its map.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace engine {
class Image;
class Label;
class UiRect;
}  // namespace engine

namespace Gameplay::Stages {

enum class MineTierState { Locked, Active, Completed };

constexpr MineTierState TierStateFor(int index, int activeIndex) {
  if (index == activeIndex) return MineTierState::Active;
  return index < activeIndex ? MineTierState::Completed : MineTierState::Locked;
}

// Setup gives it a look at once; the signals of the map's animations lead from one look to the next.
class MineProgressionMapTier : public engine::Component {
 public:
  void Setup(int index, MineTierState state);
  engine::UiRect& TransformComponent() const;

  void SelectTier() { OnRequestOpen().Raise(cachedIndex, cachedState); }
  static inline engine::StaticEvent<int, MineTierState> OnRequestOpen;

  static void Describe(engine::TypeOf<MineProgressionMapTier>& type);

 private:
  void HandleHighestUnlockedIndexChange(int highest) { Setup(cachedIndex, TierStateFor(cachedIndex, highest)); }
  void SignalUnlock(int index);
  void SignalComplete(int index);
  void ShowStage(int mineIndex) const;
  void SignalSkipped() { Setup(cachedIndex, cachedState); }

  engine::Ref<engine::Object> completedObject;
  engine::Ref<engine::Label> stageNumber;  // The one by which the stage goes everywhere.
  engine::Ref<engine::Image> ore;          // The one that the stage begins with.
  engine::SceneEvent<bool> onSetUnlocked;
  engine::SceneEvent<bool> onSetHighlighted;
  engine::SceneEvent<> onUnlock;
  engine::SceneEvent<> onComplete;
  engine::SceneEvent<> onReset;

  int cachedIndex = 0;
  MineTierState cachedState = MineTierState::Locked;
  bool setup = false;
};

}  // namespace Gameplay::Stages
