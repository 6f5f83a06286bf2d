/*
 * Queues loads and unloads as requests and carries them out when CarryOutRequests is called. A
 * load request gets its scene at once, with an empty trunk. When its turn comes, the objects are
 * built from the scene file while the trunk is off, a single load then unloads the old scenes, and
 * only after that is the new scene listed and its trunk switched on. All of this works on one
 * shared State, whose persistent scene stays out of the loaded list and so outlasts single loads.
 */
#include "engine/scene/scenes.h"

#include <algorithm>

#include "engine/assets/resources.h"
#include "engine/base/log.h"
#include "engine/scene/component_life.h"
#include "engine/scene/scene_file.h"
#include "engine/types/describe.h"

namespace engine {
namespace {

constexpr float kProgressWhileHeld = 0.9f;

// Scene names by build index; an empty one keeps its index free.
struct SceneList : Asset {
  std::vector<std::string> scenes;

  static void Describe(TypeOf<SceneList>& type) { type.Base<Asset>().Field("scenes", &SceneList::scenes); }
};
const Registered<SceneList> registered;

std::vector<std::string> ListedNames() {
  // Without the asset there are no names, so no index counts as listed.
  const auto list = Resources::Load<SceneList>("scenes/SceneList");
  return list ? list->scenes : std::vector<std::string>();
}

std::string NameAt(int buildIndex) {
  const std::vector<std::string> names = ListedNames();
  const bool isListed = buildIndex >= 0 && buildIndex < std::ssize(names) && !names[buildIndex].empty();
  // An index that isn't listed becomes its own number as text. Loading 7 then looks for
  // "scenes/7.scene", and the logged error names scene 7 if there is none.
  return isListed ? names[buildIndex] : std::to_string(buildIndex);
}

std::string PathOf(std::string_view name) { return "scenes/" + std::string(name) + ".scene"; }

std::string NoSuchScene(std::string_view name) { return "There is no scene " + std::string(name) + " to load."; }

}  // namespace

struct Scenes::Request {
  Scene scene;
  std::shared_ptr<SceneOperation> operation;
  std::optional<LoadMode> mode;  // None for an unload.
};

struct Scenes::State {
  // Handles may outlive the run; the objects don't.
  ~State() {
    for (const Scene& scene : loaded) scene.data->trunk.reset();
    if (persistent.data) persistent.data->trunk.reset();
  }

