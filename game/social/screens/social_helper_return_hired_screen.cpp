/*
 * Turns the time a player was away into gems from imagined hires, and lets him claim them from a
 * list. A reported absence goes through HandleTimeAway and HiresWithin into a saved sum.
 * RequestDisplay splits that sum over slots, and each claim pays its share out and takes it off
 * the sum again. What is unclaimed therefore stays in the save, while the seconds already paid for
 * are held only in memory.
 */
#include "game/social/screens/social_helper_return_hired_screen.h"

#include <algorithm>
#include <cmath>

#include "engine/loop/hooks.h"
#include "engine/random/random.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/data/store/data_accessor.h"
#include "game/floor/offline_earnings/offline_earnings_processor.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/localisation/localization_manager.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/rewards/effects/reward_effects.h"
#include "game/save/saved.h"
#include "game/social/helpers/social_helper_manager.h"
#include "game/social/helpers/social_helper_tables.h"
#include "game/social/names/social_data_accessor.h"
#include "game/ui/audio/audio_manager.h"
#include "game/ui/hud/dialog_turns.h"
#include "loc_ids/social_helper.h"

namespace Game::Social {

using Gameplay::Castle::CastleRewardManager;
using Gameplay::Castle::CastleRewardType;
using Gameplay::Economy::OfflineEarningsProcessor;
using Zorv::Localization::LocalizationManager;

namespace {

// Now and then there is one more than the time away explains.
constexpr float kChanceOfOneMore = 0.1f;
// Must be exceeded: 600 seconds don't qualify, 601 do.
constexpr int kSecondsForOneMore = 600;
// So many full lists have piled up when the screen asks for a turn: the player never looks at what waits, and who comes
// three times a day hears of it twice a week.
constexpr int kListsWorthATurn = 7;

Zorv::Save::StaticSaved<SocialHelperReturnHiredScreen, Zorv::Save::SaveValueInt> savePay("Hired While Away Pay");
// Of the time away, what has been paid for. Static, as that is: the next stage must not count it again.
constinit engine::Static<int> secondsCounted;
// The count outlives the screen, so it is set back here when a game starts or is reset.
const engine::StartupHook hook([] {
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction() += [] { *secondsCounted = 0; };
});

const DataSocialHelperReturnHiredConfig& Config() {
  return Zorv::Data::DataAccessor::GetData<DataAssetSocialHelperReturnHiredConfig>("").Data();
}

}  // namespace

void SocialHelperReturnHiredSlot::Setup(const std::string& playerName, int reward, engine::Action<> claimedAction) {
  cachedReward = reward;
  playerLabel->SetText(LocalizationManager::GetText(LocIdsSocialHelper::SochelperWelcomebackscreenLabel01,
                                                    LocalizationManager::GetStringReplaceFormatter(playerName)));
  rewardText->SetText("<sprite=1>" + std::to_string(reward));
  onClaimed = std::move(claimedAction);
}

void SocialHelperReturnHiredSlot::Claim() {
  // Named so that it lives through the Reward call below; an unnamed temporary would be gone
  // before it.
  const Gameplay::Castle::RewardsFlyFrom here(rewardText->Owner().Position());
  // Set to 0 as it is read, so the same amount isn't paid out twice.
  const auto reward = static_cast<float>(std::exchange(cachedReward, 0));
  CastleRewardManager::Instance()->Reward({CastleRewardType::reward_hc, reward}, {"social_helper", "hired_reward"});
  Audio::AudioManager::Instance()->Play("GemCollect");
  Owner().SetActive(false);
  // Comes last: it takes the share off the saved sum and puts the slot into the pool, where slots
  // are expected to be switched off.
  onClaimed();
}

void SocialHelperReturnHiredScreen::WhenStarted() {
  UiScreen::WhenStarted();
  OfflineEarningsProcessor::OnNotifyTimeAway() += {this, &SocialHelperReturnHiredScreen::HandleTimeAway};
  OfflineEarningsProcessor::OnFinalPostCloseActionCompleted() +=
      {this, &SocialHelperReturnHiredScreen::ClearDisplayedFlag};
  // Writes the same value back for what SetPay does besides: it tells the scene whether pay waits
  // and asks for a turn if enough has piled up.
  SetPay(savePay->Value());
  // The absence may have been reported before this screen subscribed. If it is reported again,
  // secondsCounted keeps it from being paid twice.
  if (OfflineEarningsProcessor::CachedTimeAway() > 0) HandleTimeAway(OfflineEarningsProcessor::CachedTimeAway());
}

void SocialHelperReturnHiredScreen::ClearDisplayedFlag() { *secondsCounted = 0; }

// The seconds given are the whole absence, not what was added since the last report. After 3600
// were counted, a report of 5400 pays for 1800.
void SocialHelperReturnHiredScreen::HandleTimeAway(int secondsAway) {
  const int newSeconds = secondsAway - *secondsCounted;
  if (!SocialHelperManager::CanDisplayHiredScreen() || newSeconds < 1) return;
  const int hires = HiresWithin(newSeconds);
  // Returns before the seconds are counted, so a stretch too short for a hire isn't lost: 300
  // seconds without one are part of the 900 reported later.
  if (hires <= 0) return;
  *secondsCounted = secondsAway;
  SetPay(savePay->Value() + hires * Config().gemsPerHire);
}

void SocialHelperReturnHiredScreen::SetPay(int gems) {
  savePay->SetValue(gems);
  onSetPayWaits.Raise(gems > 0);
  // With 5 hires to a full list and 2 gems each, this asks for a turn from 70 gems on.
  if (gems >= kListsWorthATurn * Config().maxPerPeriod * Config().gemsPerHire) AskForTurn();
}

void SocialHelperReturnHiredScreen::AskForTurn() {
  // One request at a time, however often the sum changes meanwhile. The flag is cleared when the
  // turn comes, so later pay can ask again.
  if (std::exchange(isWaitingForTurn, true)) return;
  const auto open = [this] {
    isWaitingForTurn = false;
    RequestDisplay();
  };
  UI::DialogTurns::Ask({this, open}, UI::Weight::Reward);
}

// The share of the longest period goes through a curve and is scaled to the maximum. With 8 hours
// and at most 5 hires, 4 hours give a share of 0.5; if the curve returns 0.5 too, 2.5 rounds to
// the even 2, and luck may make it 3. A full count gets no extra one.
int SocialHelperReturnHiredScreen::HiresWithin(int secondsAway) const {
  const float share = engine::Clamp01(static_cast<float>(secondsAway) / (Config().periodMaxHours * 3600));
  const int most = Config().maxPerPeriod;
  const int hires = static_cast<int>(std::nearbyint(hireCountDistribution.Evaluate(share) * static_cast<float>(most)));
  if (hires >= most) return hires;
  const float luck = engine::Random::Value();
  return hires + (secondsAway > kSecondsForOneMore && luck < kChanceOfOneMore ? 1 : 0);
}

// The list stays as long as after one night: from then on each of them pays for more.
void SocialHelperReturnHiredScreen::RequestDisplay() {
  const int pay = savePay->Value();
  if (pay <= 0 || IsDisplaying()) return;
  // The inner limits of 1 prevent a division by zero and keep the upper bound of the clamp from
  // falling below the lower.
  const int payers = std::clamp(pay / std::max(Config().gemsPerHire, 1), 1, std::max(Config().maxPerPeriod, 1));
  for (int i = 0; i < payers; ++i) {
    // The remainder goes to the first slots, one gem each, so the shares add up to exactly the
    // sum. With 23 gems and 5 payers they are 5, 5, 5, 4 and 4.
    const int share = pay / payers + (i < pay % payers ? 1 : 0);
    SocialHelperReturnHiredSlot& slot = GetNewSlot();
    // The share is copied and the slot is held by reference; it stays valid, as claimed slots are
    // pooled and not destroyed.
    const auto onClaimed = [this, &slot, share] {
      SetPay(savePay->Value() - share);
      Remove(slot);
    };
    slot.Setup(SocialDataAccessor::GenerateName(), share, {this, onClaimed});
    activeSlots.emplace_back(slot);
  }
  Display(false);
}

// Pooled slots were switched off when claimed and must be switched on again. The template is
// copied only when the pool is empty.
SocialHelperReturnHiredSlot& SocialHelperReturnHiredScreen::GetNewSlot() {
  if (slotPool.empty()) return slotTemplate->Owner().Copy(slotHolder.Get()).Require<SocialHelperReturnHiredSlot>();
  SocialHelperReturnHiredSlot& slot = *slotPool.front();
  slotPool.pop_front();
  slot.Owner().SetActive(true);
  return slot;
}

void SocialHelperReturnHiredScreen::Remove(SocialHelperReturnHiredSlot& slot) {
  std::erase(activeSlots, &slot);
  slotPool.emplace_back(slot);
  // The last claim closes the screen.
  if (activeSlots.empty() && IsDisplaying()) Hide(false);
}

void SocialHelperReturnHiredScreen::ClaimAll() {
  // Goes through a copy, because each claim removes its slot from activeSlots and would invalidate
  // a loop over the list itself.
  for (const auto& slot : std::vector(activeSlots)) slot->Claim();
}

// Claim is offered to the scene for a single slot; ClaimAll goes through the same method, so both
// pay and clean up alike.
void SocialHelperReturnHiredSlot::Describe(engine::TypeOf<SocialHelperReturnHiredSlot>& type) {
  type.Base<engine::Component>()
      .Field("rewardText", &SocialHelperReturnHiredSlot::rewardText)
      .Field("playerLabel", &SocialHelperReturnHiredSlot::playerLabel)
      .Operation("Claim", &SocialHelperReturnHiredSlot::Claim);
}
static const engine::Registered<SocialHelperReturnHiredSlot> registeredSlot;

void SocialHelperReturnHiredScreen::Describe(engine::TypeOf<SocialHelperReturnHiredScreen>& type) {
  type.Base<UiScreen>()
      .Field("hireCountDistribution", &SocialHelperReturnHiredScreen::hireCountDistribution)
      .Field("slotTemplate", &SocialHelperReturnHiredScreen::slotTemplate)
      .Field("slotHolder", &SocialHelperReturnHiredScreen::slotHolder)
      .Field("onSetPayWaits", &SocialHelperReturnHiredScreen::onSetPayWaits)
      .Operation("RequestDisplay", &SocialHelperReturnHiredScreen::RequestDisplay)
      .Operation("ClaimAll", &SocialHelperReturnHiredScreen::ClaimAll);
}
static const engine::Registered<SocialHelperReturnHiredScreen> registeredScreen;

}  // namespace Game::Social
