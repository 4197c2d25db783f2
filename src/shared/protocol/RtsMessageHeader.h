#pragma once

#include "shared/enums/RtsMagicByte.h"
#include "shared/enums/RtsMessageType.h"

#include <cstdint>
#include <optional>
#include <span>

namespace tolvex {

// The two-byte header of every message.
struct RtsMessageHeader {
    static constexpr std::size_t Size = 2;

    RtsMagicByte MagicByte = RtsMagicByte::WireBinaryV2;
    RtsMessageType MessageType = RtsMessageType::Init;
    bool IsEncrypted = false;

    static std::optional<RtsMessageHeader> TryParse(std::span<const std::uint8_t> message) {
        if (message.size() < Size || message[0] != static_cast<std::uint8_t>(RtsMagicByte::WireBinaryV2))
            return std::nullopt;
        return RtsMessageHeader{.MessageType = static_cast<RtsMessageType>(message[1] & 0x7F),
                                .IsEncrypted = (message[1] & 0x80) != 0};
    }
};

}
