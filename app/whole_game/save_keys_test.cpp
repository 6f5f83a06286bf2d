// Fields that declare the same save key share one value. The test stands here because only the whole program has them
// all.
#include <gmock/gmock.h>

#include "game/save/saved.h"
#include "game/save/states/cloud_save_state.h"

namespace app {
namespace {

using namespace Zorv::Save;

// Searches the engine's type registry for fields marked with a save key and holds them to two
// rules: a key has one declarer unless the sharing is listed, and what belongs to one phone is
// marked to stay out of the cloud save. The two pockets share a key on purpose, so the first test
// would fail if the search stopped finding duplicates. The second test likewise fails when a
// listed key is no longer found.
struct LeftPocket {};
struct RightPocket {};
// Declared at namespace scope so that both are there before a test runs. They are entered under
// their first type argument, which is why the test expects the pockets' names.
StaticSaved<LeftPocket, SaveValueInt> left("Pocket Fluff");
StaticSaved<RightPocket, SaveValueInt> right("Pocket Fluff");

// The classes that declare a key, once for each field. A derived class doesn't declare its base's fields again.
std::map<std::string, std::vector<std::string>> DeclarersByKey() {
  // A set, because a base is reached again from each class derived from it. With two such classes
  // its keys would otherwise seem to be declared several times.
  std::set<const engine::Type*> types;
  for (const engine::Type* type : engine::TypeRegistry::All()) {
    // Walks up through the bases, so one that the registry doesn't list itself is searched as
    // well.
    for (; type; type = type->base.type) types.insert(type);
  }
  std::map<std::string, std::vector<std::string>> declarers;
  for (const engine::Type* type : types) {
    for (const engine::Field& field : type->ownFields) {
      const ManagedSaveAttribute* attribute = field.marks.Find<ManagedSaveValueAttribute>();
      // Looked for only when the first mark is missing, so a field is entered once at most. Empty
      // keys are passed over.
      if (!attribute) attribute = field.marks.Find<ManagedMultiSaveValueAttribute>();
      if (attribute && !attribute->saveKey.empty()) declarers[attribute->saveKey].push_back(type->name);
    }
  }
  return declarers;
}

TEST(SaveKeysTest, NoKeyIsDeclaredTwiceByAccident) {
  auto shared = DeclarersByKey();
  // Leaves the keys with two or more declarers. Two fields of one class count as well, and that
  // class's name then appears twice.
  std::erase_if(shared, [](const auto& entry) { return entry.second.size() == 1; });
  // A key that is meant to be shared is listed here, with the reason.
  EXPECT_THAT(shared, testing::UnorderedElementsAre(
                          // Shows that the search finds such keys.
                          testing::Pair("Pocket Fluff", testing::UnorderedElementsAre("LeftPocket", "RightPocket"))));
}

// A new key that must stay on the phone has to be added to this list as well as marked, for the
// test looks at no others.
TEST(SaveKeysTest, WhatBelongsToOnePhoneNeverTravelsToAnother) {
  const std::set<std::string> phonesOwn{"GDPRHasGivenConsentSaveKey",
                                        "GoogleUmpComplete",
                                        "GoogleUmpNotRequired",
                                        "AppTrackingHasRequestedAuthorization",
                                        "NotificationHasRequestedPermission",
                                        "ScheduleLocalNotificationInfo",
                                        "AndroidNotificationsIdLookup",
                                        "HasTriedLogin",
                                        "WasLoggedInLastSession",
                                        "CloudSaveLastUploadTime",
                                        "SFX On",
                                        "Music On",
                                        "Haptics On",
                                        "Battery Saver On",
                                        "HapticManagerHapticEnabled",
                                        "OwnedProducts",
                                        "UnfinishedPayments",
                                        "SavedVUZAccessTokenInfo",
                                        "SavedVUZGamerTag",
                                        "SavedVUZGamerTagId",
                                        "initialNativeAppInstallChecks",
                                        "RemoteValuesOfWeeks",
                                        "RemoteConfigLastEnvironmentWasDev",
                                        "RemoteConfigManagerFetchAgainOnSuccessfulFetch",
                                        "OneTimeUserPropertiesSet",
                                        "SetInitialUserProperties",
                                        "PropertiesDaysSinceFirstPlay",
                                        "SampledEventProbabilityValues",
                                        "SavedAttributionManagerHasSentAttributionkfopeakfpoae",
                                        "CurrentFacebookMMPAdRevenue",
                                        "FacebookEventContentId",
                                        "bonusSatoshiClaimed",
                                        "saveEarnHubOfferLocalData",
                                        "earnHubSandboxV3Offers",
                                        "earningsHub_seenHub",
                                        "earningsHub_v3_newOffers"};
  std::set<std::string> found;
  for (const engine::Type* type : engine::TypeRegistry::All()) {
    for (const engine::Field& field : type->ownFields) {
      const auto* attribute = field.marks.Find<ManagedSaveValueAttribute>();
      // Each field with a listed key is checked, so where several share it, one mark doesn't cover
      // the rest.
      if (!attribute || !phonesOwn.contains(attribute->saveKey)) continue;
      found.insert(attribute->saveKey);
      EXPECT_TRUE(field.marks.Find<Zorv::CloudSave::ExcludeSaveValueFromCloudAttribute>()) << attribute->saveKey;
    }
  }
  // Catches a list that has gone stale: a key renamed or removed in the game is missing from
  // found, and would otherwise pass unchecked.
  EXPECT_EQ(found, phonesOwn);
}

}  // namespace
}  // namespace app
