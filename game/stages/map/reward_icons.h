// A reward's icon on the map: as it is revealed, and as a tier promises it.
#pragma once

#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "game/economy/data/castle_reward.h"
#include "game/stages/map/mine_progression_map_tier.h"

namespace engine {
class Image;
}

namespace Gameplay::Stages {

class MineProgressionMapRewardRevealIcon : public engine::Component {
 public:
  // Hidden until Reveal.
  void Setup(const Castle::CastleReward& reward);
  void Reveal();

  static void Describe(engine::TypeOf<MineProgressionMapRewardRevealIcon>& type);

 private:
  engine::Ref<engine::Image> icon;
  std::string format = "+{0}";
  engine::SceneEvent<std::string> onSetCount;
  engine::SceneEvent<> onReveal;
  engine::Ref<engine::Object> revealObject;
};

class MineProgressionMapRewardIcon : public engine::Component {
 public:
  virtual void Setup(const Castle::CastleReward& reward, MineTierState state);

  static void Describe(engine::TypeOf<MineProgressionMapRewardIcon>& type);

 private:
  engine::Ref<engine::Image> icon;
  engine::SceneEvent<std::string> onSetCount;
  engine::SceneEvent<bool> onSetCompleted;
};

// Leaves exactly the first `count` icons on, and makes those that are missing.
template <class Icon>
void ShowIcons(std::vector<engine::Ref<Icon>>& icons, std::size_t count, const Icon& iconTemplate,
               engine::Object& holder) {
  while (icons.size() < count) icons.emplace_back(iconTemplate.Owner().Copy(&holder).template Require<Icon>());
  for (std::size_t i = 0; i < icons.size(); ++i) icons[i]->Owner().SetActive(i < count);
}

}  // namespace Gameplay::Stages
