#include "app/hands.h"

#include "engine/base/errors.h"
#include "engine/input/input_feed.h"
#include "engine/types/enums.h"

namespace app::Hands {
namespace {

[[noreturn]] void ThrowNoPointer() { throw engine::Error("This build takes no taps or drags yet."); }

}  // namespace

void Tap(std::string_view) { ThrowNoPointer(); }
void Tap(engine::Vec2) { ThrowNoPointer(); }
void Drag(engine::Vec2, engine::Vec2) { ThrowNoPointer(); }

void PressKey(std::string_view key) {
  const auto known = engine::ParseEnum<engine::Key>(key);
  if (!known || known == engine::Key::None) throw engine::Error("There is no key " + std::string(key) + ".");
  engine::InputFeed::PressKey(*known);
}

void Type(std::string_view text) { engine::InputFeed::Type(std::string(text)); }

void TakePicture(const std::filesystem::path&) { throw engine::Error("This build draws no pictures yet."); }

}  // namespace app::Hands
