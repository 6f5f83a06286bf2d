/*
 * Looks up tips in the table of their section, shows or hides the scene objects that stand for
 * them, and passes on requests to open a tip's panel. A startup hook ties changes of the tables to
 * OnTipsUpdated, on which each started display reads its row again. Requests leave through two
 * static events, one of the displays and one of the plain request component. The listeners hear
 * both and open only when section and tip id match, so sender and listener need no reference to
 * each other.
 */
#include "game/challenges/power/power_tips.h"

#include "engine/loop/hooks.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/data/store/data_accessor.h"
#include "game/ui/screens/ui_screen.h"

namespace Gameplay::PowerFeedback {
namespace {

using Zorv::Data::DataAccessor;
using Section = PowerFeedbackTipsSection;

void AnnounceTips() { PowerFeedbackTipsManager::OnTipsUpdated().Raise(); }

const engine::StartupHook powerTipsHook(&PowerFeedbackTipsManager::Initialise);

}  // namespace

void PowerFeedbackTipsManager::Initialise() {
  // Each variant has its own change action, and all lead to the one shared event. A display
  // therefore refreshes even when the other section's table changed.
  for (auto* tips : DataAccessor::GetAllDataVariants<DataAssetPowerFeedbackTips>()) {
    tips->DetectedRemoteDataChangeAction.Resubscribe(&AnnounceTips);
  }
}

const DataPowerFeedbackTip* PowerFeedbackTipsManager::TryGetTip(Section section, std::string_view tipId) {
  // Must spell the names as DataAssetPowerFeedbackTips::Variant does.
  const std::string variant = section == Section::Cosmetics ? "Cosmetics" : "Sats";
  const auto* tips = DataAccessor::TryGetData<DataAssetPowerFeedbackTips>(variant);
  // The result points into the table's own rows, so callers should read it at once, as Setup does,
  // and not keep it across a change of the tips.
  return tips ? tips->Data().TryGetTip(tipId) : nullptr;
}

namespace {

// Stands for one tip, as far as its row says that there is one.
class PowerFeedbackTipDisplay : public engine::Component {
 public:
  virtual Section TipSection() const = 0;
  const std::string& TipId() const { return tipId; }
  void Setup() {
    const DataPowerFeedbackTip* tip = PowerFeedbackTipsManager::TryGetTip(TipSection(), tipId);
    // A missing row and a disabled one hide the object alike.
    Owner().SetActive(tip && tip->enabled);
    // Without a row the mark is left as it was. The reference is optional, so a display can do
    // without one.
    if (tip && recommendedObject) recommendedObject->SetActive(tip->recommended);
  }
  void RequestPrompt() { OnRequestPrompt().Raise(TipSection(), tipId); }

  static inline engine::StaticEvent<Section, std::string> OnRequestPrompt;

  static void Describe(engine::TypeOf<PowerFeedbackTipDisplay>& type) {
    type.Base<engine::Component>()
        .Field("recommendedObject", &PowerFeedbackTipDisplay::recommendedObject)
        .Field("tipId", &PowerFeedbackTipDisplay::tipId)
        .Operation("RequestPrompt", &PowerFeedbackTipDisplay::RequestPrompt);
  }

 private:
  void WhenStarted() override {
    // Covers later changes of the tips, while the call below covers the rows that are there
    // already.
    PowerFeedbackTipsManager::OnTipsUpdated() += {this, &PowerFeedbackTipDisplay::Setup};
    Setup();
  }

  engine::Ref<engine::Object> recommendedObject;
  std::string tipId;
};

// Sends a request for a tip without reading its row, so one goes out even for a tip that is
// disabled or unknown. Its section is a field set in the scene, not fixed by the type as for the
// displays.
class PowerFeedbackPromptRequestBehaviour : public engine::Component {
 public:
  void RequestPrompt() { OnRequestPrompt().Raise(source, tipId); }
  static inline engine::StaticEvent<Section, std::string> OnRequestPrompt;

  static void Describe(engine::TypeOf<PowerFeedbackPromptRequestBehaviour>& type) {
    type.Base<engine::Component>()
        .Field("source", &PowerFeedbackPromptRequestBehaviour::source)
        .Field("tipId", &PowerFeedbackPromptRequestBehaviour::tipId)
        .Operation("RequestPrompt", &PowerFeedbackPromptRequestBehaviour::RequestPrompt);
  }

 private:
  // Starts as the first enumerator, so a component whose data names no source asks for a cosmetic
  // tip.
  Section source{};
  std::string tipId;
};
const engine::Registered<PowerFeedbackPromptRequestBehaviour> promptRequest;

// Opens a tip's own panel when somebody asks for that tip.
class PowerFeedbackPromptRequestListener : public engine::Component {
 public:
  virtual Section TipSection() const = 0;

  static void Describe(engine::TypeOf<PowerFeedbackPromptRequestListener>& type) {
    type.Base<engine::Component>()
        .Field("onRequestOpen", &PowerFeedbackPromptRequestListener::onRequestOpen)
        .Field("tipId", &PowerFeedbackPromptRequestListener::tipId);
  }

 private:
  void WhenStarted() override {
    // The two kinds of sender have separate events, so both must be subscribed to, or requests
    // from one kind would go unheard.
    PowerFeedbackPromptRequestBehaviour::OnRequestPrompt() += {this, &PowerFeedbackPromptRequestListener::OnRequest};
    PowerFeedbackTipDisplay::OnRequestPrompt() += {this, &PowerFeedbackPromptRequestListener::OnRequest};
  }
  void OnRequest(Section section, const std::string& wanted) {
    // The id alone is not enough, because ids are unique only within a section.
    if (section == TipSection() && wanted == tipId) onRequestOpen.Raise();
  }

  engine::SceneEvent<> onRequestOpen;
  std::string tipId;
};

// Fixes the section of a display or listener at compile time. Self is the final struct, so that
// Describe registers that type and names Base as its parent, from which the fields come.
template <class Base, class Self, Section section>
struct OfSection : Base {
  Section TipSection() const override { return section; }
  static void Describe(engine::TypeOf<Self>& type) { type.template Base<Base>(); }
};
struct PowerFeedbackCosmeticTipDisplay
    : OfSection<PowerFeedbackTipDisplay, PowerFeedbackCosmeticTipDisplay, Section::Cosmetics> {};
struct PowerFeedbackSatsTipDisplay : OfSection<PowerFeedbackTipDisplay, PowerFeedbackSatsTipDisplay, Section::Sats> {};
struct PowerFeedbackCosmeticTipPromptListener
    : OfSection<PowerFeedbackPromptRequestListener, PowerFeedbackCosmeticTipPromptListener, Section::Cosmetics> {};
struct PowerFeedbackSatsTipPromptListener
    : OfSection<PowerFeedbackPromptRequestListener, PowerFeedbackSatsTipPromptListener, Section::Sats> {};
// Only the four structs bound to a section are registered, since their bases leave TipSection
// abstract and cannot be created.
const engine::Registered<PowerFeedbackCosmeticTipDisplay> cosmeticTip;
const engine::Registered<PowerFeedbackSatsTipDisplay> satsTip;
const engine::Registered<PowerFeedbackCosmeticTipPromptListener> cosmeticTipListener;
const engine::Registered<PowerFeedbackSatsTipPromptListener> satsTipListener;

}  // namespace
}  // namespace Gameplay::PowerFeedback
