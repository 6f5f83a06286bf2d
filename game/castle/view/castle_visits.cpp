// A building that stands answers a tap: it nods, and tells what it is for.
#include <string>

#include "engine/types/describe.h"
#include "game/castle/castle_section.h"
#include "game/localisation/labels/localization_handler_text.h"
#include "game/localisation/localization_manager.h"
#include "game/ui/scene/raycast_on_touch.h"

namespace Gameplay::Castle {
namespace {

using namespace engine;

// Stands beside a CastleSection.
class CastleVisit : public Component {
 public:
  static inline StaticEvent<std::string> OnVisited;  // With the building's id.

  static void Describe(TypeOf<CastleVisit>& type) { type.Base<Component>().Field("onVisit", &CastleVisit::onVisit); }

 private:
  void WhenStarted() override {
    Owner().Require<CastleSection>().onTapUnlocked +=
        {this, [this] { RaycastOnTouch::UnlessDragged({this, &CastleVisit::Visit}); }};
  }
  void Visit() const {
    onVisit.Raise();
    OnVisited().Raise(Owner().Require<CastleSection>().SectionId());
  }

  SceneEvent<> onVisit;
};
const Registered<CastleVisit> visit;

// What the visited building has to say: where its feature is found, or else the words that it was offered with.
class CastleVisitWords : public Component {
 public:
  static void Describe(TypeOf<CastleVisitWords>& type) {
    type.Base<Component>().Field("words", &CastleVisitWords::words).Field("onSpeak", &CastleVisitWords::onSpeak);
  }

 private:
  void WhenStarted() override { CastleVisit::OnVisited() += {this, &CastleVisitWords::Speak}; }
  void Speak(const std::string& buildingId) {
    const std::string whereabouts = buildingId + "_visit";
    const bool hasFeature = Zorv::Localization::LocalizationManager::HasText(whereabouts);
    words->AssignText(hasFeature ? whereabouts : buildingId + "_description");
    onSpeak.Raise();
  }

  Ref<Zorv::Localization::LocalizationHandlerText> words;
  SceneEvent<> onSpeak;
};
const Registered<CastleVisitWords> visitWords;

}  // namespace
}  // namespace Gameplay::Castle
