/*
 * Answers whether the pointer is over the interface: one of the hits at its position must lie
 * below an object with a detector. Detectors share one list, which they join at their start and
 * leave when destroyed.
 */
#include "game/ui/widgets/canvas_hit_detector.h"

#include <algorithm>

#include "engine/input/input.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/ui_hits.h"

namespace Game::UI {
namespace {

constinit engine::Static<std::vector<engine::Ref<CanvasHitDetector>>> hitDetectors;

}  // namespace

bool CanvasHitDetector::IsPointerOverUI() {
  return std::ranges::any_of(engine::UiHitsAt(engine::Input::PointerPosition()), [](const engine::Object* hit) {
    return std::ranges::any_of(*hitDetectors, [&](const auto& detector) { return hit->IsBelow(detector->Owner()); });
  });
}

void CanvasHitDetector::WhenStarted() { hitDetectors->emplace_back(this); }

void CanvasHitDetector::WhenDestroyed() {
  // Empty references go too, since IsPointerOverUI dereferences each entry unchecked.
  std::erase_if(*hitDetectors, [this](const auto& detector) { return !detector || detector == this; });
}

void CanvasHitDetector::Describe(engine::TypeOf<CanvasHitDetector>& type) { type.Base<engine::Component>(); }
static const engine::Registered<CanvasHitDetector> registered;

}  // namespace Game::UI
