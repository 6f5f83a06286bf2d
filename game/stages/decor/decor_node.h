// A spot for decoration, and the alternatives that may stand there.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/component.h"

namespace Gameplay::Stages {

class DecorObjectInstance : public engine::Component {
 public:
  struct ThemeIds {
    std::vector<std::string> Ids;

    static void Describe(engine::TypeOf<ThemeIds>& type);
  };

  bool IsThemeLimited() const { return themeLimited; }
  const std::vector<std::string>& ValidThemes() const { return validThemes.Ids; }
  bool Suits(std::string_view themeId) const;

  static void Describe(engine::TypeOf<DecorObjectInstance>& type);

 private:
  bool themeLimited = false;
  ThemeIds validThemes;
};

class DecorNode : public engine::Component {
 public:
  // Shows one of the alternatives that suit the theme, drawn from the shared generator; none if none does.
  void Initialise(std::string_view themeId);

  static void Describe(engine::TypeOf<DecorNode>& type);

 private:
  std::vector<engine::Ref<DecorObjectInstance>> allInstances;  // Left empty: those below it.
};

}  // namespace Gameplay::Stages
