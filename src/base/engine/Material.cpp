/*
 * Reads materials from YAML and stores their parameters by name, each as a number, four floats or
 * a picture. Changes go through Set, which counts them, so that Revision tells whether anything
 * differs. Getters look for one kind of value and fall back to a default if the name is missing or
 * holds another kind.
 */
#include "base/engine/Material.h"

#include <yaml-cpp/yaml.h>

namespace tolvex {

namespace {

Material::Value ReadValue(const std::string& name, const YAML::Node& node) {
    if (!node.IsScalar()) throw std::runtime_error(name + " must be a number, a colour or the path of a picture");
    const auto text = node.as<std::string>();
    // Six or eight hexadecimal digits are always a colour, even if they look like a number.
    if (const auto color = Color::FromText(text)) return Material::Vector4{color->r, color->g, color->b, color->a};
    float number = 0;
    // What is neither a colour nor a number is taken as the path of a picture.
    if (YAML::convert<float>::decode(node, number)) return number;
    auto texture = Texture::Get(text);
    if (!texture) throw std::runtime_error(name + ": there is no picture " + text);
    return Material::Picture{std::move(texture), {}, {1, 1}};
}

}

// shader: Standard
// _Color: C8102E
// _Shine: 0.4
std::shared_ptr<Material> Material::Parse(const std::string& yaml) {
    const YAML::Node description = YAML::Load(yaml);
    auto material = std::make_shared<Material>(description["shader"].as<std::string>("Standard"));
    for (const auto& entry : description) {
        const auto name = entry.first.as<std::string>();
        if (name.starts_with('_')) material->Set(name, ReadValue(name, entry.second));
    }
    return material;
}

void Material::Set(std::string_view name, Value value) {
    auto found = values.find(name);
    if (found == values.end()) found = values.emplace(name, 0.F).first;
    // Setting an equal value keeps the revision, so nothing appears changed.
    if (found->second == value) return;
    found->second = std::move(value);
    ++revision;
}

// The upper 32 bits count changes to parameters, the lower ones add up the revisions of all
// textures. With 2 changes and textures at 3 and 4, the result is 2 << 32 | 7. The sum wraps
// within its 32 bits and can't spill into the upper half.
std::uint64_t Material::Revision() const {
    std::uint32_t pixels = 0;
    for (const auto& [name, value] : values)
        if (const auto* picture = std::get_if<Picture>(&value); picture && picture->texture)
            pixels += picture->texture->Revision();
    return std::uint64_t{revision} << 32 | pixels;
}

float Material::GetFloat(std::string_view name) const {
    const auto found = values.find(name);
    const auto* value = found == values.end() ? nullptr : std::get_if<float>(&found->second);
    return value ? *value : 0;
}

Material::Vector4 Material::GetVector(std::string_view name) const {
    const auto found = values.find(name);
    const auto* value = found == values.end() ? nullptr : std::get_if<Vector4>(&found->second);
    return value ? *value : Vector4{};
}

Color Material::GetColor(std::string_view name) const {
    // A missing parameter gives the default Color, but one of another kind gives four zeros.
    if (!Has(name)) return {};
    const Vector4 value = GetVector(name);
    return {value[0], value[1], value[2], value[3]};
}

Material::Picture Material::PictureOf(std::string_view name) const {
    const auto found = values.find(name);
    const auto* value = found == values.end() ? nullptr : std::get_if<Picture>(&found->second);
    return value ? *value : Picture{};
}

std::shared_ptr<const Texture> Material::GetTexture(std::string_view name) const {
    return PictureOf(name).texture;
}

void Material::SetTexture(std::string_view name, std::shared_ptr<const Texture> value) {
    // Changes a copy, so that offset and scale survive and Set can compare the old picture with
    // the new one.
    Picture picture = PictureOf(name);
    picture.texture = std::move(value);
    Set(name, std::move(picture));
}

void Material::SetTextureOffset(std::string_view name, Vector2 value) {
    Picture picture = PictureOf(name);
    picture.offset = value;
    Set(name, std::move(picture));
}

}
