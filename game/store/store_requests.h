// Asking for the store, or for one of its sections, without a reference to it.
#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/ui/ui_rect.h"
#include "game/data/remote_config/remote_csv.h"
#include "game/ui/services/initialise_on_scene_load.h"

namespace Game::UI {

class StoreOpenRequestBehaviour : public engine::Component {
 public:
  // An empty section opens the store where it stands.
  static void RequestOpenStore(const std::string& section) { OnRequestOpen().Raise(section); }
  void RequestOpen() { RequestOpenStore(""); }
  // A scene calls it "RequestOpenSection".
  void RequestOpen(const std::string& section) { RequestOpenStore(section); }

  static inline engine::StaticEvent<std::string> OnRequestOpen;

  static void Describe(engine::TypeOf<StoreOpenRequestBehaviour>& type);
};

// Stands on the store, and listens while that is hidden too.
class StoreOpenRequestListener : public engine::Component, public IInitialiseOnSceneLoad {
 public:
  void InitialiseOnSceneLoad() override { Initialise(); }
  void OnSceneUnload() override { HandleDestroy(); }

  engine::SceneEvent<> onRequestOpen;
  engine::SceneEvent<std::string> onRequestSection;

  static void Describe(engine::TypeOf<StoreOpenRequestListener>& type);

 private:
  void WhenStarted() override { Initialise(); }
  void WhenDestroyed() override { HandleDestroy(); }

  void Initialise();
  void HandleDestroy();
  void OnRequestOpen(const std::string& section) const;
};

class StoreScrollToSectionRequest : public engine::Component {
 public:
  void RequestScroll(const std::string& sectionId) { OnRequestScroll().Raise(sectionId); }

  static inline engine::StaticEvent<std::string> OnRequestScroll;

  static void Describe(engine::TypeOf<StoreScrollToSectionRequest>& type);
};

struct StoreSectionId {
  std::string Id;
  engine::Ref<engine::UiRect> rect;

  static void Describe(engine::TypeOf<StoreSectionId>& type);
};

// Puts the store's sections in the order that the remote table asks for, and finds one by its id.
class StoreSectionHelper : public engine::Component {
 public:
  // Nothing for an id that it doesn't know.
  void ScrollToSection(const std::string& sectionId);

  engine::SceneEvent<engine::Ref<engine::UiRect>> onSelectId;

  static void Describe(engine::TypeOf<StoreSectionHelper>& type);

 private:
  void WhenStarted() override;
  const StoreSectionId* FindSection(const std::string& sectionId) const;

  std::vector<StoreSectionId> sectionIds;
  Zorv::RemoteConfig::RemoteCsvString remoteSectionOrder;
};

}  // namespace Game::UI
