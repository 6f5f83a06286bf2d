/*
 * Finds the header and the subheader of a global unlock. At startup an instance of every
 * registered handler goes into a shared list; a request searches it for the handler whose id
 * equals the unlock's globalUpgradeID and lets that one build the text. Some handlers look up
 * fixed ids, some pick a wildcard entry by the product's look, and some draw an entry at random
 * and save it under the unlock's name. Those draws need the save value that is set up when the
 * first valid scene has loaded, and they are emptied when a stage completes.
 */
#include "game/economy/upgrades/localization_global_unlocks_manager.h"

#include <algorithm>
#include <limits>
#include <numeric>

#include "engine/loop/hooks.h"
#include "engine/random/random.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/text/string_helper.h"
#include "game/framework/types/assembly_helper.h"
#include "game/localisation/localization_manager.h"
#include "game/save/saved.h"
#include "loc_ids/global_unlocks_menu.h"
#include "loc_ids/loc_wildcard_id.h"

namespace Gameplay::Economy {

using Stage = CurrentLevelPropertiesAccessor;
using Texts = Zorv::Localization::LocalizationManager;
using LocIds = LocIdsGlobalUnlocksMenu;
using Unlock = ::Data::DataStageUnlock;

// A family with one member for each kind of unlock.
class GlobalUnlockLocHandler {
 public:
  explicit GlobalUnlockLocHandler(std::string_view handleUpgradeId) : handleUpgradeId(handleUpgradeId) {}
  virtual ~GlobalUnlockLocHandler() = default;

  // Initialise subscribes both of these for every handler, so they do nothing here; a handler that
  // keeps a save overrides them.
  virtual void Initialize() {}
  virtual void DeleteLocalizations() {}
  bool WillHandleUnlockLocalization(const Unlock& unlock) const { return unlock.globalUpgradeID == handleUpgradeId; }
  // Kinds without a draw answer 0, which can't be told from a draw of the first entry.
  virtual int GetNameIndex(const Unlock&) { return 0; }
  virtual std::string GetLocalizationTextHeader(const Unlock& unlock) = 0;
  virtual std::string GetLocalizationTextSubheader(const Unlock& unlock) = 0;

  // The base needs this overload of its own: a plain function wins over the template, which would
  // otherwise declare the class as its own base.
  static void Describe(engine::TypeOf<GlobalUnlockLocHandler>&) {}
  template <class Handler>
  static void Describe(engine::TypeOf<Handler>& type) {
    type.template Base<GlobalUnlockLocHandler>();
  }

 private:
  // Just a view, so the id passed in must outlive the handler. The string literals used below do.
  std::string_view handleUpgradeId;
};

// Two texts with fixed ids; the second has a place for the unlock's value.
class GlobalUnlockLocHandlerDefault : public GlobalUnlockLocHandler {
 public:
  struct Ids {
    std::string_view header;
    std::string_view subheader;
  };

  // Without affectsAllIds the views stay empty, and an unlock that affects all products makes both
  // getters throw.
  GlobalUnlockLocHandlerDefault(std::string_view upgradeId, Ids ids, Ids affectsAllIds = {})
      : GlobalUnlockLocHandler(upgradeId), ids(ids), affectsAllIds(affectsAllIds) {}

  std::string GetLocalizationTextHeader(const Unlock& unlock) override {
    // Only the chosen branch is evaluated, so absent ids for all products do no harm while the
    // unlock is for a single product.
    return Texts::GetText(unlock.affectsAllProducts ? Required(affectsAllIds.header, "AffectsAllHeaderLocId")
                                                    : LocIdOf(ids.header, unlock));
  }

  std::string GetLocalizationTextSubheader(const Unlock& unlock) override {
    // The value is looked up by the unlock's place in the current stage and not read from the
    // unlock passed in, so the two have to belong together.
    return Texts::GetText(unlock.affectsAllProducts ? Required(affectsAllIds.subheader, "AffectsAllSubheaderLocId")
                                                    : LocIdOf(ids.subheader, unlock),
                          Texts::GetNumberValueFormatter(Stage::GetUnlockReadableValue(unlock.OrderZeroIndexed())));
  }

