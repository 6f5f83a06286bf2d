// What the lesson on the day's tasks needs to know: where the first reward lies, and that one was claimed.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/events/dailytasks/daily_tasks_screen.h"
#include "game/ui/scene/follow_transform.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace Gameplay::DailyTasks {

// Links the daily tasks to the tutorial through two events, so neither the screen nor the manager
// has to know of the lesson.
class DailyTaskLesson : public engine::Component {
 public:
  static void Describe(engine::TypeOf<DailyTaskLesson>& type) {
    type.Base<engine::Component>().Field("step", &DailyTaskLesson::step).Field("follower", &DailyTaskLesson::follower);
  }

 private:
  void WhenStarted() override {
    // The first row is only known once the list is filled, so the follower gets its target at each
    // fill and not at the start.
    DailyTasksScreen::OnFilled() += {this, [this](const engine::Ref<DailyTasksTaskDisplay>& first) {
                                       follower->SetFollowTarget(first->FreeReward());
                                     }};
    DailyTasksManager::OnTaskClaimed() += {this, [this] {
                                             // There may be no tutorial manager, and then a claim
                                             // completes nothing here. Otherwise each claim
                                             // reports the step, not just the first.
                                             const auto manager = Tutorial::TutorialManager::Instance();
                                             if (manager) manager->CompleteLesson(step);
                                           }};
  }

  std::string step;
  engine::Ref<Zorv::General::FollowTransform> follower;
};
static const engine::Registered<DailyTaskLesson> dailyTaskLesson;

}  // namespace Gameplay::DailyTasks
