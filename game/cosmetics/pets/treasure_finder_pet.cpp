// A pet that digs up treasures, so many of each kind a day.
#include "engine/animation/particles.h"
#include "engine/navigation/navigation.h"
#include "engine/text/format.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/cosmetics/pets/pet_behaviour.h"
#include "game/cosmetics/pets/pet_tables.h"
#include "game/cosmetics/pets/pet_treasure_behaviour.h"
#include "game/data/store/data_accessor.h"
#include "game/data/store/rows_of.h"
#include "game/sats/claims/sats_claim.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/save/saved.h"
#include "game/save/timers/saved_end.h"
#include "ids/data_ids_cosmetic_buff_id.h"

namespace Gameplay::Pets {

namespace {

using Castle::CastleReward;
using Castle::CastleRewardType;
using engine::Ref;
using engine::Routine;
using engine::Time;
using namespace Zorv::Save;

using DailyCounts = Zorv::Serialization::SerializableDictionary<CastleRewardType, int>;
using SaveValueDictionaryCastleRewardTypeInt = SaveValueOf<DailyCounts>;

constexpr engine::AnimatorId kSearching("Searching");
constexpr double kSecondsOfSearch = 3;
constexpr float kReachOfFloor = 2;
constexpr engine::AreaMask kOrdinaryFloor = 1;

const DataAssetPetTreasureDropRates& DropRates() {
  return *Zorv::Data::DataAccessor::GetData<DataAssetPetTreasureDropRates>();
}

// The saved values are created with this object as their variant, so petVariantId decides which
// counts and which day belong to the pet. It must be set before WhenStarted.
class TreasureFinderPetBehaviour : public PetBehaviour, public ISaveValueVariant {
 public:
  std::string SaveValueVariant() const override { return petVariantId; }

  static void Describe(engine::TypeOf<TreasureFinderPetBehaviour>& type) {
    using Self = TreasureFinderPetBehaviour;
    type.Base<PetBehaviour>()
        .Implements<ISaveValueVariant>()
        .Field("treasureTemplate", &Self::treasureTemplate)
        .Field("treasureAnchor", &Self::treasureAnchor)
        .Field("searchingParticles", &Self::searchingParticles)
        .Field("petVariantId", &Self::petVariantId);
  }

 private:
  void WhenStarted() override {
    PetBehaviour::WhenStarted();
    savedDailyTreasureCounts =
        SaveValue::CreateInstanceVariant<SaveValueDictionaryCastleRewardTypeInt>("DailySatsFound", *this);
    lastLogin = SaveValue::CreateInstanceVariant<SaveValueDateTime>("PreviousLoginDate", *this);
    const engine::DateTime now = Time::TrustedUtcNow();
    // Compares calendar days, not 24 hours: a start at 23:00 followed by one at 01:00 is a new
    // day, while 08:00 and 23:00 of one day keep the counts. With no saved date at all, the day
    // begins here.
    if (lastLogin->Value() && now.Date() <= Zorv::Timing::SavedStart(*lastLogin, now).Date()) return;
    // OnClaim writes this date into its note. It stays that of the last reset even when the player
    // taps after midnight, so the note and the counts speak of the same day.
    lastLogin->SetValue(Zorv::Serialization::SerializableDateTime(now));
    for (const DataPetTreasureDropRate& row : DropRates().Data()) Counts().SetItem(row.CastleRewardType, 0);
  }
  void WhenDestroyed() override {
    if (treasureObject) treasureObject->Owner().Destroy();
  }

  void EachFrame() override {
    PetBehaviour::EachFrame();
    // abilityActive covers more than the search: it stays set until the treasure is tapped. Until
    // then no rest is counted, no second treasure is sought and LeaveIfReplaced is not asked.
    if (abilityActive || LeaveIfReplaced()) return;
    cooldownTimer += Time::Delta();
    if (Rest() >= cooldownTimer) return;
    cooldownTimer = 0;
    StartRoutine(SearchForItem());
  }

  double ReadRest() const override { return RestByOwnersBuff(::Data::DataIdsCosmeticBuffID::BuffPetFinder); }