 private:
  // Lets a subclass turn its id into a final one. The ids for all products don't pass through
  // here, so they must be final from the start.
  virtual std::string LocIdOf(std::string_view id, const Unlock&) const { return std::string(id); }

  static std::string Required(std::string_view locId, const std::string& property) {
    if (!locId.empty()) return std::string(locId);
    throw engine::Error("Loc not found: no override for property " + property +
                        " found, but this unlock affects all products");
  }

  Ids ids;
  Ids affectsAllIds;
};

// Its ids are wildcards with a text for each of the products' looks.
class GlobalUnlockLocHandlerProductIdWildcard : public GlobalUnlockLocHandlerDefault {
 public:
  using GlobalUnlockLocHandlerDefault::GlobalUnlockLocHandlerDefault;

 private:
  std::string LocIdOf(std::string_view wildcard, const Unlock& unlock) const override {
    // The number at the end of the visual id counts from 1 and the wildcard's entries from 0: a
    // look numbered 3 takes entry 2.
    const int visual = Zorv::Helper::StringHelper::GetDigitsFromEnd(Stage::GetProductVisualId(unlock.productID));
    return Texts::GetLocIdForWildcard(wildcard, visual - 1);
  }
};

// Draws a text of a wildcard for each row, none twice while others are left, and remembers the draw.
class GlobalUnlockLocHandlerSavedWildcard : public GlobalUnlockLocHandler, public Zorv::Save::ISaveValueVariant {
  using Bookmarks = Zorv::Save::MultiSaveValueOf<Zorv::Save::SaveValueDictionaryStringInt>;

 public:
  // Two entries with `faces` between them look alike.
  GlobalUnlockLocHandlerSavedWildcard(std::string_view upgradeId, std::string_view wildcard, std::string variant,
                                      int faces)
      : GlobalUnlockLocHandler(upgradeId), wildcard(wildcard), variant(std::move(variant)), faces(faces) {}

  // Every handler of this class saves under the same name, GlobalUnlockLocBookmarks; the variant
  // is what tells their draws apart.
  std::string SaveValueVariant() const override { return variant; }

  // Has to run before a name is asked for or the draws are deleted, as both go through
  // savedLocBookmarks.
  void Initialize() override {
    savedLocBookmarks = Zorv::Save::MultiSaveValue::CreateMultiSaveValueVariant<Bookmarks>(
        *this, Zorv::Save::MultiSaveGroup::GameplayTypeRetryPersist, "GlobalUnlockLocBookmarks");
    savedLocBookmarks->SetUnpopulatedValues({});
  }

  // Once the dictionary is empty, the next request for a name draws again, with all entries free.
  void DeleteLocalizations() override { savedLocBookmarks->SetValue({}); }

  // Reading can write: the first request for an unlock draws its entry and stores it. A stored
  // value out of range is limited in the answer alone: with 10 entries, a saved 12 is read as 9
  // and stays 12 in the save.
  int GetNameIndex(const Unlock& unlock) override {
    auto& locBookmarks = savedLocBookmarks->Value();
    // The right side of an assignment is evaluated first, so DrawEntry runs before the new key
    // exists. Were the key there already, its initial 0 would count as a drawn entry.
    if (!locBookmarks.contains(unlock.name)) locBookmarks[unlock.name] = DrawEntry();
    // A damaged save may name any, and the floor asks for each worker's face.
    return std::clamp(locBookmarks.at(unlock.name), 0, std::max(Texts::GetTotalWildcardEntries(wildcard) - 1, 0));
  }

 protected:
  std::string BookmarkedText(const Unlock& unlock) { return Texts::GetTextForWildcard(wildcard, GetNameIndex(unlock)); }

