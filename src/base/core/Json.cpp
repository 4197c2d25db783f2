/*
 * Holds JSON values in a variant, parses and prints them, and converts described types to and from
 * them. Parsing sends the library's events to Builder, which grows the tree directly, while
 * Printer walks a tree recursively to make text. ToJson and Reader both follow a Type: its kind
 * selects the way, and its functions reach elements, keys and members behind an untyped pointer.
 * Scalars pass through text on the way, except bool and std::uint64_t when writing. Getters answer
 * a wrong type or missing member with a fallback or a shared empty value, whereas Reader throws a
 * FormatError.
 */
#include "base/core/Json.h"

#include "base/core/Errors.h"
#include "base/core/Numbers.h"
#include "base/core/ValueText.h"

#include <algorithm>
#include <nlohmann/json.hpp>

namespace tolvex {

namespace {

using Library = nlohmann::ordered_json;

// More than any valid data need, but safe for the stack.
constexpr std::size_t MostLevels = 256;

// Creates our values while the library parses.
class Builder : public nlohmann::json_sax<Library> {
public:
    Json root;
    std::string fault;

    bool null() override { return Put(nullptr); }
    bool boolean(bool value) override { return Put(value); }
    bool number_integer(std::int64_t value) override { return Put(value); }
    bool number_unsigned(std::uint64_t value) override { return Put(value); }
    // Besides numbers with a point or exponent, the library reports whole numbers beyond 64 bits
    // here, so those lose digits.
    bool number_float(double value, const std::string&) override { return Put(value); }
    bool string(std::string& value) override { return Put(std::move(value)); }
    bool binary(Library::binary_t&) override { return false; }
    bool start_object(std::size_t) override { return Begin(Json::Object{}); }
    bool start_array(std::size_t) override { return Begin(Json::Array{}); }
    bool end_object() override { return End(); }
    bool end_array() override { return End(); }
    // The key comes before its value, so it waits in `name` until Put moves it into the new
    // member.
    bool key(std::string& value) override {
        name = std::move(value);
        return true;
    }
    bool parse_error(std::size_t place, const std::string&, const nlohmann::detail::exception& error) override {
        fault = "No JSON at byte " + std::to_string(place) + ": " + error.what();
        return false;
    }

private:
    // Adds the container to its parent first and then opens it, so that the following values go
    // into the stored one and not into a copy. With 256 containers open, the next one stops the
    // parser, because returning false ends sax_parse.
    bool Begin(Json container) {
        if (open.size() == MostLevels) {
            fault = "The JSON has too many levels.";
            return false;
        }
        Put(std::move(container));
        open.push_back(last);
        return true;
    }
    bool End() {
        open.pop_back();
        return true;
    }
    // Stores a value in the innermost open container, or as the root if none is open. For an
    // array, Push ignores the name.
    bool Put(Json value) {
        if (open.empty()) {
            root = std::move(value);
            last = &root;
        } else {
            last = &open.back()->Push(std::move(name), std::move(value));
        }
        return true;
    }

    // The containers that are not closed yet, the outermost first. The pointers lead into the
    // vectors of their parents. They stay valid because a parent gets its next element, which may
    // move the others, only after the inner container was closed and removed from here.
    std::vector<Json*> open;
    Json* last = nullptr;
    std::string name;
};

// Leaves valid non-ASCII characters unescaped. The `replace` handler puts U+FFFD in place of
// invalid UTF-8, where the default handler would throw.
std::string WrittenByLibrary(const Library& value) {
    return value.dump(-1, ' ', false, Library::error_handler_t::replace);
}

// Uses the library only for values that are hard to write, because it would first need a copy of everything.
class Printer {
public:
    // A negative `indent` writes everything into one line.
    explicit Printer(int indent) : indent(indent) {}

    std::string text;

