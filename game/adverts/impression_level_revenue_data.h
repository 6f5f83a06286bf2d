// What one showing of an advert has earned.
#pragma once

#include <algorithm>
#include <string>

namespace Zorv::Adverts {

// A platform reports -1 when it doesn't know. Whoever adds revenues up counts that as nothing.
inline double CountedRevenue(double reported) { return std::max(reported, 0.0); }

struct ImpressionLevelRevenueData {
  std::string adPlatform;
  std::string adSource;  // The network that paid.
  std::string adUnitName;
  std::string adFormat;
  double revenue = 0;
  std::string currency;  // Empty when the revenue isn't known.
  std::string precision;
  std::string adUnitId;
  std::string placementDescription;

  // How a platform makes one: the same figures, without the currency of a revenue that isn't known.
  static ImpressionLevelRevenueData Of(ImpressionLevelRevenueData reported);
  std::string ToString() const;
};

}  // namespace Zorv::Adverts
