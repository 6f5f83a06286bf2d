/*
 * Describes the test classes to the save system and gives the fixture its helpers. Each save field
 * is tied here to the key of its entry and to the attributes that change its treatment. The static
 * Registered objects enter their classes during static initialization, before a test can start the
 * game. The helpers then work around that game: one writes raw entries, one saves, and one ends
 * the game and starts it again on the same storage.
 */
#include "game/save/save_fixture_test.h"

#include "engine/time/clock.h"
#include "game/save/states/cloud_save_state.h"

namespace Zorv::Save {

// Not registered by itself: it is stored as the content of Purse's `pick`, for example as
// {"level":1}.
void Pick::Describe(engine::TypeOf<Pick>& type) { type.Field("level", &Pick::level); }

void Purse::Describe(engine::TypeOf<Purse>& type) {
  // The `true` behind a key turns on saving on change. Setting coins or gems therefore brings
  // about a commit, which takes the other changed values along.
  type.Mark(SaveCategoryAttribute{"Money"})
      .StaticField("coins", state, &State::coins, ManagedSaveValueAttribute("Coins", true))
      .StaticField("gems", state, &State::gems, ManagedSaveValueAttribute("Gems", true),
                   SecurityCheckAttribute{SaveValueSecurityCheckType::FlagAndResetOnTamper})
      .StaticField("ores", state, &State::ores, ManagedSaveValueAttribute("Ores"))
      .StaticField("pick", state, &State::pick, ManagedSaveValueAttribute("Pick"))
      .StaticField("token", state, &State::token, ManagedSaveValueAttribute("Token"), ProtectedSaveValueAttribute())
      .StaticField("consent", state, &State::consent, ManagedSaveValueAttribute("Consent"),
                   CloudSave::ExcludeSaveValueFromCloudAttribute())
      .StaticField("gold", state, &State::gold, ManagedMultiSaveValueAttribute("Gold", MultiSaveGroup::GameplayType));
}
static const engine::Registered<Purse> registeredPurse;

void Keepsakes::Describe(engine::TypeOf<Keepsakes>& type) {
  type.Mark(BlockContainedSaveValuesFromRuntimeResetAttribute())
      .StaticField("launches", state, &State::launches, ManagedSaveValueAttribute("Launches"));
}
static const engine::Registered<Keepsakes> registeredKeepsakes;

void Shaft::Describe(engine::TypeOf<Shaft>& type) {
  // Each object has values of its own, told apart by SaveValueVariant(), so two objects of one
  // name would claim the same ones.
  type.Base<engine::Component>()
      .Implements<ISaveValueVariant>()
      .Field("depth", &Shaft::depth, ManagedSaveValueAttribute("Depth"),
             CloudSave::ExcludeSaveValueFromCloudAttribute())
      .Field("load", &Shaft::load, ManagedMultiSaveValueAttribute("Load", MultiSaveGroup::GameplayType));
}
static const engine::Registered<Shaft> registeredShaft;

void DeepShaft::Describe(engine::TypeOf<DeepShaft>& type) {
  // Depth and Load come with the base, so only the added field is declared.
  type.Base<Shaft>().Field("pumps", &DeepShaft::pumps, ManagedSaveValueAttribute("Pumps"));
}
static const engine::Registered<DeepShaft> registeredDeepShaft;

void Bystander::Describe(engine::TypeOf<Bystander>& type) { type.Base<engine::Component>(); }
static const engine::Registered<Bystander> registeredBystander;

// Goes past the save values, so a test can store any text, even one that no value would write.
void SaveFixture::Store(std::string_view key, std::string_view text) {
  engine::Preferences::SetString(key, text);
  engine::Preferences::Flush();
}

void SaveFixture::SaveAll() {
  // 20 ms is beyond the 10 ms within which SaveManager puts a save off, so the events come within
  // this call.
  engine::Clock::Pass(0.02);
  SaveManager::SaveAll();
}

void SaveFixture::Restart(std::string_view roots) {
  KillAndReopen();
  Start(roots);
}

}  // namespace Zorv::Save
