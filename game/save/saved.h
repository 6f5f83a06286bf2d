// All that a class includes to keep values from run to run.
//
//   Zorv::Save::Saved<Zorv::Save::SaveValueDouble> coins;                                     // in its State
//   .StaticField("coins", state, &State::coins, Zorv::Save::ManagedSaveValueAttribute("Coins"))  // in its Describe
//   state->coins->SetValue(state->coins->Value() + 1);
//
// The class must be Registered. A static field holds its value before any other start-up hook runs. A component's
// field (.Field in place of .StaticField) gets it once its scene has loaded: in time for WhenStarted, not WhenCreated.
#pragma once

#include "game/save/fields/attributes.h"
#include "game/save/multi_save_group.h"
#include "game/save/values/multi_save_value.h"
#include "game/save/values/typed_save_values.h"
