/*
 * Gives wire values their type codes, comparisons and log text, and implements the parameter map.
 * Code translates the index of the held variant alternative through a table. ToText runs a Dump,
 * which visits nested values recursively and collects everything in one string; nested messages
 * add the result of their own ToText. ParameterDictionary is a plain vector that is searched from
 * the front, so insertion order is kept.
 */
#include "shared/protocol/WireValue.h"

#include "base/core/Format.h"

#include <algorithm>

namespace tolvex {

namespace {

// In the order of WireValue::Any.
constexpr std::array codes{WireType::Null,
                           WireType::Boolean,
                           WireType::Byte,
                           WireType::Short,
                           WireType::Integer,
                           WireType::Long,
                           WireType::Float,
                           WireType::Double,
                           WireType::DateTime,
                           WireType::String,
                           WireType::ByteArray,
                           WireType::Array,
                           WireType::ObjectArray,
                           WireType::Dictionary,
                           WireType::Dictionary,
                           WireType::Hashtable,
                           WireType::EventData,
                           WireType::OperationResponse,
                           WireType::OperationRequest};
// Catches a missing entry, but not entries in the wrong order: a new alternative needs its code at
// the same position. Dictionary appears twice because WireMap and ParameterDictionary share that
// code.
static_assert(codes.size() == std::variant_size_v<WireValue::Any>);

// Formats values for the log: maps with one line per entry, lists in brackets.
class Dump {
public:
    // The depth is a number of spaces, not a level of nesting.
    void Write(const WireValue& value, std::size_t depth) {
        std::visit([&](const auto& held) { Put(held, depth); }, value.any);
    }

    void Put(const ParameterDictionary& parameters, std::size_t depth) {
        OpenMap();
        // The code stands on both sides of the bar, so a parameter with code 5 starts with "{5|5 =
        // ".
        for (const auto& [code, value] : parameters)
            PutEntry(std::to_string(code) + "|" + std::to_string(code), value, depth);
        CloseMap(!parameters.Empty(), depth);
    }

    std::string text;

private:
    template<class T>
    void Put(const T& value, std::size_t) {
        // Takes the types without an overload of their own. Those that FormatValue cannot be built
        // from still compile, but add no text.
        if constexpr (std::is_constructible_v<FormatValue, const T&>) text += Format("{0}", value);
    }
    void Put(std::monostate, std::size_t) {}
    void Put(const WireValue::ByteArray& bytes, std::size_t depth) { PutList(bytes, depth); }
    void Put(const WireValue::ObjectArray& elements, std::size_t depth) { PutList(elements, depth); }
    void Put(const WireArray& array, std::size_t depth) { PutList(array.elements, depth); }
    void Put(const WireMap& map, std::size_t depth) { PutPairs(map.pairs, depth); }
    void Put(const Hashtable& table, std::size_t depth) { PutPairs(table.pairs, depth); }
    template<class Message>
    void Put(const std::shared_ptr<const Message>& message, std::size_t) {
        // The message builds its text separately, so its indentation starts again at zero.
        text += message->ToText();
    }

    void PutPairs(const std::vector<WirePair>& pairs, std::size_t depth) {
        OpenMap();
        for (const auto& [key, value] : pairs) {
            // PutEntry needs the key as finished text, so a second Dump formats it.
            Dump name;
            name.Write(key, 0);
            PutEntry(name.text, value, depth);
        }
        CloseMap(!pairs.empty(), depth);
    }

    template<class List>
    void PutList(const List& elements, std::size_t depth) {
        text += '[';
        // Bytes are converted to temporary WireValues here, so one loop serves all lists. The
        // strings a and b give "[a,b,]" and a line break; maps get no comma.
        for (const WireValue& element : elements) {
            Write(element, depth + 4);
            if (!IsMap(element)) text += ',';
        }
        text += "]\n";
    }

    void PutEntry(const std::string& key, const WireValue& value, std::size_t depth) {
        NewLine(depth + 8);
        text += "{" + key + " = ";
        Write(value, depth + 8);
        // The closing brace depends on how the value ended. After a map it goes on a new line; a
        // list has already ended its line, so only the indentation is missing; after other values
        // it follows directly.
        if (IsMap(value))
            NewLine(depth + 8);
        else if (IsList(value))
            text.append(depth + 8, ' ');
        text += '}';
    }

