// Base of those who turn the game's events into the progress of one type of task. A registered class derived from it
// is found by itself, and listens if Zorv/TaskSystemSettings names its id.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/base/event.h"
#include "engine/types/type_of.h"

namespace engine {
class Sprite;
}

namespace Zorv::TaskSystem {

enum class ProgressChangeType { Increment, Set };

struct TaskProgressEventArgs {
  ProgressChangeType ChangeType = ProgressChangeType::Increment;
  double Value = 0;
  // Which pack, cosmetic or unlock it was; may be empty.
  std::string AdditionalId;
};

class TaskProgressListener {
 public:
  virtual ~TaskProgressListener() = default;

  virtual std::string_view TaskId() const = 0;
  // Once a run, before any task can listen.
  virtual void Initialise() = 0;
  // For what has happened before a task began, and counts for it all the same.
  virtual void OnTrackingStarted() {}
  virtual std::shared_ptr<engine::Sprite> GetVariantIcon(const std::string& /*additionalId*/) const { return nullptr; }

  engine::Event<TaskProgressListener, TaskProgressEventArgs> ProgressChanged;

  template <class Self>
  static void Describe(engine::TypeOf<Self>& type) {
    if constexpr (!std::is_same_v<Self, TaskProgressListener>) type.template Base<TaskProgressListener>();
  }

 protected:
  void IncrementProgress(const std::string& additionalId = {}) const { AddProgress(1, additionalId); }
  void AddProgress(double amount, const std::string& additionalId = {}) const {
    ProgressChanged.Raise(*this, {ProgressChangeType::Increment, amount, additionalId});
  }
  void SetProgress(double progress, const std::string& additionalId = {}) const {
    ProgressChanged.Raise(*this, {ProgressChangeType::Set, progress, additionalId});
  }
};

// One whose task type is known from the start, as all of the game's are.
template <const char* Id>
class TaskProgressListenerFor : public TaskProgressListener {
 public:
  std::string_view TaskId() const override { return Id; }

 protected:
  // Each raising is one step.
  template <class... Args>
  void Count(engine::Event<Args...>& event) {
    event += [this](const Args&...) { IncrementProgress(); };
  }
};

}  // namespace Zorv::TaskSystem
