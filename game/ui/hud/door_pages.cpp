#include "game/ui/hud/door_pages.h"

#include <algorithm>

#include "engine/types/describe.h"
#include "game/ui/screens/on_demand.h"

namespace Game::UI {

void DoorPagesScreen::Open(const std::string& page) {
  current = page;
  if (!IsDisplaying()) return Display(/*instant=*/false);
  Refresh();
}

void DoorPagesScreen::WhenStarted() {
  UiScreen::WhenStarted();
  Doors::OnChanged() += {this, &DoorPagesScreen::OnDoorChanged};
}

void DoorPagesScreen::OnDisplay() {
  UiScreen::OnDisplay();
  Refresh();
}

void DoorPagesScreen::OnDoorChanged(Door changed) {
  if (changed == door && IsDisplaying()) Refresh();
}

// An entry may go while its page is open, as when an event ends. Some have no page, but a screen of their own.
void DoorPagesScreen::Refresh() {
  const std::vector<DoorEntry*> entries = Doors::Entries(door);
  const auto isCurrent = [this](const DoorEntry* entry) { return entry->Owner().Name() == current; };
  if (std::ranges::none_of(entries, isCurrent)) {
    const auto hasPage = [this](const DoorEntry* entry) { return pages->FindChild(entry->Owner().Name()); };
    const auto next = std::ranges::find_if(entries, hasPage);
    if (next != entries.end()) current = (*next)->Owner().Name();
  }

  tabs->SetActive(entries.size() > 1);
  for (engine::Object* page : pages->Children()) page->SetActive(page->Name() == current);
  OnPageOpened().Raise(current);
}

void DoorPagesScreen::Describe(engine::TypeOf<DoorPagesScreen>& type) {
  type.Base<UiScreen>()
      .Field("door", &DoorPagesScreen::door)
      .Field("pages", &DoorPagesScreen::pages)
      .Field("tabs", &DoorPagesScreen::tabs);
}
static const engine::Registered<DoorPagesScreen> doorPagesScreen;

namespace {

// Beside the OnDemand of such a screen: turns to a page of it.
class DoorPages : public engine::Component {
 public:
  static void Describe(engine::TypeOf<DoorPages>& type) {
    type.Base<engine::Component>().Operation("Open", &DoorPages::Open);
  }

 private:
  void Open(const std::string& page) { Owner().Require<Zorv::UI::OnDemand>().Get<DoorPagesScreen>().Open(page); }
};
const engine::Registered<DoorPages> doorPages;

// On a tab, which "hud/DoorRows" has named after its entry: tells whether its page is open.
class DoorTab : public engine::Component {
 public:
  static void Describe(engine::TypeOf<DoorTab>& type) {
    type.Base<engine::Component>().Field("onSetCurrent", &DoorTab::onSetCurrent);
  }

 private:
  void WhenStarted() override {
    DoorPagesScreen::OnPageOpened() += {this, &DoorTab::OnPageOpened};
    OnPageOpened(Owner().GetAbove<DoorPagesScreen>()->Page());
  }
  void OnPageOpened(const std::string& page) { onSetCurrent.Raise(Owner().Name() == "Open" + page); }

  engine::SceneEvent<bool> onSetCurrent;
};
const engine::Registered<DoorTab> doorTab;

}  // namespace
}  // namespace Game::UI
