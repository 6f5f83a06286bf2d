// What the player is told about a damaged save.
#pragma once

namespace Zorv::CloudSave {

enum class DamageNews { WaitsForCloud, IsRepaired, IsBeyondRepair };
void TellPlayer(DamageNews news);

}  // namespace Zorv::CloudSave
