// Components that each show one part of a mine's look on the map.
#include "engine/draw/sprite.h"
#include "engine/scene/object.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "game/stages/map/map_visuals.h"
#include "game/stages/map/mine_progression_map_manager.h"

namespace Gameplay::Stages {

using Visuals = MineProgressionMapVisualsHandler;

// Passes the theme's ground sprite on to the scene. Like the other setters here, it shows what is
// already known when it starts and then listens for changes, so it works whether it starts before
// or after the visuals are set.
class MineProgressionMapGroundSetter : public engine::Component {
 public:
  static void Describe(engine::TypeOf<MineProgressionMapGroundSetter>& type) {
    type.Base<engine::Component>().Field("onSetGroundSprite", &MineProgressionMapGroundSetter::onSetGroundSprite);
  }

 private:
  void WhenStarted() override {
    // The cached values are read only after this check; without them the first event brings the
    // sprite.
    if (Visuals::HasCachedVisuals()) Show(Visuals::CachedGroundSprite());
    Visuals::OnSetGroundSprite() += {this, &MineProgressionMapGroundSetter::Show};
  }

  void Show(const MineMapTheme::Ground& sprite) { onSetGroundSprite.Raise(sprite); }

  engine::SceneEvent<MineMapTheme::Ground> onSetGroundSprite;
};
static const engine::Registered<MineProgressionMapGroundSetter> registeredGround;

// Holds a copy of the theme's mine top under its own object, and replaces it whenever another is
// set.
class MineProgressionMapMineTopSetter : public engine::Component {
 public:
  static void Describe(engine::TypeOf<MineProgressionMapMineTopSetter>& type) { type.Base<engine::Component>(); }

 private:
  void WhenStarted() override {
    if (Visuals::HasCachedVisuals()) Show(Visuals::CachedMineTopTemplate());
    Visuals::OnSetMineTop() += {this, &MineProgressionMapMineTopSetter::Show};
  }

  void Show(const MineMapTheme::TopObject& top) {
    // Nothing is held before the first call. Later the old copy has to go, or the tops would pile
    // up under this object.
    if (currentObject) currentObject->Destroy();
    currentObject = top->Copy(&Owner());
  }

  engine::Ref<engine::Object> currentObject;
};
static const engine::Registered<MineProgressionMapMineTopSetter> registeredTop;

// Does the same for the deposits, which also need a configuration: the layout is the template, and
// the list of numbers sets up its copy.
class MineProgressionDepositsSetter : public engine::Component {
 public:
  static void Describe(engine::TypeOf<MineProgressionDepositsSetter>& type) { type.Base<engine::Component>(); }

 private:
  void WhenStarted() override {
    if (Visuals::HasCachedVisuals()) Show(Visuals::CachedDeposits(), Visuals::CachedDepositConfig());
    Visuals::OnSetDepositLayout() += {this, &MineProgressionDepositsSetter::Show};
  }

  void Show(const MineMapTheme::Layout& layout, const std::vector<int>& config) {
    // The reference is to the layout component, so its owner is destroyed to remove the whole
    // object.
    if (currentDeposits) currentDeposits->Owner().Destroy();
    // The template's whole object is copied and the layout component is then looked up on the
    // copy. InitialiseLayout thus works on the copy, and the template can serve again for another
    // mine.
    currentDeposits = layout->Owner().Copy(&Owner()).Require<MineProgressionMapDepositLayout>();
    currentDeposits->InitialiseLayout(config);
  }

  MineMapTheme::Layout currentDeposits;
};
static const engine::Registered<MineProgressionDepositsSetter> registeredDeposits;

// Shows the mine's name, put into a format that the scene can change.
class MineProgressionMapNameSetter : public engine::Component {
 public:
  static void Describe(engine::TypeOf<MineProgressionMapNameSetter>& type) {
    type.Base<engine::Component>()
        .Field("format", &MineProgressionMapNameSetter::format)
        .Field("onSetMineName", &MineProgressionMapNameSetter::onSetMineName);
  }

 private:
  void WhenStarted() override {
    // Null means that there is no map data yet; the name then comes with the event.
    if (const MineMapData* data = MineProgressionMapManager::TryGetMapData()) Show(*data);
    MineProgressionMapManager::OnSetMapData() += {this, &MineProgressionMapNameSetter::Show};
  }

  void Show(const MineMapData& data) { onSetMineName.Raise(engine::Format(format, data.MapName())); }

  std::string format = "{0}";
  engine::SceneEvent<std::string> onSetMineName;
};
static const engine::Registered<MineProgressionMapNameSetter> registeredName;

// Shows the number of the mine as players count it, starting from 1.
class MineProgressionMapIndexSetter : public engine::Component {
 public:
  static void Describe(engine::TypeOf<MineProgressionMapIndexSetter>& type) {
    type.Base<engine::Component>()
        .Field("format", &MineProgressionMapIndexSetter::format)
        .Field("onSetMineIndex", &MineProgressionMapIndexSetter::onSetMineIndex);
  }

 private:
  void WhenStarted() override {
    // The index is read without a check, so the map manager must exist when this component starts.
    Show(MineProgressionMapManager::Instance()->CurrentMineIndex());
    MineProgressionMapManager::OnSetMineIndex() += {this, &MineProgressionMapIndexSetter::Show};
  }

  // Mine indices start at 0: with the default format, index 0 is shown as "Mine 1" and index 4 as
  // "Mine 5".
  void Show(int mineIndex) { onSetMineIndex.Raise(engine::Format(format, mineIndex + 1)); }

  std::string format = "Mine {0}";
  engine::SceneEvent<std::string> onSetMineIndex;
};
static const engine::Registered<MineProgressionMapIndexSetter> registeredIndex;

}  // namespace Gameplay::Stages