 private:
  // Prefers an entry whose face is not in use, then one that is merely undrawn, and repeats one
  // only when all are taken.
  int DrawEntry() {
    std::vector<int> candidates(Texts::GetTotalWildcardEntries(wildcard));
    std::iota(candidates.begin(), candidates.end(), 0);
    std::vector<int> strangers = candidates;
    for (const auto& [key, entry] : savedLocBookmarks->Value()) {
      std::erase(candidates, entry);
      // With 8 faces and 20 entries, a drawn 3 removes only 3 from the candidates, but 3, 11 and
      // 19 from the strangers, as all of them leave the remainder 3. The strangers are thus a part
      // of the candidates.
      std::erase_if(strangers, [&](int candidate) { return candidate % faces == entry % faces; });
    }
    if (!strangers.empty()) candidates = std::move(strangers);
    // Reached when every entry is drawn. Without this line, at() would throw on the empty list.
    if (candidates.empty()) return Texts::GetRandomWildcardIndex(wildcard);
    return candidates.at(engine::Random::Range(0, static_cast<int>(candidates.size())));
  }

  std::string_view wildcard;
  std::string variant;
  // Used as a divisor, so it must not be 0.
  int faces;
  Zorv::Save::Saved<Bookmarks> savedLocBookmarks;
};

struct GlobalUnlockLocHandlerCounterAdd : GlobalUnlockLocHandlerDefault {
  GlobalUnlockLocHandlerCounterAdd()
      : GlobalUnlockLocHandlerDefault("counterAdd", {LocIds::CounteraddHeader, LocIds::CounteraddSubheader}) {}
};
// Registering makes the class known to CreateInstancesOf. A handler without such a line isn't in
// the list, and HandlerOf throws for its unlocks.
static const engine::Registered<GlobalUnlockLocHandlerCounterAdd> counterAdd;

struct GlobalUnlockLocHandlerServeSpeed : GlobalUnlockLocHandlerDefault {
  GlobalUnlockLocHandlerServeSpeed()
      : GlobalUnlockLocHandlerDefault("serveSpeed", {LocIds::ServespeedHeader, LocIds::ServespeedSubheader}) {}
};
static const engine::Registered<GlobalUnlockLocHandlerServeSpeed> serveSpeed;

struct GlobalUnlockLocHandlerStaffSpeed : GlobalUnlockLocHandlerDefault {
  GlobalUnlockLocHandlerStaffSpeed()
      : GlobalUnlockLocHandlerDefault("staffSpeed", {LocIds::StaffspeedHeader, LocIds::StaffspeedSubheader}) {}
};
static const engine::Registered<GlobalUnlockLocHandlerStaffSpeed> staffSpeed;

struct GlobalUnlockLocHandlerProductSpeed : GlobalUnlockLocHandlerProductIdWildcard {
  GlobalUnlockLocHandlerProductSpeed()
      : GlobalUnlockLocHandlerProductIdWildcard(
            "productSpeed", {LocWildcardId::ProductspeedHeader, LocWildcardId::ProductspeedSubheader}) {}
};
static const engine::Registered<GlobalUnlockLocHandlerProductSpeed> productSpeed;

// Gives texts for all products as well. Those are plain ids and not wildcards, since no single
// product's look could choose an entry.
struct GlobalUnlockLocHandlerValueBoost : GlobalUnlockLocHandlerProductIdWildcard {
  GlobalUnlockLocHandlerValueBoost()
      : GlobalUnlockLocHandlerProductIdWildcard("valueBoost",
                                                {LocWildcardId::ValueboostHeader, LocWildcardId::ValueboostSubheader},
                                                {LocIds::ValueboostHeaderAll, LocIds::ValueboostSubheaderAll}) {}
};
static const engine::Registered<GlobalUnlockLocHandlerValueBoost> valueBoost;

// With the largest int as the number of faces, the remainder of an entry is the entry itself. No
// two look alike, and the draw merely avoids names already taken.
struct GlobalUnlockLocHandlerCustomerAdd : GlobalUnlockLocHandlerSavedWildcard {
  GlobalUnlockLocHandlerCustomerAdd()
      : GlobalUnlockLocHandlerSavedWildcard("customerAdd", LocWildcardId::CustomeraddHeader, "CustomerAdd",
                                            std::numeric_limits<int>::max()) {}

