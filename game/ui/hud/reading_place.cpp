/*
 * Answers, from one shared list, what the player can read outside a screen at this moment. A
 * component joins the list when it is enabled and leaves it when it is disabled. The queries walk
 * the list afresh and read each opacity as they go, so a fade counts at once without any call
 * here.
 */
#include "game/ui/hud/reading_place.h"

#include <algorithm>
#include <vector>

#include "engine/base/static.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/ui_rect.h"
#include "game/ui/screens/ui_visibility_util.h"

namespace Game::UI {

using Zorv::General::UIVisibilityUtil::IsVisibleInViewport;

static constinit engine::Static<std::vector<engine::Ref<ReadingPlace>>> places;

// Looks only for a group on the place itself; a place without one counts as seen.
static bool IsSeen(const engine::Object& place) {
  const auto* group = place.Get<engine::CanvasGroup>();
  return !group || group->Opacity() > 0;
}

bool ReadingPlace::IsInUse(const engine::Object& besides, float height) {
  return std::ranges::any_of(*places, [&](const auto& place) {
    const engine::Object& object = place->Owner();
    // A place that holds the asker is left out, so words inside a panel don't count that panel as
    // in their way.
    return IsSeen(object) && !besides.IsBelow(object) && object.Require<engine::UiRect>().WorldCorners()[2].y > height;
  });
}

bool ReadingPlace::HasNews() {
  return std::ranges::any_of(*places, [](const auto& place) { return place->isNews && IsSeen(place->Owner()); });
}

bool ReadingPlace::Covers(const engine::UiRect& thing) {
  return std::ranges::any_of(*places, [&](const auto& place) {
    const engine::Object& object = place->Owner();
    return IsSeen(object) && IsVisibleInViewport(&thing, object.Get<engine::UiRect>());
  });
}

void ReadingPlace::WhenEnabled() { places->emplace_back(this); }

// Takes out references that have gone empty as well, since the queries don't test for them.
void ReadingPlace::WhenDisabled() {
  std::erase_if(*places, [&](const auto& place) { return !place || place.Get() == this; });
}

void ReadingPlace::Describe(engine::TypeOf<ReadingPlace>& type) {
  type.Base<engine::Component>().Field("isNews", &ReadingPlace::isNews);
}
static const engine::Registered<ReadingPlace> registered;

}  // namespace Game::UI
