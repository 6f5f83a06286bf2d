// Sparks fly while the grinder bites.
#include "engine/animation/particles.h"
#include "engine/types/describe.h"
#include "game/cavern/digger/cc_digger_grinder_handler.h"

namespace Events::CrystalCavern {

using namespace engine;

class CCGrindingEffects : public Component {
 public:
  static void Describe(TypeOf<CCGrindingEffects>& type);

 private:
  void EachFrame() override;

  Ref<CCDiggerGrinderHandler> grinder;
  Ref<Particles> sparks;
  bool arePlaying = false;
};

void CCGrindingEffects::EachFrame() {
  const bool bites = CCGameplayHandler::IsGameplayActive() && grinder->IsGrinding();
  // std::exchange stores the new state and returns the old one, so a frame without a change ends
  // here. Play and Stop are thus called only when the state turns: for false, true, true, false
  // they run on the second and fourth frames.
  if (bites == std::exchange(arePlaying, bites)) return;
  bites ? sparks->Play() : sparks->Stop();
}

void CCGrindingEffects::Describe(TypeOf<CCGrindingEffects>& type) {
  type.Base<Component>().Field("grinder", &CCGrindingEffects::grinder).Field("sparks", &CCGrindingEffects::sparks);
}
static const Registered<CCGrindingEffects> registered;

}  // namespace Events::CrystalCavern
