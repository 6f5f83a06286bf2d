// Small components of the wardrobe's scenes: a figure that turns under the finger, a word on the clothes that a mirror
// leaves out, a flickering screen, and objects that belong to a rarity.
#include "engine/draw/object_renderer.h"
#include "engine/input/screen.h"
#include "engine/random/random.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/pointer_handlers.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"

namespace Gameplay::Cosmetics {

// Each drag step turns the model about the vertical axis by the share of the screen's width that
// the pointer moved, times deltaModifier. On a screen 1000 wide, a move from x 600 to 500 is a
// share of 0.1, which at a modifier of 360 makes 36 degrees.
class RotateModelByDragging : public engine::Component, public engine::DragHandler {
 public:
  static void Describe(engine::TypeOf<RotateModelByDragging>& type) {
    type.Base<engine::Component>()
        .Implements<engine::DragHandler>()
        .Field("onDragEnd", &RotateModelByDragging::onDragEnd)
        .Field("modelTransform", &RotateModelByDragging::modelTransform)
        .Field("deltaModifier", &RotateModelByDragging::deltaModifier);
  }

 private:
  // Without this the first step would be measured from where the last drag ended, and the model
  // would jump.
  void WhenDragBegan(const engine::PointerEvent& event) override { previousPosition = event.position; }
  void WhenDragged(const engine::PointerEvent& event) override {
    const float share = (previousPosition.x - event.position.x) / engine::Screen::Size().x;
    modelTransform->SetLocalRotation(modelTransform->LocalRotation() *
                                     engine::Quat::AngleAxis(share * deltaModifier, engine::Vec3::Up()));
    // Each step counts from the one before. Measured from the start of the drag, the turns would
    // pile up, since each is added to the rotation reached so far.
    previousPosition = event.position;
  }
  void WhenDragEnded(const engine::PointerEvent& /*event*/) override { onDragEnd.Raise(); }

  engine::SceneEvent<> onDragEnd;
  engine::Ref<engine::Object> modelTransform;
  float deltaModifier = 0.01f;  // In degrees, for a drag across the whole screen.
  engine::Vec2 previousPosition;
};
static const engine::Registered<RotateModelByDragging> rotateModelByDragging;

// A new look would seem lost below a hat or a coat: while a mirror leaves them out, this says that they come back.
class ClothesLeftOutNote : public engine::Component {
 public:
  // The outfit is looked up at the time of the call; a later change of clothes leaves the note as
  // it is until the next call.
  void SetClothesSeen(bool value) const {
    const bool isDressed =
        CosmeticManager::GetSlotItem(CosmeticSlotId::Head) || CosmeticManager::GetSlotItem(CosmeticSlotId::Body);
    note->SetActive(!value && isDressed);
  }

  static void Describe(engine::TypeOf<ClothesLeftOutNote>& type) {
    type.Base<engine::Component>()
        .Field("note", &ClothesLeftOutNote::note)
        .Operation("SetClothesSeen", &ClothesLeftOutNote::SetClothesSeen);
  }

 private:
  engine::Ref<engine::Object> note;
};
static const engine::Registered<ClothesLeftOutNote> clothesLeftOutNote;

// Now and then it shows another picture for a moment.
class MonitorScreenFlash : public engine::Component {
 public:
  static void Describe(engine::TypeOf<MonitorScreenFlash>& type) {
    type.Base<engine::Component>()
        .Field("mrRenderer", &MonitorScreenFlash::mrRenderer)
        .Field("flickerTickRate", &MonitorScreenFlash::flickerTickRate)
        .Field("flickerChance", &MonitorScreenFlash::flickerChance)
        .Field("flickerTime", &MonitorScreenFlash::flickerTime)
        .Field("standardMat", &MonitorScreenFlash::standardMat)
        .Field("alternateMats", &MonitorScreenFlash::alternateMats);
  }

 private:
  // The time since the last roll falls into three spans. With flickerTime 0.2 and flickerTickRate
  // 5, the picture is left alone up to 0.2 seconds, is the standard one from then to 5, and is
  // rolled for again after that. flickerTime has to be the smaller, or the second span never comes
  // and an alternative stays on.
  void EachFrame() override {
    const float since = engine::Time::Now() - lastFlickerTime;
    if (since > flickerTickRate) {
      // The last alternative is never drawn.
      if (engine::Random::Value() < flickerChance && alternateMats.size() > 1)
        Show(alternateMats[engine::Random::Index(alternateMats.size() - 1)]);
      // The clock restarts even when the roll fails, so the chance holds per tick and not per
      // frame: 0.25 at a tick of 5 seconds means a flicker about every 20 seconds.
      lastFlickerTime = engine::Time::Now();
    } else if (since > flickerTime) {
      Show(standardMat);
    }
  }

  void Show(const std::shared_ptr<engine::Material>& screen) {
    engine::ObjectRenderer::MaterialList materials = mrRenderer->SharedMaterials();
    // The screen is the second material, so a renderer with fewer is left alone. EachFrame asks
    // for the standard one frame after frame, and the comparison keeps the same materials from
    // being set again.
    if (materials.size() < 2 || materials[1] == screen) return;
    materials[1] = screen;
    mrRenderer->SetMaterials(std::move(materials));
  }

  engine::Ref<engine::ObjectRenderer> mrRenderer;
  float flickerTickRate = 0;
  float flickerChance = 0;
  float flickerTime = 0;
  std::shared_ptr<engine::Material> standardMat;
  engine::ObjectRenderer::MaterialList alternateMats;
  float lastFlickerTime = 0;
};
static const engine::Registered<MonitorScreenFlash> monitorScreenFlash;

struct CosmeticRarityDependentObject {
  void SetRarity(const std::string& shown) const { target->SetActive(shown == rarity); }

  std::string rarity;
  engine::Ref<engine::Object> target;

  static void Describe(engine::TypeOf<CosmeticRarityDependentObject>& type) {
    type.Field("rarity", &CosmeticRarityDependentObject::rarity)
        .Field("target", &CosmeticRarityDependentObject::target);
  }
};

class CosmeticRarityObjectSetter : public engine::Component {
 public:
  // Each entry is switched on or off, so objects of the previous rarity vanish without being
  // remembered. A rarity that no entry names hides them all, and where two entries share a target,
  // the later one decides.
  void SetRarity(const std::string& rarity) {
    for (const CosmeticRarityDependentObject& object : rarityDependentObjects) object.SetRarity(rarity);
  }

  static void Describe(engine::TypeOf<CosmeticRarityObjectSetter>& type) {
    type.Base<engine::Component>()
        .Field("rarityDependentObjects", &CosmeticRarityObjectSetter::rarityDependentObjects)
        .Operation("SetRarity", &CosmeticRarityObjectSetter::SetRarity);
  }

 private:
  std::vector<CosmeticRarityDependentObject> rarityDependentObjects;
};
static const engine::Registered<CosmeticRarityObjectSetter> rarityObjectSetter;

}  // namespace Gameplay::Cosmetics
