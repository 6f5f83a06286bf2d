// The extra miner: he waits beside the floor until he is bought, and then works on every one.
#pragma once

#include <deque>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace engine {
class Sequence;
class SequencePlayer;
}  // namespace engine
namespace Gameplay::Staff {
class BaseStaffMember;
class GeneralStaffManager;
}  // namespace Gameplay::Staff

namespace Gameplay::Offers {

// Whoever wants copies of him at work, his ghosts, asks for one at a time. A ghost that is sent away first finishes the
// work in hand.
class IAPWorkerHandler : public engine::Component {
 public:
  static void AddGhostWorker();
  static void RemoveGhostWorker();
  // A factor on the value of what he and his ghosts sell.
  static void SetWorkerValueMultiplier(double multiplier);
  // On every floor of the run, also for a player who doesn't own him.
  static void SetShouldReleaseWorker(bool value);

  // He was tapped while he waited.
  static inline engine::StaticEvent<> OnIAPWorkerClicked;
  static inline engine::StaticEvent<> workerValueModifierUpdated;
  static inline engine::StaticEvent<> ghostStaffUpdated;

  // The preview makes way.
  void OnPurchaseComplete();
  void ReleaseWorker();
  engine::Vec3 GetStaffMemberPosition() const;

  static void Describe(engine::TypeOf<IAPWorkerHandler>& type);

 private:
  using Worker = engine::Ref<Staff::BaseStaffMember>;

  void WhenCreated() override;
  void WhenStarted() override;

  void OnFloorLoaded();
  void OnPurchased(const std::string& itemId);
  void OnTouch(const std::vector<engine::Object*>& hits) const;
  void MatchGhosts();
  void CallGhost();
  void SendGhostAway();
  void ApplyMultiplier();

  engine::Ref<engine::Object> previewModel;
  Worker staffMember;
  Worker ghostStaffMemberTemplate;
  engine::Ref<Staff::GeneralStaffManager> staffManager;
  engine::Ref<engine::SequencePlayer> player;
  std::shared_ptr<engine::Sequence> idlePlayable;
  std::shared_ptr<engine::Sequence> spawnPlayable;

  bool isReleased = false;
  std::deque<Worker> ghostQueue;
  std::vector<Worker> ghostWaitDestroy;  // Those that finish their work.
};

}  // namespace Gameplay::Offers
