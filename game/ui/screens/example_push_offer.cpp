// Shows how a push message with JSON data opens a screen.
#include "engine/input/input.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/device/notifications/push_notification_data_listener_json.h"
#include "game/framework/platform/dialog.h"
#include "game/ui/screens/ui_screen.h"

namespace Zorv::Samples {

// What one offer message carries. A field that isn't filled keeps its default: an empty id, or an
// amount of 0.
struct ExamplePushShopOfferData {
  std::string productId;
  int gold = 0;
  int gems = 0;

  static void Describe(engine::TypeOf<ExamplePushShopOfferData>& type) {
    type.Field("productId", &ExamplePushShopOfferData::productId)
        .Field("gold", &ExamplePushShopOfferData::gold)
        .Field("gems", &ExamplePushShopOfferData::gems);
  }
};

// The space key plays back testString as if a message had brought it.
class ExamplePushNotificationDataListenerShopOffer
    : public PushNotifications::PushNotificationDataListenerJson<ExamplePushShopOfferData> {
 public:
  static void Describe(engine::TypeOf<ExamplePushNotificationDataListenerShopOffer>& type) {
    type.Base<PushNotificationDataListenerJson>().Field("testString",
                                                        &ExamplePushNotificationDataListenerShopOffer::testString);
  }

 private:
  void EachFrame() override {
    // Enters by the base's own handler, so a test takes the same path from there on as a message
    // does. Holding the key down doesn't repeat it.
    if (engine::Input::KeyWentDown(engine::Key::Space)) OnReceivedMessageWithMatchingDataEntry(testString);
  }

  // It has to have the form of a message's data entry, since it is handed over as it stands.
  std::string testString;
};
static const engine::Registered<ExamplePushNotificationDataListenerShopOffer> listener;

// Shows an offer and remembers it for the purchase. It shares only the data type with the listener
// and doesn't refer to it; DisplayOffer is registered as an operation so that it can be called by
// name.
class UiScreenExamplePushNotificationOffer : public UI::UiScreen {
 public:
  void DisplayOffer(const ExamplePushShopOfferData& offer) {
    currentShopOfferData = offer;
    // Set before Display, so the screen opens with the new amounts. With 100 gold and 5 gems the
    // label reads "GOLD : 100" above "GEMS : 5". The label has to be assigned, as it is used
    // without a test.
    offerText->SetText("GOLD : " + std::to_string(offer.gold) + "\nGEMS : " + std::to_string(offer.gems));
    Display(/*instant=*/false);
  }

  void OnPurchaseOffer() {
    // Only opens a dialog: no gold or gems are added here. The product is that of the last offer
    // displayed.
    NativeDialog::Dialog::OpenDialog("Example Purchase", currentShopOfferData.productId + " purchased!", "OK");
  }

  static void Describe(engine::TypeOf<UiScreenExamplePushNotificationOffer>& type) {
    type.Base<UI::UiScreen>()
        .Field("offerText", &UiScreenExamplePushNotificationOffer::offerText)
        .Operation("DisplayOffer", &UiScreenExamplePushNotificationOffer::DisplayOffer)
        .Operation("OnPurchaseOffer", &UiScreenExamplePushNotificationOffer::OnPurchaseOffer);
  }

 private:
  engine::Ref<engine::Label> offerText;
  ExamplePushShopOfferData currentShopOfferData;
};
static const engine::Registered<UiScreenExamplePushNotificationOffer> screen;

}  // namespace Zorv::Samples
