/*
 * Turns values and messages into bytes in a buffer that belongs to the object. The public Write
 * functions fill it and Bytes gives access to the result; nothing here resets it between calls.
 * WriteContent selects a Put overload by the type held in WireValue::Any, so a new alternative
 * there needs a matching overload here.
 */
#pragma once

#include "shared/protocol/BigEndianBinaryWriter.h"
#include "shared/protocol/WireValue.h"

namespace tolvex {

// Writes the values of one message. Throws for values that the protocol doesn't support.
class WireBinaryByteWriter {
public:
    // The type code and the value.
    void Write(const WireValue& value);

    // Message bodies without headers.
    void Write(const OperationRequest& request);
    void Write(const OperationResponse& response);
    void Write(const EventData& event);

    // Refers to the member, so the reference must not outlive this object.
    BigEndianBinaryWriter& Bytes() { return writer; }

private:
    void WriteContent(const WireValue& value);
    // Unknown means that the value gets its own type code; with any other type, a null or a value
    // of a different type throws.
    void WriteElement(const WireValue& value, WireType type);
    void WriteParameters(const ParameterDictionary& parameters);
    void WritePairs(const WireMap& map);
    void WriteType(WireType type) { writer.WriteByte(static_cast<std::uint8_t>(type)); }
    void WriteShape(const WireShape& shape);
    void WriteCount(std::size_t count);

    // Writes the value after the type code.
    void Put(std::monostate) {}
    void Put(bool value) { writer.WriteBoolean(value); }
    void Put(std::uint8_t value) { writer.WriteByte(value); }
    void Put(std::int16_t value) { writer.WriteInt16(value); }
    void Put(std::int32_t value) { writer.WriteInt32(value); }
    void Put(std::int64_t value) { writer.WriteInt64(value); }
    void Put(float value) { writer.WriteSingle(value); }
    void Put(double value) { writer.WriteDouble(value); }
    // The kind of the date is lost, and the reader marks every date as UTC.
    void Put(const DateTime& value) { writer.WriteInt64(value.Ticks); }
    void Put(const std::string& text) { writer.WriteUTF(text); }
    void Put(const WireValue::ByteArray& bytes);
    void Put(const WireValue::ObjectArray& elements);
    void Put(const WireArray& array);
    void Put(const WireMap& map);
    void Put(const ParameterDictionary& parameters);
    void Put(const Hashtable& table);
    // For messages held as values. Write(const WireValue&) has already emitted the type code, so
    // only the body follows. The pointer must not be null.
    template<class Message>
    void Put(const std::shared_ptr<const Message>& message) {
        Write(*message);
    }

    BigEndianBinaryWriter writer;
};

}
