/*
 * Decodes the body of one message, or a single value, from a byte span. Read takes a type code and
 * ReadPayload the data after it; plain values are read there, while ReadContainer handles types
 * that nest and leads back to ReadPayload for their elements. These functions share the position
 * in the reader, the remaining budget in valuesLeft and the nesting in depth. Reads are made first
 * and IsPastEnd is asked afterwards, so on false the output may hold partial or meaningless data.
 */
#include "shared/protocol/WireBinaryByteReader.h"

#include <algorithm>
#include <bitset>
#include <unordered_map>

namespace tolvex {

namespace {

// Bounds the recursion from ReadContainer back to itself: 32 containers may be open at once, and
// the next one inside them is refused.
constexpr int deepestNesting = 32;
// A declared count may be wrong: beyond this limit, memory grows only with the elements that really exist.
constexpr std::size_t mostReserved = 256;

// The types that maps can declare for their keys.
constexpr bool IsSimple(WireType type) {
    // ByteArray, Hashtable and Vector belong here too, because one code declares them fully: what
    // they hold is described in their own payload.
    constexpr std::array simple{WireType::Byte,     WireType::Boolean,   WireType::Short,     WireType::Integer,
                                WireType::Long,     WireType::Float,     WireType::Double,    WireType::String,
                                WireType::DateTime, WireType::ByteArray, WireType::Hashtable, WireType::Vector};
    return std::ranges::find(simple, type) != simple.end();
}

// Null, Unknown, ObjectArray and the StringArray and IntegerArray codes are left out, so ReadArray
// refuses them as element types.
constexpr bool CanFillArrays(WireType type) {
    return IsSimple(type) || type == WireType::Array || type == WireType::Dictionary || type == WireType::EventData ||
           type == WireType::OperationRequest || type == WireType::OperationResponse;
}

}

// Codes without a case, Unknown among them, need no check here: they end in the default branch of
// ReadContainer, which returns false.
bool WireBinaryByteReader::Read(WireValue& value) {
    return ReadPayload(ReadType(), value);
}

bool WireBinaryByteReader::ReadPayload(WireType type, WireValue& value) {
    // Nulls in a vector use no bytes, so the message length alone would not limit their number.
    if (valuesLeft == 0) return false;
    // Keys, elements and containers that pass through here all draw on one budget. A 4-byte input
    // that declares a vector of 30,000 nulls starts with 4: the vector takes one, three nulls take
    // the rest, and the fourth null fails.
    --valuesLeft;

    switch (type) {
    case WireType::Null:
        value = {};
        return true;
    case WireType::Boolean:
        value = reader.ReadBoolean();
        break;
    case WireType::Byte:
        value = reader.ReadByte();
        break;
    case WireType::Short:
        value = reader.ReadInt16();
        break;
    case WireType::Integer:
        value = reader.ReadInt32();
        break;
    case WireType::Long:
        value = reader.ReadInt64();
        break;
    case WireType::Float:
        value = reader.ReadSingle();
        break;
    case WireType::Double:
        value = reader.ReadDouble();
        break;
    case WireType::DateTime:
        return ReadDate(value);
    case WireType::String:
        return ReadText(value.any.emplace<std::string>());
    case WireType::ByteArray:
        return ReadByteArray(value);
    default:
        return ReadContainer(type, value);
    }
    // One check serves all cases that break out of the switch. A number that was cut off has
    // already been stored, but the result is false.
    return !reader.IsPastEnd();
}

bool WireBinaryByteReader::ReadContainer(WireType type, WireValue& value) {
    if (depth == deepestNesting) return false;
    ++depth;
    // The lambda lets each case return directly while depth is still lowered afterwards. Without
    // that, containers that merely follow each other would add up to the nesting limit.
    const bool read = [&] {
        std::size_t count = 0;
        switch (type) {
        case WireType::Array:
            return ReadArray(value);
        case WireType::StringArray:
            // The code itself names the element type, so none is read. The result is an ordinary
            // WireArray, which the writer sends with the general Array code.
            return ReadCount(count) && ReadArrayOf({WireType::String}, count, value);
        case WireType::IntegerArray: {
            // This count has 32 bits, unlike the 16 bits that ReadCount takes for the other
            // containers.
            const std::int32_t declared = reader.ReadInt32();
            return declared >= 0 && ReadArrayOf({WireType::Integer}, static_cast<std::size_t>(declared), value);
        }
        case WireType::ObjectArray: {
            auto& elements = value.any.emplace<WireValue::ObjectArray>();
            return ReadCount(count) && ReadElements(WireType::Unknown, count, elements);
        }
        case WireType::Vector:
            return ReadVector(value);
        case WireType::Dictionary:
            return ReadDictionary(value);
        case WireType::Hashtable:
            return ReadHashtable(value);
        case WireType::EventData:
            return ReadMessage<EventData>(value);
        case WireType::OperationRequest:
            return ReadMessage<OperationRequest>(value);
        case WireType::OperationResponse:
            return ReadMessage<OperationResponse>(value);
        default:
            return false; // includes custom types, which this program doesn't use
        }
    }();
    --depth;
    // ReadCount and ReadType do not test for the end, so a container that was cut off in its count
    // or type codes is refused here.
    return read && !reader.IsPastEnd();
}

template<class Message>
bool WireBinaryByteReader::ReadMessage(WireValue& value) {
    // Filled while still mutable, then stored as a pointer to const, and only if the whole body
    // could be read.
    auto message = std::make_shared<Message>();
    if (!Read(*message)) return false;
    value = std::shared_ptr<const Message>(std::move(message));
    return true;
}

bool WireBinaryByteReader::Read(OperationRequest& request) {
    request.OperationCode = reader.ReadByte();
    return ReadParameters(request.Parameters, Repeated::Replaces);
}

// The debug message is a typed value of which only String and Null are accepted; Null leaves
// DebugMessage untouched. If a parameter code repeats, a response keeps the first value, whereas
// requests and events keep the last.
bool WireBinaryByteReader::Read(OperationResponse& response) {
    response.OperationCode = reader.ReadByte();
    response.ReturnCode = reader.ReadInt16();
    const WireType debugMessage = ReadType();
    if (debugMessage == WireType::String ? !ReadText(response.DebugMessage) : debugMessage != WireType::Null)
        return false;
    return ReadParameters(response.Parameters, Repeated::IsSkipped);
}

bool WireBinaryByteReader::Read(EventData& event) {
    event.Code = reader.ReadByte();
    return ReadParameters(event.Parameters, Repeated::Replaces);
}

// Reads a count, then a code byte and a typed value for each parameter. If code 5 arrives twice,
// Replaces keeps the second value in the place of the first, IsSkipped keeps the first, and
// IsRefused fails.
bool WireBinaryByteReader::ReadParameters(ParameterDictionary& parameters, Repeated repeated) {
    std::size_t count = 0;
    if (!ReadCount(count)) return false;
    parameters.Reserve(std::min(count, mostReserved));
    // One bit for each possible code. It shows without a search whether Add, which does not look
    // for duplicates, may be used.
    std::bitset<256> known;
    for (std::size_t i = 0; i < count; ++i) {
        const std::uint8_t code = reader.ReadByte();
        WireValue value;
        // Even a value that will be skipped must be read, since that is what moves the reader to
        // the next parameter.
        if (!Read(value)) return false;
        if (!known[code])
            parameters.Add(code, std::move(value));
        else if (repeated == Repeated::Replaces)
            parameters.Set(code, std::move(value));
        else if (repeated == Repeated::IsRefused)
            return false;
        known.set(code);
    }
    // The parameters of the outermost message do not pass through ReadContainer, so the end is
    // checked here as well.
    return !reader.IsPastEnd();
}

// Counts are signed 16-bit numbers, so 32,767 is the highest. The bytes FF FF mean -1 and are
// refused; count then holds a huge converted number that must not be used.
bool WireBinaryByteReader::ReadCount(std::size_t& count) {
    const std::int16_t declared = reader.ReadInt16();
    count = static_cast<std::size_t>(declared);
    return declared >= 0;
}

// The length counts bytes, not characters, and an empty text is valid.
bool WireBinaryByteReader::ReadText(std::string& text) {
    const std::int16_t length = reader.ReadInt16();
    if (length < 0) return false;
    const auto bytes = reader.ReadBytes(static_cast<std::size_t>(length));
    text.assign(reinterpret_cast<const char*>(bytes.data()), bytes.size());
    return !reader.IsPastEnd();
}

bool WireBinaryByteReader::ReadByteArray(WireValue& value) {
    const std::int32_t length = reader.ReadInt32();
    if (length < 0) return false;
    const auto bytes = reader.ReadBytes(static_cast<std::size_t>(length));
    value = WireValue::ByteArray(bytes.begin(), bytes.end());
    return !reader.IsPastEnd();
}

// The message carries ticks without a kind, so each date is marked as UTC. The range is checked
// after the assignment; a refused date has already been stored in value.
bool WireBinaryByteReader::ReadDate(WireValue& value) {
    const std::int64_t ticks = reader.ReadInt64();
    value = DateTime{ticks, DateTimeKind::Utc};
    return ticks >= 0 && ticks <= DateTime::MaxTicks && !reader.IsPastEnd();
}

// The count comes before the element type, whereas ReadDictionary finds the types first. For maps
// the key and value types follow: the codes Dictionary, Byte, Unknown give a shape of these three.
bool WireBinaryByteReader::ReadArray(WireValue& value) {
    std::size_t count = 0;
    if (!ReadCount(count)) return false;
    WireShape element;
    const WireType type = ReadType();
    // Cannot fail, because the shape is still empty; the later additions can run out of room and
    // are checked.
    element.Add(type);
    if (type == WireType::Dictionary) {
        const WireType key = ReadType();
        if ((key != WireType::Unknown && !IsSimple(key)) || !element.Add(key) || !ReadShape(element)) return false;
    }
    return CanFillArrays(type) && ReadArrayOf(element, count, value);
}

bool WireBinaryByteReader::ReadArrayOf(WireShape element, std::size_t count, WireValue& value) {
    auto& array = value.any.emplace<WireArray>();
    array.element = element;
    if (element.First() != WireType::Dictionary) return ReadElements(element.First(), count, array.elements);

    // The maps of an array share one type declaration, which precedes the first map.
    const WireType key = element.begin()[1];
    // The types behind Dictionary and the key. From the shape Dictionary, Integer, Array, String
    // the key is Integer and held becomes Array, String.
    WireShape held;
    std::for_each(element.begin() + 2, element.end(), [&](WireType type) { held.Add(type); });
    array.elements.reserve(std::min(count, mostReserved));
    for (std::size_t i = 0; i < count; ++i)
        if (!ReadDictionaryOf(key, held, array.elements.emplace_back())) return false;
    return true;
}

bool WireBinaryByteReader::ReadVector(WireValue& value) {
    auto& elements = value.any.emplace<WireValue::ObjectArray>();
    std::size_t count = 0;
    if (!ReadCount(count)) return false;
    // An empty vector has no element type after its count. Reading one would swallow the first
    // byte of whatever follows.
    if (count == 0) return true;
    const WireType type = ReadType();
    return type != WireType::Unknown && ReadElements(type, count, elements);
}

// Elements of type Unknown have their own type codes.
bool WireBinaryByteReader::ReadElements(WireType type, std::size_t count, std::vector<WireValue>& elements) {
    elements.reserve(std::min(count, mostReserved));
    for (std::size_t i = 0; i < count; ++i) {
        // The reference stays valid during the nested read, which fills this element but does not
        // add to this vector.
        WireValue& element = elements.emplace_back();
        if (!ReadPayload(type == WireType::Unknown ? ReadType() : type, element)) return false;
    }
    return true;
}

bool WireBinaryByteReader::ReadDictionary(WireValue& value) {
    const WireType key = ReadType();
    WireShape held;
    return (key == WireType::Unknown || IsSimple(key)) && ReadShape(held) && ReadDictionaryOf(key, held, value);
}

bool WireBinaryByteReader::ReadDictionaryOf(WireType key, const WireShape& held, WireValue& value) {
    // This pair of types is ParameterDictionary::Shape, so such maps always become a
    // ParameterDictionary and never a WireMap. Unlike in message parameters, a repeated code makes
    // them invalid.
    if (key == WireType::Byte && held.First() == WireType::Unknown)
        return ReadParameters(value.any.emplace<ParameterDictionary>(), Repeated::IsRefused);

    auto& map = value.any.emplace<WireMap>();
    map.key = key;
    map.value = held;
    std::size_t count = 0;
    return ReadCount(count) && ReadPairs(key, held.First(), count, Repeated::IsRefused, map.pairs);
}

bool WireBinaryByteReader::ReadHashtable(WireValue& value) {
    std::size_t count = 0;
    auto& pairs = value.any.emplace<Hashtable>().pairs;
    return ReadCount(count) && ReadPairs(WireType::Unknown, WireType::Unknown, count, Repeated::Replaces, pairs);
}

bool WireBinaryByteReader::ReadPairs(WireType key, WireType held, std::size_t count, Repeated repeated,
                                     std::vector<WirePair>& pairs) {
    // The views point into the message itself, so keys are compared without copying them. With
    // undeclared key types the type code is part of the bytes, which keeps keys of different types
    // apart.
    std::unordered_map<std::string_view, std::size_t> places; // indexed by the bytes of the key
    for (std::size_t i = 0; i < count; ++i) {
        const std::size_t start = reader.Place();
        WirePair pair;
        if (!ReadPayload(key == WireType::Unknown ? ReadType() : key, pair.key) || pair.key.IsNull()) return false;
        const auto bytes = reader.Since(start);
        const std::string_view name(reinterpret_cast<const char*>(bytes.data()), bytes.size());
        if (!ReadPayload(held == WireType::Unknown ? ReadType() : held, pair.value)) return false;

        // The stored index is where the new pair will go. With Replaces, the keys A, B, A and
        // values 1, 2, 3 give A=3, B=2: the pair keeps its first place.
        const auto [place, isNew] = places.try_emplace(name, pairs.size());
        if (isNew)
            pairs.push_back(std::move(pair));
        else if (repeated == Repeated::Replaces)
            pairs[place->second].value = std::move(pair.value);
        else
            return false;
    }
    return true;
}

// Reads the type of a map's values. Nested maps and arrays declare their own types.
bool WireBinaryByteReader::ReadShape(WireShape& shape) {
    const WireType type = ReadType();
    // Each level of recursion adds at least one code and a shape holds seven, so a longer
    // declaration fails here and the recursion ends. Dictionary, String, Array, Integer takes
    // three calls and four codes.
    if (!shape.Add(type)) return false;
    if (type == WireType::Array) return ReadShape(shape);
    if (type != WireType::Dictionary)
        return type == WireType::Unknown || type == WireType::ObjectArray || IsSimple(type);
    const WireType key = ReadType();
    return (key == WireType::Unknown || IsSimple(key)) && shape.Add(key) && ReadShape(shape);
}

}
