/*
 * Writes described objects to bytes and reads them back, with a table of offsets that lets a
 * reader skip or miss members. Write reserves the header, appends each member through WriteValue
 * and fills in the offsets as it goes; Read follows the offsets and passes each value to
 * ReadValue. Both value functions call back into Write and Read for nested records, so they must
 * agree on the layout of every kind. All reading goes through Part, which checks the bounds.
 */
#include "shared/data/IndexedObject.h"

#include "base/core/Decimal.h"
#include "base/core/Errors.h"

#include <cstring>

namespace tolvex {

namespace {

void AppendInt(std::string& bytes, std::uint32_t value) {
    for (int shift = 0; shift < 32; shift += 8)
        bytes += static_cast<char>(value >> shift & 0xFF);
}

void PutInt(std::string& bytes, std::size_t at, std::size_t value) {
    for (std::size_t i = 0; i < 4; ++i)
        bytes[at + i] = static_cast<char>(value >> (8 * i) & 0xFF);
}

std::string_view Part(std::string_view bytes, std::size_t at, std::size_t size) {
    // Compares with the remaining size instead of adding, since at + size could overflow and pass
    // the check.
    if (at > bytes.size() || size > bytes.size() - at)
        throw FormatError("An indexed object refers to data outside its bytes.");
    return bytes.substr(at, size);
}

std::uint32_t IntAt(std::string_view bytes, std::size_t at) {
    std::uint32_t value = 0;
    for (std::size_t i = 0; i < 4; ++i)
        value |= static_cast<std::uint32_t>(static_cast<unsigned char>(Part(bytes, at, 4)[i])) << (8 * i);
    return value;
}

// Numbers are stored as in memory, which is little-endian on all supported machines.
bool IsPlain(const Type& type) {
    // Depends on the order of Kind: everything up to Double is copied byte for byte.
    return type.kind <= Kind::Double || type.kind == Kind::Enumeration;
}

void WriteDecimal(std::string& bytes, const Decimal& value) {
    const Decimal::Magnitude magnitude = value.GetMagnitude();
    // The scale starts at bit 16 and the sign is the top bit: magnitude 15 with scale 1 and a
    // minus sign gives 0x80010000.
    AppendInt(bytes, static_cast<std::uint32_t>(value.Scale()) << 16 | (value.IsNegative() ? 0x80000000U : 0));
    // The 96 bits of the magnitude are stored as high, low and middle word. ReadDecimal uses the
    // same order, with the words at 4, 8 and 12.
    for (int shift : {64, 0, 32})
        AppendInt(bytes, static_cast<std::uint32_t>(magnitude >> shift));
}

Decimal ReadDecimal(std::string_view bytes) {
    const std::uint32_t flags = IntAt(bytes, 0);
    const Decimal::Magnitude magnitude = static_cast<Decimal::Magnitude>(IntAt(bytes, 4)) << 64 |
                                         static_cast<Decimal::Magnitude>(IntAt(bytes, 12)) << 32 | IntAt(bytes, 8);
    return Decimal::FromParts(magnitude, static_cast<int>(flags >> 16 & 0xFF), flags >> 31 != 0);
}

void WriteValue(std::string& bytes, const Type& type, const void* value) {
    if (IsPlain(type)) {
        bytes.append(static_cast<const char*>(value), type.size);
    } else if (type.kind == Kind::Text) {
        const auto& text = *static_cast<const std::string*>(value);
        AppendInt(bytes, static_cast<std::uint32_t>(text.size()));
        bytes += text;
    } else if (*type.info == typeid(Decimal)) {
        WriteDecimal(bytes, *static_cast<const Decimal*>(value));
    } else if (type.kind == Kind::Optional) {
        const void* held = type.get(value);
        // One byte tells whether there is a value. An empty optional is filled up with zeros to
        // the same length, so an optional 32-bit number takes 5 bytes either way.
        bytes += held ? '\1' : '\0';
        if (held)
            WriteValue(bytes, *type.element, held);
        else
            bytes.append(type.element->size, '\0');
    } else if (type.kind == Kind::List) {
        const std::size_t count = type.count(value);
        AppendInt(bytes, static_cast<std::uint32_t>(count));
        for (std::size_t i = 0; i < count; ++i)
            WriteValue(bytes, *type.element, type.at(value, i));
    } else if (type.kind == Kind::Record) {
        // A nested record has its own header, and its offsets count from its own start, so it can
        // be appended unchanged.
        bytes += IndexedObject::Write(type, value);
    } else {
        throw InvalidOperationError("An indexed object does not support this type of value.");
    }
}

// Returns the number of bytes read.
std::size_t ReadValue(std::string_view bytes, const Type& type, void* value) {
    if (IsPlain(type)) {
        const std::string_view number = Part(bytes, 0, type.size);
        // Any byte but 0 counts as true. Copying another value than 0 or 1 into a bool would be
        // undefined behaviour.
        if (type.kind == Kind::Bool)
            *static_cast<bool*>(value) = number[0] != '\0';
        else
            std::memcpy(value, number.data(), type.size);
        return type.size;
    }
    if (type.kind == Kind::Text) {
        const std::size_t size = IntAt(bytes, 0);
        *static_cast<std::string*>(value) = Part(bytes, 4, size);
        return 4 + size;
    }
    if (*type.info == typeid(Decimal)) {
        *static_cast<Decimal*>(value) = ReadDecimal(Part(bytes, 0, 16));
        return 16;
    }
    if (type.kind == Kind::Optional) {
        type.clear(value);
        if (Part(bytes, 0, 1 + type.element->size)[0] != '\0')
            ReadValue(bytes.substr(1), *type.element, type.fill(value));
        // The length is the same with and without a value, matching the padding of WriteValue.
        return 1 + type.element->size;
    }
    if (type.kind == Kind::List) {
        type.clear(value);
        // The elements begin after the 4 bytes of the count, and each one starts where the
        // previous one ended.
        std::size_t place = 4;
        // Every element uses some bytes, so a wrong count fails at the end of the data.
        for (std::uint32_t left = IntAt(bytes, 0); left > 0; --left)
            place += ReadValue(Part(bytes, place, bytes.size() - place), *type.element, type.append(value));
        return place;
    }
    if (type.kind != Kind::Record)
        throw InvalidOperationError("An indexed object does not support this type of value.");
    const std::size_t size = IntAt(bytes, 0);
    // The size and the highest index alone take 8 bytes.
    if (size < 8) throw FormatError("An indexed object is too short.");
    IndexedObject::Read(Part(bytes, 0, size), type, value);
    return size;
}

}

std::string IndexedObject::Write(const Type& record, const void* object) {
    const auto& members = record.record().Members();
    // Stays -1 for a record without members, which then consists of the 8 bytes of the header.
    int last = -1;
    for (const Member& member : members)
        last = std::max(last, member.code);
    // Indexes that no member uses keep the offset 0. With the codes 0 and 2, the header has 8 + 4
    // * 3 = 20 bytes, the first member written starts at 20 and the slot of index 1 stays 0.
    std::string bytes(8 + 4 * static_cast<std::size_t>(last + 1), '\0');
    for (const Member& member : members) {
        // The current end is where the value will begin, so this must come before WriteValue.
        PutInt(bytes, 8 + 4 * static_cast<std::size_t>(member.code), bytes.size());
        WriteValue(bytes, *member.type, member.In(object));
    }
    // The size is known only after the last member has been appended.
    PutInt(bytes, 0, bytes.size());
    PutInt(bytes, 4, static_cast<std::size_t>(last));
    return bytes;
}

void IndexedObject::Read(std::string_view bytes, const Type& record, void* object) {
    // Drops what follows the record, so offsets are checked against the record's own size.
    const std::string_view whole = Part(bytes, 0, IntAt(bytes, 0));
    const auto last = static_cast<std::int32_t>(IntAt(whole, 4));
    for (const Member& member : record.record().Members()) {
        // The data has no slot for this member. It keeps the value it had in the object, as does
        // one with the offset 0.
        if (member.code > last) continue;
        const std::uint32_t offset = IntAt(whole, 8 + 4 * static_cast<std::size_t>(member.code));
        // The value gets all bytes up to the end of the record, because its length follows from
        // its type and content.
        if (offset != 0) ReadValue(Part(whole, offset, whole.size() - offset), *member.type, member.In(object));
    }
}

}
