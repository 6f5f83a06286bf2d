// Base of the text parameters whose value lies elsewhere and is announced by an event.
#pragma once

#include "game/framework/web/parameters/parameter.h"

namespace Zorv::General::Parameters {

// It reports an update at each raise of its source, whatever the event carries.
template <class... Arguments>
class WatchingParameter : public ParameterOf<std::string> {
 protected:
  virtual engine::Event<Arguments...>& Source() const = 0;
  virtual void OnSourceRaised(const Arguments&...) { ReportUpdate(); }
  void ReportUpdate() const { cachedParameterUpdatedAction(); }

  void OnInitialize(engine::Action<> onParameterUpdated) override {
    cachedParameterUpdatedAction = std::move(onParameterUpdated);
    Source() += {this, &WatchingParameter::OnSourceRaised};
  }
  void OnDispose() override { Source() -= {this, &WatchingParameter::OnSourceRaised}; }

 private:
  engine::Action<> cachedParameterUpdatedAction;
};

}  // namespace Zorv::General::Parameters
