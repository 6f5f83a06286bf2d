// Counts the progress of one task. Saving it and rewarding it are up to its owner.
#pragma once

#include "game/rewards/tasks/task_progress_listener.h"

namespace Zorv::TaskSystem {

// One that was copied or loaded doesn't listen, whatever IsTracking says, until StartTracking is called again.
class TaskHandler : public engine::Trackable {
 public:
  TaskHandler() = default;
  TaskHandler(std::string taskTypeId, double requiredAmount, std::string specificRequirementId = {})
      : taskTypeId(std::move(taskTypeId)),
        requiredAmount(requiredAmount),
        specificRequirementId(std::move(specificRequirementId)) {}

  // Does nothing for a type that has no listener. A second call doesn't make it count twice.
  void StartTracking();
  void StopTracking();
  // Stops listening without a word, as its end does.
  virtual void Dispose();

  const std::string& TaskTypeId() const { return taskTypeId; }
  double RequiredAmount() const { return requiredAmount; }
  // The only variant that counts; empty for any.
  const std::string& SpecificRequirementId() const { return specificRequirementId; }
  bool IsTracking() const { return isTracking; }
  // It goes on counting past the required amount.
  double Progress() const { return progress; }
  double ProgressFraction() const { return progress / requiredAmount; }
  bool Complete() const { return progress >= requiredAmount; }

  engine::Event<> OnProgressUpdated;
  // When tracking starts or stops, and at each event that finds it complete.
  engine::Event<> OnTaskStateUpdated;

  static void Describe(engine::TypeOf<TaskHandler>& type);

 protected:
  void Finish() { progress = requiredAmount; }

 private:
  void OnProgressChanged(const TaskProgressListener& sender, const TaskProgressEventArgs& change);

  std::string taskTypeId;
  double requiredAmount = 0;
  std::string specificRequirementId;
  double progress = 0;
  bool isTracking = false;
};

}  // namespace Zorv::TaskSystem
