/*
 * Turns a YAML list of shapes into a single mesh. Read first flattens the list: an entry that
 * refers to another list is replaced by that list's shapes, recolored if wanted. Then one
 * MeshBuilder is shared by all shapes, so its color, part, place and other settings are set anew
 * for each shape, defaults included, before geometry is added. Bodies go through AddBody once per
 * repetition, while people go through AddPeople, which lays out its own rows.
 */
#include "base/engine/ShapeList.h"

#include "base/engine/CrowdBuilder.h"
#include "base/engine/MeshBuilder.h"

#include <algorithm>
#include <map>
#include <utility>
#include <yaml-cpp/yaml.h>

namespace tolvex {

namespace {

// A missing key gives `otherwise`, but text that T can't parse throws and names the key, so a typo
// stops the build instead of passing as the default.
template<class T>
T ReadValue(const YAML::Node& shape, const char* key, T otherwise) {
    if (!shape[key]) return otherwise;
    const auto value = T::FromText(shape[key].as<std::string>());
    if (!value) throw std::runtime_error(std::string(key) + " cannot be read: " + shape[key].as<std::string>());
    return *value;
}

// - { box: 2 0.1 1, bevel: 0.01, at: 0 1 0, turn: 0 45 0, color: C8102E, part: 1, repeat: 5, step: 0.3 0 0, lowest: 0 }
void AddBody(const YAML::Node& shape, int segments, MeshBuilder& builder) {
    // The first key found decides: an entry with both `box` and `ball` becomes a box.
    if (shape["box"]) return builder.AddBox(ReadValue(shape, "box", Vector3()), shape["bevel"].as<float>(0));
    if (shape["ball"]) return builder.AddBall(ReadValue(shape, "ball", Vector3()), segments);
    if (shape["plane"]) return builder.AddPlane(ReadValue(shape, "plane", Vector2()));
    if (shape["tube"]) {
        const auto [lower, upper, height] = ReadValue(shape, "tube", Vector3());
        return builder.AddTube(lower, upper, height, segments);
    }
    if (shape["capsule"]) {
        const auto [radius, height] = ReadValue(shape, "capsule", Vector2());
        return builder.AddCapsule(radius, height, segments);
    }
    throw std::runtime_error("A shape must be a box, ball, tube, capsule, plane or people.");
}

// Rows of spectators. Each row has `widen` more people than the one before.
// - { people: 12 3, gap: 0.6, at: 0 0.4 5, turn: 0 45 0, step: 0 0.4 0.9, full: 0.9, sitting: 0.8, wear: [C8102E],
//   seed: 3 }
void AddPeople(const YAML::Node& shape, Mesh::Detail detail, MeshBuilder& builder) {
    CrowdBuilder crowd(builder, shape["seed"].as<int>(1), detail);
    for (const YAML::Node& color : shape["wear"])
        crowd.wears.push_back(Color::FromText(color.as<std::string>()).value());
    // The crowd's own value is the fallback, so a missing key leaves it unchanged.
    crowd.full = shape["full"].as<float>(crowd.full);
    crowd.sitting = shape["sitting"].as<float>(crowd.sitting);
    crowd.phones = shape["phones"].as<float>(crowd.phones);
    const Vector2 count = ReadValue(shape, "people", Vector2());
    const float widen = shape["widen"].as<float>(0);
    const float gap = shape["gap"].as<float>(0.62F);
    const Vector3 step = ReadValue(shape, "step", Vector3(0, 0, 0.8F));
    // Takes the place out of the builder, because the loop below applies it to each position
    // itself. The builder keeps the empty place afterwards; Read sets it again for the next shape.
    const MeshBuilder::Place place = std::exchange(builder.place, {}); // people look at the center of the mesh
    for (int row = 0; row < static_cast<int>(count.y); ++row) {
        // Fractions are cut off: 12 people with `widen` 0.5 give rows of 12, 12 and 13.
        const int inRow = static_cast<int>(count.x + widen * static_cast<float>(row));
        const float between = row % 2 ? 0.25F : -0.25F; // so that people look between two in the row before them
        for (int i = 0; i < inRow; ++i) {
            // Centers the row, then shifts it by a quarter of the gap. Three people with a gap of
            // 0.6 in row 0 stand at -0.75, -0.15 and 0.45.
            const float x = (static_cast<float>(i) - static_cast<float>(inRow - 1) / 2 + between) * gap;
            // Pairs people as offsets to their partner: five in a row get 1, -1, 1, -1, 0, so the
            // last one of an odd row stays alone.
            const int neighbour = i % 2 ? -1 : i + 1 < inRow ? 1 : 0;
            crowd.AddPerson(place.position + place.rotation * (Vector3(x, 0, 0) + step * static_cast<float>(row)),
                            neighbour, place.rotation * Vector3(gap * static_cast<float>(neighbour), 0, 0));
        }
    }
}

// A shape may stand for all shapes of another file in the same folder, with some colors replaced:
// - { like: Chest, colors: { 8A5430: 7A1E2C } }
std::vector<YAML::Node> ReadShapes(const std::filesystem::path& file, int depth = 0) {
    // Lists that refer to each other in a circle would recurse forever; the limit turns that into
    // an error.
    if (depth > 20) throw std::runtime_error(file.string() + " is like itself.");
    using Colors = std::map<std::string, std::string>;
    std::vector<YAML::Node> shapes;
    for (const YAML::Node& shape : YAML::LoadFile(file)) {
        if (!shape["like"]) {
            shapes.push_back(shape);
            continue;
        }
        const auto colors = shape["colors"].as<Colors>(Colors());
        const auto like = file.parent_path() / (shape["like"].as<std::string>() + ".shapes");
        for (YAML::Node other : ReadShapes(like, depth + 1)) {
            // Colors are compared as written, so the case of the letters matters. The recursive
            // call has already applied the replacements of deeper lists, so this map must name the
            // colors that result from them.
            const auto color = colors.find(other["color"].as<std::string>(""));
            if (color != colors.end()) other["color"] = color->second;
            shapes.push_back(other);
        }
    }
    return shapes;
}

}

std::shared_ptr<Mesh> ShapeList::Read(const std::filesystem::path& file, Mesh::Detail detail) {
    MeshBuilder builder;
    for (const YAML::Node& shape : ReadShapes(file)) {
        builder.color = ReadValue(shape, "color", Color());
        builder.part = shape["part"].as<std::size_t>(0);
        builder.longestEdge = shape["grid"].as<float>(0);
        builder.lowest = shape["lowest"].as<float>(-1e9F);
        builder.picture = ReadValue(shape, "picture", Rect{0, 0, 1, 1});
        builder.place = {ReadValue(shape, "at", Vector3()), ReadValue(shape, "turn", Quaternion())};
        if (shape["people"]) {
            AddPeople(shape, detail, builder);
            continue;
        }
        int segments = shape["segments"].as<int>(24);
        // Tubes with up to eight sides keep their corners, such as the floor of an octagonal cage.
        if (detail == Mesh::Detail::Coarse)
            segments = std::max(segments / 2, std::min(segments, shape["tube"] ? 8 : 6));
        for (int left = shape["repeat"].as<int>(1); left > 0; --left) {
            AddBody(shape, segments, builder);
            // With `step: 0.3 0 0` and `repeat: 5`, the copies are shifted by 0, 0.3, 0.6, 0.9 and
            // 1.2. A `repeat` of 0 adds nothing.
            builder.place.position += ReadValue(shape, "step", Vector3());
        }
    }
    return builder.Finish();
}

}
