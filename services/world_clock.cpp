/*
 * Gives the trusted time less the phone's lead: at 14:00 on a phone two hours ahead, it is 12:00.
 */
#include "services/world_clock.h"

#include "engine/base/static.h"
#include "engine/time/time.h"

namespace services {

static constinit engine::Static<engine::TimeSpan> phoneIsAhead;

engine::DateTime WorldClock::UtcNow() { return engine::Time::TrustedUtcNow() - *phoneIsAhead; }

void WorldClock::SetPhoneAhead(engine::TimeSpan ahead) { *phoneIsAhead = ahead; }

}  // namespace services