  std::string GetLocalizationTextHeader(const Unlock& unlock) override { return BookmarkedText(unlock); }
  std::string GetLocalizationTextSubheader(const Unlock&) override {
    return Texts::GetText(LocIds::CustomeraddSubheader);
  }
};
static const engine::Registered<GlobalUnlockLocHandlerCustomerAdd> customerAdd;

struct GlobalUnlockLocHandlerStaffAdd : GlobalUnlockLocHandlerSavedWildcard {
  GlobalUnlockLocHandlerStaffAdd()
      : GlobalUnlockLocHandlerSavedWildcard("staffAdd", LocWildcardId::StaffaddName, "StaffAdd",
                                            LocalizationGlobalUnlocksManager::WorkerFaces) {}

  // The drawn name is put into a fixed sentence, whereas a new customer's header is the drawn text
  // itself.
  std::string GetLocalizationTextHeader(const Unlock& unlock) override {
    return Texts::GetText(LocIds::StaffaddHeader, Texts::GetStringReplaceFormatter(BookmarkedText(unlock)));
  }
  std::string GetLocalizationTextSubheader(const Unlock&) override { return Texts::GetText(LocIds::StaffaddSubheader); }
};
static const engine::Registered<GlobalUnlockLocHandlerStaffAdd> staffAdd;

namespace {

// Owns the handlers. The events below hold bare pointers to them, so they must stay in the list as
// long as those events can be raised.
constinit engine::Static<std::vector<std::shared_ptr<GlobalUnlockLocHandler>>> handlers;

// The first match wins, so a second handler with the same id would not be asked.
GlobalUnlockLocHandler& HandlerOf(const Unlock& unlock) {
  for (const auto& handler : *handlers) {
    if (handler->WillHandleUnlockLocalization(unlock)) return *handler;
  }
  throw engine::Error("An unlock of the kind \"" + unlock.globalUpgradeID + "\" has no texts.");
}

void Initialise() {
  *handlers = Zorv::Helper::AssemblyHelper::CreateInstancesOf<GlobalUnlockLocHandler>();
  for (const auto& handler : *handlers) {
    Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += {handler.get(), &GlobalUnlockLocHandler::Initialize};
    Stages::StageManager::OnStageComplete() += {handler.get(), &GlobalUnlockLocHandler::DeleteLocalizations};
  }
}
const engine::StartupHook hook(&Initialise);

}  // namespace

// Draws an entry if the unlock has none yet, so the floor and the menu agree whichever asks first.
int LocalizationGlobalUnlocksManager::GetNameIndex(int unlockIndex) {
  const Unlock& unlock = Stage::GetUnlockData(unlockIndex);
  return HandlerOf(unlock).GetNameIndex(unlock);
}

std::string LocalizationGlobalUnlocksManager::GetHeaderText(int unlockIndex) {
  return GetHeaderText(Stage::GetUnlockData(unlockIndex));
}

std::string LocalizationGlobalUnlocksManager::GetHeaderText(const Unlock& unlock) {
  return HandlerOf(unlock).GetLocalizationTextHeader(unlock);
}

std::string LocalizationGlobalUnlocksManager::GetSubheaderText(int unlockIndex) {
  return GetSubheaderText(Stage::GetUnlockData(unlockIndex));
}

std::string LocalizationGlobalUnlocksManager::GetSubheaderText(const Unlock& unlock) {
  return HandlerOf(unlock).GetLocalizationTextSubheader(unlock);
}

}  // namespace Gameplay::Economy
