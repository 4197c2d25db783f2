#pragma once

#include "shared/protocol/BigEndianBinaryReader.h"
#include "shared/protocol/WireValue.h"

#include <algorithm>

namespace tolvex {

// Reads the values of one message. Each function returns false for invalid data; the whole message must then be
// discarded. Time and memory are limited by the length of the message and by `mostValues`.
class WireBinaryByteReader {
public:
    explicit WireBinaryByteReader(std::span<const std::uint8_t> bytes)
        : reader(bytes), valuesLeft(std::min(bytes.size(), mostValues)) {}

    bool Read(WireValue& value);

    // Message bodies without headers.
    bool Read(OperationRequest& request);
    bool Read(OperationResponse& response);
    bool Read(EventData& event);

private:
    // Far more than any message needs. Some packed bytes can expand to many more, which would need gigabytes.
    static constexpr std::size_t mostValues = 1'000'000;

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
