// A ring of icons that spring from one point and swing into a target, faster and faster.
#pragma once

#include <memory>
#include <optional>
#include <queue>

#include "engine/base/action.h"
#include "game/ui/flights/bezier_path.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace Gameplay::Castle {

// Lets bursts of any scene find a target by its id. Of two with one id the first to start counts.
class StaticBezierAnchorHelper : public engine::Component {
 public:
  static Game::UI::BezierPoint* TryGetAnchor(const std::string& id);

  static void Describe(engine::TypeOf<StaticBezierAnchorHelper>& type);

 private:
  void WhenStarted() override;
  void WhenDestroyed() override;

  std::string anchorId;
  engine::Ref<Game::UI::BezierPoint> point;
};

// One icon under way. Lengths count in its parent's units, so that it flies alike on every screen.
class CastleRewardTraverseIcon : public engine::Component {
 public:
  void Setup(Game::UI::BezierPath newPath, engine::Action<> onComplete, std::shared_ptr<engine::Sprite> sprite);

  static void Describe(engine::TypeOf<CastleRewardTraverseIcon>& type);

 private:
  void EachFrame() override;

  engine::Ref<engine::Image> icon;
  float speed = 0;
  float minSpeed = 0;
  float maxSpeed = 0;
  float decelerationTime = 0;

  float currentSpeed = 0;
  float lifetime = 0;
  std::optional<Game::UI::BezierPath> path;
  engine::Action<> onCompletePath;
};

class CastleRewardGenericCustomBurstVisual : public engine::Component {
 public:
  using Sprites = std::vector<std::shared_ptr<engine::Sprite>>;

  // `onLaunched` follows the start of the last icon, and `onArrive` the end of each. Without a sprite or a target
  // neither does.
  engine::Routine Burst(Sprites sprites, engine::Action<> onLaunched, engine::Action<> onArrive);

  static void Describe(engine::TypeOf<CastleRewardGenericCustomBurstVisual>& type);

 private:
  void Launch(const std::shared_ptr<engine::Sprite>& sprite, float angle, const engine::Action<>& onArrive);

  engine::Ref<CastleRewardTraverseIcon> iconTemplate;
  engine::Ref<engine::Object> iconHolder;
  engine::Ref<engine::Object> originPoint;
  bool useStaticTarget = false;
  engine::Ref<Game::UI::BezierPoint> target;
  std::string targetId;
  bool randomiseHandleOffset = false;
  float initialHandleOffset = 0;
  engine::Vec2 handleOffsetRange;
  bool simultaneousBurst = false;
  engine::Vec2 burstDelayRange{0.1f, 0.2f};

  std::queue<engine::Ref<CastleRewardTraverseIcon>> iconPool;
};

}  // namespace Gameplay::Castle
