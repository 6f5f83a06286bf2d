// A reward's slot that flies from where it was earned to its counter: "rewards/PopOffs". It grants nothing.
#pragma once

#include "game/rewards/display/castle_reward_display.h"
#include "game/rewards/display/pop_off_object.h"

namespace Gameplay::Castle {

class CastleRewardPopOff : public Stages::PopOffObject {
 public:
  void Setup(const CastleReward& reward);

  static void Describe(engine::TypeOf<CastleRewardPopOff>& type);

 private:
  engine::Ref<CastleRewardDisplay> rewardDisplay;
};

class CastleRewardPopOffPool : public Zorv::Helper::ExpandingObjectPoolGeneric<CastleRewardPopOff> {
 public:
  static void Describe(engine::TypeOf<CastleRewardPopOffPool>& type);

 private:
  // Gives the pool base its template. It is dereferenced without a check, so the scene must set
  // it.
  CastleRewardPopOff& ObjectOriginal() const override { return *original; }

  engine::Ref<CastleRewardPopOff> original;  // Scenes write "template".
};

struct TypeDestination {
  // May name several kinds for one target. A kind that no entry names goes to the spawner's
  // defaultTarget.
  std::vector<CastleRewardType> validTypes;
  engine::Ref<engine::Object> target;

  static void Describe(engine::TypeOf<TypeDestination>& type);
};

class CastleRewardPopOffSpawner : public engine::Component {
 public:
  void Spawn(const CastleReward& reward, engine::Vec3 position);

  static void Describe(engine::TypeOf<CastleRewardPopOffSpawner>& type);

 private:
  // Answers with a reference to one of the spawner's own fields, so it holds only while the
  // spawner lives and rewardDestinations is unchanged.
  const engine::Ref<engine::Object>& TargetOf(CastleRewardType type) const;

  // Searched from the front, so the order matters when two entries name the same kind.
  std::vector<TypeDestination> rewardDestinations;
  engine::Ref<engine::Object> defaultTarget;
  engine::Ref<CastleRewardPopOffPool> popOffObjectPool;
};

}  // namespace Gameplay::Castle
