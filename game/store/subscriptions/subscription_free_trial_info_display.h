// Tells how a free trial goes on.
#pragma once

#include "engine/scene/component.h"
#include "engine/time/time_span.h"

namespace engine {
class Label;
}

namespace Zorv::Purchasing {

class SubscriptionFreeTrialInfoDisplay : public engine::Component {
 public:
  void Setup(engine::TimeSpan trialPeriod) const;

  static void Describe(engine::TypeOf<SubscriptionFreeTrialInfoDisplay>& type);

 private:
  engine::Ref<engine::Label> trialEndHeader;  // In how many days it ends,
  engine::Ref<engine::Label> trialEndBody;    // and on what date.
};

}  // namespace Zorv::Purchasing
