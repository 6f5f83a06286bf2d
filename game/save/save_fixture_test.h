// What the save system's tests share: classes that declare fields of every kind, and a fixture.
#pragma once

#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "game/save/save_registry.h"
#include "game/save/saved.h"
#include "testing/game_fixture.h"

namespace Zorv::Save {

struct Pick {
  int level = 0;

  static void Describe(engine::TypeOf<Pick>& type);
};

// Static fields.
struct Purse {
  struct State {
    Saved<SaveValueDouble> coins;  // "Coins", saved on change
    Saved<SaveValueInt> gems;      // "Gems", reset on tamper
    Saved<SaveValueListString> ores;
    Saved<SaveValueOf<std::shared_ptr<Pick>>> pick;
    Saved<SaveValueString> token;  // Protected
    Saved<SaveValueBool> consent;  // Not in the cloud
    Saved<MultiSaveValueOf<SaveValueDouble>> gold;
  };
  static inline constinit engine::Static<State> state;
  static void Describe(engine::TypeOf<Purse>& type);
};

// Blocked from runtime resets.
struct Keepsakes {
  struct State {
    Saved<SaveValueInt> launches;
  };
  static inline constinit engine::Static<State> state;
  static void Describe(engine::TypeOf<Keepsakes>& type);
};

// A variant owner, by its object's name.
struct Shaft : engine::Component, ISaveValueVariant {
  std::string SaveValueVariant() const override { return Owner().Name(); }
  static void Describe(engine::TypeOf<Shaft>& type);

  Saved<SaveValueInt> depth;                   // "Depth"
  Saved<MultiSaveValueOf<SaveValueInt>> load;  // "Load"
};

struct DeepShaft : Shaft {
  static void Describe(engine::TypeOf<DeepShaft>& type);

  Saved<SaveValueInt> pumps;  // "Pumps"
};

// Runs what a test gives it when it is created and destroyed.
struct Bystander : engine::Component {
  struct State {
    engine::Action<> whenCreated;
    engine::Action<> whenDestroyed;
  };
  static inline constinit engine::Static<State> state;
  static void Describe(engine::TypeOf<Bystander>& type);

  void WhenCreated() override { state->whenCreated(); }
  void WhenDestroyed() override { state->whenDestroyed(); }
};

class SaveFixture : public GameFixture {
 protected:
  static std::string Stored(std::string_view key) { return engine::Preferences::GetString(key, "(no entry)"); }
  static void Store(std::string_view key, std::string_view text);
  // Lets enough time pass for the save to be accepted.
  static void SaveAll();
  void Restart(std::string_view roots = "[]");

  template <class T>
  static T& Named(std::string_view name) {
    return engine::Scenes::Active().Find(name)->Require<T>();
  }
};

}  // namespace Zorv::Save