    // Whole numbers must be tested before IsNumber, which is true for them too: as a double they
    // would lose digits above 2^53. Negative ones are written signed and the others unsigned, so
    // that 18446744073709551615 isn't cut to the signed maximum.
    void Write(const Json& json) {
        if (json.IsObject())
            WriteAll('{', json.Members(), '}', [this](const Json::Member& member) {
                WriteText(member.name);
                text += indent < 0 ? ":" : ": ";
                Write(member.value);
            });
        else if (json.IsArray())
            WriteAll('[', json.Elements(), ']', [this](const Json& element) { Write(element); });
        else if (json.IsText())
            WriteText(json.AsText());
        else if (json.IsWhole())
            text += json.AsInteger() < 0 ? std::to_string(json.AsInteger()) : std::to_string(json.AsUnsigned());
        else if (json.IsNumber())
            text += WrittenByLibrary(json.AsDouble());
        else
            text += json.IsNull() ? "null" : json.AsBool() ? "true" : "false";
    }

private:
    // Writes a container of either kind. With an indent of 2, {"a":[1]} puts "a" after 2 spaces, 1
    // after 4, the ] after 2 and the } after none, since the level falls before the closing line
    // break. An empty container stays {} or [] without a break.
    template<class Parts, class WritePart>
    void WriteAll(char begin, const Parts& parts, char end, WritePart write) {
        text += begin;
        ++level;
        for (const auto& part : parts) {
            // Compares addresses to recognise the first part, so the loop needs no counter.
            if (&part != &parts.front()) text += ',';
            BreakLine();
            write(part);
        }
        --level;
        if (!parts.empty()) BreakLine();
        text += end;
    }
    void BreakLine() {
        if (indent >= 0) text.append(1, '\n').append(static_cast<std::size_t>(indent) * level, ' ');
    }
    void WriteText(const std::string& value) {
        // Bytes above 127 fail this test whether char is signed (negative) or unsigned (above
        // '~'), so all non-ASCII text goes to the library, which checks its UTF-8.
        const auto isPlain = [](char c) { return c >= ' ' && c <= '~' && c != '"' && c != '\\'; };
        if (std::ranges::all_of(value, isPlain))
            text.append(1, '"').append(value).append(1, '"');
        else
            text += WrittenByLibrary(value);
    }

    int indent;
    std::size_t level = 0;
};

// Lets getters that return a reference answer for a wrong type. The object is static, so the
// reference outlives the call.
template<class T>
const T& EmptyOf() {
    static const T empty{};
    return empty;
}

std::string_view ExpectedBy(Kind kind) {
    switch (kind) {
    case Kind::Bool:
        return "true or false";
    case Kind::List:
        return "an array";
    case Kind::Map:
    case Kind::Record:
        return "an object";
    case Kind::Text:
        return "a text";
    case Kind::Enumeration:
        return "a name of the enumeration";
    case Kind::Value:
        return "a text of its form";
    default:
        return "a number that fits";
    }
}

// Fills a described value and tracks the path, such as "Fighters/3/Name", for errors.
class Reader {
public:
    // Null empties an optional or pointer. For other values, `fill` supplies the place for the
    // element, which is then read by its own type, so an error names what the element should be.
    void Read(const Json& json, const Type& type, void* value) {
        switch (type.kind) {
        case Kind::Optional:
        case Kind::Pointer:
            return json.IsNull() ? type.clear(value) : Read(json, *type.element, type.fill(value));
        case Kind::List:
            return ReadList(json, type, value);
        case Kind::Map:
            return ReadMap(json, type, value);
        case Kind::Record:
            return ReadRecord(json, type, value);
        default:
            return ReadScalar(json, type, value);
        }
    }

private:
    // Goes through text, so the number 12 and the text "12" are the same to a numeric type. A text
    // member is stricter and refuses the number 12. Null, arrays and objects are refused for both.
    void ReadScalar(const Json& json, const Type& type, void* value) {
        const bool isScalar = !json.IsArray() && !json.IsObject() && !json.IsNull();
        const bool fits = type.kind == Kind::Text ? json.IsText() : isScalar;
        if (!fits || !ReadText(type, value, json.ToText())) Refuse(type);
    }

