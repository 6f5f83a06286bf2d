#include "services/backend/backend_stand_in.h"

#include "engine/platform/app_facts.h"
#include "engine/storage/digest.h"
#include "engine/text/strings.h"
#include "services/outside.h"
#include "services/stand_ins.h"

namespace services {

constexpr double kAnswerSeconds = 0.3;

void BackendStandIn::GetPlayerCombinedInfo(engine::Action<std::optional<PlayerCombinedInfo>> onAnswer) {
  Note("GetPlayerCombinedInfo");
  if (Failure() || !Outside::IsOnline()) return Answer([onAnswer] { onAnswer(std::nullopt); }, kAnswerSeconds);
  const std::string playerId = engine::Md5Hex(engine::Platform::Get<engine::AppFacts>().deviceId).substr(0, 16);
  Answer([this, onAnswer, playerId] { onAnswer(PlayerCombinedInfo{playerId, locations}); }, kAnswerSeconds);
}

static const Installed<BackendStandIn> installed;

}  // namespace services
