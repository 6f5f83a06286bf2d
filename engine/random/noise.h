// Smooth noise, for things that shake, sway and wander.
#pragma once

namespace engine {

// From 0 to 1, with about one hill to the unit and 0.5 at whole coordinates. It is the same in every run, takes
// no random draws, and repeats every 65,536 units. Takes doubles so that it stays smooth after days of game time.
float PerlinNoise(double x, double y);

}  // namespace engine
