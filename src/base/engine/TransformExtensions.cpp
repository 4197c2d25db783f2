/*
 * Copies an object's transform to a new object and reads vectors from text; both parsing methods
 * share ReadVector, but one throws on bad text and the other returns its default.
 */
#include "base/engine/TransformExtensions.h"

#include "base/core/Errors.h"
#include "base/core/ValueText.h"

namespace tolvex {

namespace {

// `(1,2,3)` gives 1, 2 and 3: the first and last characters are cut off, whatever they are, and
// parts after the third are ignored. The length check keeps size() - 2 from wrapping.
std::optional<Vector3> ReadVector(std::string_view text) {
    if (text.size() < 2) return std::nullopt;
    const auto parts = Text::Split(text.substr(1, text.size() - 2), ',');
    if (parts.size() < 3) return std::nullopt;
    const auto x = ReadText<float>(parts[0]);
    const auto y = ReadText<float>(parts[1]);
    const auto z = ReadText<float>(parts[2]);
    return x && y && z ? std::optional(Vector3(*x, *y, *z)) : std::nullopt;
}

}

SceneObject* ExtensionMethods::Clone(const SceneObject& origin) {
    SceneObject* const clone = SceneObject::Make("transform clone");
    clone->SetLocalPosition(origin.Position());
    clone->SetLocalRotation(origin.Rotation());
    clone->SetLocalScale(origin.LocalScale());
    return clone;
}

Vector3 ExtensionMethods::ParseToVector3(std::string_view text) {
    if (const auto vector = ReadVector(text)) return *vector;
    throw FormatError("\"" + std::string(text) + "\" is not a vector.");
}

Vector3 ExtensionMethods::ParseToVector3(const Json& node, std::string_view key, Vector3 defaultValue) {
    return ReadVector(node[key].ToText()).value_or(defaultValue);
}

}
