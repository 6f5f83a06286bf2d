// The models that the people of the floor are made from: the asset "Runtime/RuntimeCharacterData".
#pragma once

#include <vector>

#include "engine/assets/asset.h"
#include "engine/base/ref.h"

namespace engine {
class Object;
}

namespace Gameplay::Cosmetics {

// Each answer is a template, to be copied.
class RuntimeCharacterModelLookup : public engine::Asset {
 public:
  static const RuntimeCharacterModelLookup& Load();

  engine::Object& GetRandomCustomerModel() const;
  engine::Object& GetRandomStaffVisual() const;
  engine::Object& GetPlayerModel() const { return *playerTemplate; }
  // A whole worker, where the others are only looks.
  engine::Object& GetHelperModel() const { return *helperTemplate; }

  static void Describe(engine::TypeOf<RuntimeCharacterModelLookup>& type);

  std::vector<engine::Ref<engine::Object>> customerTemplates;
  std::vector<engine::Ref<engine::Object>> staffTemplates;
  engine::Ref<engine::Object> playerTemplate;
  engine::Ref<engine::Object> helperTemplate;
};

}  // namespace Gameplay::Cosmetics