    void ReadList(const Json& json, const Type& type, void* list) {
        if (!json.IsArray()) Refuse(type);
        // Removes the old elements first, so the list is replaced and not extended. If an element
        // is refused later, the list keeps only what was read until then.
        type.clear(list);
        for (std::size_t i = 0; i < json.Size(); ++i)
            ReadInside(std::to_string(i), json.At(i), *type.element, type.append(list));
    }

    void ReadMap(const Json& json, const Type& type, void* map) {
        if (!json.IsObject()) Refuse(type);
        type.clear(map);
        struct Key {
            const Type& type;
            std::string_view text;
        };
        for (const auto& [name, value] : json.Members()) {
            Key key{*type.key, name};
            // `insert` calls the function back with a target for the key, because only the
            // description knows the key's type. The context pointer carries what a plain function
            // can't capture. A null result is refused under the path of the map, as the name is
            // not part of `place` yet.
            void* const found = type.insert(map, &key, [](void* context, void* target) {
                const Key& wanted = *static_cast<const Key*>(context);
                return ReadText(wanted.type, target, wanted.text);
            });
            if (!found) Refuse(type);
            ReadInside(name, value, *type.element, found);
        }
    }

    void ReadRecord(const Json& json, const Type& type, void* record) {
        if (!json.IsObject()) Refuse(type);
        const Description& description = type.record();
        // Walks the members of the JSON, not of the record, so a record member without a
        // counterpart isn't touched. If a scalar appears twice, the later one overwrites the
        // earlier, which agrees with Json::Find.
        for (const auto& [name, value] : json.Members())
            if (const Member* member = description.Find(name))
                ReadInside(name, value, *member->type, member->In(record));
    }

    // Extends the path for the time of one inner value. At "Fighters", `outer` is 8; element 3
    // makes it "Fighters/3", and afterwards it is cut back to 8 characters. An exception skips the
    // cut, but Refuse has already copied the path into its message.
    void ReadInside(std::string_view name, const Json& json, const Type& type, void* value) {
        const std::size_t outer = place.size();
        if (outer) place += '/';
        place += name;
        Read(json, type, value);
        place.resize(outer);
    }

    [[noreturn]] void Refuse(const Type& type) const {
        throw FormatError((place.empty() ? "The JSON" : place) + " should be " + std::string(ExpectedBy(type.kind)) +
                          ".");
    }

