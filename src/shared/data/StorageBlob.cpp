/*
 * Reads and writes the tagged object stream that holds the static data. Reading is a single pass
 * from front to back that gives each object a slot in a list and remembers just the parts that can
 * belong to a map of keys to byte arrays. References may point forward, so they are looked up by
 * id after the last record, starting at the root. The resulting entries are positions in the
 * unpacked stream, not copies, so both are handed on together. Writing produces a small fixed
 * subset of the same format.
 */
#include "shared/data/StorageBlob.h"

#include "base/core/Compression.h"
#include "base/core/Errors.h"
#include "shared/data/RecordBytes.h"

#include <algorithm>
#include <array>
#include <map>
#include <optional>

namespace tolvex {

namespace {

constexpr std::size_t MostUnpackedBytes = std::size_t{64} << 20;
// Nested objects are read by recursion, so this bounds the use of the stack: an object at depth 63
// is read, one at depth 64 is refused.
constexpr int MostNesting = 64;

enum class Tag : std::uint8_t {
    Header = 0,
    KnownClass = 1,
    UntypedSystemClass = 2,
    UntypedClass = 3,
    SystemClass = 4,
    Class = 5,
    Text = 6,
    Array = 7,
    Primitive = 8,
    Reference = 9,
    Null = 10,
    End = 11,
    Library = 12,
    ShortNullRun = 13,
    NullRun = 14,
    PrimitiveArray = 15,
    ObjectArray = 16,
    TextArray = 17,
};

// The storage format of a member or an array element.
enum class Storing : std::uint8_t {
    Primitive = 0,
    Text = 1,
    Object = 2,
    SystemClass = 3,
    Class = 4,
    ObjectArray = 5,
    TextArray = 6,
    PrimitiveArray = 7,
};

// Not a full list: the reader skips other types by their size in primitiveSizes.
enum class Primitive : std::uint8_t { Char = 3, Decimal = 5, Byte = 2, Int32 = 8, Int64 = 9, Text = 18 };

// Sizes by primitive type; 0 when the value contains its size, -1 when there is no such type.
constexpr std::array<int, 19> primitiveSizes{-1, 1, 1, 0, -1, 0, 8, 2, 4, 8, 1, 4, 8, 8, 2, 4, 8, -1, 0};

[[noreturn]] void Fail(const std::string& what) {
    throw FormatError("The static data is damaged: " + what + ".");
}

// The primitive type is set only for the formats Primitive and PrimitiveArray.
struct Stored {
    Storing storing = Storing::Object;
    std::uint8_t primitive = 0;
};

// The members of a class that matter for the map that we read, by their positions.
struct ClassLayout {
    std::vector<Stored> members;
    // Positions stay -1 when the class has no member of that name; WriteMap, for example, leaves
    // out the pairs of an empty map.
    int key = -1;
    int value = -1;
    int pairs = -1;
    bool isMap = false;
};

// The content of a member or element: nothing relevant, a number, or an object by its index or id.
struct Value {
    enum class Is : std::uint8_t { Nothing, Number, Object, Id } is = Is::Nothing;
    // Depends on `is`: the integer itself, an index into `objects`, or an id from the stream that
    // Find still has to look up.
    std::int64_t number = 0;
};

// Which fields count depends on `is`: bytes use begin and size, an entry uses key and value, a map
// uses value alone. An array uses just begin, as the index of its list in `elements`.
struct Object {
    enum class Is : std::uint8_t { Other, Map, Entry, Bytes, Array } is = Is::Other;
    std::uint32_t begin = 0; // start of the bytes in the stream, or index of an array's first element
    std::uint32_t size = 0;
    std::int64_t key = 0;
    Value value; // the bytes of an entry, or the entries of a map
};

// Good for one call of ReadEntries, which uses up `rest`. It only views the stream, so the string
// must outlive it.
class StreamReader {
public:
    explicit StreamReader(std::string_view stream) : stream(stream), rest(stream) {}

