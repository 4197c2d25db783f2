#include "base/engine/Mesh.h"

#include "base/engine/MeshBuilder.h"

#include <algorithm>
#include <array>
#include <cstring>
#include <fstream>
#include <yaml-cpp/yaml.h>

namespace tolvex {

namespace {

// A .mesh file is a row of named arrays; a reader skips those that it does not know.
struct ArrayHeader {
    std::array<char, 12> name;
    std::uint32_t size; // in bytes
};

template<class T>
void Write(std::ostream& stream, const char* name, const std::vector<T>& values) {
    ArrayHeader header{{}, static_cast<std::uint32_t>(values.size() * sizeof(T))};
    std::strncpy(header.name.data(), name, header.name.size() - 1);
    stream.write(reinterpret_cast<const char*>(&header), sizeof(header));
    stream.write(reinterpret_cast<const char*>(values.data()), header.size);
}

template<class T>
void Take(std::string_view bytes, std::vector<T>& values) {
    values.resize(bytes.size() / sizeof(T));
    std::memcpy(static_cast<void*>(values.data()), bytes.data(), values.size() * sizeof(T));
}

std::shared_ptr<Mesh> ReadArrays(std::string_view content) {
    auto mesh = std::make_shared<Mesh>();
    while (content.size() >= sizeof(ArrayHeader)) {
        ArrayHeader header;
        std::memcpy(&header, content.data(), sizeof(header));
        content.remove_prefix(sizeof(header));
        if (header.size > content.size()) throw std::runtime_error("The mesh ends too early.");
        const std::string_view bytes = content.substr(0, header.size);
        const std::string_view name(header.name.data());
        if (name == "positions")
            Take(bytes, mesh->positions);
        else if (name == "normals")
            Take(bytes, mesh->normals);
        else if (name == "uvs")
            Take(bytes, mesh->uvs);
        else if (name == "colors")
            Take(bytes, mesh->colors);
        else if (name == "part")
            Take(bytes, mesh->parts.emplace_back());
        content.remove_prefix(header.size);
    }
    for (const auto& part : mesh->parts)
        if (std::ranges::any_of(part, [&](std::uint32_t corner) { return corner >= mesh->positions.size(); }))
            throw std::runtime_error("The mesh names a corner that it does not have.");
    return mesh;
}

template<class T>
T Read(const YAML::Node& node, const char* key, T otherwise) {
    if (!node[key]) return otherwise;
    const auto value = T::FromText(node[key].as<std::string>());
    if (!value) throw std::runtime_error(std::string(key) + " cannot be read: " + node[key].as<std::string>());
    return *value;
}

// - { box: 2 0.1 1, bevel: 0.01, at: 0 1 0, turn: 0 45 0, color: C8102E, part: 1, repeat: 5, step: 0.3 0 0 }
std::shared_ptr<Mesh> ReadShapes(const std::string& yaml) {
    MeshBuilder builder;
    for (const YAML::Node& shape : YAML::Load(yaml)) {
        builder.color = Read(shape, "color", Color());
        builder.part = shape["part"].as<std::size_t>(0);
        builder.place = {Read(shape, "at", Vector3()), Read(shape, "turn", Quaternion())};
        const int segments = shape["segments"].as<int>(24);
        for (int left = shape["repeat"].as<int>(1); left > 0; --left) {
            if (shape["box"])
                builder.AddBox(Read(shape, "box", Vector3()), shape["bevel"].as<float>(0));
            else if (shape["ball"])
                builder.AddBall(Read(shape, "ball", Vector3()), segments);
            else if (shape["plane"])
                builder.AddPlane(Read(shape, "plane", Vector2()));
            else if (const auto tube = Read(shape, "tube", Vector3()); shape["tube"])
                builder.AddTube(tube.x, tube.y, tube.z, segments);
            else if (const auto capsule = Read(shape, "capsule", Vector2()); shape["capsule"])
                builder.AddCapsule(capsule.x, capsule.y, segments);
            else
                throw std::runtime_error("A shape is a box, ball, tube, capsule or plane.");
            builder.place.position += Read(shape, "step", Vector3());
        }
    }
    return builder.Finish();
}

}

std::shared_ptr<Mesh> Mesh::Load(const ResourceFile& file) {
    const std::string content = file.Read();
    return file.file.extension() == ".mesh" ? ReadArrays(content) : ReadShapes(content);
}

void Mesh::Save(const std::filesystem::path& file) const {
    std::ofstream stream(file, std::ios::binary);
    Write(stream, "positions", positions);
    Write(stream, "normals", normals);
    Write(stream, "uvs", uvs);
    Write(stream, "colors", colors);
    for (const auto& part : parts)
        Write(stream, "part", part);
    if (!stream.flush()) throw std::runtime_error("Cannot write " + file.string());
}

Bounds Mesh::GetBounds() const {
    if (positions.empty()) return {};
    Bounds bounds{positions.front(), positions.front()};
    for (const Vector3& p : positions) {
        bounds.lowest = {std::min(bounds.lowest.x, p.x), std::min(bounds.lowest.y, p.y),
                         std::min(bounds.lowest.z, p.z)};
        bounds.highest = {std::max(bounds.highest.x, p.x), std::max(bounds.highest.y, p.y),
                          std::max(bounds.highest.z, p.z)};
    }
    return bounds;
}

void Mesh::ComputeNormals() {
    normals.assign(positions.size(), {});
    for (const auto& part : parts) {
        for (std::size_t i = 0; i + 2 < part.size(); i += 3) {
            const Vector3 a = positions[part[i]];
            const Vector3 normal = Cross(positions[part[i + 1]] - a, positions[part[i + 2]] - a);
            for (std::size_t corner = i; corner < i + 3; ++corner)
                normals[part[corner]] += normal;
        }
    }
    for (Vector3& normal : normals)
        normal = normal.Normalized();
}

}
