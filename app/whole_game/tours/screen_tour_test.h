// A tour of screens, each reached as a player reaches it. A feature has a file here with a tour of its own:
//
//   class Wardrobe : public ScreenTour {
//     std::vector<Stop> Stops() override {
//       return {{"Inventory", "EquipItem", [] { EnterAt(4); Tap("OpenInventory"); }},
//               {"PetInfo", "NamePet", Taps({"OpenInventory", "Pets", "Frog"})}};
//     }
//   };
//   const RegisteredTour<Wardrobe> wardrobe("Wardrobe");
//
// It is taken on a phone and a tablet and in both languages, and each stop leaves a picture:
//   ./check --quick app 'ScreensTest.Wardrobe*' && montage build/quick/pictures/screen_de_phone_* -geometry +4+4
//   all.png
#pragma once

#include "app/whole_game/playing_fixture_test.h"
#include "engine/scene/scenes.h"

namespace app {

// It is not tried on what is no screen, nor where the tour goes on from the screen.
enum class BackKey { Closes, IsRefused, IsNotTried };

// One screen of a tour. Its way begins where the stop before it has left the player; that of the first one starts the
// game.
struct Stop {
  std::string name;      // That of a template in assets/screens/, or in lower case that of a page or a state.
  std::string landmark;  // A control by which the screen is known.
  std::function<void()> way;
  BackKey backKey = BackKey::Closes;
};

struct Device {
  std::string name;
  std::string language;
  int width = 0;
  int height = 0;
};

class ScreenTour : public PlayingFixture {
 public:
  virtual std::vector<Stop> Stops() = 0;
  // The feature's templates in assets/screens/ that get no stop of their own, each with the reason.
  virtual std::map<std::string, std::string> Excused() { return {}; }
  // Words on these screens that no table of texts has, such as names.
  virtual std::string Untranslated() { return ""; }
  // Whether each text must stand out from what lies behind it, by 4.5 to 1.
  virtual bool AsksForContrast() { return false; }

  Device device;

 protected:
  static std::function<void()> Taps(std::vector<std::string> names) {
    return [names] { std::ranges::for_each(names, &Tap); };
  }
  static bool IsInReach(const std::string& control);
  static void CloseIfShown(const std::string& landmark);
  // For five minutes at most: what opens by itself leaves a minute between one screen and the next.
  static void WaitFor(const std::string& control);
  // For a bubble, by the id of its text. It must come.
  static void WaitForWords(const std::string& locId);
  static std::function<void()> Awaits(const std::string& control) {
    return [control] { WaitFor(control); };
  }
  // Before a start.
  void PickUpTheDevice() const;

 private:
  void TestBody() override;
};

void RegisterTour(const std::string& name, ScreenTour* (*make)(), const char* file, int line);

template <class Tour>
struct RegisteredTour {
  explicit RegisteredTour(const std::string& name, const char* file = __builtin_FILE(), int line = __builtin_LINE()) {
    RegisterTour(name, []() -> ScreenTour* { return new Tour; }, file, line);
  }
};

}  // namespace app
