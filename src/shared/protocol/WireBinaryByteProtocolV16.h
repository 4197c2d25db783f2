#pragma once

#include "shared/protocol/WireValue.h"

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

// Whole messages to bytes and back. Any thread may use it.
namespace tolvex::WireBinaryByteProtocolV16 {

// These throw when a message holds what the protocol cannot carry.
std::vector<std::uint8_t> Serialize(const OperationRequest& request);
std::vector<std::uint8_t> Serialize(const OperationResponse& response);
std::vector<std::uint8_t> Serialize(const EventData& event);

// These answer nothing for bytes that are no such message. The header's two bytes are not looked at.
std::optional<OperationRequest> TryParseOperationRequest(std::span<const std::uint8_t> message);
std::optional<OperationResponse> TryParseOperationResponse(std::span<const std::uint8_t> message);
std::optional<EventData> TryParseEventData(std::span<const std::uint8_t> message);

}