  std::vector<Scene> loaded;
  Scene active;
  // Set only while a single load unloads the old scenes.
  Scene incoming;
  Scene persistent;
  std::vector<Request> requests;
  Event<Scene, LoadMode> sceneLoaded;
  Event<Scene> sceneUnloaded;
};
constinit Static<Scenes::State> Scenes::state;

Scene Scenes::Load(std::string_view name, LoadMode mode) { return RequestLoad(name, mode).scene; }

Scene Scenes::Load(int buildIndex, LoadMode mode) { return Load(NameAt(buildIndex), mode); }

std::shared_ptr<SceneOperation> Scenes::LoadAsync(std::string_view name, LoadMode mode) {
  return RequestLoad(name, mode).operation;
}

std::shared_ptr<SceneOperation> Scenes::LoadAsync(int buildIndex, LoadMode mode) {
  return LoadAsync(NameAt(buildIndex), mode);
}

// Returns a copy of the queued request that shares its operation with the queue. When the file is
// missing, the request is empty: its scene is a default one and its operation is null.
Scenes::Request Scenes::RequestLoad(std::string_view name, LoadMode mode) {
  if (Resources::Locate(PathOf(name)).empty()) {
    Log::Error(NoSuchScene(name));
    return {};
  }
  const Scene scene = NewScene(std::string(name));
  scene.data->path = PathOf(name);
  scene.data->buildIndex = IndexOfPath(scene.data->path);
  return state->requests.emplace_back(Request{scene, std::make_shared<SceneOperation>(), mode});
}

std::shared_ptr<SceneOperation> Scenes::Unload(const Scene& scene) {
  if (!scene.IsValid() || scene == state->persistent) {
    Log::Error("There is no such scene to unload.");
    return nullptr;
  }
  return state->requests.emplace_back(Request{scene, std::make_shared<SceneOperation>(), std::nullopt}).operation;
}

std::vector<Scene> Scenes::Loaded() { return state->loaded; }

// If several loaded scenes have this name, the one loaded first is given.
Scene Scenes::ByName(std::string_view name) {
  const auto found = std::ranges::find(state->loaded, name, &Scene::Name);
  return found == state->loaded.end() ? Scene() : *found;
}

Scene Scenes::ByIndex(int buildIndex) { return ByName(NameAt(buildIndex)); }

int Scenes::IndexOfPath(std::string_view path) {
  const std::vector<std::string> names = ListedNames();
  // Each listed name is turned into its path for the comparison.
  const auto found = std::ranges::find(names, path, &PathOf);
  return found == names.end() ? -1 : static_cast<int>(found - names.begin());
}

Scene Scenes::Active() { return state->active; }

void Scenes::SetActive(const Scene& scene) {
  // The persistent scene isn't in the list, so it can't be made active either.
  if (std::ranges::count(state->loaded, scene) == 0) throw Error("Only a loaded scene can be made active.");
  state->active = scene;
}

// Made on first use, without a request, and switched on at once.
Scene Scenes::Persistent() {
  if (!state->persistent.IsValid()) {
    state->persistent = NewScene("Persistent");
    state->persistent.data->isLoaded = true;
    state->persistent.Trunk().SetActive(true);
  }
  return state->persistent;
}

Event<Scene, LoadMode>& Scenes::SceneLoaded() { return state->sceneLoaded; }

Event<Scene>& Scenes::SceneUnloaded() { return state->sceneUnloaded; }

// While a single load unloads the old scenes, there may be no active scene any more. What is
// created then, by a listener of SceneUnloaded for instance, goes to the scene coming in. The
// persistent scene is the last resort.
Scene Scenes::HomeOfNewObjects() {
  if (state->active.IsValid()) return state->active;
  return state->incoming.IsValid() ? state->incoming : Persistent();
}

Scene Scenes::NewScene(std::string name) {
  const auto data = std::make_shared<SceneData>();
  data->name = std::move(name);
  data->trunk = Object::MakeTrunk(data.get());
  return Scene(data.get());
}

void Scenes::CarryOutRequests() {
  if (state->requests.empty()) return;
  std::vector<Request> held;
  // The queue is emptied before anything is carried out, so requests made by steps or listeners
  // during this loop wait for the next call.
  for (const Request& request : std::exchange(state->requests, {})) {
    if (request.mode && !request.operation->mayActivate) {
      // Only the list being worked through still holds the operation on the engine's side, so a
      // use count of 1 means that the caller has let go of it.
      request.operation->progress = kProgressWhileHeld;
      // Once nobody has its operation, nobody can let it go on.
      if (request.operation.use_count() > 1) held.push_back(request);
      continue;
    }
    if (request.mode) {
      CarryOutLoad(request.scene, *request.mode);
    } else if (request.scene.IsLoaded()) {
      // A scene that an earlier request has already unloaded is passed over, yet its operation
      // still finishes.
      CarryOutUnload({request.scene});
    }
    // A load that failed gets here too: isDone tells that the request is dealt with, not that the
    // scene is there.
    request.operation->progress = 1;
    request.operation->isDone = true;
  }
  // Held loads go back in front of the requests made meanwhile, which keeps the order of asking.
  state->requests.insert(state->requests.begin(), held.begin(), held.end());
  // This is still the end of the frame: a spare singleton that destroys itself as it is created must not start.
  ComponentLife::CarryOutDestroys();
}

void Scenes::CarryOutLoad(const Scene& scene, LoadMode mode) {
  // Read first: a file that has a flaw, or has gone since the request, leaves the old scenes as they are.
  const auto build = [&] {
    const auto file = Resources::Load<SceneFile>("scenes/" + scene.Name());
    if (!file) throw Error(NoSuchScene(scene.Name()));
    file->BuildBelow(scene.Trunk());
  };
  if (!Guarded(scene.Name(), build)) {
    // Drops whatever was built before the error. The scene never gets into the loaded list.
    scene.data->trunk.reset();
    return;
  }
  state->incoming = scene;
  // Loaded() gives a copy, which matters here: CarryOutUnload erases from the state's list while
  // it goes through the one it was given.
  if (mode == LoadMode::Single) CarryOutUnload(Loaded());
  state->incoming = {};

  // The scene is listed, marked as loaded and, if there is no other, active before its trunk is
  // switched on, so the first steps of its components already find it that way. An additive load
  // leaves a valid active scene as it is.
  state->loaded.push_back(scene);
  scene.data->isLoaded = true;
  if (!state->active.IsValid()) state->active = scene;
  scene.Trunk().SetActive(true);
  state->sceneLoaded.RaiseGuarded(scene, mode);
}

// Repeats until no scene has a root left, because the last steps of destroyed objects may create
// new ones.
void Scenes::CarryOutUnload(const std::vector<Scene>& scenes) {
  while (std::ranges::any_of(scenes, [](const Scene& scene) { return !scene.Roots().empty(); })) {
    for (const Scene& scene : scenes) {
      for (Object* root : scene.Roots()) root->Destroy();
    }
    ComponentLife::CarryOutDestroys();
    // What the last steps created here goes too. Its own successors never come to life, so that this has an end.
    for (const Scene& scene : scenes) scene.Trunk().SetActive(false);
  }
  for (const Scene& scene : scenes) {
    std::erase(state->loaded, scene);
    scene.data->isLoaded = false;
    scene.data->trunk.reset();
  }
  // The scene that has been loaded longest takes over. In a single load none is left, and the new
  // scene becomes active later in CarryOutLoad.
  if (!state->active.IsValid()) state->active = state->loaded.empty() ? Scene() : state->loaded.front();
  // Raised only when all of the scenes are gone and the active one is settled, so no listener sees
  // a state in between.
  for (const Scene& scene : scenes) state->sceneUnloaded.RaiseGuarded(scene);
}

}  // namespace engine
