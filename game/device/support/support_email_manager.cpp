/*
 * Opens a mailto link whose subject is percent-encoded, since a raw ampersand would begin another
 * field of the link.
 */
#include "game/device/support/support_email_manager.h"

#include "engine/net/url.h"
#include "engine/platform/system_links.h"

namespace Game::Support {

void SupportEmailManager::OpenEmail(const std::string& subject, bool /*showLoading*/) {
  engine::Platform::Get<engine::SystemLinks>().OpenAddress("mailto:?subject=" + engine::PercentEncode(subject));
}

}  // namespace Game::Support
