/*
 * Registers the seven component types of the cavern's flying effects with the engine, through one
 * static object each that is constructed during static initialisation; nothing here needs to be
 * called.
 */
#include "game/cavern/rewards/cc_reward_effects.h"

namespace Events::CrystalCavern {

static const engine::Registered<CCEffectRequestBehaviour> requestBehaviour;
static const engine::Registered<CCEffectHolder> holder;
static const engine::Registered<CCEffectHandler> handler;
static const engine::Registered<CCEffectEndNotify> endNotify;
static const engine::Registered<CCEffectEndListener> endListener;
static const engine::Registered<CCAnchorTarget> anchorTarget;
static const engine::Registered<CCFindAnchorTarget> findAnchorTarget;

}  // namespace Events::CrystalCavern
