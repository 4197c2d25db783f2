#pragma once

#include "shared/protocol/BigEndianBinaryReader.h"
#include "shared/protocol/WireValue.h"

namespace tolvex {

// Reads the values of one message. Each read is false when the bytes are no such value; nothing of the message is to
// be used then. Neither time nor memory grows beyond what the length of the message justifies.
class WireBinaryByteReader {
public:
    explicit WireBinaryByteReader(std::span<const std::uint8_t> bytes) : reader(bytes), valuesLeft(bytes.size()) {}

    bool Read(WireValue& value);

    // The bodies of messages, without their headers.
    bool Read(OperationRequest& request);
    bool Read(OperationResponse& response);
    bool Read(EventData& event);

private:
    enum class Repeated { Replaces, IsSkipped, IsRefused };

    bool ReadPayload(WireType type, WireValue& value);
    bool ReadContainer(WireType type, WireValue& value);
    bool ReadParameters(ParameterDictionary& parameters, Repeated repeated);
    bool ReadText(std::string& text);
    bool ReadByteArray(WireValue& value);
    bool ReadDate(WireValue& value);
    bool ReadArray(WireValue& value);
    bool ReadArrayOf(WireShape element, std::size_t count, WireValue& value);
    bool ReadVector(WireValue& value);
    bool ReadElements(WireType type, std::size_t count, std::vector<WireValue>& elements);
    bool ReadDictionary(WireValue& value);
    bool ReadDictionaryOf(WireType key, const WireShape& held, WireValue& value);
    bool ReadHashtable(WireValue& value);
    bool ReadPairs(WireType key, WireType held, std::size_t count, Repeated repeated, std::vector<WirePair>& pairs);
    bool ReadShape(WireShape& shape);
    bool ReadCount(std::size_t& count);

    WireType ReadType() { return static_cast<WireType>(reader.ReadByte()); }

    template<class Message>
    bool ReadMessage(WireValue& value);

    BigEndianBinaryReader reader;
    std::size_t valuesLeft;
    int depth = 0;
};

}
