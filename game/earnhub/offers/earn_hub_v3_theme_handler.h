// The looks that the list of offers can take.
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/object.h"
#include "game/save/serialization/serializable_dictionary.h"

namespace Zorv::EarningHub::UI {

class EarnHubDisplay;

// Templates of the list. Which theme one is goes by its place, and not by its key.
struct EarnHubThemeSettings {
  Serialization::SerializableDictionary<int, engine::Ref<engine::Object>> themeOptions;

  static void Describe(engine::TypeOf<EarnHubThemeSettings>& type);
};

class EarnHubV3ThemeHandler : public engine::Component {
 public:
  // That of theme 1 when remote configuration asks for it, and in every other case that of theme 0.
  EarnHubDisplay* CurrentThemeDisplay() const;

  static void Describe(engine::TypeOf<EarnHubV3ThemeHandler>& type);

 private:
  void WhenCreated() override;

  engine::Ref<engine::Object> themeParent;
  std::vector<engine::Ref<EarnHubDisplay>> themes;
};

}  // namespace Zorv::EarningHub::UI
