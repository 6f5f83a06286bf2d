// Gives each name a face of its own.
#pragma once

#include <string_view>

class VisualRandomiser;

namespace Game::Social {

// Names with different numbers have different faces.
int FaceOf(std::string_view playerName);

// Chooses from every group of the figure's looks. The same name looks the same each time, on every device.
void LookLike(VisualRandomiser& figure, std::string_view playerName);

}  // namespace Game::Social
