#pragma once

#include "base/engine/Asset.h"
#include "base/engine/Math.h"
#include "base/engine/Texture.h"

#include <array>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>

namespace tolvex {

// The look of a surface: a shader and its parameters by name. Objects can share a material; copy it to change only one.
class Material {
public:
    static constexpr std::string_view FileEndings = ".material";
    static std::shared_ptr<Material> Load(const ResourceFile& file) { return Parse(file.Read()); }
    // Parameter names start with "_"; other keys except `shader` are ignored.
    static std::shared_ptr<Material> Parse(const std::string& yaml);
    static std::shared_ptr<Material> Get(std::string_view path) { return Resources::Get().Load<Material>(path); }

    using Vector4 = std::array<float, 4>;
    struct Picture {
        std::shared_ptr<const Texture> texture;
        Vector2 offset;
        Vector2 scale{1, 1};

        friend bool operator==(const Picture&, const Picture&) = default;
    };
    using Value = std::variant<float, Vector4, Picture>;

    explicit Material(std::string shader) : shader(std::move(shader)) {}
    std::shared_ptr<Material> Copy() const { return std::make_shared<Material>(*this); }

    // The shader's path is "Shaders/<name>".
    const std::string& Shader() const { return shader; }

    bool Has(std::string_view name) const { return values.contains(name); }
    float GetFloat(std::string_view name) const;
    Color GetColor(std::string_view name) const;
    Vector4 GetVector(std::string_view name) const;
    std::shared_ptr<const Texture> GetTexture(std::string_view name = "_MainTex") const;

    void SetFloat(std::string_view name, float value) { Set(name, value); }
    void SetColor(std::string_view name, Color value) { Set(name, Vector4{value.r, value.g, value.b, value.a}); }
    void SetVector(std::string_view name, Vector4 value) { Set(name, value); }
    void SetTexture(std::string_view name, std::shared_ptr<const Texture> value);
    void SetTextureOffset(std::string_view name, Vector2 value);

    const std::map<std::string, Value, std::less<>>& Values() const { return values; }
    // Changes with each modification, including the pixels of textures.
    std::uint64_t Revision() const;

private:
    void Set(std::string_view name, Value value);
    Picture PictureOf(std::string_view name) const;

    std::string shader;
    std::map<std::string, Value, std::less<>> values;
    std::uint32_t revision = 0;
};

}
