// Shows what all friends for hire bring together.

#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/social/helpers/social_helper_manager.h"

namespace Game::Social {
namespace {

using namespace engine;
using Gameplay::Cosmetics::CosmeticManager;
using Helpers = SocialHelperManager;

class SocialHelperTotalEffectDisplay : public Component {
 public:
  static void Describe(TypeOf<SocialHelperTotalEffectDisplay>& type) {
    type.Base<Component>().Field("label", &SocialHelperTotalEffectDisplay::label);
  }

 private:
  // Subscribing here and unsubscribing in WhenDisabled keeps the two in pairs, however often the
  // label is switched on and off. The Refresh that follows catches up with changes raised while it
  // was off.
  void WhenEnabled() override {
    Helpers::OnHelperUpdated() += {this, &SocialHelperTotalEffectDisplay::Refresh};
    Refresh();
  }
  void WhenDisabled() override { Helpers::OnHelperUpdated() -= {this, &SocialHelperTotalEffectDisplay::Refresh}; }
  // The text comes ready from CosmeticManager. The label is used unchecked, so it has to be
  // assigned in the scene.
  void Refresh() const { label->SetText(CosmeticManager::GetAllHelperProfitBuff()); }

  Ref<Label> label;
};
const Registered<SocialHelperTotalEffectDisplay> totalEffect;

}  // namespace
}  // namespace Game::Social
