// Starts the game in a scene of one's choice.
#pragma once

#include <string>

namespace app {

// Runs the start-up hooks and loads that scene, or without a name the boot scene. One that isn't there is an error.
// A reset leads through the boot scene to a stage as ever; from there it comes back to a scene outside the scene list.
void StartIn(const std::string& scene);

}  // namespace app
