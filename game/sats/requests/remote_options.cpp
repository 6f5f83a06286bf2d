/*
 * Looks each option up as text, parses it as an integer and falls back on the option's default
 * when there is no value or no number.
 */
#include "game/sats/requests/remote_options.h"

#include <algorithm>

#include "engine/text/values.h"
#include "game/data/remote_config/remote_config_manager.h"

namespace Zorv::Security::RemoteOptions {

static int Read(std::string_view key, int defaultValue) {
  return engine::ParseInt(RemoteConfig::RemoteConfigManager::TryGetValue(key).value_or("")).value_or(defaultValue);
}

// The floor holds for remote values too: 0 or -3 gives 1, while 40 stays 40.
int AddRequestBatchSize() { return std::max(Read("satsSystemAddRequestBatchSize", 15), 1); }
int SystemIteration() { return Read("satsSystemIteration", -1); }
int WithdrawFailTimeout() { return Read("satsSystemWithdrawFailTimeout", 0); }

}  // namespace Zorv::Security::RemoteOptions
