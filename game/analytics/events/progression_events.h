// The reports of a player's progress: upgrades, packs and steps of a tutorial.
#pragma once

#include <string>

#include "game/analytics/analytics_event.h"

// Those of one generator on one stage merge, and tell the latest level.
class AnalyticsEventProgressionGeneratorUpgrade : public Zorv::Analytics::AnalyticsEvent {
 public:
  static constexpr const char* UpgradeDescription = "generator_upgrade";

  // The score is the level after the upgrade.
  AnalyticsEventProgressionGeneratorUpgrade(int currentStage, int itemId, int score)
      : currentStage(currentStage), itemId(itemId), score(score) {}

  std::string EventName() const override { return "progression"; }
  bool MatchesInBatch(const AnalyticsEvent& other) const override;

 private:
  Zorv::Analytics::EventParameters GetFormattedParameters() const override;
  void OnAddToBatch(const AnalyticsEvent& merged) override;

  int currentStage;
  int itemId;
  int score;
};

// Those of one stage merge, and tell the latest upgrade.
class AnalyticsEventProgressionGlobalUpgrade : public Zorv::Analytics::AnalyticsEvent {
 public:
  static constexpr const char* UpgradeDescription = "global_upgrade";

  AnalyticsEventProgressionGlobalUpgrade(int currentStage, int upgradeIndex)
      : currentStage(currentStage), upgradeIndex(upgradeIndex) {}

  std::string EventName() const override { return "progression"; }
  bool MatchesInBatch(const AnalyticsEvent& other) const override;

 private:
  Zorv::Analytics::EventParameters GetFormattedParameters() const override;
  void OnAddToBatch(const AnalyticsEvent& merged) override;

  int currentStage;
  int upgradeIndex;
};

// Those of one upgrade merge, and tell the first level.
class AnalyticsEventProgressionDiggerUpgrade : public Zorv::Analytics::AnalyticsEvent {
 public:
  static constexpr const char* UpgradeDescription = "digger_upgrade";

  AnalyticsEventProgressionDiggerUpgrade(std::string upgradeId, int upgradeLevel)
      : upgradeId(std::move(upgradeId)), upgradeLevel(upgradeLevel) {}

  std::string EventName() const override { return "progression"; }
  bool MatchesInBatch(const AnalyticsEvent& other) const override;

 private:
  Zorv::Analytics::EventParameters GetFormattedParameters() const override;

  std::string upgradeId;
  int upgradeLevel;
};

class AnalyticsEventPackOpen : public Zorv::Analytics::AnalyticsEvent {
 public:
  explicit AnalyticsEventPackOpen(std::string packId) : packId(std::move(packId)) {}

  std::string EventName() const override { return "pack_open"; }

 private:
  Zorv::Analytics::EventParameters GetFormattedParameters() const override;

  std::string packId;
};

namespace Zorv::Analytics {

// For tutorials with flows and states. The game's own sends a custom event of this name with "step" alone.
class AnalyticsEventTutorialStep : public AnalyticsEvent {
 public:
  AnalyticsEventTutorialStep(std::string flow, std::string step, std::string step1, std::string state)
      : Flow(std::move(flow)), Step(std::move(step)), Step1(std::move(step1)), State(std::move(state)) {}

  std::string EventName() const override { return "tutorial_step"; }

  std::string Flow;
  std::string Step;
  std::string Step1;
  std::string State;

 private:
  EventParameters GetFormattedParameters() const override;
};

}  // namespace Zorv::Analytics
