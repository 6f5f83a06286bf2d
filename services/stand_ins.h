// Puts a stand-in behind every interface of engine/platform, and the local server in place of the web.
#pragma once

namespace services {

// Once in a run, before the game starts.
void InstallStandIns();

}  // namespace services
