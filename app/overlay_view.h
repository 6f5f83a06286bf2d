// How the phone's dialogs, adverts and pages look. No frames run while one shows, so it is no part of any scene.
#pragma once

#include <optional>

#include "engine/draw/texture.h"
#include "engine/platform/system_overlay.h"

// Pixels are the screen's, from the bottom left.
namespace app::OverlayView {

// What the player sees: the game as it stands, below the current overlay. The picture lasts until the next is drawn.
const engine::Texture& DrawScreen(std::optional<int> heldButton = {});

// The place among its buttons of the one at that pixel.
std::optional<int> ButtonAt(const engine::Overlay& overlay, engine::Vec2 pixel);

}  // namespace app::OverlayView
