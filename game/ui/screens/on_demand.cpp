/*
 * Makes a template's copy when it is first asked for and keeps it in made, which the other methods
 * consult. Display() goes through Made() and so loads it, while IsDisplaying() and Hide() only
 * look at what is there. A change of language destroys a hidden copy, and the next request makes a
 * new one.
 */
#include "game/ui/screens/on_demand.h"

#include "engine/assets/resources.h"
#include "engine/scene/scene_file.h"
#include "engine/types/describe.h"
#include "game/localisation/localization_language_manager.h"
#include "game/ui/screens/ui_screen_manager.h"

namespace Zorv::UI {

engine::Object& OnDemand::Made() {
  if (made) return *made;
  const auto original = engine::Resources::Load<engine::Template>(templatePath);
  if (!original) throw engine::Error("There is no template " + templatePath + ".");

  made = original->Root().Copy(&Owner());
  // Inactive ones are included, since a screen may be off in its template and would otherwise
  // never be announced.
  for (UiScreen* screen : made->AllBelow<UiScreen>(engine::Include::Inactive)) {
    UiScreenManager::ScreenMadeAction().Raise(*screen);
  }
  return *made;
}

void OnDemand::Display() { Get<UiScreen>().Display(/*instant=*/false); }

bool OnDemand::IsDisplaying() const {
  const UiScreen* screen = IfMade<UiScreen>();
  return screen && screen->IsDisplaying();
}

void OnDemand::Hide() {
  // IsDisplaying() is false for a screen that isn't made, so Get() never loads one merely to hide
  // it.
  if (IsDisplaying()) Get<UiScreen>().Hide(/*instant=*/false);
}

void OnDemand::WhenCreated() {
  if (whenShown) Made();
  Localization::LocalizationLanguageManager::LanguageChangedAction() += {this, &OnDemand::DropHidden};
}

void OnDemand::DropHidden() {
  // A copy that is itself switched on is kept, even if a parent is off.
  if (!made || made->IsActiveSelf()) return;
  made->Destroy();
  made = {};
}

// A misspelt path is found with the file that holds it, not by the first player who taps.
void OnDemand::CheckPath() {
  if (engine::Resources::Locate(templatePath + ".template").empty()) {
    throw engine::Error("there is no template " + templatePath);
  }
}

void OnDemand::Describe(engine::TypeOf<OnDemand>& type) {
  type.Base<engine::Component>()
      .Field("template", &OnDemand::templatePath)
      .Field("whenShown", &OnDemand::whenShown)
      .AfterRead(&OnDemand::CheckPath)
      .Operation("Display", &OnDemand::Display)
      .Operation("Hide", &OnDemand::Hide);
}
static const engine::Registered<OnDemand> registered;

}  // namespace Zorv::UI
