// The options panel's section for stations: what one makes, and at how many places.
#include "engine/types/describe.h"
#include "game/leveleditor/manager/level_editor_processor_manager.h"
#include "game/leveleditor/menus/level_editor_placeable_options.h"
#include "game/leveleditor/menus/level_editor_station_product_option.h"
#include "game/leveleditor/placeables/level_editor_processor.h"
#include "game/leveleditor/placeables/level_editor_station.h"

namespace LevelEditor {

using namespace engine;

// The option objects are made once and shared by all stations selected later. Each change goes to
// the current station first, and Show then reads the result back from it, so the panel holds no
// copy of product or count.
class LevelEditorStationOptions : public LevelEditorBasePlaceableOptions<LevelEditorStation> {
 public:
  // A place to work at stands for its station.
  void Setup(LevelEditorPlaceable& placeable) override {
    // A processor without a station is passed on as itself, and the base then hides this section
    // unless its cast to a station succeeds.
    const auto* processor = dynamic_cast<LevelEditorProcessor*>(&placeable);
    LevelEditorStation* station = processor ? processor->Station() : nullptr;
    LevelEditorBasePlaceableOptions::Setup(station ? *station : placeable);
  }

  // Needs a current target, as do RemoveProcessor and SelectProduct.
  void AddProcessor() {
    currentTarget->AddProcessor();
    Show();
  }
  void RemoveProcessor() {
    currentTarget->RemoveProcessor();
    Show();
  }

  static void Describe(TypeOf<LevelEditorStationOptions>& type) {
    type.Base<Component>()
        .Field("optionTemplate", &LevelEditorStationOptions::optionTemplate)
        .Field("holder", &LevelEditorStationOptions::holder)
        .Field("onSetProcessorCount", &LevelEditorStationOptions::onSetProcessorCount)
        .Field("onSetCanAdd", &LevelEditorStationOptions::onSetCanAdd)
        .Field("onSetCanRemove", &LevelEditorStationOptions::onSetCanRemove)
        .Operation("AddProcessor", &LevelEditorStationOptions::AddProcessor)
        .Operation("RemoveProcessor", &LevelEditorStationOptions::RemoveProcessor);
  }

 private:
  void SetupDisplayOptions(LevelEditorStation&) override {
    // The item ids are read when the first station is selected; later selections only refresh the
    // marks.
    if (options.empty()) MakeOptions();
    Show();
  }

  void MakeOptions() {
    for (const std::string& id : LevelEditorProcessorManager::Instance().ItemIds()) {
      options.emplace_back(optionTemplate->Owner().Copy(&*holder).Get<LevelEditorStationProductOption>());
      options.back()->Setup(id, {this, &LevelEditorStationOptions::SelectProduct});
    }
  }

  void SelectProduct(const std::string& id) {
    // This comes before Show, which asks the station for its product to decide which option is
    // marked.
    currentTarget->SetProduct(id);
    Show();
  }

  void Show() {
    for (const auto& option : options) option->SetSelectedId(currentTarget->ProductId());
    const int processors = static_cast<int>(currentTarget->Processors().size());
    onSetProcessorCount.Raise(processors);
    // These bounds keep the count between 1 and kMostProcessors as far as the controls obey them:
    // with 1 processor removal is reported as impossible, with 2 it is possible.
    onSetCanAdd.Raise(processors < LevelEditorStation::kMostProcessors);
    onSetCanRemove.Raise(processors > 1);
  }

  Ref<LevelEditorStationProductOption> optionTemplate;
  Ref<Object> holder;
  SceneEvent<int> onSetProcessorCount;
  SceneEvent<bool> onSetCanAdd;
  SceneEvent<bool> onSetCanRemove;
  std::vector<Ref<LevelEditorStationProductOption>> options;
};
static const Registered<LevelEditorStationOptions> stationOptions;

}  // namespace LevelEditor