    std::vector<StorageData::Entry> ReadEntries() {
        if (static_cast<Tag>(Take<std::uint8_t>()) != Tag::Header) Fail("it does not begin with a header");
        const auto root = Take<std::int32_t>();
        Take<std::int32_t>();
        if (Take<std::int32_t>() != 1 || Take<std::int32_t>() != 0) Fail("its version is unknown");
        // Only the End record gives an empty result, so a stream without one fails in Take instead
        // of passing as complete.
        while (ReadRecord(0).has_value()) {
        }
        return EntriesOf(Find({Value::Is::Id, root}));
    }

private:
    template<class T>
    T Take() {
        T value;
        if (!rest.Read(value)) Fail("it ends too early");
        return value;
    }
    std::string_view TakeBytes(std::size_t count) {
        std::string_view taken;
        if (!rest.Take(count, taken)) Fail("it ends too early");
        return taken;
    }
    std::string_view TakeText() {
        std::string_view text;
        if (!rest.ReadText(text)) Fail("a text is incomplete");
        return text;
    }
    // Each counted element uses at least `size` bytes.
    std::uint32_t TakeCount(std::size_t size = 1) {
        const auto count = Take<std::int32_t>();
        // With 10 bytes left and a size of 4, a count of 2 passes and 3 fails, before anything is
        // allocated for it.
        if (count < 0 || static_cast<std::size_t>(count) > rest.Left() / size) Fail("a count is too large");
        return static_cast<std::uint32_t>(count);
    }
    // Fits into 32 bits because StorageBlob::Read refuses streams longer than INT32_MAX.
    std::uint32_t Place() const { return static_cast<std::uint32_t>(stream.size() - rest.Left()); }

    // Reads one record; empty at the end of the stream.
    std::optional<Value> ReadRecord(int depth) {
        while (true) {
            const auto tag = static_cast<Tag>(Take<std::uint8_t>());
            switch (tag) {
            case Tag::Library: // may precede any record
                Take<std::int32_t>();
                TakeText();
                // Within an object the loop goes on instead, since the member still needs its
                // value.
                if (depth == 0) return Value{};
                continue;
            case Tag::End:
                // Nested calls therefore always return a value, and ReadMembers and ReadElements
                // can dereference the result unchecked.
                if (depth > 0) Fail("it ends within an object");
                return std::nullopt;
            case Tag::Null:
                return Value{};
            case Tag::Reference:
                return Value{Value::Is::Id, Take<std::int32_t>()};
            case Tag::Primitive:
                return TakePrimitive(Take<std::uint8_t>());
            default:
                return ReadObject(tag, depth);
            }
        }
    }

    Value ReadObject(Tag tag, int depth) {
        if (depth >= MostNesting) Fail("it is nested too deeply");
        const auto id = Take<std::int32_t>();
        // The slot is taken before the body is read, so an outer object comes before its nested
        // ones. It is filled by index afterwards, because nested objects can make the vector move
        // its content.
        const std::size_t place = objects.size();
        objects.emplace_back();
        places.emplace_back(id, static_cast<std::uint32_t>(place));
        const Object object = ReadBody(tag, id, depth + 1);
        objects[place] = object;
        return {Value::Is::Object, static_cast<std::int64_t>(place)};
    }

    Object ReadBody(Tag tag, std::int32_t id, int depth) {
        switch (tag) {
        case Tag::KnownClass: {
            // Names the id of the object that introduced the class. Unlike objects, classes must
            // come earlier in the stream than their use.
            const auto known = classes.find(Take<std::int32_t>());
            if (known == classes.end()) Fail("an object is of an unknown class");
            return ReadMembers(known->second, depth);
        }
        case Tag::UntypedSystemClass:
        case Tag::UntypedClass:
        case Tag::SystemClass:
        case Tag::Class: {
            const auto [added, isNew] = classes.emplace(id, ReadClass(tag));
            if (!isNew) Fail("two classes have the same id");
            // Nested objects may add classes meanwhile; std::map keeps the reference to this
            // layout valid.
            return ReadMembers(added->second, depth);
        }
        case Tag::Text:
            // The text is dropped, but its object remains, so references to its id still resolve.
            TakeText();
            return {};
        case Tag::Array:
            return ReadArray(depth);
        case Tag::PrimitiveArray: {
            // Needs its own statement: the count precedes the type in the stream, and C++ does not
            // fix the order in which arguments are evaluated.
            const auto count = TakeCount();
            return ReadPrimitives(Take<std::uint8_t>(), count);
        }
        case Tag::ObjectArray:
        case Tag::TextArray:
            return ReadElements(Take<std::int32_t>(), depth);
        default:
            Fail("a record is of an unknown kind");
        }
    }

    // Finds the relevant members by their names; the name of the class plays no part. Untyped
    // classes carry no storage formats, so their members keep the default, Object, and are read as
    // full records.
    ClassLayout ReadClass(Tag tag) {
        ClassLayout layout;
        TakeText();
        const auto count = TakeCount();
        for (std::uint32_t i = 0; i < count; ++i) {
            const std::string_view name = TakeText();
            if (name == "key") layout.key = static_cast<int>(i);
            if (name == "value") layout.value = static_cast<int>(i);
            if (name == "KeyValuePairs") layout.pairs = static_cast<int>(i);
            if (name == "HashSize") layout.isMap = true;
        }
        layout.members.resize(count);
        if (tag == Tag::SystemClass || tag == Tag::Class) {
            // All formats come first, then the extra data of each member. An Int32 followed by an
            // object is stored as 0, 2, 8: the two formats, then the primitive type of the first.
            for (Stored& member : layout.members)
                member.storing = static_cast<Storing>(Take<std::uint8_t>());
            for (Stored& member : layout.members)
                ReadStored(member);
        }
        if (tag == Tag::Class || tag == Tag::UntypedClass) Take<std::int32_t>();
        return layout;
    }

