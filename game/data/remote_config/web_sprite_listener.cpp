/*
 * Finds out which address applies, gets its picture from the cache or the web, and reports the
 * outcome through scene events. Refresh is the one way in: it runs at the start, when the remote
 * address changes, when code sets an address, and when an answer turns out to be for an old
 * address. A download carries the owner's id, by which it is withdrawn when the component is
 * destroyed.
 */
#include "game/data/remote_config/web_sprite_listener.h"

#include "engine/draw/sprite.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/framework/web/pictures/web_image_manager.h"

namespace Zorv::Web {

// Worked out anew at each call, so an answer can be checked against the address that holds when it
// arrives.
std::string WebSpriteListener::Url() const {
  if (!manuallySetUrl.empty()) return manuallySetUrl;
  return useRemoteUrl ? remoteUrl.Value() : url;
}

std::string WebSpriteListener::WebRequesterId() const { return std::to_string(Owner().Id()); }

void WebSpriteListener::Refresh() {
  const std::string address = Url();
  // Without an address no event is raised, and whatever is on screen stays.
  if (address.empty()) return;
  // A cached picture is reported at once, without the fetching event, so no spinner flashes up.
  if (const auto sprite = WebImageManager::TryGetCachedSprite(address)) return gotSpriteEvent.Raise(sprite);

  fetchingSpriteEvent.Raise();
  // The address goes along with the callback, because Url() may give another by the time of the
  // answer.
  WebImageManager::DownloadSprite(
      {.url = address, .alwaysRetryOnConnectionFailure = true, .requesterId = WebRequesterId()},
      {this, [this, address](const ResponseWithSprite& response) { OnAnswer(address, response); }});
}

void WebSpriteListener::ManuallySetUrl(std::string address) {
  manuallySetUrl = std::move(address);
  Refresh();
}

void WebSpriteListener::WhenStarted() {
  Refresh();
  // Decided once, at the start: setting useRemoteUrl later changes what Url() gives but doesn't
  // subscribe.
  if (useRemoteUrl) remoteUrl.SubscribeToValueChangeDetection({this, &WebSpriteListener::Refresh});
}

void WebSpriteListener::WhenDestroyed() { WebImageManager::UnsubscribeFromRequest(WebRequesterId()); }

// If opal.png is set while ruby.png is loading, ruby's answer raises neither event itself and
// starts a refresh for opal.
void WebSpriteListener::OnAnswer(const std::string& address, const ResponseWithSprite& response) {
  // This answer has used up the requester id, so the one for the current address would never be delivered.
  if (address != Url()) return Refresh();

  if (response.Success()) {
    gotSpriteEvent.Raise(response.Sprite());
  } else {
    failedToGetSpriteEvent.Raise();
  }
}

void WebSpriteListener::Describe(engine::TypeOf<WebSpriteListener>& type) {
  type.Base<engine::Component>()
      .Field("url", &WebSpriteListener::url)
      .Field("manuallySetUrl", &WebSpriteListener::manuallySetUrl)
      .Field("useRemoteUrl", &WebSpriteListener::useRemoteUrl)
      .Field("remoteUrl", &WebSpriteListener::remoteUrl)
      .Field("fetchingSpriteEvent", &WebSpriteListener::fetchingSpriteEvent)
      .Field("gotSpriteEvent", &WebSpriteListener::gotSpriteEvent)
      .Field("failedToGetSpriteEvent", &WebSpriteListener::failedToGetSpriteEvent)
      .Operation("Refresh", &WebSpriteListener::Refresh)
      .Operation("ManuallySetUrl", &WebSpriteListener::ManuallySetUrl);
}
static const engine::Registered<WebSpriteListener> registered;

}  // namespace Zorv::Web
