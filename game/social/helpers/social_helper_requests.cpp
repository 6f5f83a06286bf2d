/*
 * Describes the two request components to the engine and registers them, with their requests as
 * operations.
 */
#include "game/social/helpers/social_helper_requests.h"

#include "engine/types/describe.h"

namespace Game::Social {

// The field is private, so its address has to be taken inside a member such as this.
void SocialHelperScreenRequestBehaviour::Describe(engine::TypeOf<SocialHelperScreenRequestBehaviour>& type) {
  type.Base<engine::Component>()
      .Field("screenType", &SocialHelperScreenRequestBehaviour::screenType)
      .Operation("RequestOpen", &SocialHelperScreenRequestBehaviour::RequestOpen);
}
static const engine::Registered<SocialHelperScreenRequestBehaviour> screenRequest;

// No field is listed, as the flag comes with each call.
void SocialHelperRequestLockHelpers::Describe(engine::TypeOf<SocialHelperRequestLockHelpers>& type) {
  type.Base<engine::Component>().Operation("RequestLockHelpers", &SocialHelperRequestLockHelpers::RequestLockHelpers);
}
static const engine::Registered<SocialHelperRequestLockHelpers> lockRequest;

}  // namespace Game::Social