    // Reads the data after the type code of a member or element.
    void ReadStored(Stored& stored) {
        switch (stored.storing) {
        case Storing::Primitive:
        case Storing::PrimitiveArray:
            stored.primitive = Take<std::uint8_t>();
            return;
        case Storing::Class:
            TakeText();
            Take<std::int32_t>();
            return;
        case Storing::SystemClass:
            TakeText();
            return;
        default:
            // Formats without extra data also arrive here, so only numbers above the last known
            // one fail.
            if (stored.storing > Storing::PrimitiveArray) Fail("a member is of an unknown type");
        }
    }

    Object ReadMembers(const ClassLayout& layout, int depth) {
        Object object;
        if (layout.key >= 0 && layout.value >= 0) object.is = Object::Is::Entry;
        if (layout.isMap) object.is = Object::Is::Map;
        bool hasKey = false;
        for (int i = 0; i < static_cast<int>(layout.members.size()); ++i) {
            const Stored& member = layout.members[static_cast<std::size_t>(i)];
            // Primitive members are stored as bare bytes without a tag; all other members are
            // complete records.
            const Value value =
                member.storing == Storing::Primitive ? TakePrimitive(member.primitive) : *ReadRecord(depth);
            if (i == layout.key) {
                object.key = value.number;
                hasKey = value.is == Value::Is::Number;
            }
            if (i == layout.value || i == layout.pairs) object.value = value;
        }
        // Only an Int64 counts as a number, so an object whose key is an Int32 is no entry, and
        // EntriesOf refuses a map that lists it.
        if (object.is == Object::Is::Entry && !hasKey) object.is = Object::Is::Other;
        return object;
    }

    // Returns only Int64 values, the type of the storage keys; other types are just skipped by the
    // right number of bytes.
    Value TakePrimitive(std::uint8_t type) {
        const int size = type < primitiveSizes.size() ? primitiveSizes[type] : -1;
        if (size < 0) Fail("a value is of an unknown type");
        switch (static_cast<Primitive>(type)) {
        case Primitive::Int64:
            return {Value::Is::Number, Take<std::int64_t>()};
        case Primitive::Char:
            SkipCharacter();
            return {};
        default:
            if (size > 0)
                TakeBytes(static_cast<std::size_t>(size));
            else
                TakeText();
            return {};
        }
    }

    void SkipCharacter() {
        const auto first = Take<std::uint8_t>();
        // In UTF-8 the first byte tells the length: 0xE2 lies between 0xE0 and 0xF0, so two more
        // bytes follow.
        TakeBytes(first < 0xC0 ? 0 : first < 0xE0 ? 1 : first < 0xF0 ? 2 : 3);
    }

    Object ReadPrimitives(std::uint8_t type, std::uint32_t count) {
        const int size = type < primitiveSizes.size() ? primitiveSizes[type] : -1;
        if (size < 0) Fail("an array is of an unknown type");
        // Notes the place before the content is skipped. For bytes, the count is also the size, so
        // the two numbers locate the record in the stream.
        Object array{.begin = Place(), .size = count};
        if (size > 0)
            TakeBytes(std::size_t{count} * static_cast<std::size_t>(size));
        else
            for (std::uint32_t i = 0; i < count; ++i)
                TakePrimitive(type);
        if (static_cast<Primitive>(type) == Primitive::Byte) array.is = Object::Is::Bytes;
        return array;
    }

