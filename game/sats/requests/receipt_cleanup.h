// Goes through the receipts every three minutes: the processed are reported and dropped, the open are sent again.
#pragma once

#include "engine/scene/component.h"

namespace Zorv::Security {

class ReceiptCleanup : public engine::Component {
 public:
  static constexpr double ReceiptWait = 180;

  static void Init();
  static void TryClearProcessedReceipts();

  static void Describe(engine::TypeOf<ReceiptCleanup>& type);

 private:
  engine::RoutineHandle receiptCleanupLoop;
};

}  // namespace Zorv::Security