    std::string place;
};

Json WriteRecord(const Type& type, const void* record) {
    Json object(Json::Object{});
    for (const Member& member : type.record().Members()) {
        Json value = ToJson(*member.type, member.In(record));
        // Leaves out null, such as an empty optional. Lists and maps do keep null, so the
        // positions and keys of their elements survive.
        if (!value.IsNull()) object.Push(std::string(member.name), std::move(value));
    }
    return object;
}

Json WriteMap(const Type& type, const void* map) {
    Json object(Json::Object{});
    for (std::size_t i = 0; i < type.count(map); ++i)
        object.Push(WriteText(*type.key, type.keyAt(map, i)), ToJson(*type.element, type.at(map, i)));
    return object;
}

Json WriteList(const Type& type, const void* list) {
    Json array(Json::Array{});
    for (std::size_t i = 0; i < type.count(list); ++i)
        array.Append(ToJson(*type.element, type.at(list, i)));
    return array;
}

}

Json::Json() = default;
Json::Json(std::nullptr_t) {}
Json::Json(bool value) : value(value) {}
Json::Json(double value) : value(value) {}
// `bits` is the number cast to std::uint64_t, and `isSigned` says that it fits std::int64_t. So -1
// arrives as 2^64 - 1 and is cast back to -1, while 2^63 stays unsigned. The unsigned alternative
// therefore holds only values above the signed maximum.
Json::Json(std::uint64_t bits, bool isSigned) {
    if (isSigned)
        value = static_cast<std::int64_t>(bits);
    else
        value = bits;
}
Json::Json(std::string text) : value(std::move(text)) {}
Json::Json(std::string_view text) : value(std::string(text)) {}
// Without this overload, a literal would become a bool, since C++ prefers that built-in conversion
// to one through a string class. The pointer must not be null.
Json::Json(const char* text) : value(std::string(text)) {}
Json::Json(Array elements) : value(std::move(elements)) {}
Json::Json(Object members) : value(std::move(members)) {}
// These are defined here because Json::Member is still incomplete inside the class.
Json::Json(const Json&) = default;
Json::Json(Json&&) noexcept = default;
Json& Json::operator=(const Json&) = default;
Json& Json::operator=(Json&&) noexcept = default;
Json::~Json() = default;

Json Json::Parse(std::string_view text) {
    Builder builder;
    if (!Library::sax_parse(text, &builder)) throw FormatError(builder.fault);
    // The root is a member, so without the move it would be copied with its whole tree.
    return std::move(builder.root);
}

std::string Json::Dump(int indent) const {
    Printer printer(indent);
    printer.Write(*this);
    return std::move(printer.text);
}

bool Json::IsNull() const {
    return std::holds_alternative<std::nullptr_t>(value);
}
bool Json::IsBool() const {
    return std::holds_alternative<bool>(value);
}
bool Json::IsNumber() const {
    return IsWhole() || std::holds_alternative<double>(value);
}
// Goes by the stored type, not the value: a parsed 3.0 is a double and isn't whole.
bool Json::IsWhole() const {
    return std::holds_alternative<std::int64_t>(value) || std::holds_alternative<std::uint64_t>(value);
}
bool Json::IsText() const {
    return std::holds_alternative<std::string>(value);
}
bool Json::IsArray() const {
    return std::holds_alternative<Array>(value);
}
bool Json::IsObject() const {
    return std::holds_alternative<Object>(value);
}

bool Json::AsBool(bool fallback) const {
    const auto* held = std::get_if<bool>(&value);
    return held ? *held : fallback;
}

std::int64_t Json::AsInteger(std::int64_t fallback) const {
    if (const auto* held = std::get_if<std::int64_t>(&value)) return *held;
    if (const auto* held = std::get_if<std::uint64_t>(&value)) return Numbers::Saturate<std::int64_t>(*held);
    if (const auto* held = std::get_if<double>(&value)) return Numbers::Saturate<std::int64_t>(*held);
    return fallback;
}

// A negative number gives 0, not a huge value.
std::uint64_t Json::AsUnsigned(std::uint64_t fallback) const {
    if (const auto* held = std::get_if<std::uint64_t>(&value)) return *held;
    if (const auto* held = std::get_if<std::int64_t>(&value)) return Numbers::Saturate<std::uint64_t>(*held);
    if (const auto* held = std::get_if<double>(&value)) return Numbers::Saturate<std::uint64_t>(*held);
    return fallback;
}

double Json::AsDouble(double fallback) const {
    if (const auto* held = std::get_if<double>(&value)) return *held;
    if (const auto* held = std::get_if<std::int64_t>(&value)) return static_cast<double>(*held);
    if (const auto* held = std::get_if<std::uint64_t>(&value)) return static_cast<double>(*held);
    return fallback;
}

const std::string& Json::AsText() const {
    const auto* held = std::get_if<std::string>(&value);
    return held ? *held : EmptyOf<std::string>();
}

std::string Json::ToText() const {
    return IsText() ? AsText() : Dump();
}

// At least one of the two is the shared empty container, so the sum is the size of the one that is
// held.
std::size_t Json::Size() const {
    return Elements().size() + Members().size();
}

const Json::Array& Json::Elements() const& {
    const auto* held = std::get_if<Array>(&value);
    return held ? *held : EmptyOf<Array>();
}

const Json::Object& Json::Members() const& {
    const auto* held = std::get_if<Object>(&value);
    return held ? *held : EmptyOf<Object>();
}

// Chosen for temporaries, such as Json::Parse(text).Elements(), where a reference would dangle. It
// moves the elements out instead of copying them.
Json::Array Json::Elements() && {
    return IsArray() ? std::get<Array>(std::move(value)) : Array();
}

Json::Object Json::Members() && {
    return IsObject() ? std::get<Object>(std::move(value)) : Object();
}

// Searches linearly. The pointer leads into the vector of members, so adding a member can
// invalidate it.
const Json* Json::Find(std::string_view name) const {
    // If several members have the same name, the last one counts.
    const Object& members = Members();
    const auto found =
        std::find_if(members.rbegin(), members.rend(), [&](const Member& member) { return member.name == name; });
    return found == members.rend() ? nullptr : &found->value;
}

// Gives null instead of failing, so lookups can be chained: json["a"]["b"].AsInteger() is 0 if "a"
// is missing.
const Json& Json::operator[](std::string_view name) const {
    const Json* found = Find(name);
    return found ? *found : EmptyOf<Json>();
}

const Json& Json::At(std::size_t index) const {
    const Array& elements = Elements();
    return index < elements.size() ? elements[index] : EmptyOf<Json>();
}

Json& Json::Set(std::string_view name, Json newValue) {
    // The cast is allowed because this object itself isn't const. Among members with the same
    // name, it replaces the last, the one that Find returns.
    if (const Json* found = Find(name)) return const_cast<Json&>(*found) = std::move(newValue);
    if (IsNull()) value = Object{};
    if (!IsObject()) throw InvalidOperationError("Only a JSON object has members.");
    return Push(std::string(name), std::move(newValue));
}

Json& Json::Append(Json element) {
    if (IsNull()) value = Array{};
    if (!IsArray()) throw InvalidOperationError("Only a JSON array has elements.");
    return Push({}, std::move(element));
}

// Unlike Set and Append, it doesn't turn null into a container: for anything but an array or
// object, std::get throws std::bad_variant_access. The returned reference is valid until the
// container grows again.
Json& Json::Push(std::string name, Json newValue) {
    if (auto* array = std::get_if<Array>(&value)) return array->emplace_back(std::move(newValue));
    return std::get<Object>(value).emplace_back(std::move(name), std::move(newValue)).value;
}

// Whole numbers need both comparisons, since each getter limits its range: -1 and 0 are equal as
// unsigned, and 2^63 and 2^63 - 1 are equal as signed. A whole number can equal a double, so 1
// equals 1.0. Objects are equal only if their members have the same order.
bool operator==(const Json& a, const Json& b) {
    if (a.IsNumber() && b.IsNumber())
        return a.IsWhole() && b.IsWhole() ? a.AsInteger() == b.AsInteger() && a.AsUnsigned() == b.AsUnsigned()
                                          : a.AsDouble() == b.AsDouble();
    return a.value == b.value;
}

Json ToJson(const Type& type, const void* value) {
    switch (type.kind) {
    case Kind::Text:
    case Kind::Enumeration:
    case Kind::Value:
        return WriteText(type, value);
    case Kind::Optional:
    case Kind::Pointer: {
        const void* held = type.get(value);
        return held ? ToJson(*type.element, held) : Json();
    }
    case Kind::List:
        return WriteList(type, value);
    case Kind::Map:
        return WriteMap(type, value);
    case Kind::Record:
        return WriteRecord(type, value);
    case Kind::Reference:
        return {};
    case Kind::Bool:
        return *static_cast<const bool*>(value);
    // Read directly, because values above the signed maximum would not fit the std::int64_t of the
    // default case.
    case Kind::UInt64:
        return *static_cast<const std::uint64_t*>(value);
    case Kind::Float:
    case Kind::Double:
        // Converts through the shortest text, so that 0.1 is written as 0.1 for float and double.
        return ReadText<double>(WriteText(type, value)).value_or(0);
    default:
        return ReadText<std::int64_t>(WriteText(type, value)).value_or(0);
    }
}

void FromJson(const Json& json, const Type& type, void* value) {
    // A new Reader for each call starts with an empty path.
    Reader().Read(json, type, value);
}

}
