// A player for tests and tuning, who looks at the game as a person would and touches it only through the screen.
#pragma once

#include <functional>
#include <string>
#include <vector>

// What it does on each screen is a Habit (habit.h). One that can't go on is an engine::Error that says why.
//
//   Boot();
//   Keen::PlayUntil([] { return UnlockManager::TotalUnlocks() > 0; }, 300);
namespace app::Keen {

// Before each frame, with that frame's length.
void Act(double seconds);

// A hoarder spends no gem.
void SetHoards(bool value);
// Seconds from one move to the next.
void SetPace(double seconds);
// It leaves alone what these files of app/keen/ are about: "castle", "wardrobe".
void Ignore(std::vector<std::string> subjects);

// For tests; the game is started.
void Play(double seconds);
// The goal is asked before each frame. Not reaching it in time is an error.
void PlayUntil(const std::function<bool()>& goal, double mostSeconds);

}  // namespace app::Keen
