// Varies a character's look: materials that are swapped, and parts of which one is shown.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/object_renderer.h"

// It picks at random whenever its object is shown, unless choices were forced since it was last hidden.
class VisualRandomiser : public engine::Component {
 public:
  struct MaterialSlot {
    void Set(const std::shared_ptr<engine::Material>& material) const;

    engine::Ref<engine::ObjectRenderer> targetRenderer;
    int index = 0;

    static void Describe(engine::TypeOf<MaterialSlot>& type);
  };

  struct MaterialGroup {
    const std::string& Name() const { return name; }
    int Count() const { return static_cast<int>(possibleMaterials.size()); }
    void Choose(int candidate) const;
    void Set(const std::shared_ptr<engine::Material>& material) const;

    std::string name;
    std::vector<MaterialSlot> slots;
    engine::ObjectRenderer::MaterialList possibleMaterials;

    static void Describe(engine::TypeOf<MaterialGroup>& type);
  };

  struct ObjectGroup {
    const std::string& Name() const { return name; }
    int Count() const { return static_cast<int>(possibleObjects.size()); }
    // A number that is no candidate's hides them all.
    void Choose(int candidate) const;

    std::string name;
    std::vector<engine::Ref<engine::Object>> possibleObjects;

    static void Describe(engine::TypeOf<ObjectGroup>& type);
  };

  std::vector<std::string> MaterialGroupsIds() const;
  std::vector<std::string> ObjectGroupsIds() const;
  bool MaterialGroupExists(std::string_view groupId) const;
  bool ObjectGroupExists(std::string_view groupId) const;
  // 0 for an id that no group has.
  int GetMaterialGroupCount(std::string_view groupId) const;
  int GetObjectGroupCount(std::string_view groupId) const;
  // None for an id that no group has.
  std::shared_ptr<engine::Material> MaterialAt(std::string_view groupId, int index) const;

  void Randomise();
  // These three force a choice, and end the picking even if no group has the id.
  void SetMaterialValue(std::string_view groupId, int index);
  void SetObjectValue(std::string_view groupId, int index);
  void SetValues(const std::vector<int>& materialIndexes, const std::vector<int>& objectIndexes);

  void SetMaterialGroup(std::string_view groupId, const std::shared_ptr<engine::Material>& material);
  void DeactivateObjectGroup(std::string_view groupId);

  static void Describe(engine::TypeOf<VisualRandomiser>& type);

 private:
  void WhenEnabled() override;
  void WhenDisabled() override { shouldRandomise = true; }

  std::vector<MaterialGroup> materialGroups;
  std::vector<ObjectGroup> objectGroups;
  bool waitUntilCallToRandomise = false;
  bool shouldRandomise = true;
};