    Object ReadArray(int depth) {
        const auto kind = Take<std::uint8_t>();
        const auto rank = TakeCount(sizeof(std::int32_t));
        if (kind > 5 || rank == 0) Fail("an array is of an unknown shape");
        std::int64_t count = 1;
        for (std::uint32_t i = 0; i < rank; ++i) {
            const auto length = Take<std::int32_t>();
            if (length < 0) Fail("an array has a negative length");
            // Cannot overflow: both factors are at most INT32_MAX, and the product is checked
            // before the next round. Lengths of 3 and 4 give 12 elements, read as one flat list.
            count *= length;
            if (count > INT32_MAX) Fail("an array is too large");
        }
        // These kinds also store a lower bound for each dimension, which has no use here.
        if (kind >= 3) TakeBytes(rank * sizeof(std::int32_t));

        Stored element{static_cast<Storing>(Take<std::uint8_t>())};
        ReadStored(element);
        // Such arrays are not measured against the bytes left, since a run of nulls can make the
        // count far larger. Each primitive below takes at least one byte, so there the comparison
        // holds.
        if (element.storing != Storing::Primitive) return ReadElements(static_cast<std::int32_t>(count), depth);
        if (static_cast<std::size_t>(count) > rest.Left()) Fail("an array is longer than the stream");
        return ReadPrimitives(element.primitive, static_cast<std::uint32_t>(count));
    }

    // A few bytes can stand for many nulls, so only the other elements are stored.
    Object ReadElements(std::int32_t count, int depth) {
        if (count < 0) Fail("an array has a negative length");
        std::vector<Value> held;
        // Five elements stored as an object, a run of three nulls and an object take `left` from 5
        // to 4, 1 and 0, and two values are held. Their positions are lost, which EntriesOf does
        // not need.
        for (std::int64_t left = count; left > 0;) {
            std::int64_t nulls = 0;
            if (PeekTag() == Tag::ShortNullRun) {
                Take<std::uint8_t>();
                nulls = Take<std::uint8_t>();
            } else if (PeekTag() == Tag::NullRun) {
                Take<std::uint8_t>();
                nulls = Take<std::int32_t>();
            } else {
                const Value value = *ReadRecord(depth);
                if (value.is != Value::Is::Nothing) held.push_back(value);
                --left;
                continue;
            }
            // Also catches negative and zero lengths; a longer run than `left` would reach past
            // the array.
            if (nulls <= 0 || nulls > left) Fail("an array has too many nulls");
            left -= nulls;
        }
        // Added only when complete. Arrays nested in the elements have added their lists by then,
        // so the last index belongs to this one.
        elements.push_back(std::move(held));
        return {.is = Object::Is::Array, .begin = static_cast<std::uint32_t>(elements.size() - 1)};
    }

    Tag PeekTag() const {
        // Without this check, the access below would be one past the end of the stream.
        if (rest.AtEnd()) Fail("it ends within an array");
        return static_cast<Tag>(stream[Place()]);
    }

    // Objects may be used before they are defined, so this works only after all records were read.
    const Object* Find(const Value& value) {
        // Gives null for nothing and for plain numbers, but throws for an id that no object has.
        if (value.is == Value::Is::Object) return &objects[static_cast<std::size_t>(value.number)];
        if (value.is != Value::Is::Id) return nullptr;
        // Sorting once makes each later lookup a binary search. The root is looked up by its id,
        // so every stream that is read to its end gets the check for duplicate ids.
        if (!areSorted) {
            std::ranges::sort(places);
            if (std::ranges::adjacent_find(places, {}, &IdPlace::first) != places.end())
                Fail("two objects have the same id");
            areSorted = true;
        }
        const auto found = std::ranges::lower_bound(places, value.number, {}, &IdPlace::first);
        if (found == places.end() || found->first != value.number) Fail("it refers to an object that is not there");
        return &objects[found->second];
    }

    std::vector<StorageData::Entry> EntriesOf(const Object* map) {
        if (map->is != Object::Is::Map) Fail("its root is not a map");
        std::vector<StorageData::Entry> entries;
        const Object* const pairs = Find(map->value);
        // A map without pairs, as WriteMap stores it for empty data, is valid and gives no
        // entries.
        if (!pairs) return entries;
        if (pairs->is != Object::Is::Array) Fail("its map has no list of entries");
        entries.reserve(elements[pairs->begin].size());
        for (const Value& element : elements[pairs->begin]) {
            const Object* const entry = Find(element);
            if (!entry || entry->is != Object::Is::Entry) Fail("its map contains something that is not an entry");
            const Object* const bytes = Find(entry->value);
            if (bytes && bytes->is != Object::Is::Bytes) Fail("an entry holds no bytes");
            // An entry whose value is null stays in the list as an empty record. Duplicate keys
            // are left to the constructor of StorageData.
            entries.push_back({entry->key, bytes ? bytes->begin : 0, bytes ? bytes->size : 0});
        }
        return entries;
    }

    using IdPlace = std::pair<std::int64_t, std::uint32_t>;

