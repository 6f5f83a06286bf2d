// The keen player wants to be called when something is ready.
#include "app/keen/habit.h"

namespace app::Keen {
namespace {

const Habit allowReminders(Rank::Screen, [] { return TapControl("AllowReminders"); });

}  // namespace
}  // namespace app::Keen
