#include "game/framework/web/parameters/parameter.h"

#include "engine/text/values.h"

namespace Zorv::General::Parameters {
namespace {

struct WriteText {
  std::string operator()(const std::string& text) const { return text; }
  std::string operator()(const auto& value) const { return engine::ToText(value); }
};

}  // namespace

void Parameter::Initialize(engine::Action<> onParameterUpdated, const std::string& id) {
  cachedInitializeParameterUpdatedAction = std::move(onParameterUpdated);
  OnInitialize({this, &Parameter::HandleUpdate});
  OnRemoteKeySet(id);
}

void Parameter::Dispose() {
  parameterUpdatedAction.Clear();
  OnDispose();
}

std::string Parameter::ValueString() { return HasParameter() ? std::visit(WriteText(), ValueObject()) : ""; }

void Parameter::HandleUpdate() {
  // Its user may let go of it on hearing the news.
  const std::shared_ptr<Parameter> keptAlive = weak_from_this().lock();
  cachedInitializeParameterUpdatedAction();
  parameterUpdatedAction.Raise();
  parameterInstanceUpdatedAction.Raise(*this);

  if (hasTriggeredPopulatedForFirstTimeEvent || !HasParameter()) return;
  hasTriggeredPopulatedForFirstTimeEvent = true;
  parameterPopulatedForFirstTimeAction.Raise();
  parameterInstancePopulatedFirstTimeAction.Raise(*this);
}

}  // namespace Zorv::General::Parameters
