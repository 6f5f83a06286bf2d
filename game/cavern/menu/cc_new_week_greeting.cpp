// Whoever comes back in a new week learns that everything begins anew, and what came of the last one.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/cavern/cc_event_manager.h"
#include "game/cavern/cc_reward_ladder_controller.h"
#include "game/localisation/localization_manager.h"
#include "game/save/saved.h"
#include "game/ui/screens/ui_screen.h"
#include "loc_ids/event_crystal_cavern.h"

// A new week clears what the cavern's own namespace has saved.
namespace Gameplay::Events {

using namespace ::Events::CrystalCavern;
using Data::DataEventType;
using Ladder = CCRewardLadderController;

// Remembers the week of the last visit and the prizes reached in it. On start it compares that
// week with the present one, greets if they differ, and then notes the present week in its place.
// While it lives it keeps the prizes up to date, for the next greeting.
class CCNewWeekGreeting : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CCNewWeekGreeting>& type) {
    type.Base<engine::Component>()
        .Field("screen", &CCNewWeekGreeting::screen)
        .Field("prizesLabel", &CCNewWeekGreeting::prizesLabel)
        .Field("saveWeek", &CCNewWeekGreeting::saveWeek, Zorv::Save::ManagedSaveValueAttribute("CCWeekOfLastVisit"))
        .Field("savePrizes", &CCNewWeekGreeting::savePrizes,
               Zorv::Save::ManagedSaveValueAttribute("CCPrizesOfThatWeek"));
  }

 private:
  void WhenStarted() override {
    // Counted from one, so that week index 0 is saved as 1 and a saved 0 can mean no visit yet.
    const int week = CCEventManager::WeekIndex() + 1;
    // Must come before the saves below, which overwrite the old week and its prizes. A first visit
    // greets nobody.
    if (saveWeek->Value() > 0 && saveWeek->Value() != week) Greet(savePrizes->Value());
    saveWeek->SetValue(week);
    // The ladder gives the highest reward as an index, and a count is saved: index 2 makes 3
    // prizes, and -1 would make 0.
    savePrizes->SetValue(Ladder::GetHighest(DataEventType::MajorEvent) + 1);
    Ladder::OnSetHighestRewardAvailable() += {this, [this](DataEventType eventType, int highest) {
                                                // The ladder tells of other event types too, and
                                                // theirs must not overwrite the cavern's count.
                                                if (eventType == DataEventType::MajorEvent)
                                                  savePrizes->SetValue(highest + 1);
                                              }};
  }

  void Greet(int prizes) const {
    // Without prizes only their line is hidden; the screen still tells of the new week.
    prizesLabel->Owner().SetActive(prizes > 0);
    prizesLabel->SetText(
        Zorv::Localization::LocalizationManager::GetText(LocIdsEventCrystalCavern::CaverneventNewweekPrizes, {prizes}));
    screen->Display(false);
  }

  engine::Ref<Zorv::UI::UiScreen> screen;
  engine::Ref<engine::Label> prizesLabel;
  Zorv::Save::Saved<Zorv::Save::SaveValueInt> saveWeek;
  Zorv::Save::Saved<Zorv::Save::SaveValueInt> savePrizes;
};
static const engine::Registered<CCNewWeekGreeting> registered;

}  // namespace Gameplay::Events
