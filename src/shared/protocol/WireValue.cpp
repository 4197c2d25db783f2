#include "shared/protocol/WireValue.h"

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
static_assert(codes.size() == std::variant_size_v<WireValue::Any>);

}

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
bool operator==(const Hashtable& a, const Hashtable& b) {
    return a.pairs == b.pairs;
}
bool operator==(const WireValue& a, const WireValue& b) {
    return a.any == b.any;
}
bool operator==(const ParameterDictionary& a, const ParameterDictionary& b) {
    return a.parameters == b.parameters;
}

ParameterDictionary::ParameterDictionary(std::initializer_list<Parameter> list) {
    for (const Parameter& parameter : list)
        Set(parameter.code, parameter.value);
}

const WireValue* ParameterDictionary::Find(std::uint8_t code) const {
    const auto found = std::ranges::find(parameters, code, &Parameter::code);
    return found == parameters.end() ? nullptr : &found->value;
}

WireValue* ParameterDictionary::Find(std::uint8_t code) {
    return const_cast<WireValue*>(std::as_const(*this).Find(code));
}

void ParameterDictionary::Set(std::uint8_t code, WireValue value) {
    if (WireValue* held = Find(code))
        *held = std::move(value);
    else
        Add(code, std::move(value));
}

void ParameterDictionary::Add(std::uint8_t code, WireValue value) {
    parameters.push_back({code, std::move(value)});
}

void ParameterDictionary::Reserve(std::size_t count) {
    parameters.reserve(count);
}

std::size_t ParameterDictionary::Size() const {
    return parameters.size();
}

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
