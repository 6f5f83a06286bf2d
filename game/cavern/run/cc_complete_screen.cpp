/*
 * Runs the two halves of the screen at the end of a run: the offer to refuel, and the tally of
 * what was found. Both share one sequence player, and what it is playing decides whether ending
 * the run is still possible. The tally reads the handlers of the run, so it has to start before
 * they forget their counts. It counts up line by line and also tells how the run's experience
 * moves the player along the reward ladder.
 */
#include "game/cavern/run/cc_complete_screen.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/animation/clip_player.h"
#include "engine/animation/particles.h"
#include "engine/animation/sequence.h"
#include "engine/animation/sequence_player.h"
#include "engine/scene/object.h"
#include "engine/text/values.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/cavern/cc_event_data_accessor.h"
#include "game/cavern/cc_reward_ladder_controller.h"
#include "game/cavern/run/cc_collected_handlers.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/localisation/labels/localization_handler_text.h"
#include "game/sats/wallet/enable_sats_system_manager.h"
#include "game/ui/audio/audio_manager.h"
#include "loc_ids/event_crystal_cavern.h"

namespace Events::CrystalCavern {

using namespace engine;
using Gameplay::Economy::CurrencyType;
using Gameplay::Economy::CurrencyWallet;
using LocIds = LocIdsEventCrystalCavern;

// Five lines take about 2.25 seconds in all.
constexpr float kSecondsALine = 0.45f;
// Applied four times for five lines, it comes to about 2.0, so the last sound is nearly an octave
// above the first.
constexpr float kNextPitch = 1.189f;  // Three semitones.

void CCCompleteScreen::WhenCreated() {
  UiScreen::WhenCreated();
  continueButton->Setup(CCEventDataAccessor::FuelHCCost(), {this, &CCCompleteScreen::PlayContinueTransition},
                        {"crystal_caverns_continue"});
}

// Sets everything back to the offer, because after a refuel the screen can be shown again in the
// same run, and the tally changes the title and swaps the two halves.
void CCCompleteScreen::OnDisplay() {
  title->AssignText(LocIds::CaverneventCompleteTitle);
  refuelOfferScreen->SetActive(true);
  rackupScreen->SetActive(false);
  director->Play(refuelIn);
  Gameplay::Economy::CurrencyDependentButton::HoldBackUntilRead();
}

void CCCompleteScreen::PlayContinueTransition() { director->Play(refuelContinue); }

// Both checks are needed: a continue sequence that has finished, or another one that is playing,
// doesn't block the end of the run.
void CCCompleteScreen::EndRunPressed() {
  // Whoever has just paid for a full tank goes on.
  if (director->IsPlaying() && director->Sequence() == refuelContinue) return;
  director->Play(refuelRackupTransition);
  onPressedEndRun.Raise();
}

void CCCompleteScreen::ShowRackup() {
  rackupScreen->SetActive(true);
  refuelOfferScreen->SetActive(false);
  StartRoutine(CountUp());
}

Routine CCCompleteScreen::CountUp() {
  // Whoever may have no sats by now gets gems for them.
  const int found = satsCollectedHandler->CollectedSats();
  const int sats = Game::Vuz::EnableSatsSystemManager::IsSatsSystemEnabled() ? found : 0;
  // The totals are fixed here, so later changes to the handlers don't alter a count in progress.
  // With 5 gems and 30 sats found, the gem line shows 5 + 30 - 30 = 5 when sats are enabled, and 5
  // + 30 - 0 = 35 when they aren't.
  const std::vector<std::pair<Ref<Label>, double>> lines = {
      {escCollectedLabel, rocksCollectedHandler->GetTotalRockScValue()},
      {expCollectedLabel, rocksCollectedHandler->GetTotalRockXpValue()},
      {hcCollectedLabel, hcCollectedHandler->CollectedHc() + found - sats},
      {satsCollectedLabel, sats},
      {geodesCollectedLabel, geodesCollectedHandler->GeodesCollected()}};
  const bool any = std::ranges::any_of(lines, [](const auto& line) { return line.second > 0; });
  // The label's parent is the whole row, so an empty line vanishes together with whatever else is
  // in it.
  for (const auto& [label, total] : lines) label->Owner().Parent()->SetActive(total > 0);
  nothingFound->SetActive(!any);
  if (any) title->AssignText(LocIds::CaverneventCompleteHaul);
  TellWayToPrize();
  float pitch = 1;
  for (const auto& [label, total] : lines) {
    // The exchange passes the current pitch and stores the next. It sits behind the check, so
    // skipped lines don't raise the pitch: the lines shown get 1, 1.189, about 1.414 and so on.
    if (total > 0) co_await CountLine(label, total, std::exchange(pitch, pitch * kNextPitch));
  }
  if (any) cheer->Play();
}

Routine CCCompleteScreen::CountLine(Ref<Label> line, double total, float pitch) {
  using Game::Audio::AudioManager;
  line->SetText("0");
  line->Owner().Parent()->Require<ClipPlayer>().Play();
  AudioManager::Instance()->Play("RockBreak", AudioManager::DefaultPosition(), 1, pitch);
  for (float time = 0; time < kSecondsALine; time += Time::UnscaledDelta()) {
    // Rounded down to whole numbers on the way: a total of 90 reads 45 at half time.
    line->SetText(ToText(std::floor(total * time / kSecondsALine)));
    co_await NextFrame{};
  }
  // The loop ends without showing the full amount, so it is set here, and without rounding down.
  line->SetText(ToText(total));
}

void CCCompleteScreen::TellWayToPrize() const {
  using Ladder = CCRewardLadderController;
  const auto tiers = Ladder::GetRewards(Data::DataEventType::MajorEvent);
  // The wallet doesn't hold this run's experience yet, so it is added on the next line.
  const double before = CurrencyWallet::GetWalletInstance(CurrencyType::EventXp)->CurrentAmount();
  const double after = before + rocksCollectedHandler->GetTotalRockXpValue();
  int reached = 0;
  // Counts tiers above the old amount and up to the new one. Going from 80 to 130 with tiers at
  // 50, 100, 130 and 200 reaches two. With tiers at 50 and 200 only, none is reached and the words
  // name the missing 70.
  for (const auto& tier : tiers) reached += tier.taskPointTotal > before && tier.taskPointTotal <= after;
  // Takes the first match in list order, which is the nearest tier only as long as the list
  // ascends.
  const auto next = std::ranges::find_if(tiers, [&](const auto& tier) { return tier.taskPointTotal > after; });
  // Hidden when no tier was reached and none is left above.
  ladderWords->Owner().SetActive(reached > 0 || next != tiers.end());
  if (reached > 0) return ladderWords->AssignText(LocIds::CaverneventCompletePrizes, {reached});
  if (next != tiers.end()) ladderWords->AssignText(LocIds::CaverneventCompleteNext, {next->taskPointTotal - after});
}

// PlayContinueTransition isn't listed as an operation, because the continue button already
// received it in WhenCreated().
void CCCompleteScreen::Describe(TypeOf<CCCompleteScreen>& type) {
  type.Base<UiScreen>()
      .Field("refuelOfferScreen", &CCCompleteScreen::refuelOfferScreen)
      .Field("rackupScreen", &CCCompleteScreen::rackupScreen)
      .Field("director", &CCCompleteScreen::director)
      .Field("refuelIn", &CCCompleteScreen::refuelIn)
      .Field("refuelRackupTransition", &CCCompleteScreen::refuelRackupTransition)
      .Field("refuelContinue", &CCCompleteScreen::refuelContinue)
      .Field("rocksCollectedHandler", &CCCompleteScreen::rocksCollectedHandler)
      .Field("hcCollectedHandler", &CCCompleteScreen::hcCollectedHandler)
      .Field("satsCollectedHandler", &CCCompleteScreen::satsCollectedHandler)
      .Field("geodesCollectedHandler", &CCCompleteScreen::geodesCollectedHandler)
      .Field("continueButton", &CCCompleteScreen::continueButton)
      .Field("title", &CCCompleteScreen::title)
      .Field("nothingFound", &CCCompleteScreen::nothingFound)
      .Field("ladderWords", &CCCompleteScreen::ladderWords)
      .Field("cheer", &CCCompleteScreen::cheer)
      .Field("escCollectedLabel", &CCCompleteScreen::escCollectedLabel)
      .Field("expCollectedLabel", &CCCompleteScreen::expCollectedLabel)
      .Field("hcCollectedLabel", &CCCompleteScreen::hcCollectedLabel)
      .Field("satsCollectedLabel", &CCCompleteScreen::satsCollectedLabel)
      .Field("geodesCollectedLabel", &CCCompleteScreen::geodesCollectedLabel)
      .Operation("ContinuePressed", &CCCompleteScreen::ContinuePressed)
      .Operation("PressedQuit", &CCCompleteScreen::PressedQuit)
      .Operation("EndRunPressed", &CCCompleteScreen::EndRunPressed)
      .Operation("ShowRackup", &CCCompleteScreen::ShowRackup);
}
static const Registered<CCCompleteScreen> registered;

}  // namespace Events::CrystalCavern
