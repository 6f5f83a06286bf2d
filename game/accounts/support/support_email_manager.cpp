/*
 * Puts together a mail to the support and hands it to the platform as one mailto address. The Game
 * class collects the lines about the player, encodes them and appends them to the message. It
 * passes the text on to the Zorv class, which escapes blanks and line breaks and adds the
 * recipient from the settings. A loading screen can cover this, and it is taken down even if the
 * opening fails.
 */
#include "game/accounts/support/support_email_manager.h"

#include "engine/net/url.h"
#include "engine/platform/app_facts.h"
#include "engine/platform/system_links.h"
#include "engine/text/strings.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/accounts/support/support_settings.h"
#include "game/analytics/location/player_location_manager.h"
#include "game/framework/lifecycle/loading_screen_controller.h"

using engine::Replace;

namespace Zorv::Support {

// A body of "a b\nc" leaves as "a%20b%0D%0Ac", because a mailto address wants its line breaks as a
// carriage return and a line feed.
void SupportEmailManager::OpenEmail(const std::string& subject, const std::string& body) {
  engine::Platform::Get<engine::SystemLinks>().OpenAddress(
      "mailto:" + EmailAddressRecipient() + "?subject=" + Replace(subject, " ", "%20") +
      "&body=" + Replace(Replace(body, " ", "%20"), "\n", "%0D%0A"));
}

std::string SupportEmailManager::EmailAddressRecipient() { return SupportSettings::Instance().SupportEmail(); }

}  // namespace Zorv::Support

namespace Game::Support {
namespace {

using Zorv::UI::LoadingScreenController;

constexpr const char* kDefaultMessage =
    "I'm getting this error message, can you please help me out?\n\n"
    "*** Please add any extra details above this line if you think that may help us find your issue ***";

std::string Or(const std::string& text, const char* ifEmpty) { return text.empty() ? ifEmpty : text; }

// A gamer tag with an "&" in it would end the body, and could add headers. Colons and line breaks stay.
std::string Encoded(const std::string& playerInfo) {
  // Everything is encoded first, and only then are these two turned back. A tag that holds the
  // three signs "%0A" has become "%250A" by then, which the second replacement doesn't match. The
  // real line breaks must return to "\n", so that the Zorv class can write them as "%0D%0A".
  return Replace(Replace(engine::PercentEncode(playerInfo), "%3A", ":"), "%0A", "\n");
}

}  // namespace

void SupportEmailManager::OpenEmail(const std::string& subject, bool showLoading, const std::string& overrideMessage,
                                    const engine::Action<>& onOpened) {
  if (showLoading) LoadingScreenController::Display(true, typeid(SupportEmailManager));
  // The texts and the action are captured by copy, so the callback doesn't depend on the caller's
  // references.
  GetPlayerInfoString([=](const std::string& playerInfo) {
    // A phone without a mail app must not be left behind the loading screen.
    engine::Guarded("SupportEmailManager", [&] {
      Zorv::Support::SupportEmailManager::OpenEmail(
          subject, Or(overrideMessage, kDefaultMessage) + "\n\n" + Encoded(playerInfo));
      // Reached only if the opening raised no error.
      onOpened();
    });
    if (showLoading) LoadingScreenController::Display(false, typeid(SupportEmailManager));
  });
}

void SupportEmailManager::GetPlayerInfoString(const engine::Action<std::string>& onComplete) {
  const auto& location = Zorv::PlayerInfo::Location::PlayerLocationManager::PlayerLocationInfo();
  const auto& facts = engine::Platform::Get<engine::AppFacts>();
  std::vector<std::string> lines;
  // The listeners write straight into the vector, so their lines stand before the fixed ones.
  OnCollectPlayerInfo().Raise(lines);
  lines.insert(lines.end(),
               {
                   "Player ID: " + Or(Zorv::Authentication::AuthenticationController::PlayerId(), "No Player ID"),
                   "Country: " + (location ? location->CountryCode : "null"),
                   "Build Version: " + facts.appVersion,
                   "Device Model: " + facts.deviceModel,
                   "Operating System: " + facts.operatingSystem,
               });
  // Called before this method returns, so OpenEmail has finished its work when it returns too.
  onComplete(engine::Join(lines, "\n"));
}

}  // namespace Game::Support
