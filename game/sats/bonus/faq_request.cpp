// Lets a button on any screen open the questions and answers on sats.
#include "engine/base/event.h"
#include "engine/types/describe.h"
#include "game/ui/screens/on_demand.h"

namespace Game::GoldenKPI {

// A scene calls RequestDisplay by its registered name, and the static event carries the request
// on, so neither this component nor the listener needs a reference to the other.
class RequestDisplayFaqBroadcaster : public engine::Component {
 public:
  void RequestDisplay() { requestDisplayFaq().Raise(); }

  static inline engine::StaticEvent<> requestDisplayFaq;

  static void Describe(engine::TypeOf<RequestDisplayFaqBroadcaster>& type) {
    type.Base<engine::Component>().Operation("RequestDisplay", &RequestDisplayFaqBroadcaster::RequestDisplay);
  }
};
static const engine::Registered<RequestDisplayFaqBroadcaster> registeredBroadcaster;

class RequestDisplayFaqListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<RequestDisplayFaqListener>& type) {
    type.Base<engine::Component>().Field("display", &RequestDisplayFaqListener::display);
  }

 private:
  // The event is static, so each started listener opens its own display, whichever broadcaster
  // raised the request.
  void WhenStarted() override {
    RequestDisplayFaqBroadcaster::requestDisplayFaq() += {this, [this] { display->Display(); }};
  }

  // Filled in from the scene through Describe, and needed by the time a request comes.
  engine::Ref<Zorv::UI::OnDemand> display;
};
static const engine::Registered<RequestDisplayFaqListener> registeredListener;

}  // namespace Game::GoldenKPI
