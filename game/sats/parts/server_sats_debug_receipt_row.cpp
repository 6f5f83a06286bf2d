// One receipt in a display for developers.
#include "engine/scene/component.h"
#include "engine/text/values.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/label.h"
#include "game/sats/requests/receipt_handler.h"

namespace Zorv::Security {

// Shows a receipt through four scene objects. Show and Clear can alternate on the same row, as
// each sets all three labels and the opacity.
class ServerSatsDebugReceiptRow : public engine::Component {
 public:
  void Show(const Receipt& receipt) {
    // A receipt whose JSON can't be read still gets its row: id and type come from an empty
    // request, while the processed mark comes from the receipt itself.
    const Request request = Request::FromJson(receipt.json).value_or(Request());
    id->SetText(request.id);
    type->SetText(request.type);
    processed->SetText(engine::ToText(receipt.processed));
    canvasGroup->SetOpacity(1);
  }
  void Clear() {
    for (const auto& label : {id, type, processed}) label->SetText("");
    // Hides the row by its opacity alone; the object isn't switched off.
    canvasGroup->SetOpacity(0);
  }

  static void Describe(engine::TypeOf<ServerSatsDebugReceiptRow>& type) {
    using Self = ServerSatsDebugReceiptRow;
    type.Base<engine::Component>()
        .Field("id", &Self::id)
        .Field("type", &Self::type)
        .Field("processed", &Self::processed)
        .Field("canvasGroup", &Self::canvasGroup);
  }

 private:
  engine::Ref<engine::Label> id;
  engine::Ref<engine::Label> type;
  engine::Ref<engine::Label> processed;
  engine::Ref<engine::CanvasGroup> canvasGroup;
};
static const engine::Registered<ServerSatsDebugReceiptRow> registered;

}  // namespace Zorv::Security
