#include "base/engine/Mesh.h"

#include "base/engine/ArrayFile.h"
#include "base/engine/CrowdBuilder.h"
#include "base/engine/MeshBuilder.h"

#include <algorithm>
#include <cmath>
#include <yaml-cpp/yaml.h>

namespace tolvex {

namespace {

// As many as Corner.glsl has room for.
constexpr std::size_t mostBones = 64;

std::vector<std::string> Lines(std::string_view text) {
    std::vector<std::string> lines;
    while (!text.empty()) {
        const auto end = text.find('\n');
        lines.emplace_back(text.substr(0, end));
        text.remove_prefix(end == std::string_view::npos ? text.size() : end + 1);
    }
    return lines;
}

// Refuses what would lead a drawing past the end of an array.
void Check(const Mesh& mesh) {
    const std::size_t corners = mesh.positions.size();
    for (const auto& part : mesh.parts)
        if (std::ranges::any_of(part, [&](std::uint32_t corner) { return corner >= corners; }))
            throw std::runtime_error("The mesh names a corner that it does not have.");
    for (const Mesh::Shape& shape : mesh.shapes)
        if (shape.positions.size() > corners || shape.normals.size() > mesh.normals.size())
            throw std::runtime_error("The shape " + shape.name + " moves corners that the mesh does not have.");
    if (mesh.bones.empty()) return;
    if (mesh.bones.size() > mostBones) throw std::runtime_error("The mesh has more bones than can be drawn.");
    if (mesh.intoBones.size() != mesh.bones.size() || mesh.boneIndices.size() != corners ||
        mesh.boneWeights.size() != corners)
        throw std::runtime_error("The mesh does not say how its corners follow its bones.");
    for (const auto& indices : mesh.boneIndices)
        if (std::ranges::any_of(indices, [&](std::uint8_t bone) { return bone >= mesh.bones.size(); }))
            throw std::runtime_error("The mesh names a bone that it does not have.");
}

std::shared_ptr<Mesh> ReadArrays(std::string_view content) {
    auto mesh = std::make_shared<Mesh>();
    for (const ArrayFile::Entry& entry : ArrayFile::Read(content)) {
        if (entry.name == "positions")
            mesh->positions = entry.As<Vector3>();
        else if (entry.name == "normals")
            mesh->normals = entry.As<Vector3>();
        else if (entry.name == "uvs")
            mesh->uvs = entry.As<Vector2>();
        else if (entry.name == "colors")
            mesh->colors = entry.As<UiColor>();
        else if (entry.name == "part")
            mesh->parts.push_back(entry.As<std::uint32_t>());
        else if (entry.name == "bones")
            mesh->bones = Lines(entry.bytes);
        else if (entry.name == "intoBones")
            mesh->intoBones = entry.As<Rows>();
        else if (entry.name == "boneIndices")
            mesh->boneIndices = entry.As<std::array<std::uint8_t, 4>>();
        else if (entry.name == "boneWeights")
            mesh->boneWeights = entry.As<std::array<std::uint8_t, 4>>();
        else if (entry.name == "shape")
            mesh->shapes.push_back({std::string(entry.bytes), {}, {}});
        else if (entry.name == "moves" && !mesh->shapes.empty())
            mesh->shapes.back().positions = entry.As<Vector3>();
        else if (entry.name == "turns" && !mesh->shapes.empty())
            mesh->shapes.back().normals = entry.As<Vector3>();
    }
    Check(*mesh);
    return mesh;
}

template<class T>
T Read(const YAML::Node& node, const char* key, T otherwise) {
    if (!node[key]) return otherwise;
    const auto value = T::FromText(node[key].as<std::string>());
    if (!value) throw std::runtime_error(std::string(key) + " cannot be read: " + node[key].as<std::string>());
    return *value;
}

// Side by side and in rows, each a step behind the one before and longer by `widen` people.
// - { people: 12 3, gap: 0.6, at: 0 0.4 5, turn: 0 45 0, step: 0 0.4 0.9, full: 0.9, sitting: 0.8, wear: [C8102E], seed: 3 }
void ReadPeople(const YAML::Node& row, const MeshBuilder::Place& place, Mesh& mesh, bool coarse) {
    CrowdBuilder crowd(mesh, row["part"].as<std::size_t>(0), row["seed"].as<int>(1), coarse);
    for (const YAML::Node& color : row["wear"])
        crowd.wears.push_back(Color::FromText(color.as<std::string>()).value());
    crowd.full = row["full"].as<float>(crowd.full);
    crowd.sitting = row["sitting"].as<float>(crowd.sitting);
    crowd.phones = row["phones"].as<float>(crowd.phones);
    const Vector2 count = Read(row, "people", Vector2());
    const float gap = row["gap"].as<float>(0.62F);
    const Vector3 step = Read(row, "step", Vector3(0, 0, 0.8F));
    for (float line = 0; line < count.y; ++line) {
        const float inRow = std::floor(count.x + row["widen"].as<float>(0) * line);
        for (float one = 0; one < inRow; ++one) {
            // Each looks between two of the row before.
            const float x = (one - (inRow - 1) / 2 + (int(line) % 2 ? 0.25F : -0.25F)) * gap;
            crowd.AddPerson(place.position + place.rotation * (Vector3(x, 0, 0) + step * line));
        }
    }
}

// - { box: 2 0.1 1, bevel: 0.01, at: 0 1 0, turn: 0 45 0, color: C8102E, part: 1, repeat: 5, step: 0.3 0 0 }
std::shared_ptr<Mesh> ReadShapes(const YAML::Node& shapes, bool coarse = false) {
    MeshBuilder builder;
    for (const YAML::Node& shape : shapes) {
        builder.color = Read(shape, "color", Color());
        builder.part = shape["part"].as<std::size_t>(0);
        builder.longestEdge = shape["grid"].as<float>(0);
        builder.place = {Read(shape, "at", Vector3()), Read(shape, "turn", Quaternion())};
        if (shape["people"]) {
            ReadPeople(shape, builder.place, builder.Unfinished(), coarse);
            continue;
        }
        builder.picture = Read(shape, "picture", Rect{0, 0, 1, 1});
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
    const bool listed = file.file.extension() == ".shapes";
    const YAML::Node shapes = listed ? YAML::Load(content) : YAML::Node();
    auto mesh = listed ? ReadShapes(shapes) : ReadArrays(content);
    if (listed && shapes.size() > 0 && shapes[0]["people"])
        mesh->coarse = ReadShapes(shapes, true); // the same people, made of less
    else
        mesh->path = file.path;
    return mesh;
}

const std::shared_ptr<Mesh>& Mesh::Coarse() const {
    if (path.empty()) return coarse;
    const std::string own = std::exchange(path, "");
    const std::size_t name = own.rfind('/') + 1;
    const std::string beside = own.substr(0, name) + "Coarse/" + own.substr(name);
    if (Resources::Get().Find(beside, FileEndings)) coarse = Get(beside);
    return coarse;
}

void Mesh::Save(const std::filesystem::path& file) const {
    ArrayFile arrays;
    arrays.Add("positions", positions);
    arrays.Add("normals", normals);
    arrays.Add("uvs", uvs);
    arrays.Add("colors", colors);
    for (const auto& part : parts)
        arrays.Add("part", part);
    if (!bones.empty()) {
        std::string names;
        for (const std::string& bone : bones)
            names += bone + "\n";
        arrays.AddBytes("bones", names);
        arrays.Add("intoBones", intoBones);
        arrays.Add("boneIndices", boneIndices);
        arrays.Add("boneWeights", boneWeights);
    }
    for (const Shape& shape : shapes) {
        arrays.AddBytes("shape", shape.name);
        arrays.Add("moves", shape.positions);
        arrays.Add("turns", shape.normals);
    }
    arrays.Save(file);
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
