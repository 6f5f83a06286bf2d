// Shows how to mark a field whose values an editor offers from a list.
#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "game/framework/ids/field_value_select_attribute.h"

namespace Zorv::Samples {

struct ExampleFieldValueSelectStringAttribute : Helper::FieldValueSelectAttribute {};

class ExampleSearchFieldComponent : public engine::Component {
 public:
  static void Describe(engine::TypeOf<ExampleSearchFieldComponent>& type) {
    type.Base<engine::Component>().Field("searchableValueStringList",
                                         &ExampleSearchFieldComponent::searchableValueStringList,
                                         ExampleFieldValueSelectStringAttribute());
  }

 private:
  std::vector<std::string> searchableValueStringList;
};
static const engine::Registered<ExampleSearchFieldComponent> registered;

}  // namespace Zorv::Samples
