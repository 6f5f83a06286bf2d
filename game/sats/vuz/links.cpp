/*
 * Opens web pages for buttons in a scene. A button reaches a component's operation by the name
 * given in Describe; the operation runs a static method, which picks one address from the
 * VuzLinkSettings asset and hands it to the platform's SystemLinks through Open.
 */
#include "game/sats/vuz/links.h"

#include "engine/platform/system_links.h"
#include "engine/types/describe.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"

namespace Game::Vuz {

// Looked up by type among the game's resources, so the settings asset has to be there before a
// link is opened.
const VuzLinkSettings& VuzLinkSettings::Instance() {
  return Zorv::Lifecycle::ZorvResourcesHelper::RequireObject<VuzLinkSettings>();
}

void VuzLinkSettings::Describe(engine::TypeOf<VuzLinkSettings>& type) {
  type.Base<engine::Asset>()
      .Field("chatInviteUrl", &VuzLinkSettings::chatInviteUrl)
      .Field("forumUrl", &VuzLinkSettings::forumUrl)
      .Field("referralUrl", &VuzLinkSettings::referralUrl)
      .Field("gamertagLookupBaseUrl", &VuzLinkSettings::gamertagLookupBaseUrl);
}
static const engine::Registered<VuzLinkSettings> registeredSettings;

static void Open(const std::string& address) { engine::Platform::Get<engine::SystemLinks>().OpenAddress(address); }

void DiscordOpen::OpenDiscord() { Open(VuzLinkSettings::Instance().chatInviteUrl); }
void DiscordOpen::OpenReddit() { Open(VuzLinkSettings::Instance().forumUrl); }

void DiscordOpen::Describe(engine::TypeOf<DiscordOpen>& type) {
  // The operations receive the component and ignore it, because the methods are static: a scene
  // goes through an instance, while code can call OpenDiscord() without one.
  type.Base<engine::Component>()
      .Operation("OpenDiscord", [](DiscordOpen&) { OpenDiscord(); })
      .Operation("OpenReddit", [](DiscordOpen&) { OpenReddit(); });
}
static const engine::Registered<DiscordOpen> registeredCommunity;

void QuillbrookReferralLink::OpenQuillbrookStorePage() { Open(VuzLinkSettings::Instance().referralUrl); }

void QuillbrookReferralLink::Describe(engine::TypeOf<QuillbrookReferralLink>& type) {
  type.Base<engine::Component>().Operation("OpenQuillbrookStorePage",
                                           [](QuillbrookReferralLink&) { OpenQuillbrookStorePage(); });
}
static const engine::Registered<QuillbrookReferralLink> registeredReferral;

}  // namespace Game::Vuz
