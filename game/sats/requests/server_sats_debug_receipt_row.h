// One receipt in a display for developers.
#pragma once

#include "engine/scene/component.h"

namespace engine {
class CanvasGroup;
class Label;
}  // namespace engine

namespace Zorv::Security {

struct Receipt;

class ServerSatsDebugReceiptRow : public engine::Component {
 public:
  void Show(const Receipt& receipt);
  void Clear();

  static void Describe(engine::TypeOf<ServerSatsDebugReceiptRow>& type);

 private:
  engine::Ref<engine::Label> id;
  engine::Ref<engine::Label> type;
  engine::Ref<engine::Label> processed;
  engine::Ref<engine::CanvasGroup> canvasGroup;
};

}  // namespace Zorv::Security
