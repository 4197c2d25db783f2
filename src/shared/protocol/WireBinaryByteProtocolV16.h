#pragma once

#include "shared/protocol/WireValue.h"

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

// Converts whole messages to bytes and back. Thread-safe.
namespace tolvex::WireBinaryByteProtocolV16 {

// These throw when a message contains something that the protocol doesn't support.
std::vector<std::uint8_t> Serialize(const OperationRequest& request);
std::vector<std::uint8_t> Serialize(const OperationResponse& response);
std::vector<std::uint8_t> Serialize(const EventData& event);

// These return nothing for invalid messages. They ignore the two header bytes.
std::optional<OperationRequest> TryParseOperationRequest(std::span<const std::uint8_t> message);
std::optional<OperationResponse> TryParseOperationResponse(std::span<const std::uint8_t> message);
std::optional<EventData> TryParseEventData(std::span<const std::uint8_t> message);

}
