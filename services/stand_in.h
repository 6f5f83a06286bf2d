// What all stand-ins share: they list what they were told, answer in a later frame, and can be told to misbehave.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/action.h"
#include "engine/platform/platform.h"

namespace services {

// What a stand-in is told holds for the calls that follow, until AnswerNormally. Late and failing go together.
class StandIn {
 public:
  StandIn();
  StandIn(const StandIn&) = delete;
  StandIn& operator=(const StandIn&) = delete;
  virtual ~StandIn();

  // Any stand-in of this run, by its class's name without "StandIn" and in any case: "Billing", "localserver".
  // An unknown name is an error that lists the known ones.
  static StandIn& Named(std::string_view name);
  // Sorted.
  static std::vector<std::string> Names();

  // Seconds of real time, on top of what the answer usually takes.
  void AnswerLate(double seconds) { lateness = seconds; }
  void FailWith(int code) { failure = code; }
  void StaySilent() { silent = true; }
  virtual void AnswerNormally();

  // The calls so far, oldest first, as in "Load banner_1". Of a long run only the latest are kept.
  const std::vector<std::string>& Told() const { return told; }

 protected:
  void Note(std::string call);
  const std::optional<int>& Failure() const { return failure; }
  double Lateness() const { return lateness; }
  bool IsSilent() const { return silent; }
  // For a call that fails at once instead of answering.
  void ThrowIfFailing(std::string_view what) const;
  // Through Later, unless silent.
  void Answer(engine::Action<> answer, double usualSeconds = 0) const;

 private:
  std::vector<std::string> told;
  double lateness = 0;
  std::optional<int> failure;
  bool silent = false;
};

// Runs the action at the beginning of a later frame, once that many seconds of real time have passed.
void Later(double seconds, engine::Action<> action);

// For tests and tools: services::Get<services::AdMediationStandIn>().StaySilent();
template <class T>
T& Get() {
  return dynamic_cast<T&>(engine::Platform::Get<typename T::Interface>());
}

}  // namespace services
