// The login page offers the VUZ app first, and the login once the player has gone for the app.
#include "engine/scene/object.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/save/saved.h"

namespace Game::Vuz {

class SwitchVUZLoginScreenVisuals;
static Zorv::Save::StaticSaved<SwitchVUZLoginScreenVisuals, Zorv::Save::SaveValueBool> hasClickedDownloadVUZ(
    "HasClickedDownloadVUZ");

class SwitchVUZLoginScreenVisuals : public engine::Component {
 public:
  void ClickedDownload() const {
    hasClickedDownloadVUZ->SetValue(true);
    ChooseLook();
  }

  static void Describe(engine::TypeOf<SwitchVUZLoginScreenVisuals>& type) {
    using Self = SwitchVUZLoginScreenVisuals;
    type.Base<engine::Component>()
        .Field("hasClickedBeforeObject", &Self::hasClickedBeforeObject)
        .Field("hasNotClickedBeforeObject", &Self::hasNotClickedBeforeObject)
        .Operation("ClickedDownload", &Self::ClickedDownload);
  }

 private:
  void WhenEnabled() override { ChooseLook(); }
  void WhenStarted() override {
    if (!hasClickedDownloadVUZ->IsPopulated()) hasClickedDownloadVUZ->SetValue(false);
  }

  void ChooseLook() const {
    // A gamer tag that was never saved isn't an empty one.
    const bool hasClicked = hasClickedDownloadVUZ->Value() || VuzManager::SavedGamertag() == std::string();
    hasClickedBeforeObject->SetActive(hasClicked);
    hasNotClickedBeforeObject->SetActive(!hasClicked);
  }

  engine::Ref<engine::Object> hasClickedBeforeObject;
  engine::Ref<engine::Object> hasNotClickedBeforeObject;
};
static const engine::Registered<SwitchVUZLoginScreenVisuals> registered;

}  // namespace Game::Vuz
