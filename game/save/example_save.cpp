// Shows how a component keeps a value from run to run: one for each object, or one for all.
#include "engine/ui/label.h"
#include "game/save/saved.h"

namespace Zorv::Samples {

// One score for each player: the class implements ISaveValueVariant, so objects that share the
// declared key are told apart by their variant.
class ExampleSavePlayer : public engine::Component, public Save::ISaveValueVariant {
 public:
  // Two objects with the same playerId give the same variant, so each player needs a number of its
  // own.
  std::string SaveValueVariant() const override { return std::to_string(playerId); }

  void OnButtonPressed() {
    // The field is declared without saving on change, so a press changes the value but doesn't by
    // itself ask for a save.
    saveValueScore->SetValue(saveValueScore->Value() + 1);
    ShowScore();
  }

  static void Describe(engine::TypeOf<ExampleSavePlayer>& type) {
    type.Base<engine::Component>()
        .Implements<Save::ISaveValueVariant>()
        .Field("saveValueScore", &ExampleSavePlayer::saveValueScore,
               Save::ManagedSaveValueAttribute("PlayerScoreSaveKey"))
        .Field("playerId", &ExampleSavePlayer::playerId)
        .Field("textScore", &ExampleSavePlayer::textScore)
        .Operation("OnButtonPressed", &ExampleSavePlayer::OnButtonPressed);
  }

 private:
  // Shows the score of earlier runs before any button is pressed.
  void WhenStarted() override { ShowScore(); }
  void ShowScore() { textScore->SetText(std::to_string(saveValueScore->Value())); }

  Save::Saved<Save::SaveValueInt> saveValueScore;
  int playerId = 0;
  engine::Ref<engine::Label> textScore;
};
static const engine::Registered<ExampleSavePlayer> player;

// One number for all objects: without a variant, the key alone identifies the value.
class ExampleSaveTotalPlays : public engine::Component {
 public:
  static void Describe(engine::TypeOf<ExampleSaveTotalPlays>& type) {
    type.Base<engine::Component>()
        .Field("saveValueTotalPlays", &ExampleSaveTotalPlays::saveValueTotalPlays,
               Save::ManagedSaveValueAttribute("ExampleSaveTotalPlaysSaveKey"))
        .Field("textTotalPlaysValue", &ExampleSaveTotalPlays::textTotalPlaysValue);
  }

 private:
  void WhenStarted() override {
    // Counts starts of this component, so two of them in a scene add two. The label is set
    // afterwards and includes the present start: a stored 4 shows as 5.
    saveValueTotalPlays->SetValue(saveValueTotalPlays->Value() + 1);
    textTotalPlaysValue->SetText(std::to_string(saveValueTotalPlays->Value()));
  }

  Save::Saved<Save::SaveValueInt> saveValueTotalPlays;
  engine::Ref<engine::Label> textTotalPlaysValue;
};
static const engine::Registered<ExampleSaveTotalPlays> totalPlays;

}  // namespace Zorv::Samples
