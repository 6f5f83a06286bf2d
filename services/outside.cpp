#include "services/outside.h"

#include "engine/storage/files.h"
#include "engine/storage/folders.h"
#include "services/device/reachability_stand_in.h"
#include "services/web/local_server.h"

namespace services::Outside {
namespace {

constinit engine::Static<std::filesystem::path> chosenFolder;

}  // namespace

// Made absolute at once, so that a later change of the working directory doesn't move the folder.
void KeepIn(const std::filesystem::path& folder) { *chosenFolder = std::filesystem::absolute(folder); }

std::filesystem::path File(const std::filesystem::path& name) {
  const std::filesystem::path folder = chosenFolder->empty() ? engine::Folders::Root() / "outside" : *chosenFolder;
  engine::Files::MakeFolders(folder);
  return folder / name;
}

bool IsOnline() { return Get<ReachabilityStandIn>().connected; }

void SetOnline(bool online) {
  Get<ReachabilityStandIn>().connected = online;
  auto& server = Get<LocalServer>();
  online ? server.MendTheLine() : server.CutTheLine();
}

}  // namespace services::Outside
