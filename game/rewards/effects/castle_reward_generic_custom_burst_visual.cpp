/*
 * Sends sprites flying along Bezier curves from one origin to a target, fanned out at even angles.
 * Burst settles the target, if asked by looking up an id in the map that StaticBezierAnchorHelper
 * components fill, and passes the sprites one by one to Launch. Launch takes an icon from the pool
 * or copies the template, then gives it a path and a closure through Setup. EachFrame moves the
 * icon and, at the path's end, runs that closure, which hides the icon and puts it back in the
 * pool.
 */
#include "game/rewards/effects/castle_reward_generic_custom_burst_visual.h"

#include <map>

#include "engine/random/random.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"

namespace Gameplay::Castle {
namespace {

using engine::Random;
using Game::UI::BezierPoint;

struct State {
  std::map<std::string, engine::Ref<BezierPoint>> pointLookup;
};
constinit engine::Static<State> state;

// Shares of its speed that an icon gains in a second.
constexpr float kBraking = -2;
constexpr float kRushing = 8;

}  // namespace

BezierPoint* StaticBezierAnchorHelper::TryGetAnchor(const std::string& id) {
  const auto found = state->pointLookup.find(id);
  return found == state->pointLookup.end() ? nullptr : found->second.Get();
}

// emplace leaves an entry that is already there untouched, so a later helper with the same id
// doesn't replace the first.
void StaticBezierAnchorHelper::WhenStarted() { state->pointLookup.emplace(anchorId, point); }
void StaticBezierAnchorHelper::WhenDestroyed() { state->pointLookup.erase(anchorId); }

void CastleRewardTraverseIcon::Setup(Game::UI::BezierPath newPath, engine::Action<> onComplete,
                                     std::shared_ptr<engine::Sprite> sprite) {
  path = std::move(newPath);
  onCompletePath = std::move(onComplete);
  // Icons are reused, so speed and age must start afresh or a second flight would go on at the
  // pace of the last.
  currentSpeed = speed;
  lifetime = 0;
  icon->SetSprite(std::move(sprite));
  // Reads the member, as newPath has been moved from. Placing the icon now keeps it from showing
  // where its last flight ended.
  Owner().SetPosition(path->StartPos());
}

void CastleRewardTraverseIcon::EachFrame() {
  if (!path) return;
  const float seconds = engine::Time::Delta();
  // Turns the speed from the parent's units into world units: at speed 300, a frame of 0.02 s and
  // a parent scale of 0.5, the icon advances by 3.
  const float unit = Owner().Parent() ? Owner().Parent()->Scale().y : 1;
  engine::Vec3 position;
  if (path->TraversePath(currentSpeed * seconds * unit, position)) {
    // Path and action are both cleared before the call, because the action returns this icon to
    // the pool and may lead to a new Setup, which a later reset would wipe out.
    path.reset();
    if (const engine::Action<> action = std::exchange(onCompletePath, {})) action();
    return;
  }
  // The factor compounds each frame: at 0.02 s, a speed of 300 falls to 288 while braking (times
  // 0.96), and later grows by times 1.16. It takes effect from the next frame, since this one has
  // already advanced.
  currentSpeed *= 1 + seconds * (lifetime < decelerationTime ? kBraking : kRushing);
  // The lower bound also catches long frames: braking for 0.6 s gives a factor of -0.2, and the
  // negative speed is raised to minSpeed.
  currentSpeed = std::max(std::min(currentSpeed, maxSpeed), minSpeed);
  lifetime += seconds;
  Owner().SetPosition(position);
}

engine::Routine CastleRewardGenericCustomBurstVisual::Burst(Sprites sprites, engine::Action<> onLaunched,
                                                            engine::Action<> onArrive) {
  // Looked up anew for every burst, so an anchor that started since the last one is found. An
  // unknown id gives null and ends the burst below.
  if (useStaticTarget) target = StaticBezierAnchorHelper::TryGetAnchor(targetId);
  if (!target || sprites.empty()) co_return;
  float angle = Random::Range(0.f, 360.f);
  for (const auto& sprite : sprites) {
    Launch(sprite, angle, onArrive);
    // Five sprites lie 72 degrees apart. The angle may pass 360, as it isn't wrapped.
    angle += 360.f / static_cast<float>(sprites.size());
    // The wait also follows the last icon, so onLaunched comes one delay after it.
    if (!simultaneousBurst) co_await engine::Seconds{Random::Range(burstDelayRange.x, burstDelayRange.y)};
  }
  if (onLaunched) onLaunched();
}

void CastleRewardGenericCustomBurstVisual::Launch(const std::shared_ptr<engine::Sprite>& sprite, float angle,
                                                  const engine::Action<>& onArrive) {
  if (iconPool.empty())
    iconPool.emplace(iconTemplate->Owner().Copy(iconHolder.Get()).Require<CastleRewardTraverseIcon>());
  const engine::Ref<CastleRewardTraverseIcon> icon = iconPool.front();
  iconPool.pop();
  icon->Owner().SetActive(true);

  const float reach =
      randomiseHandleOffset ? Random::Range(handleOffsetRange.x, handleOffsetRange.y) : initialHandleOffset;
  const Game::UI::BezierHolder start(originPoint->Position(), angle, reach * originPoint->Scale().y);
  // The closure may run after this component is gone, hence the Ref that is tested before the pool
  // is touched. The icon goes back before onArrive, so a burst started from there can already use
  // it.
  const auto arrive = [burst = engine::Ref<CastleRewardGenericCustomBurstVisual>(this), icon, onArrive] {
    icon->Owner().SetActive(false);
    if (burst) burst->iconPool.push(icon);
    if (onArrive) onArrive();
  };
  icon->Setup(Game::UI::BezierPath(Game::UI::TempBezier(start.Point, start.Handle), *target), arrive, sprite);
}

void StaticBezierAnchorHelper::Describe(engine::TypeOf<StaticBezierAnchorHelper>& type) {
  type.Base<engine::Component>()
      .Field("anchorId", &StaticBezierAnchorHelper::anchorId)
      .Field("point", &StaticBezierAnchorHelper::point);
}
static const engine::Registered<StaticBezierAnchorHelper> staticBezierAnchorHelper;

// Lists the settings alone; current speed, lifetime, path and action belong to a single flight and
// are set by Setup.
void CastleRewardTraverseIcon::Describe(engine::TypeOf<CastleRewardTraverseIcon>& type) {
  type.Base<engine::Component>()
      .Field("icon", &CastleRewardTraverseIcon::icon)
      .Field("speed", &CastleRewardTraverseIcon::speed)
      .Field("minSpeed", &CastleRewardTraverseIcon::minSpeed)
      .Field("maxSpeed", &CastleRewardTraverseIcon::maxSpeed)
      .Field("decelerationTime", &CastleRewardTraverseIcon::decelerationTime);
}
static const engine::Registered<CastleRewardTraverseIcon> traverseIcon;

void CastleRewardGenericCustomBurstVisual::Describe(engine::TypeOf<CastleRewardGenericCustomBurstVisual>& type) {
  type.Base<engine::Component>()
      .Field("iconTemplate", &CastleRewardGenericCustomBurstVisual::iconTemplate)
      .Field("iconHolder", &CastleRewardGenericCustomBurstVisual::iconHolder)
      .Field("originPoint", &CastleRewardGenericCustomBurstVisual::originPoint)
      .Field("useStaticTarget", &CastleRewardGenericCustomBurstVisual::useStaticTarget)
      .Field("target", &CastleRewardGenericCustomBurstVisual::target)
      .Field("targetId", &CastleRewardGenericCustomBurstVisual::targetId)
      .Field("randomiseHandleOffset", &CastleRewardGenericCustomBurstVisual::randomiseHandleOffset)
      .Field("initialHandleOffset", &CastleRewardGenericCustomBurstVisual::initialHandleOffset)
      .Field("handleOffsetRange", &CastleRewardGenericCustomBurstVisual::handleOffsetRange)
      .Field("simultaneousBurst", &CastleRewardGenericCustomBurstVisual::simultaneousBurst)
      .Field("burstDelayRange", &CastleRewardGenericCustomBurstVisual::burstDelayRange);
}
static const engine::Registered<CastleRewardGenericCustomBurstVisual> genericCustomBurstVisual;

}  // namespace Gameplay::Castle
