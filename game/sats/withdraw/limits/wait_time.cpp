/*
 * Picks the text for a wait by its size, from hours down to a single minute.
 */
#include "game/sats/withdraw/limits/wait_time.h"

#include "engine/math/scalar.h"
#include "game/localisation/localization_manager.h"
#include "loc_ids/withdraw.h"

namespace Game::Vuz {

std::string FormatWaitTime(engine::TimeSpan wait) {
  using Zorv::Localization::LocalizationManager;
  const double hours = wait.TotalHours();
  const double minutes = wait.TotalMinutes();
  // Starting at 1.5 keeps a rounded 1 out of the plural text: 1.5 gives 2, and 1.4 falls to the
  // next line.
  if (hours >= 1.5) return LocalizationManager::GetText(LocIdsWithdraw::WithdrawWaitHours, {engine::RoundToInt(hours)});
  if (hours >= 1) return LocalizationManager::GetText(LocIdsWithdraw::WithdrawWaitHour);
  // Rounded up, so 1.2 minutes reads as 2. Zero and negative waits fall through to the last text.
  if (minutes > 1)
    return LocalizationManager::GetText(LocIdsWithdraw::WithdrawWaitMinutes, {engine::CeilToInt(minutes)});
  return LocalizationManager::GetText(LocIdsWithdraw::WithdrawWaitMinute);
}

}  // namespace Game::Vuz
