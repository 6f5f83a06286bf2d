// The shortest text that reads back to the same number, alike on every device.
#pragma once

#include <string>

namespace engine {

// "5", "0.1", "1E+20", "1.5E-05", "Infinity", "-Infinity", "NaN".
std::string ShortestText(double number);
std::string ShortestText(float number);

}  // namespace engine
