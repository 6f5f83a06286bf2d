// Tests of asking for the store and its sections.
#include "game/store/store_requests.h"

#include "engine/scene/scenes.h"
#include "testing/game_fixture.h"

namespace Game::UI {
namespace {

using engine::Object;
using engine::Scenes;

// What arrives is strung together in order, so one comparison checks the content, the number and
// the sequence of the calls.
class StoreRequestsTest : public GameFixture {
 protected:
  std::string heard;
};

// The first request must reach the store while it is inactive, which only the subscription made on
// scene load can do.
TEST_F(StoreRequestsTest, AHiddenStoreHearsEachRequestOnce) {
  Start(R"([{ name: "Store", active: false, StoreOpenRequestListener: {} }])");
  auto& store = *Scenes::Get<StoreOpenRequestListener>(engine::Include::Inactive);
  store.onRequestOpen += [this] { heard += "open;"; };
  store.onRequestSection += [this](const std::string& section) { heard += section + ";"; };
  StoreOpenRequestBehaviour::RequestOpenStore("");
  // Activation lets the component start and subscribe a second time; "eggs" must still be heard
  // once.
  store.Owner().SetActive(true);
  Step();
  StoreOpenRequestBehaviour::RequestOpenStore("eggs");
  EXPECT_EQ(heard, "open;open;eggs;");
}

// From A, B, C, moving c to 0 gives C, A, B, and moving a to 2 gives C, B, A. Of the two entries
// for "a" the first decides, so the scroll ends at A, and "unknown" adds nothing.
TEST_F(StoreRequestsTest, SectionsTakeThePlacesOfTheirIdsInTheRemoteOrder) {
  Start(R"([{ name: "Store",
    StoreSectionHelper: { remoteSectionOrder: ["store_order", ["c", "unknown", "a"]],
                          sectionIds: [["a", "A"], ["b", "B"], ["c", "C"], ["a", "B"]] },
    children: [{ name: "A", UiRect: {} }, { name: "B", UiRect: {} }, { name: "C", UiRect: {} }] }])");
  // The helper orders the sections and subscribes when it starts, so a step has to pass before
  // either can be seen.
  Step();
  auto& helper = *Scenes::Get<StoreSectionHelper>();
  for (const Object* section : helper.Owner().Children()) heard += section->Name();
  helper.onSelectId += [this](const engine::Ref<engine::UiRect>& rect) { heard += ">" + rect->Owner().Name(); };
  for (const char* id : {"unknown", "a"}) StoreScrollToSectionRequest::OnRequestScroll().Raise(id);
  EXPECT_EQ(heard, "CBA>A");
}

}  // namespace
}  // namespace Game::UI