  // It goes on waiting for the player's tap when the routine is over.
  Routine SearchForItem() {
    abilityActive = true;
    Movement().StopMovement();
    ShowSearching(true);
    co_await engine::Seconds{kSecondsOfSearch};
    // With a treasure, OnClaim ends the ability later. With none there will be no tap, so it must
    // end here or the pet would never search again.
    if (const auto found = DrawReward()) {
      LayDown(*found);
    } else {
      abilityActive = false;
    }
    ShowSearching(false);
    Movement().RestartIdle();
  }

  void ShowSearching(bool isSearching) const {
    if (animator) animator->SetBool(kSearching, isSearching);
    for (const auto& particles : searchingParticles) isSearching ? particles->Play() : particles->Stop();
  }

  // Coins in place of what there was enough of today, and of sats for who may earn none.
  std::optional<CastleReward> DrawReward() {
    const CastleReward drawn = DropRates().GenerateRandomReward();
    const CastleRewardType type = drawn.RewardType();
    // No cap in the table becomes -1, which the test below reads as unlimited. With a cap of 2,
    // counts of 0 and 1 let the reward through and 2 turns it into the substitute; a cap of 0
    // refuses from the first.
    const int cap = DropRates().TryGetCapForType(type).value_or(-1);
    const int* found = Counts().TryGetValue(type);
    const bool isCapped = cap >= 0 && found && *found >= cap;
    const bool isRefused = type == CastleRewardType::reward_sats && !Game::Vuz::VuzManager::CanEarnSats();
    // The substitute is not tested against a cap of its own. If the table has none, the result is
    // empty and SearchForItem goes back to resting.
    return isCapped || isRefused ? DropRates().TryGetRewardForType(CastleRewardType::reward_sc) : drawn;
  }

  void LayDown(const CastleReward& found) {
    if (!treasureObject) treasureObject = treasureTemplate->Copy().Require<PetTreasureBehaviour>();
    const engine::Vec3 place = treasureAnchor->Position();
    // Looks for ordinary floor within 2 units of the anchor, so that the treasure does not end up
    // inside furniture or a wall; if there is none so near, the anchor's own place has to do.
    treasureObject->Owner().SetPosition(
        engine::Navigation::NearestFloorPoint(place, kReachOfFloor, kOrdinaryFloor).value_or(place));
    treasureObject->Setup(found, {this, &TreasureFinderPetBehaviour::OnClaim});
  }

  // A second phone, or a date that was wrong, may begin the same day anew.
  void OnClaim(CastleReward& found) {
    abilityActive = false;
    const int* before = Counts().TryGetValue(found.RewardType());
    // Counted at the tap and not at the draw, so a treasure that is left lying uses up nothing of
    // the day. The old number is read through the pointer before SetItem touches the dictionary.
    const int count = (before ? *before : 0) + 1;
    Counts().SetItem(found.RewardType(), count);
    savedDailyTreasureCounts->Save();  // The pet may be taken off, and put on again, before the next commit.
    // The text is made of variant, day and running number, so it is the same again when a day is
    // counted anew: the first find after such a reset ends in 1 as before, and can be recognised
    // as already claimed.
    Game::Vuz::NoteClaim(
        found, "pet",
        engine::FormatInvariant("{0} {1} {2}", petVariantId, lastLogin->DateTime().ToString("yyyy-MM-dd"), count));
  }

  DailyCounts& Counts() { return savedDailyTreasureCounts->Value(); }

  Ref<engine::Object> treasureTemplate;  // Its root is off.
  Ref<engine::Object> treasureAnchor;
  std::vector<Ref<engine::Particles>> searchingParticles;
  std::string petVariantId;  // Pets of one id share their counts.

  Saved<SaveValueDictionaryCastleRewardTypeInt> savedDailyTreasureCounts;
  Saved<SaveValueDateTime> lastLogin;
  Ref<PetTreasureBehaviour> treasureObject;
  float cooldownTimer = 0;
  bool abilityActive = false;
};
const engine::Registered<TreasureFinderPetBehaviour> treasureFinderPetBehaviour;

}  // namespace

}  // namespace Gameplay::Pets