    std::string_view stream;
    RecordReader rest;
    // Indexed by the id of the object that introduced the class.
    std::map<std::int32_t, ClassLayout> classes;
    std::vector<Object> objects;
    // The id of each object with its index in `objects`, in stream order until Find sorts it.
    std::vector<IdPlace> places;
    bool areSorted = false;
    std::vector<std::vector<Value>> elements;
};

// Ids are fixed by position: the map has 1, the array 2, and each entry takes two, one for itself
// and one for its bytes. Two entries thus use 3 and 4, then 5 and 6.
class StreamWriter {
public:
    std::string Write(const StorageData& data) {
        Put(Tag::Header);
        for (const std::int32_t number : {rootId, -1, 1, 0})
            out.Write(number);
        // Without entries there is no array either, so the map must not refer to one.
        WriteMap(data.Empty() ? 0 : data.Entries().size());
        if (!data.Empty()) WriteEntries(data);
        Put(Tag::End);
        return out.Take();
    }

private:
    static constexpr std::int32_t rootId = 1;
    static constexpr std::int32_t entriesId = 2;
    static constexpr std::int32_t firstEntryId = 3;

    void Put(Tag tag) { out.Write(static_cast<std::uint8_t>(tag)); }
    void Put(Storing storing) { out.Write(static_cast<std::uint8_t>(storing)); }
    void Put(Primitive primitive) { out.Write(static_cast<std::uint8_t>(primitive)); }

    void PutClass(std::int32_t id, std::string_view name, std::initializer_list<std::string_view> members) {
        Put(Tag::SystemClass);
        out.Write(id);
        out.WriteText(name);
        out.Write(static_cast<std::int32_t>(members.size()));
        for (const std::string_view member : members)
            out.WriteText(member);
    }

    void WriteMap(std::size_t size) {
        if (size > 0)
            PutClass(rootId, "Map", {"Version", "Comparer", "HashSize", "KeyValuePairs"});
        else
            PutClass(rootId, "Map", {"Version", "Comparer", "HashSize"});
        // Formats, primitive types and values must each follow the order of the member names. The
        // two Int32 types belong to Version and HashSize, as members stored as objects have no
        // extra data.
        Put(Storing::Primitive);
        Put(Storing::Object);
        Put(Storing::Primitive);
        if (size > 0) Put(Storing::Object);
        Put(Primitive::Int32);
        Put(Primitive::Int32);

        out.Write(static_cast<std::int32_t>(size));
        Put(Tag::Null);
        out.Write(static_cast<std::int32_t>(size));
        if (size == 0) return;
        // Points forward to the array that WriteEntries puts after the map as a record of its own.
        Put(Tag::Reference);
        out.Write(entriesId);
    }

    void WriteEntries(const StorageData& data) {
        Put(Tag::Array);
        out.Write(entriesId);
        out.Write(std::uint8_t{0});
        out.Write(std::int32_t{1});
        out.Write(static_cast<std::int32_t>(data.Size()));
        Put(Storing::SystemClass);
        out.WriteText("Entry");

        std::int32_t id = firstEntryId;
        for (const StorageData::Entry& entry : data.Entries()) {
            // The first entry describes the class; later ones only name its id, 3, which saves
            // repeating the layout.
            if (id == firstEntryId) {
                PutClass(id, "Entry", {"key", "value"});
                Put(Storing::Primitive);
                Put(Storing::PrimitiveArray);
                Put(Primitive::Int64);
                Put(Primitive::Byte);
            } else {
                Put(Tag::KnownClass);
                out.Write(id);
                out.Write(firstEntryId);
            }
            // The key is a primitive member and has no tag, whereas the byte array after it is a
            // full record with an id.
            out.Write(entry.key);
            Put(Tag::PrimitiveArray);
            out.Write(id + 1);
            out.Write(static_cast<std::int32_t>(entry.size));
            Put(Primitive::Byte);
            out.WriteBytes(data.Record(entry));
            id += 2;
        }
    }

    RecordWriter out;
};

}

bool StorageBlob::IsFileGZipped(std::string_view stream) {
    if (stream.size() <= 3) throw OutOfRangeError("stream", "Error loading storage storage as file is not long enough");
    // Plain streams begin with the Header tag, 0, so they cannot be mistaken for gzip.
    return stream.starts_with("\x1F\x8B");
}

StorageData StorageBlob::Read(std::string stream) {
    if (IsFileGZipped(stream)) stream = Unpack(stream, Packing::Gzip, MostUnpackedBytes);
    // Places and sizes are kept in 32 bits.
    if (stream.size() > INT32_MAX) Fail("it is too large");
    auto entries = StreamReader(stream).ReadEntries();
    // Entries hold offsets rather than pointers, so they stay valid when the string moves.
    return {std::move(stream), std::move(entries)};
}

std::string StorageBlob::Write(const StorageData& data) {
    return StreamWriter().Write(data);
}

}
