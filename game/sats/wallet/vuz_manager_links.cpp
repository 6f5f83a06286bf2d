// The wallet's ways out of the game: to support, to the chat and to the VUZ app.
#include "engine/platform/system_links.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/accounts/support/support_email_manager.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/events/reward_events.h"
#include "game/attribution/adjust_manager.h"
#include "game/framework/logging/category_log.h"
#include "game/sats/log_categories.h"
#include "game/sats/vuz/links.h"
#include "game/sats/vuz/vuz_impression_url_generator.h"
#include "game/sats/wallet/vuz_manager.h"

namespace Game::Vuz {

using Zorv::Analytics::AnalyticsManager;
using Zorv::Authentication::AuthenticationController;

constexpr Zorv::Debugging::CategoryLog<Zorv::Debugging::VUZZorvLogs> kLog(typeid(VuzManager));

// Code and player id travel in one text, so code "E5" and player "p1" give "Marrowfen E5 p1".
void VuzManager::OpenEmailHelp(const std::string& errorCode) {
  Support::SupportEmailManager::OpenEmail("Marrowfen " + errorCode + " " + AuthenticationController::PlayerId(), true);
}

void VuzManager::PressDiscordButton() { DiscordOpen::OpenDiscord(); }

// The address is generated once, so the one that is logged is the one that opens. The install
// event goes out before the player is led out of the game, and download_vuz after the call that
// does so. Both are sent on each press, whether or not the app gets installed.
void VuzManager::OpenVuzStorePage() {
  const std::string url = VUZZorv::VUZImpressionUrlGenerator::GetImpressionUrl();
  kLog.Info("Linking to VUZ Install using url: " + url);
  // A player without an Adjust id is reported too, with an empty text in its place.
  AnalyticsManager::SendAnalyticEvent(Game::Analytics::VUZ::AnalyticsEventVuzInstall(
      AuthenticationController::PlayerId(), Zorv::Adjust::AdjustManager::TryGetAdjustAdId().value_or("")));
  engine::Platform::Get<engine::SystemLinks>().OpenAddress(url);
  AnalyticsManager::SendAnalyticEvent("download_vuz");
}

}  // namespace Game::Vuz
