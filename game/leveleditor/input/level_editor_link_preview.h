// Draws the arc between a portal and its partner.
#pragma once

#include "engine/draw/line_renderer.h"

namespace LevelEditor {

class LevelEditorLinkPreview : public engine::Component {
 public:
  void ShowLink(engine::Vec3 startPoint, engine::Vec3 linkPoint);
  void HideLink();

  static void Describe(engine::TypeOf<LevelEditorLinkPreview>& type);

 private:
  engine::Ref<engine::LineRenderer> linkLine;
};

}  // namespace LevelEditor
