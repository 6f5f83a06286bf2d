// What counts for the tasks of tips and of the investor's gifts.
#include "engine/types/describe.h"
#include "game/floor/customers/tip_object.h"
#include "game/floor/investor/investor_offer_handler.h"
#include "game/rewards/tasks/task_progress_listener.h"
#include "ids/task_type_id.h"

namespace Game::Tasks {

using namespace Gameplay::Economy;
using Zorv::TaskSystem::TaskProgressListenerFor;

// The flag says that the boosted amount was paid, not strictly that an advert ran: DeclineOffer
// also claims as boosted when free rewards are on and reward adverts are removed. Plain claims
// leave the progress alone.
struct TaskProgressListenerFreeGiftAdWatched : TaskProgressListenerFor<TaskTypeId::freegiftad_watched> {
  void Initialise() override {
    InvestorOfferHandler::OnOfferClaimed() += [this](bool boosted) {
      if (boosted) IncrementProgress();
    };
  }
};
static const engine::Registered<TaskProgressListenerFreeGiftAdWatched> freeGiftAdWatched;

struct TaskProgressListenerCollectTips : TaskProgressListenerFor<TaskTypeId::collect_tips> {
  // The event carries no data, so big and small tips look alike to this task.
  void Initialise() override { Count(Gameplay::TipObject::onTipCollected()); }
};
static const engine::Registered<TaskProgressListenerCollectTips> collectTips;

}  // namespace Game::Tasks
