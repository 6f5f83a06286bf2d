// The sections of the hub's platforms screen.
#pragma once

namespace Zorv::EarningHub {

enum class EarningHubSectionType { Unassigned, HeaderGraphic, Offerwall, Giftcard, Games, CloseButton };

}  // namespace Zorv::EarningHub
