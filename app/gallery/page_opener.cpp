// Shows a page of the local server over the running gallery, and answers what is pressed there.
#include "engine/platform/web_view.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "services/web/local_server.h"

namespace app {

using namespace engine;

// Registers a page with the local server and makes one hidden-or-shown view for it when created;
// Open then loads and shows that view. A press in the page comes back as a message, which is
// raised to the scene and answered by a script run in the page.
class PageOpener : public Component {
 public:
  void Open() {
    view->Load(kAddress);
    view->Show();
  }

  static void Describe(TypeOf<PageOpener>& type) {
    type.Base<Component>().Field("onMessage", &PageOpener::onMessage).Operation("Open", &PageOpener::Open);
  }

 private:
  static constexpr const char* kAddress = "https://mine.example/gallery";
  // The link at the end leads to kAddress, so pressing it asks for this same page again. The two
  // must stay alike.
  static constexpr const char* kPage = R"(
    <h1>Letters from the surface</h1>
    <p>The mine goes on below while you read this.</p>
    <img src="https://pictures.mine.example/topaz.png">
    <p data-event="Answer">Nobody has answered yet.</p>
    <button data-action="wave" data-message="A wave from the page">Wave to the miners</button>
    <a href="https://mine.example/gallery">Read it again</a>)";

  void WhenCreated() override {
    services::Get<services::LocalServer>().Route(kAddress, {.body = kPage});
    view = Platform::Get<WebViews>().Create("Gallery's page");
    view->SetStyle({.hasToolbar = true, .title = "mine.example", .doneText = "Done"});
    // Done hides the view and keeps it, so that Open can use it again.
    view->closeRequested += {this, [this] { view->Hide(); }};
    view->messageReceived += {this, [this](const WebMessage& message) {
                                onMessage.Raise(message.data);
                                // 'Answer' has to match the data-event in kPage, whose paragraph
                                // is the one meant to change.
                                view->RunScript(R"(postNativeEvent('Answer', "The miners wave back.");)", {});
                              }};
  }

  SceneEvent<std::string> onMessage;
  std::unique_ptr<WebView> view;
};
static const Registered<PageOpener> registered;

}  // namespace app
