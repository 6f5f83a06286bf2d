/*
 * Shows a receipt in a row of labels and blanks the row again. Hiding works through opacity, so
 * the row itself stays in place and can be filled anew.
 */
#include "game/sats/requests/server_sats_debug_receipt_row.h"

#include "engine/text/values.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/label.h"
#include "game/sats/requests/receipt_handler.h"

namespace Zorv::Security {

void ServerSatsDebugReceiptRow::Show(const Receipt& receipt) {
  // If the stored text can't be read, a default request is shown instead. The processed mark comes
  // from the receipt itself and is right even then.
  const Request request = Request::FromJson(receipt.json).value_or(Request());
  id->SetText(request.id);
  type->SetText(request.type);
  processed->SetText(engine::ToText(receipt.processed));
  canvasGroup->SetOpacity(1);
}

void ServerSatsDebugReceiptRow::Clear() {
  for (const auto& label : {id, type, processed}) label->SetText("");
  canvasGroup->SetOpacity(0);
}

void ServerSatsDebugReceiptRow::Describe(engine::TypeOf<ServerSatsDebugReceiptRow>& type) {
  using Self = ServerSatsDebugReceiptRow;
  type.Base<engine::Component>()
      .Field("id", &Self::id)
      .Field("type", &Self::type)
      .Field("processed", &Self::processed)
      .Field("canvasGroup", &Self::canvasGroup);
}
static const engine::Registered<ServerSatsDebugReceiptRow> registered;

}  // namespace Zorv::Security
