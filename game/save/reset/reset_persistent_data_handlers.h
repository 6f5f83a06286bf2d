// The kinds of data that a full reset wipes.
#pragma once

#include "engine/types/type_of.h"
#include "game/save/reset/reset_persistent_data_handler.h"

namespace Zorv::Save {

// Saves stay blocked for the rest of the run, so that memory doesn't write the data back.
class ResetPersistentDataHandlerPreferences : public ResetPersistentDataHandler {
 public:
  // Comes before the handlers here that keep the default 0, so saves are already blocked when the
  // files are deleted.
  int Priority() const override { return -1; }
  void ResetData(engine::Action<> onComplete, OnFail onFail) override;
  std::string Description() const override { return "Preferences"; }
  // The method hides the enum of the same name, hence Save:: in the return type. Before a :: the
  // compiler looks only for types and namespaces, so the body can do without it.
  Save::PersistentDataType PersistentDataType() const override { return PersistentDataType::Local; }
};

class ResetPersistentDataHandlerAppSavedFiles : public ResetPersistentDataHandler {
 public:
  void ResetData(engine::Action<> onComplete, OnFail onFail) override;
  std::string Description() const override { return "App Saved Files"; }
  Save::PersistentDataType PersistentDataType() const override { return PersistentDataType::Local; }
};

class ResetPersistentDataHandlerCache : public ResetPersistentDataHandler {
 public:
  void ResetData(engine::Action<> onComplete, OnFail onFail) override;
  std::string Description() const override { return "Download Cache"; }
  Save::PersistentDataType PersistentDataType() const override { return PersistentDataType::Local; }
};

class ResetPersistentDataHandlerRemoteConfigCache : public ResetPersistentDataHandler {
 public:
  // Public and static, so that the file can be found without a handler, as the test does.
  static std::string GetRemoteConfigPath();

  void ResetData(engine::Action<> onComplete, OnFail onFail) override;
  std::string Description() const override { return "Remote Config Cache"; }
  Save::PersistentDataType PersistentDataType() const override { return PersistentDataType::Local; }
};

// Serves each concrete handler, so a new one in this namespace needs no Describe of its own, only
// a Registered. The second condition is needed because std::derived_from also holds for a class
// and itself: without it the abstract base would be described as its own base.
template <std::derived_from<ResetPersistentDataHandler> Handler>
  requires(!std::is_abstract_v<Handler>)
void Describe(engine::TypeOf<Handler>& type) {
  type.template Base<ResetPersistentDataHandler>();
}

}  // namespace Zorv::Save
