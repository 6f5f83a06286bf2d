// The fixture of tests that play the gallery with scripts.
#pragma once

#include "app/first_scene.h"
#include "app/overlay_view.h"
#include "app/player.h"
#include "engine/scene/object.h"
#include "engine/ui/label.h"
#include "engine/ui/tap_point.h"
#include "testing/game_fixture.h"
#include "testing/pictures.h"

namespace app {

class GalleryFixture : public GameFixture {
 protected:
  // Starts the game in the gallery, and taps that page's tab.
  static void Open(const std::string& page) {
    StartIn("Gallery");
    Do("0.1 tap " + page + "Tab");
  }

  // Ends a second after the script's last step.
  static void Do(const std::string& script) { app::Play(ParseScript(script)); }

  // Of the one object that is on and whose path ends so.
  static std::string Text(std::string_view path) { return engine::FindTapTarget(path).Require<engine::Label>().Text(); }

  static bool CanTap(std::string_view path) {
    try {
      engine::FindTapPoint(path);
      return true;
    } catch (const engine::Error&) {
      return false;
    }
  }

  static void Picture(const std::string& name) { SavePicture(OverlayView::DrawScreen(), "gallery_" + name); }
};

}  // namespace app
