/*
 * Keeps the group as a number in the preferences, drawn when the key is absent and read back after
 * that. Drawing and cycling both write through Store, so the choice is flushed either way.
 */
#include "game/analytics/ab_test_group.h"

#include "engine/random/random.h"
#include "engine/storage/preferences.h"

namespace Zorv::Analytics::ABTestGroup {
namespace {

constexpr const char* kKey = "abTestGroup";
constexpr int kGroups = 2;

ABGroup Store(int testGroup) {
  engine::Preferences::SetInt(kKey, testGroup);
  engine::Preferences::FlushSoon();
  return static_cast<ABGroup>(testGroup);
}

}  // namespace

ABGroup Group() {
  if (!engine::Preferences::HasKey(kKey)) return Store(engine::RandomGenerator().Next(kGroups));
  return static_cast<ABGroup>(engine::Preferences::GetInt(kKey));
}

// With two groups, GroupB gives (1 + 1) % 2 = 0, which is GroupA. A player without a group is
// first given one by Group and then moved on.
ABGroup CycleABGroup() { return Store((static_cast<int>(Group()) + 1) % kGroups); }

}  // namespace Zorv::Analytics::ABTestGroup
