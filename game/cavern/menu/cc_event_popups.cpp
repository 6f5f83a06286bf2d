/*
 * Carries popup requests from whoever asks to the screens that answer. A request raises a static
 * event with an id and a text, each listener compares the id with its own, and one that matches
 * opens and then reports the id through a second static event. Asker and screen share nothing but
 * the id.
 */
#include "game/cavern/menu/cc_event_popups.h"

#include "engine/types/describe.h"

namespace Events::CrystalCavern {

void CCEventPopupRequestBehaviour::Describe(engine::TypeOf<CCEventPopupRequestBehaviour>& type) {
  type.Base<engine::Component>()
      .Field("popupId", &CCEventPopupRequestBehaviour::popupId)
      .Field("defaultData", &CCEventPopupRequestBehaviour::defaultData)
      .Operation("RequestOpen", [](const CCEventPopupRequestBehaviour& self) { self.RequestOpen(); });
}
static const engine::Registered<CCEventPopupRequestBehaviour> registeredRequest;

void CCEventBasePopupRequestListener::WhenCreated() {
  // Both classes have an event of this name. The bare name in here would be the listener's own, so
  // the request's event is named with its class.
  CCEventPopupRequestBehaviour::OnRequestOpenPopup() += {this, [this](CCEventPopupId id, const std::string& data) {
                                                           if (id != PopupId()) return;
                                                           HandleOpen(data);
                                                           // Comes after HandleOpen, so whoever hears this
                                                           // finds the popup's own handlers already called.
                                                           OnRequestOpenPopup().Raise(id);
                                                         }};
}

void CCEventBasePopupRequestListener::Describe(engine::TypeOf<CCEventBasePopupRequestListener>& type) {
  type.Base<engine::Component>();
}

void CCEventPopupSimpleListener::HandleOpen(const std::string& data) {
  onRequestOpen.Raise();
  // The text follows the opening, and is dropped where handleData is off.
  if (handleData) onHandleData.Raise(data);
}

void CCEventPopupSimpleListener::Describe(engine::TypeOf<CCEventPopupSimpleListener>& type) {
  type.Base<CCEventBasePopupRequestListener>()
      .Field("popupId", &CCEventPopupSimpleListener::popupId)
      .Field("onRequestOpen", &CCEventPopupSimpleListener::onRequestOpen)
      .Field("handleData", &CCEventPopupSimpleListener::handleData)
      .Field("onHandleData", &CCEventPopupSimpleListener::onHandleData);
}
static const engine::Registered<CCEventPopupSimpleListener> registeredListener;

}  // namespace Events::CrystalCavern
