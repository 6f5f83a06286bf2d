// What a scene shows of the gated features.
#pragma once

#include <optional>
#include <string>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/rewards/gated_content_type.h"

namespace Gameplay::Castle {

// Shows a text about a feature, or hides its object when there is none.
class GatedContentDisplayText : public engine::Component {
 public:
  void SetActive(bool active);
  void SetDisplayText(GatedContentType content);

  static void Describe(engine::TypeOf<GatedContentDisplayText>& type);

 private:
  virtual std::optional<std::string> TextFor(GatedContentType content) const = 0;

  engine::SceneEvent<std::string> onSetText;
};

class GatedContentUnlockDisplayText : public GatedContentDisplayText {
 public:
  static void Describe(engine::TypeOf<GatedContentUnlockDisplayText>& type);

 private:
  std::optional<std::string> TextFor(GatedContentType content) const override;
};

// Also hidden for disabled content.
class GatedContentUnlockedDisplayText : public GatedContentDisplayText {
 public:
  static void Describe(engine::TypeOf<GatedContentUnlockedDisplayText>& type);

 private:
  std::optional<std::string> TextFor(GatedContentType content) const override;
};

}  // namespace Gameplay::Castle
