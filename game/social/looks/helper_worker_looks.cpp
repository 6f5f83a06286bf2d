// How the hired helper looks on the floor: his face, what he wears, and the puff in which he comes and goes.
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/cosmetics/looks/cosmetic_character_visual_holder.h"
#include "game/cosmetics/looks/worn_item.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/floor/looks/visual_randomiser.h"
#include "game/floor/staff/general_staff_manager.h"
#include "game/social/helpers/social_helper_manager.h"
#include "game/social/looks/friend_face.h"

namespace Game::Social {

using namespace engine;
using Gameplay::Cosmetics::CosmeticSlotId;
using Gameplay::Cosmetics::CosmeticSourceType;
using Gameplay::Cosmetics::HeadBelow;

namespace {

// Ties the general cosmetic holder to the hired helper: it names the helper as the source of the
// items, and has its slot shown again whenever the helper changes.
class SocialHelperCosmeticCharacterVisualHolder : public Gameplay::Cosmetics::BaseCosmeticCharacterVisualHolder {
 public:
  CosmeticSourceType SourceType() const override { return CosmeticSourceType::Helper; }

  static void Describe(TypeOf<SocialHelperCosmeticCharacterVisualHolder>& type) {
    type.Base<BaseCosmeticCharacterVisualHolder>();
  }

 private:
  void WhenStarted() override {
    // Subscribing alone would miss a helper who was hired before this figure started, hence the
    // Refresh right after it. The other components here that follow the helper do the same.
    SocialHelperManager::OnHelperUpdated() += {this, &SocialHelperCosmeticCharacterVisualHolder::Refresh};
    Refresh();
  }
  void Refresh() { OnSlotUpdated(SlotToDisplay()); }
};
const Registered<SocialHelperCosmeticCharacterVisualHolder> holder;

// Switches between two models of the head, depending on the hat that the helper wears.
class SocialHelperDefaultHatToggle : public Component {
 public:
  static void Describe(TypeOf<SocialHelperDefaultHatToggle>& type) {
    type.Base<Component>()
        .Field("helmetHead", &SocialHelperDefaultHatToggle::helmetHead)
        .Field("noHelmetHead", &SocialHelperDefaultHatToggle::noHelmetHead);
  }

 private:
  void WhenStarted() override {
    SocialHelperManager::OnHelperUpdated() += {this, &SocialHelperDefaultHatToggle::Refresh};
    Refresh();
  }

  void Refresh() const {
    // Without cosmetics nobody on the floor wears a hat.
    const DataSocialHelperCosmetic* hat = Gameplay::Cosmetics::CosmeticManager::CosmeticsEnabled()
                                              ? SocialHelperManager::TryGetCosmeticForSlot(CosmeticSlotId::Head)
                                              : nullptr;
    // No helper, no hat and cosmetics switched off all end in a null hat, and so in the default
    // HeadBelow.
    const HeadBelow head = hat ? HeadBelow::Hat(hat->cosmeticId) : HeadBelow();
    // Both heads are set each time, so nothing is left over from the hat before.
    helmetHead->SetActive(head.isHelmetSeen);
    noHelmetHead->SetActive(head.isBareHeadSeen);
  }

  Ref<Object> helmetHead;
  Ref<Object> noHelmetHead;
};
const Registered<SocialHelperDefaultHatToggle> hatToggle;

// Gives him the face of his portrait.
class HelperFace : public Component {
 public:
  static void Describe(TypeOf<HelperFace>& type) { type.Base<Component>(); }

 private:
  void WhenStarted() override {
    SocialHelperManager::OnHelperUpdated() += {this, &HelperFace::Refresh};
    Refresh();
  }
  void Refresh() const {
    // When no helper is active the figure keeps the face it had, and the next update with a helper
    // replaces it. The VisualRandomiser has to sit on the same object as this component.
    if (const auto helper = SocialHelperManager::ActiveHelper())
      LookLike(Owner().Require<VisualRandomiser>(), helper->playerName);
  }
};
const Registered<HelperFace> face;

// Plays the puff wherever the staff manager asks for one. A single object serves all requests by
// being moved, so a new request also moves a puff that is still attached to it.
class SocialHelperSpawnEffect : public Component {
 public:
  void RequestSpawnEffect(Vec3 place) {
    // The move comes first, so that whatever onRunEffect sets off starts at the new place and not
    // at the last one.
    Owner().SetPosition(place);
    onRunEffect.Raise();
  }

  static void Describe(TypeOf<SocialHelperSpawnEffect>& type) {
    type.Base<Component>().Field("onRunEffect", &SocialHelperSpawnEffect::onRunEffect);
  }

 private:
  void WhenStarted() override {
    Gameplay::Staff::GeneralStaffManager::OnRequestSpawnEffect() +=
        {this, &SocialHelperSpawnEffect::RequestSpawnEffect};
  }

  // Described as a field, so that what it sets off can be chosen in the scene and not in code.
  SceneEvent<> onRunEffect;
};
const Registered<SocialHelperSpawnEffect> spawnEffect;

}  // namespace
}  // namespace Game::Social
