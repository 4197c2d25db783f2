#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The first byte of a message. Only WireBinaryV2 is written or accepted.
ENUMERATION(RtsMagicByte, std::uint8_t, WireBinaryV2 = 0xF3, Amf3V2 = 0xF4, Initv2Post = 0x50, Initv2Get = 0x47);

}
