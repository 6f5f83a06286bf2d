// Throws the machine back from what it can't dig, with sparks and a clang, so that nobody waits there for it to give
// way.
#include "engine/animation/particles.h"
#include "engine/navigation/walker.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/cavern/digger/cc_digger_grinder_handler.h"
#include "game/cavern/digger/cc_digger_movement_handler.h"
#include "game/device/haptics/haptic_manager.h"
#include "game/ui/audio/audio_manager.h"

namespace Events::CrystalCavern {

using namespace engine;

// Who slides along a wall isn't thrown back, nor who grinds.
class CCWallBounce : public CCGameplayHandler {
 public:
  static void Describe(TypeOf<CCWallBounce>& type) {
    type.Base<CCGameplayHandler>()
        .Field("movement", &CCWallBounce::movement)
        .Field("grinder", &CCWallBounce::grinder)
        .Field("agent", &CCWallBounce::agent)
        .Field("sparks", &CCWallBounce::sparks)
        .Field("sparkCount", &CCWallBounce::sparkCount)
        .Field("sound", &CCWallBounce::sound)
        .Field("push", &CCWallBounce::push)
        .Field("pushSeconds", &CCWallBounce::pushSeconds);
  }

 private:
  static constexpr float kLeastProgress = 0.2f;  // Of the way that the machine means to go.
  static constexpr float kPatience = 0.08f;      // In seconds.

  void EachFrame() override {
    const Vec3 place = Owner().Position();
    const float gone = Distance(place, std::exchange(lastPlace, place));
    if (!IsGameplayActive()) return;
    if (Time::Now() < pushedUntil) return Recoil();
    const float meant = movement->CurrentSpeed() * Time::Delta();
    const bool isStuck = meant > 0 && gone < kLeastProgress * meant && !grinder->IsGrinding();
    stuckFor = isStuck ? stuckFor + Time::Delta() : 0;
    if (stuckFor > kPatience) Hit();
  }

  void Hit() {
    stuckFor = 0;
    pushedUntil = Time::Now() + pushSeconds;
    movement->Stall();
    sparks->Emit(sparkCount);
    Game::Audio::AudioManager::Instance()->Play(sound);
    Zorv::Haptic::HapticManager::Haptic(Zorv::Haptic::HapticType::Heavy);
  }
  void Recoil() {
    movement->Stall();
    const float left = (pushedUntil - Time::Now()) / pushSeconds;
    agent->SetNextPosition(Owner().Position() - Owner().Forward() * (push * left * Time::Delta()));
    lastPlace = Owner().Position();
  }

  Ref<CCDiggerMovementHandler> movement;
  Ref<CCDiggerGrinderHandler> grinder;
  Ref<Walker> agent;
  Ref<Particles> sparks;
  int sparkCount = 16;
  std::string sound;  // A name of the AudioManager's.
  float push = 10;    // Units a second, at first.
  float pushSeconds = 0.22f;

  Vec3 lastPlace;
  float stuckFor = 0;
  float pushedUntil = 0;
};
static const Registered<CCWallBounce> registered;

}  // namespace Events::CrystalCavern
