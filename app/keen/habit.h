// One thing that the keen player does, and the means that it has.
#pragma once

#include <source_location>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/static.h"
#include "engine/scene/scenes.h"
#include "game/ui/screens/ui_screen.h"

namespace app::Keen {

// At each glance the habits are asked in this order, until one has something to do.
enum class Rank {
  Account,  // The choice between two accounts, which may lie over the first questions.
  Arrival,  // The phone's dialogs and the first questions.
  Lesson,   // The pointing hand.
  Screen,   // What is to be done on the screen in front.
  Dismiss,  // A screen on which nothing is to be done is closed; the ranks below see a clear floor.
  Pickup,   // Covers, tips, whatever waits to be collected.
  Onward,   // Leaving a stage that is complete.
  Purchase,
  Leisure,  // What a slow player leaves for when there is nothing to buy.
};

// A file of app/keen/ ends with one for each thing that it does:  const Habit tips(Rank::Pickup, &CollectTips);
// A habit makes at most one move and remembers nothing, so that whatever pops up in between can't confuse it.
struct Habit {
  // `act` tells whether it made a move, or waits and wants no other made. `watch` runs once, before the first glance.
  Habit(Rank rank, bool (*act)(), void (*watch)() = nullptr,
        std::source_location place = std::source_location::current());

  Rank rank;
  bool (*act)();
  void (*watch)();
  std::string_view subject;  // What its file is about: "castle".
};

// Whether it leaves alone what that file is about.
bool Ignores(std::string_view subject);
// Whether it makes so few moves that each one costs it another.
bool IsSlow();

// Taps it, or else drags the floor or its list to bring it into reach. False when neither can be done.
bool Tap(engine::Object& target);
// For a button that goes on buying while it is held: who makes few moves keeps a finger on it, as people do.
bool TapOrHold(engine::Object& target);
// The first object of that name below another, if it is on and isn't a control that is off.
bool Tap(const engine::Object& parent, std::string_view name);
// The control of that name, anywhere.
bool TapControl(std::string_view name);
// In pixels from the bottom left. Beyond the screen's edge it drags the floor instead.
void TapAt(engine::Vec2 pixel, std::string_view what);
void PressBack();

// A line of the log, with the time played. A note also counts as getting somewhere.
void Log(const std::string& deed);
void Note(const std::string& achievement);

// The screen in front, if it is of that class.
Zorv::UI::UiScreen* FrontScreen();
template <class T>
T* Front() {
  return dynamic_cast<T*>(FrontScreen());
}
// By the name of its object.
bool IsOn(std::string_view screen);

// For when the game has made objects that Every should find. A scene load, a new screen and each minute do so too.
void LookAround();
// Changes with each of those.
int SearchRound();

// The components of a class that are on. Searching the scenes is dear, so new ones wait for the next LookAround.
template <class T>
std::vector<T*> Every() {
  struct Found {
    int round = -1;
    std::vector<engine::Ref<T>> components;
  };
  static constinit engine::Static<Found> found;
  if (std::exchange(found->round, SearchRound()) != SearchRound()) {
    const std::vector<T*> all = engine::Scenes::All<T>(engine::Include::Inactive);
    found->components.assign(all.begin(), all.end());
  }
  std::vector<T*> active;
  for (const engine::Ref<T>& component : found->components) {
    if (component && component->Owner().IsActiveInHierarchy()) active.push_back(component.Get());
  }
  return active;
}

}  // namespace app::Keen
