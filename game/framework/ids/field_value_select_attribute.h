// The base of the marks on text fields whose value an editor offers from a list. They do nothing in the game.
#pragma once

namespace Zorv::Helper {

struct FieldValueSelectAttribute {};

}  // namespace Zorv::Helper
