// The reports of a challenge's start and end.
#pragma once

#include <string>
#include <vector>

#include "game/analytics/analytics_event.h"

namespace Gameplay::Challenges {

// Holds what both reports share. They go out under one event name and are told apart by
// ChallengeStep(), which the base calls while it builds the parameters.
class AnalyticsEventChallengeProgression : public Zorv::Analytics::AnalyticsEvent {
 public:
  AnalyticsEventChallengeProgression(std::string stage, std::string difficulty, std::vector<std::string> boosts)
      : stage(std::move(stage)), difficulty(std::move(difficulty)), boosts(std::move(boosts)) {}

  std::string EventName() const override { return "progression"; }

 protected:
  // Pure, so that only a class that names its step can be reported.
  virtual std::string ChallengeStep() const = 0;
  Zorv::Analytics::EventParameters GetFormattedParameters() const override;

 private:
  std::string stage;
  std::string difficulty;
  std::vector<std::string> boosts;
};

// Differs from the base in its step alone, so the inherited constructor is enough.
class AnalyticsEventChallengeProgressionStart : public AnalyticsEventChallengeProgression {
 public:
  using AnalyticsEventChallengeProgression::AnalyticsEventChallengeProgression;

 private:
  std::string ChallengeStep() const override { return "challenge_start"; }
};

class AnalyticsEventChallengeProgressionEnd : public AnalyticsEventChallengeProgression {
 public:
  // The strings and the boosts are moved on to the base, which owns them; only the result is kept
  // here.
  AnalyticsEventChallengeProgressionEnd(std::string stage, std::string difficulty, std::vector<std::string> boosts,
                                        int score, bool didComplete)
      : AnalyticsEventChallengeProgression(std::move(stage), std::move(difficulty), std::move(boosts)),
        score(score),
        didComplete(didComplete) {}

 private:
  std::string ChallengeStep() const override { return "challenge_end"; }
  // Extends the base's list, so a parameter added there reaches both events.
  Zorv::Analytics::EventParameters GetFormattedParameters() const override;

  int score;  // The stars.
  bool didComplete;
};

}  // namespace Gameplay::Challenges
