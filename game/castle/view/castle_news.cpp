// Leads the eye from the whole castle to what is new in it.
#include "engine/animation/clip_player.h"
#include "engine/math/scalar.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/castle/castle_manager.h"
#include "game/castle/view/castle_camera.h"

namespace Gameplay::Castle {

// The camera only goes down the road, and no further than leaves the Hall of Mirrors in view, which is a door.
class CastleNews : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CastleNews>& type) {
    type.Base<engine::Component>()
        .Field("room", &CastleNews::room)
        .Field("farthest", &CastleNews::farthest)
        .Operation("Show", &CastleNews::Show);
  }

 private:
  void Show() const {
    const engine::Ref<engine::Object> news = CastleManager::Instance()->News();
    if (!news) return;
    Owner().SetPosition({0, 0, engine::Clamp(news->Position().z + room, farthest, 0.F)});
    CastleCameraFocusHandler::SetFocusTarget(Owner());
    if (auto* nod = news->GetBelow<engine::ClipPlayer>()) nod->Play();
  }

  float room = 0;  // How far below the middle of the screen the news may lie: an offer may cover what is further down.
  float farthest = 0;
};
static const engine::Registered<CastleNews> registered;

}  // namespace Gameplay::Castle
