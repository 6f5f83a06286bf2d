// Dresses a character as the player has chosen.
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/floor/looks/visual_randomiser.h"
#include "game/stages/player/player_customisation_manager.h"

namespace Gameplay::Stages {

using Manager = PlayerCustomisationManager;

// A group without options leaves the value as it is.
static int Folded(int value, int count) { return count == 0 ? value : (value % count + count) % count; }

// It also keeps the saved choices in step with the groups that the character has.
class MainStaffVisualSetter : public engine::Component {
 public:
  static void Describe(engine::TypeOf<MainStaffVisualSetter>& type) {
    type.Base<engine::Component>()
        .Mark(engine::StepOrder{-1})  // Before the screen that lists the groups.
        .Field("randomiser", &MainStaffVisualSetter::randomiser)
        .Field("onVisualSet", &MainStaffVisualSetter::onVisualSet);
  }

 private:
  // What a randomiser offers for one kind of group.
  struct Groups {
    CustomisationGroupTypeEnum type;
    // Pointers to members let both kinds share the same loops. The types are taken from the
    // material functions, so the object functions must have the same signatures.
    decltype(&VisualRandomiser::MaterialGroupsIds) ids;
    decltype(&VisualRandomiser::MaterialGroupExists) exists;
    decltype(&VisualRandomiser::GetMaterialGroupCount) count;
    decltype(&VisualRandomiser::SetMaterialValue) choose;
  };
  // A further kind would need a row here and its own dictionary in ChoicesOf, which returns the
  // object choices for whatever isn't Material.
  static constexpr Groups kKinds[] = {
      {CustomisationGroupTypeEnum::Material, &VisualRandomiser::MaterialGroupsIds,
       &VisualRandomiser::MaterialGroupExists, &VisualRandomiser::GetMaterialGroupCount,
       &VisualRandomiser::SetMaterialValue},
      {CustomisationGroupTypeEnum::Object, &VisualRandomiser::ObjectGroupsIds, &VisualRandomiser::ObjectGroupExists,
       &VisualRandomiser::GetObjectGroupCount, &VisualRandomiser::SetObjectValue},
  };

  void WhenStarted() override {
    Manager::OnCustomisationUpdated() += {this, &MainStaffVisualSetter::RefreshVisuals};
    // Must come before the refresh, which visits only groups that already have a choice. These
    // changes are made in place and raise no event, hence the direct call of RefreshVisuals.
    InitialiseData();
    RefreshVisuals();
  }

  void InitialiseData() {
    for (const Groups& kind : kKinds) {
      auto& choices = Manager::PlayerCustomisationData().ChoicesOf(kind.type);
      for (const std::string& id : std::invoke(kind.ids, *randomiser)) {
        const int* value = choices.TryGetValue(id);
        // A new group starts with option 0, and a saved choice is folded into range: with 4
        // options, 5 becomes 1 and -1 becomes 3.
        choices.SetItem(id, value ? Folded(*value, std::invoke(kind.count, *randomiser, id)) : 0);
      }
    }
  }

  void RefreshVisuals() {
    for (const Groups& kind : kKinds) {
      auto& choices = Manager::PlayerCustomisationData().ChoicesOf(kind.type);
      for (const std::string& id : choices.Keys()) {
        // The saved choice of a group that the character no longer has is dropped.
        if (!std::invoke(kind.exists, *randomiser, id)) {
          choices.Remove(id);
          continue;
        }
        const int count = std::invoke(kind.count, *randomiser, id);
        int& value = choices.Item(id);
        // Writes through to the saved data, so with 4 options a step down from 0 is stored as 3,
        // not -1. A step up from 3 stays stored as 4 and is only folded to 0 for the randomiser;
        // the next step gives 5, shown as 1.
        if (value < 0) value += count;
        std::invoke(kind.choose, *randomiser, id, Folded(value, count));
      }
    }
    onVisualSet.Raise();
  }

  engine::Ref<VisualRandomiser> randomiser;
  engine::SceneEvent<> onVisualSet;
};
static const engine::Registered<MainStaffVisualSetter> registered;

}  // namespace Gameplay::Stages
