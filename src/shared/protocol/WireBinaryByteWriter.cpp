/*
 * Encodes values and message bodies into the byte writer that the object owns. Write emits a type
 * code and then the content, for which WriteContent picks the Put overload of the held type.
 * Containers come back through Write when their elements carry their own codes, or through
 * WriteElement when the container has declared the type. Bytes are written before later elements
 * are checked, so after an exception the output is incomplete and must be discarded.
 */
#include "shared/protocol/WireBinaryByteWriter.h"

#include <limits>
#include <stdexcept>

namespace tolvex {

namespace {

// Compares the complete declaration, not just the first code. A WireMap with Integer keys and
// String values has the shape Dictionary, Integer, String. If its types do not fit into a
// WireShape, Add fails and the map counts as different.
bool HasShape(const WireValue& value, const WireShape& shape) {
    if (value.As<ParameterDictionary>()) return shape == ParameterDictionary::Shape;
    const auto* map = value.As<WireMap>();
    if (!map) return false;
    WireShape own{WireType::Dictionary, map->key};
    return own.Add(map->value) && own == shape;
}

// All elements must have the type that their container declares.
void Check(const WireValue& value, bool hasDeclaredType) {
    // A null is expressed by its type code, and elements of a declared type have none.
    if (value.IsNull()) throw std::invalid_argument("cannot serialize null values inside an array");
    if (!hasDeclaredType)
        throw std::invalid_argument("A container holds a value of type " + Enumeration::Name(value.Code()) +
                                    ", which is not the type of its elements.");
}

}

void WireBinaryByteWriter::Write(const WireValue& value) {
    WriteType(value.Code());
    WriteContent(value);
}

// For null, the monostate overload writes nothing, so the type code is the whole value.
void WireBinaryByteWriter::WriteContent(const WireValue& value) {
    std::visit([this](const auto& held) { Put(held); }, value.any);
}

// With a declared type the code is checked and then left out. Nested arrays and maps still write
// the types of their own elements, as the reader expects.
void WireBinaryByteWriter::WriteElement(const WireValue& value, WireType type) {
    if (type == WireType::Unknown) return Write(value);
    Check(value, value.Code() == type);
    WriteContent(value);
}

void WireBinaryByteWriter::Write(const OperationRequest& request) {
    writer.WriteByte(request.OperationCode);
    WriteParameters(request.Parameters);
}

void WireBinaryByteWriter::Write(const OperationResponse& response) {
    writer.WriteByte(response.OperationCode);
    writer.WriteInt16(response.ReturnCode);
    // An empty debug message is sent as Null, which the reader turns back into an empty string.
    Write(response.DebugMessage.empty() ? WireValue() : WireValue(response.DebugMessage));
    WriteParameters(response.Parameters);
}

void WireBinaryByteWriter::Write(const EventData& event) {
    writer.WriteByte(event.Code);
    WriteParameters(event.Parameters);
}

void WireBinaryByteWriter::WriteParameters(const ParameterDictionary& parameters) {
    WriteCount(parameters.Size());
    for (const Parameter& parameter : parameters) {
        writer.WriteByte(parameter.code);
        Write(parameter.value);
    }
}

// Expects that the types were written already, by Put for a single map or by the array that holds
// it.
void WireBinaryByteWriter::WritePairs(const WireMap& map) {
    WriteCount(map.pairs.size());
    for (const WirePair& pair : map.pairs) {
        WriteElement(pair.key, map.key);
        WriteElement(pair.value, map.value.First());
    }
}

void WireBinaryByteWriter::WriteShape(const WireShape& shape) {
    for (WireType type : shape)
        WriteType(type);
}

void WireBinaryByteWriter::WriteCount(std::size_t count) {
    // A count of 32,768 would turn negative in 16 bits, and the reader refuses negative counts.
    if (count > std::numeric_limits<std::int16_t>::max())
        throw std::length_error("A container of " + std::to_string(count) + " elements is too long for a message.");
    writer.WriteInt16(static_cast<std::int16_t>(count));
}

void WireBinaryByteWriter::Put(const WireValue::ByteArray& bytes) {
    if (bytes.size() > std::numeric_limits<std::int32_t>::max())
        throw std::length_error("An array of bytes is too long for a message.");
    writer.WriteInt32(static_cast<std::int32_t>(bytes.size()));
    writer.WriteBytes(bytes);
}

void WireBinaryByteWriter::Put(const WireValue::ObjectArray& elements) {
    WriteCount(elements.size());
    for (const WireValue& element : elements)
        Write(element);
}

void WireBinaryByteWriter::Put(const WireArray& array) {
    WriteCount(array.elements.size());
    WriteShape(array.element);
    if (array.element.First() != WireType::Dictionary) {
        for (const WireValue& element : array.elements)
            WriteElement(element, array.element.First());
        return;
    }
    // Maps in an array do not repeat their types.
    for (const WireValue& element : array.elements) {
        // After this check the element is either a ParameterDictionary or a WireMap, which is why
        // the WireMap pointer below can be used without a test.
        Check(element, HasShape(element, array.element));
        if (const auto* record = element.As<ParameterDictionary>())
            WriteParameters(*record);
        else
            WritePairs(*element.As<WireMap>());
    }
}

// Here the types come before the count, the reverse of an array.
void WireBinaryByteWriter::Put(const WireMap& map) {
    WriteType(map.key);
    WriteShape(map.value);
    WritePairs(map);
}

// Writes the same declaration as a WireMap from Byte to Unknown; the reader recognizes this pair
// and creates a ParameterDictionary again.
void WireBinaryByteWriter::Put(const ParameterDictionary& parameters) {
    WriteType(WireType::Byte);
    WriteType(WireType::Unknown);
    WriteParameters(parameters);
}

void WireBinaryByteWriter::Put(const Hashtable& table) {
    WriteCount(table.pairs.size());
    for (const WirePair& pair : table.pairs) {
        Write(pair.key);
        Write(pair.value);
    }
}

}
