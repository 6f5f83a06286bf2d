// Keeps the trusted clock true while the game is closed.
#pragma once

#include <filesystem>

namespace engine {

// False from the moment when somebody sets the machine's clock by hand.
bool IsClockKeptByTimeService();

// For a clock that follows the machine. The file notes when the machine was switched on; a later run counts the
// machine's uptime from there, whatever its clock was set to meanwhile. After a reboot only that clock is left to
// trust, and so it is when a time service keeps it.
void AnchorTrustedClock(const std::filesystem::path& file, bool isKeptByTimeService = IsClockKeptByTimeService());

}  // namespace engine
