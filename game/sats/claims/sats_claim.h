// Which sats are due once for an account, and which each time.
//
// A second phone, an older save or a phone without a network can claim the same things again. So what is due once has a
// claim, which is the same on every phone, and the ledger counts it once:
//
//   star      of a stage or a challenge, with its place      marrowfen_sat_helper.cpp
//   stage     collected on the map                           mine_progression_map_manager.cpp
//   ladder    a rung of the week's checklist or the cavern   base_event_reward_ladder_controller.cpp
//   task      of the week's checklist                        checklist_event_task_manager.cpp
//   day       a task of the day                              daily_tasks_manager.cpp
//   firstWeek a rung of the newcomer's ladder                starter_event_rewards_ladder.cpp
//   firstWeekTask, whose points lead up that ladder          starter_event_tables.cpp
//   league    the place in a league                          social_leaderboard_manager.cpp
//   cavern    the week's first, second, ... of the cavern    cc_minigame_reward_controller.cpp
//   pet       the day's first, second, ... that a pet finds  treasure_finder_pet.cpp
//   bonus     for a login or a withdrawal                    bonus_satoshi_manager.cpp
//   hub offer, EarnHubSpecialOffer                           game/earnhub/
#pragma once

#include <string>

#include "game/economy/data/castle_reward.h"

namespace Game::Vuz {

// Notes on sats which claim they are; other rewards stay as they are. The note may be saved with the reward, since
// whose account it is follows when it is paid.
inline void NoteClaim(Gameplay::Castle::CastleReward& reward, const std::string& kind, const std::string& name) {
  if (reward.RewardType() != Gameplay::Castle::CastleRewardType::reward_sats) return;
  reward.AddMetaData({"claim", kind + " " + name});
}

}  // namespace Game::Vuz
