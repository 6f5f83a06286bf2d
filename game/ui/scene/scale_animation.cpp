/*
 * Sets the object's local scale to its full size times a factor: spawnAnim forwards for the pop-in
 * and backwards for the pop-out, and idleAnim in between. Activate and Deactivate mostly set flags
 * and a start time, from which EachFrame works out the factor. Both call Initialise first, because
 * the rest needs the curve's length and the full size.
 */
#include "game/ui/scene/scale_animation.h"

#include "engine/time/time.h"
#include "engine/types/describe.h"

using namespace engine;

void ScaleAnimation::Initialise() {
  // Later calls do nothing, or a scale in mid-animation could be taken for the full size.
  if (std::exchange(initialised, true)) return;
  spawnAnimationLength = spawnAnim.EndTime();
  spawnSize = useSpawnSize ? Owner().LocalScale() : Vec3::One();
}

void ScaleAnimation::Activate() {
  Initialise();
  if (!allowRestartSpawn && (spawning || Owner().IsActiveSelf())) return;
  Owner().SetActive(true);
  PopIn();
}

void ScaleAnimation::PopIn() {
  const float now = Time::UnscaledNow();
  if (std::exchange(despawning, false)) {
    // Keeps the place on the curve. With a length of 0.5 and 0.2 seconds of pop-out gone, the
    // curve stands at 0.3, so the start is set 0.3 seconds back.
    spawnTime = now - (spawnAnimationLength - (now - spawnTime));
  } else if (!spawning || allowRestartSpawn) {
    spawnTime = now;
  }
  spawning = true;
  idleTime = skipSpawnAnimation ? now : now + spawnAnimationLength;
  if (!skipSpawnAnimation) ScaleBy(spawnAnim.Evaluate(0));
}

void ScaleAnimation::Deactivate() {
  Initialise();
  if (!Owner().IsActiveInHierarchy() || despawning) return;
  spawning = false;
  despawning = true;
  spawnTime = Time::UnscaledNow();
}

void ScaleAnimation::WhenEnabled() {
  if (activateOnWake) PopIn();
}

void ScaleAnimation::WhenDisabled() {
  spawning = false;
  // A pop-out that is cut short stays at the curve's start, and anything else returns to the full
  // size.
  ScaleBy(std::exchange(despawning, false) ? spawnAnim.Evaluate(0) : 1);
}

void ScaleAnimation::EachFrame() {
  const float elapsed = Time::UnscaledNow() - spawnTime;
  if (despawning) {
    if (elapsed < spawnAnimationLength) return ScaleBy(spawnAnim.Evaluate(spawnAnimationLength - elapsed));
    // Cleared before the object goes off, so that WhenDisabled leaves it at full size for its next
    // use.
    despawning = false;
    if (setInactiveOnDeactivate) Owner().SetActive(false);
    return;
  }
  if (elapsed < spawnAnimationLength && !skipSpawnAnimation) return ScaleBy(spawnAnim.Evaluate(elapsed));

  spawning = false;
  if (deactivateImmediately) Deactivate();
  const float period = idleAnim.EndTime();
  // After a pop-out has turned round, idleTime can lie ahead of the end of the pop-in, and Max
  // holds the idle curve at its start until then. A curve without length is read at 0.
  ScaleBy(idleAnim.Evaluate(period > 0 ? Repeat(Max(Time::UnscaledNow() - idleTime, 0), period) : 0));
}

void ScaleAnimation::ScaleBy(float factor) const { Owner().SetLocalScale(spawnSize * factor); }

void ScaleAnimation::Describe(engine::TypeOf<ScaleAnimation>& type) {
  type.Base<engine::Component>()
      .Field("spawnAnim", &ScaleAnimation::spawnAnim)
      .Field("idleAnim", &ScaleAnimation::idleAnim)
      .Field("skipSpawnAnimation", &ScaleAnimation::skipSpawnAnimation)
      .Field("activateOnWake", &ScaleAnimation::activateOnWake)
      .Field("allowRestartSpawn", &ScaleAnimation::allowRestartSpawn)
      .Field("deactivateImmediately", &ScaleAnimation::deactivateImmediately)
      .Field("useSpawnSize", &ScaleAnimation::useSpawnSize)
      .Field("setInactiveOnDeactivate", &ScaleAnimation::setInactiveOnDeactivate)
      .Operation("Activate", &ScaleAnimation::Activate)
      .Operation("Deactivate", &ScaleAnimation::Deactivate);
}
static const engine::Registered<ScaleAnimation> scaleAnimation;
