#include "game/ui/services/undisturbed_show.h"

#include "engine/base/static.h"
#include "engine/types/describe.h"

namespace Game::UI {

// A count, since the next pack's show begins before the last one's has gone.
static constinit engine::Static<int> showsOn;

bool UndisturbedShow::IsShowOn() { return *showsOn > 0; }
void UndisturbedShow::WhenEnabled() { ++*showsOn; }
void UndisturbedShow::WhenDisabled() { --*showsOn; }

void UndisturbedShow::Describe(engine::TypeOf<UndisturbedShow>& type) { type.Base<engine::Component>(); }
static const engine::Registered<UndisturbedShow> registered;

}  // namespace Game::UI
