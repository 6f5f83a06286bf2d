/*
 * Builds the parameter lists of the progression events: the base gives the step, stage, difficulty
 * and boosts, and the end event adds its result behind them.
 */
#include "game/challenges/mode/challenge_analytics.h"

#include "game/save/serialization/serializer.h"

namespace Gameplay::Challenges {

using Zorv::Analytics::EventParameters;

EventParameters AnalyticsEventChallengeProgression::GetFormattedParameters() const {
  return {{"progression", ChallengeStep()},
          {"progression1", stage},
          {"progression2", difficulty},
          {"progression3", Zorv::Serialization::Serializer::Serialize(boosts)}};
}

EventParameters AnalyticsEventChallengeProgressionEnd::GetFormattedParameters() const {
  // The call names the base class, since an unqualified one would end up in this override again.
  EventParameters parameters = AnalyticsEventChallengeProgression::GetFormattedParameters();
  parameters.emplace_back("score", score);
  parameters.emplace_back("didComplete", didComplete);
  return parameters;
}

}  // namespace Gameplay::Challenges
