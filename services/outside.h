// The world beyond the phone: where its parties keep what they know, and whether the phone can reach them.
#pragma once

#include <filesystem>

namespace services::Outside {

// Two phones that are given the same folder share one backend, and a wiped phone finds its account there again.
// Comes before the stand-ins are installed; without it the folder is "outside" in the data folder.
void KeepIn(const std::filesystem::path& folder);

// Where a party keeps something: File("analytics.jsonl"). The folder exists. Another phone may write to it at any
// time, so a stand-in reads its file when it is asked, and not once at the start.
std::filesystem::path File(const std::filesystem::path& name);

// A stand-in for something that needs the network fails, in its own way, while this is false.
bool IsOnline();
// The device's own opinion and the line to the local server, both at once.
void SetOnline(bool online);

}  // namespace services::Outside
