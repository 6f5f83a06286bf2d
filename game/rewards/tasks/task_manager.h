// The types of task that Zorv/TaskSystemSettings names: the listener and the icons of each.
#pragma once

#include "game/framework/ids/field_value_select_attribute.h"
#include "game/rewards/tasks/task_handler.h"

namespace Zorv::TaskSystem {

// Marks a text field that holds the id of a type of task.
struct FieldValueSelectTaskId : Helper::FieldValueSelectAttribute {};

class TaskManager {
 public:
  // None before the first scene.
  static TaskProgressListener* GetProgressListener(std::string_view taskTypeId);
  // For trying a task out: it logs an error line. An owner builds its TaskHandler itself.
  static std::unique_ptr<TaskHandler> CreateTaskHandler(const std::string& taskTypeId, double requiredAmount,
                                                        bool startImmediately);

  // With an additional id, that of the pack, cosmetic or unlock.
  static std::shared_ptr<engine::Sprite> GetIcon(std::string_view taskTypeId, const std::string& additionalId = {});
  // What is shown over the icon; most have none.
  static std::shared_ptr<engine::Sprite> TryGetOverlayIcon(std::string_view taskTypeId);

  static void Initialize();
};

}  // namespace Zorv::TaskSystem
