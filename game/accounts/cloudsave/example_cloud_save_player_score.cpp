// A sample: a saved value needs nothing more to travel in the cloud save.
#include "engine/ui/label.h"
#include "game/save/saved.h"

namespace Zorv::Samples {

class ExampleCloudSavePlayerScore : public engine::Component {
 public:
  void OnButtonPressed() {
    // The value is set before the label is refreshed, because ShowScore reads it back from there.
    saveValueScore->SetValue(saveValueScore->Value() + 1);
    ShowScore();
  }

  static void Describe(engine::TypeOf<ExampleCloudSavePlayerScore>& type) {
    using Self = ExampleCloudSavePlayerScore;
    // The score is stored under the key given with its field, so a changed key would no longer
    // find the scores saved before.
    type.Base<engine::Component>()
        .Mark(Save::SaveCategoryAttribute{"ZorvExample"})
        .Field("saveValueScore", &Self::saveValueScore, Save::ManagedSaveValueAttribute("CloudPlayerScoreSaveKey"))
        .Field("textScore", &Self::textScore)
        .Operation("OnButtonPressed", &Self::OnButtonPressed);
  }

 private:
  // Shows the score from an earlier run before any button is pressed. ShowScore uses textScore
  // unchecked, so the label must be assigned by then.
  void WhenStarted() override { ShowScore(); }
  void ShowScore() { textScore->SetText(std::to_string(saveValueScore->Value())); }

  Save::Saved<Save::SaveValueInt> saveValueScore;
  engine::Ref<engine::Label> textScore;
};
static const engine::Registered<ExampleCloudSavePlayerScore> registered;

}  // namespace Zorv::Samples
