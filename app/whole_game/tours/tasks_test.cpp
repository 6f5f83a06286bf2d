// The list of tasks, page by page.
#include "app/whole_game/tours/screen_tour_test.h"
#include "services/remote_config/remote_config_table.h"

namespace app {
namespace {

class Tasks : public ScreenTour {
  // clang-format off
  std::vector<Stop> Stops() override {
    using enum BackKey;
    return {
      {"TaskList", "login/FreeReward", [] {
         services::RemoteConfigTable::Set("daily_tasks_start_seconds_played", "0");
         EnterAt(2);
         Tap("OpenTasks");
       }},
      {"tasks_claimed", "TaskList/Panel/Close", Taps({"OpenTasks", "login/FreeReward", "login/PremiumReward"})},
    };
  }
  // clang-format on
};
const RegisteredTour<Tasks> tasks("Tasks");

}  // namespace
}  // namespace app
