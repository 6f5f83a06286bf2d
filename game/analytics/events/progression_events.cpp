/*
 * Turns upgrades, opened packs and tutorial steps into parameters, and settles which upgrades
 * merge in a batch. The three upgrade classes share one event name and differ in the value of
 * "progression". MatchesInBatch compares what identifies an upgrade, and OnAddToBatch then copies
 * the newer value into the event that is held.
 */
#include "game/analytics/events/progression_events.h"

using Zorv::Analytics::EventParameters;

EventParameters AnalyticsEventProgressionGeneratorUpgrade::GetFormattedParameters() const {
  return {
      {"progression", UpgradeDescription}, {"progression1", currentStage}, {"progression2", itemId}, {"score", score}};
}

bool AnalyticsEventProgressionGeneratorUpgrade::MatchesInBatch(const AnalyticsEvent& other) const {
  // The cast is unchecked, so the other event must be of this very class; an equal event name is
  // not enough.
  const auto& held = static_cast<const AnalyticsEventProgressionGeneratorUpgrade&>(other);
  return currentStage == held.currentStage && itemId == held.itemId;
}

void AnalyticsEventProgressionGeneratorUpgrade::OnAddToBatch(const AnalyticsEvent& merged) {
  // Replaces and does not add, since the score is a level: 4, 5 and 6 merge into 6.
  score = static_cast<const AnalyticsEventProgressionGeneratorUpgrade&>(merged).score;
}

EventParameters AnalyticsEventProgressionGlobalUpgrade::GetFormattedParameters() const {
  return {{"progression", UpgradeDescription}, {"progression1", currentStage}, {"progression2", upgradeIndex}};
}

bool AnalyticsEventProgressionGlobalUpgrade::MatchesInBatch(const AnalyticsEvent& other) const {
  // The index is left out, so different upgrades on one stage merge too.
  return currentStage == static_cast<const AnalyticsEventProgressionGlobalUpgrade&>(other).currentStage;
}

void AnalyticsEventProgressionGlobalUpgrade::OnAddToBatch(const AnalyticsEvent& merged) {
  upgradeIndex = static_cast<const AnalyticsEventProgressionGlobalUpgrade&>(merged).upgradeIndex;
}

EventParameters AnalyticsEventProgressionDiggerUpgrade::GetFormattedParameters() const {
  return {{"progression", UpgradeDescription}, {"progression1", upgradeId}, {"progression2", upgradeLevel}};
}

bool AnalyticsEventProgressionDiggerUpgrade::MatchesInBatch(const AnalyticsEvent& other) const {
  // With no OnAddToBatch in this class, levels 3 and 4 of one upgrade go out as 3.
  return upgradeId == static_cast<const AnalyticsEventProgressionDiggerUpgrade&>(other).upgradeId;
}

EventParameters AnalyticsEventPackOpen::GetFormattedParameters() const { return {{"pack_id", packId}}; }

EventParameters Zorv::Analytics::AnalyticsEventTutorialStep::GetFormattedParameters() const {
  return {{"flow", Flow}, {"step", Step}, {"step1", Step1}, {"state", State}};
}
