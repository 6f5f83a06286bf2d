#include "game/cavern/rewards/cc_minigame_reward_controller.h"

#include <algorithm>

#include "engine/scene/scene_event.h"
#include "engine/storage/guid.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "game/rewards/saved_rewards.h"
#include "game/sats/claims/sats_claim.h"
#include "game/sats/wallet/satoshi_source_type.h"

namespace Events::CrystalCavern {

using Gameplay::Castle::CastleReward;
using Gameplay::Castle::CastleRewardType;
using Gameplay::Castle::SaveValueListCastleRewards;
using Zorv::Save::SaveOnChange;
using Zorv::Save::StaticSaved;
using Controller = CCMinigameRewardController;

static StaticSaved<Controller, SaveValueListCastleRewards> broughtHome("CCBroughtHome", SaveOnChange());
static StaticSaved<Controller, SaveValueListCastleRewards> presentRun("CCPresentRun", SaveOnChange());
// Names the sats of the present run. Another phone of the account may have the same save and bring them home too,
// beside those of its own runs.
static StaticSaved<Controller, Zorv::Save::SaveValueString> haul("CCHaul");

static void NameHaul() {
  if (haul->Value().value_or("").empty()) haul->SetValue(engine::Guid::New().ToString());
}

void Controller::RegisterCollectedReward(CastleRewardType type, float value) {
  if (value == 0) return;
  CastleReward found(type, value);
  if (type == CastleRewardType::reward_sats) {
    NameHaul();
    found.AddMetaData({"satSource", std::string(engine::EnumName(Game::Vuz::SatoshiSourceType::EventSmall))});
    Game::Vuz::NoteClaim(found, "cavern", haul->Value().value_or(""));
    haul->SetValue("");
  }
  Rewards rewards = broughtHome->Value();
  const auto same =
      std::ranges::find_if(rewards, [&](const CastleReward& other) { return other.TryMerge(found).has_value(); });
  if (same == rewards.end()) {
    rewards.push_back(std::move(found));
  } else {
    *same = *same->TryMerge(found);
  }
  broughtHome->SetValue(std::move(rewards));
}

Controller::Rewards Controller::RetrieveCollectedRewards() {
  Rewards rewards = broughtHome->Value();
  if (!rewards.empty()) broughtHome->SetValue({});
  return rewards;
}

bool Controller::AnyCollected() { return !broughtHome->Value().empty(); }

void Controller::NoteRun(const Rewards& found) {
  found.empty() ? haul->SetValue("") : NameHaul();
  presentRun->SetValue(found);
}

Controller::Rewards Controller::TakeNotedRun() {
  const Rewards found = presentRun->Value();
  if (!found.empty()) presentRun->SetValue({});
  return found;
}

// Tells the mine whether finds wait in the workshop.
class CCFindsWaitListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CCFindsWaitListener>& type) {
    type.Base<engine::Component>().Field("onSetAnyFinds", &CCFindsWaitListener::onSetAnyFinds);
  }

 private:
  void WhenStarted() override { onSetAnyFinds.Raise(Controller::AnyCollected()); }

  engine::SceneEvent<bool> onSetAnyFinds;
};
static const engine::Registered<CCFindsWaitListener> registered;

}  // namespace Events::CrystalCavern
