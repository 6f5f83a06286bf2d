// The id by which a developer finds the reports of their own phone.
#pragma once

#include <string>

namespace Zorv::Analytics::AnalyticsDevelopmentUserId {

inline constexpr const char* SaveKey = "AnalyticsDevelopmentUserIDSaveKey";

// Made on first use and kept.
std::string PersistentCustomId();
// "zorv-dev-0042"
std::string GenerateUserId();

}  // namespace Zorv::Analytics::AnalyticsDevelopmentUserId
