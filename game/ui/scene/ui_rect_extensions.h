// Short ways to measure a UI rectangle and to move its edges.
#pragma once

#include "engine/math/geometry.h"
#include "engine/ui/ui_rect.h"

namespace engine {
class Canvas;
}

namespace Game::UI::UiRectExtensions {

// In screen pixels, and one deep.
engine::Box GetScreenBounds(const engine::UiRect& rect, const engine::Canvas& containingCanvas, bool flattenZ);

// The room between an edge and its anchor.
inline void SetLeft(engine::UiRect& rect, float left) { rect.SetOffsetMin({left, rect.OffsetMin().y}); }
inline void SetRight(engine::UiRect& rect, float right) { rect.SetOffsetMax({-right, rect.OffsetMax().y}); }
inline void SetTop(engine::UiRect& rect, float top) { rect.SetOffsetMax({rect.OffsetMax().x, -top}); }
inline void SetBottom(engine::UiRect& rect, float bottom) { rect.SetOffsetMin({rect.OffsetMin().x, bottom}); }

// To fill its parent.
void StretchAll(engine::UiRect& rect);

}  // namespace Game::UI::UiRectExtensions
