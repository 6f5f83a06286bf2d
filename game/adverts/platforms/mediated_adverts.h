// What the platforms that work through the mediation service share.
#pragma once

#include <functional>

#include "engine/platform/ad_mediation.h"
#include "game/adverts/platforms/advert_platform.h"

namespace Zorv::Adverts::MediatedAdverts {

// How long the game waits for word of an advert that it has asked to show. Time behind the advert doesn't count.
inline constexpr int kPatienceSeconds = 10;

inline engine::AdMediation& Service() { return engine::Platform::Get<engine::AdMediation>(); }
engine::AdFormat FormatOf(AdType adType);

// Listens to those events for the advert's ad unit, calls `show`, and ends in exactly one outcome, by when its handlers
// are gone. A show that answers false has failed, and so has one of which nothing more is heard.
void Display(const AdInstanceInfo& advert, engine::AdEvents& events, const DisplayOutcomes& outcomes,
             const std::function<bool()>& show);

// None when another platform showed the last advert of the type: all of them hear of every impression.
std::optional<ImpressionLevelRevenueData> ImpressionFor(const std::string& sdkName, AdType adType,
                                                        const std::string& adUnitId, const engine::MaxAdInfo& info);

}  // namespace Zorv::Adverts::MediatedAdverts