    void OpenMap() { text += '{'; }
    void CloseMap(bool hasEntries, std::size_t depth) {
        if (hasEntries) text += '\n';
        // Also applies to empty maps: at depth 0 they appear as two braces with four spaces
        // between them.
        text.append(depth + 4, ' ');
        text += '}';
    }
    void NewLine(std::size_t indent) {
        text += '\n';
        text.append(indent, ' ');
    }
    // Must name exactly the types that are written by PutList, because PutEntry relies on their
    // final line break.
    static bool IsList(const WireValue& value) {
        return value.As<WireValue::ByteArray>() || value.As<WireValue::ObjectArray>() || value.As<WireArray>();
    }
    static bool IsMap(const WireValue& value) {
        return value.Code() == WireType::Dictionary || value.Code() == WireType::Hashtable;
    }
};

}

std::string WireValue::ToText() const {
    Dump dump;
    dump.Write(*this, 0);
    return dump.text;
}

std::string ParameterDictionary::ToText() const {
    Dump dump;
    dump.Put(*this, 0);
    return dump.text;
}

std::string OperationRequest::ToText() const {
    return Format("[OperationCode={0}, Parameters={1}]", OperationCode, Parameters.ToText());
}

std::string OperationResponse::ToText() const {
    return Format("[OperationCode={0}, ReturnCode={1}, Parameters={2}, DebugMessage={3}]", OperationCode, ReturnCode,
                  Parameters.ToText(), DebugMessage);
}

std::string EventData::ToText() const {
    return Format("[Code={0}, Parameters={1}]", Code, Parameters.ToText());
}

// Keeps its own copy as a std::string. The pointer must not be null.
WireValue::WireValue(const char* text) : any(std::string(text)) {}

WireType WireValue::Code() const {
    return codes[any.index()];
}

bool operator==(const WireArray& a, const WireArray& b) {
    return a.element == b.element && a.elements == b.elements;
}
bool operator==(const WireMap& a, const WireMap& b) {
    return a.key == b.key && a.value == b.value && a.pairs == b.pairs;
}
// Pairs are compared in order, so tables with the same entries in a different order are unequal.
// The same holds for WireMap and ParameterDictionary.
bool operator==(const Hashtable& a, const Hashtable& b) {
    return a.pairs == b.pairs;
}
// The held types must match as well: a Byte 1 differs from an Integer 1. Nested messages are equal
// only if both values point to the same object, since shared pointers compare addresses.
bool operator==(const WireValue& a, const WireValue& b) {
    return a.any == b.any;
}
bool operator==(const ParameterDictionary& a, const ParameterDictionary& b) {
    return a.parameters == b.parameters;
}

// Goes through Set, so if a code is listed twice, the later value wins in the earlier place.
ParameterDictionary::ParameterDictionary(std::initializer_list<Parameter> list) {
    for (const Parameter& parameter : list)
        Set(parameter.code, parameter.value);
}

// Returns null for an absent code. The pointer is valid only until the vector reallocates, which
// Add or Reserve can cause.
const WireValue* ParameterDictionary::Find(std::uint8_t code) const {
    const auto found = std::ranges::find(parameters, code, &Parameter::code);
    return found == parameters.end() ? nullptr : &found->value;
}

WireValue* ParameterDictionary::Find(std::uint8_t code) {
    // Without as_const this overload would call itself forever. Removing const is allowed because
    // this object is not const.
    return const_cast<WireValue*>(std::as_const(*this).Find(code));
}

void ParameterDictionary::Set(std::uint8_t code, WireValue value) {
    if (WireValue* held = Find(code))
        *held = std::move(value);
    else
        Add(code, std::move(value));
}

// Does not search for the code. If it were already present, both entries would be kept and Find
// would return only the first.
void ParameterDictionary::Add(std::uint8_t code, WireValue value) {
    parameters.push_back({code, std::move(value)});
}

void ParameterDictionary::Reserve(std::size_t count) {
    parameters.reserve(count);
}

std::size_t ParameterDictionary::Size() const {
    return parameters.size();
}

// The iterators are plain pointers into the vector, so adding parameters during a loop can
// invalidate them.
Parameter* ParameterDictionary::begin() {
    return parameters.data();
}
Parameter* ParameterDictionary::end() {
    return parameters.data() + parameters.size();
}
const Parameter* ParameterDictionary::begin() const {
    return parameters.data();
}
const Parameter* ParameterDictionary::end() const {
    return parameters.data() + parameters.size();
}

}
