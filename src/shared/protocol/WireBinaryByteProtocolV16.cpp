#include "shared/protocol/WireBinaryByteProtocolV16.h"

#include "shared/protocol/RtsMessageHeader.h"
#include "shared/protocol/WireBinaryByteReader.h"
#include "shared/protocol/WireBinaryByteWriter.h"

namespace tolvex::WireBinaryByteProtocolV16 {

namespace {

template<class Message>
std::vector<std::uint8_t> SerializeAs(RtsMessageType type, const Message& message) {
    WireBinaryByteWriter writer;
    writer.Bytes().WriteByte(static_cast<std::uint8_t>(RtsMagicByte::WireBinaryV2));
    writer.Bytes().WriteByte(static_cast<std::uint8_t>(type));
    writer.Write(message);
    return writer.Bytes().Take();
}

template<class Message>
std::optional<Message> TryParse(std::span<const std::uint8_t> bytes) {
    if (bytes.size() < RtsMessageHeader::Size) return std::nullopt;
    WireBinaryByteReader reader(bytes.subspan(RtsMessageHeader::Size));
    std::optional<Message> message(std::in_place);
    return reader.Read(*message) ? std::move(message) : std::nullopt;
}

}

std::vector<std::uint8_t> Serialize(const OperationRequest& request) {
    return SerializeAs(RtsMessageType::Operation, request);
}
std::vector<std::uint8_t> Serialize(const OperationResponse& response) {
    return SerializeAs(RtsMessageType::OperationResponse, response);
}
std::vector<std::uint8_t> Serialize(const EventData& event) {
    return SerializeAs(RtsMessageType::Event, event);
}

std::optional<OperationRequest> TryParseOperationRequest(std::span<const std::uint8_t> message) {
    return TryParse<OperationRequest>(message);
}
std::optional<OperationResponse> TryParseOperationResponse(std::span<const std::uint8_t> message) {
    return TryParse<OperationResponse>(message);
}
std::optional<EventData> TryParseEventData(std::span<const std::uint8_t> message) {
    return TryParse<EventData>(message);
}

}
