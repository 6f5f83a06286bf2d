// A diagnostic: logs what the tables say about the current stage.
#include "engine/base/log.h"
#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/data/stage_tables.h"
#include "game/economy/place/stage_manager.h"
#include "ids/data_ids_stage_id.h"

namespace Game::UI {

using engine::Log;
using Tables = Gameplay::Economy::CurrentLevelPropertiesAccessor;

// Logs once when it starts and changes nothing. It shows how the tables are read: the stage's
// number gives its id, and that id is the key to both the configuration and the products.
class ExampleGetData : public engine::Component {
 public:
  static void Describe(engine::TypeOf<ExampleGetData>& type);

 private:
  void WhenStarted() override;
};

void ExampleGetData::WhenStarted() {
  // The list of ids must be in the order of the stage numbers. A number beyond its end makes at()
  // throw, so nothing is logged then.
  const std::string stageId(::Data::DataIdsStageID::AllValues.at(Gameplay::Stages::StageManager::CurrentStage()));
  Log::Info("*** This is the current stage ID: " + stageId);
  const int customers = Tables::StageConfigurationsDataAsset().GetFirstDataForItem(stageId).defaultCustomer;
  Log::Info("*** Stage config for this level has default customers: " + std::to_string(customers));
  Log::Info("*** Products for this level:");
  // A stage can have several rows here, one for each product, whereas the configuration above uses
  // only the first row for the id.
  for (const auto* product : Tables::StageProductsDataAsset().GetDataForItem(stageId)) Log::Info(product->productID);
}

void ExampleGetData::Describe(engine::TypeOf<ExampleGetData>& type) { type.Base<engine::Component>(); }
static const engine::Registered<ExampleGetData> exampleGetData;

}  // namespace Game::UI
