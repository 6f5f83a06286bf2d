#include "game/cavern/rewards/cc_minigame_reward_controller.h"

#include <algorithm>

#include "engine/scene/scene_event.h"
#include "engine/storage/digest.h"
#include "engine/storage/guid.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "game/cavern/cc_event_manager.h"
#include "game/cavern/data/cc_minigame_data_accessor.h"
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
// A week has so many sats for an account, and each has its number, by which the ledger counts it once. These are home.
static StaticSaved<Controller, Zorv::Save::SaveValueListInt> satsOfTheWeek("CCSatsOfTheWeek");
// The present run's name decides which numbers it finds. So two phones that are played at once hardly find the same
// ones, and one that brings home another's run finds just those.
static StaticSaved<Controller, Zorv::Save::SaveValueString> haul("CCHaul");

static void NameHaul() {
  if (haul->Value().value_or("").empty()) haul->SetValue(engine::Guid::New().ToString());
}

static std::vector<int> TakeNumbers(int count) {
  std::vector<int>& taken = satsOfTheWeek->Value();
  std::vector<int> left;
  // A sat that lay in view as the week's last was found is found too.
  for (int number = 0; number < CCMinigameDataAccessor::SatsAWeek() || std::ssize(left) < count; ++number) {
    if (std::ranges::count(taken, number) == 0) left.push_back(number);
  }
  const std::string name = haul->Value().value_or("");
  const auto place = [&](int number) {
    const bool isOfTheWeek = number < CCMinigameDataAccessor::SatsAWeek();
    return std::pair(isOfTheWeek ? 0 : number, engine::Md5Hex(name + std::to_string(number)));
  };
  std::ranges::sort(left, {}, place);
  left.resize(count);
  taken.insert(taken.end(), left.begin(), left.end());
  return left;
}

static void Add(Controller::Rewards& rewards, const CastleReward& found) {
  const auto same =
      std::ranges::find_if(rewards, [&](const CastleReward& other) { return other.TryMerge(found).has_value(); });
  if (same == rewards.end()) {
    rewards.push_back(found);
  } else {
    *same = *same->TryMerge(found);
  }
}

static void AddSats(Controller::Rewards& rewards, int count) {
  NameHaul();
  const std::string week = CCEventManager::EventStart().ToString("yyyy-MM-dd");
  for (const int number : TakeNumbers(count)) {
    CastleReward sat(CastleRewardType::reward_sats, 1);
    sat.AddMetaData({"satSource", std::string(engine::EnumName(Game::Vuz::SatoshiSourceType::EventSmall))});
    Game::Vuz::NoteClaim(sat, "cavern", week + " " + std::to_string(number));
    rewards.push_back(std::move(sat));
  }
  haul->SetValue("");
}

void Controller::RegisterCollectedReward(CastleRewardType type, float value) {
  if (value == 0) return;
  Rewards rewards = broughtHome->Value();
  if (type == CastleRewardType::reward_sats) {
    AddSats(rewards, static_cast<int>(value));
  } else {
    Add(rewards, {type, value});
  }
  broughtHome->SetValue(std::move(rewards));
}

int Controller::SatsOfTheWeek() { return static_cast<int>(satsOfTheWeek->Value().size()); }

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

// Tells the mine whether finds wait in the workshop, and there is a way to it.
class CCFindsWaitListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CCFindsWaitListener>& type) {
    type.Base<engine::Component>().Field("onSetAnyFinds", &CCFindsWaitListener::onSetAnyFinds);
  }

 private:
  void WhenStarted() override {
    CCEventManager::OnSetEventActive() += {this, &CCFindsWaitListener::Tell};
    Tell();
  }
  void Tell() { onSetAnyFinds.Raise(CCEventManager::IsEventActive() && Controller::AnyCollected()); }

  engine::SceneEvent<bool> onSetAnyFinds;
};
static const engine::Registered<CCFindsWaitListener> registered;

}  // namespace Events::CrystalCavern
