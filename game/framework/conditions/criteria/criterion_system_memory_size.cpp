// The criterion on the device's memory.
#include "engine/platform/app_facts.h"
#include "engine/platform/platform.h"
#include "engine/types/describe.h"
#include "game/framework/conditions/criterion.h"

namespace Zorv::Conditions {

namespace {

// The device has less than the minimum. Both sizes are in megabytes.
class CriterionSystemMemorySize : public Criterion {
 public:
  bool IsEnabled() const override { return memorySize < minimumMemorySize; }

  static void Describe(engine::TypeOf<CriterionSystemMemorySize>& type) {
    type.Base<Criterion>().Field("minimumMemorySize", &CriterionSystemMemorySize::minimumMemorySize);
  }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    memorySize = engine::Platform::Get<engine::AppFacts>().memoryMegabytes;
  }

  int minimumMemorySize = 0;
  int memorySize = 0;
};
const engine::Registered<CriterionSystemMemorySize> systemMemorySize;

}  // namespace

}  // namespace Zorv::Conditions
