// The price of a store product as a parameter, for whoever derives from it and names the product.
#pragma once

#include "game/framework/web/parameters/parameter.h"

namespace Zorv::Purchasing {

class ParameterProductLocalizedPrice : public General::Parameters::ParameterOf<std::string> {
 public:
  bool HasParameter() const override;
  std::string Value() override;

 protected:
  virtual std::string ProductId() const = 0;

  std::string GetKey() const override { return "localized_price_" + ProductId(); }
  void OnInitialize(engine::Action<> onParameterUpdated) override;
  void OnDispose() override;

 private:
  engine::Action<> refresh;
};

}  // namespace Zorv::Purchasing
