/*
 * Names the offerwall placement, whose value is zero, so a zeroed byte is already a valid
 * placement.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(IronSourceOfferwallPlacement, std::uint8_t, CreditsOfferwall = 0);

}
