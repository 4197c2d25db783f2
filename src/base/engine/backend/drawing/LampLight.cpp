#include "base/engine/backend/drawing/LampLight.h"

#include "base/engine/SceneObject.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

// As many as shaders take.
constexpr std::size_t mostLamps = 8;

float Smoothstep(float from, float to, float value) {
    const float part = std::clamp((value - from) / (to - from), 0.F, 1.F);
    return part * part * (3 - 2 * part);
}

}

LampLight::LampLight(const std::vector<Light*>& lights) {
    for (const Light* light : lights) {
        const SceneObject& object = light->Object();
        const float half = light->spotAngle / 360 * Pi;
        lamps.push_back({.type = light->type,
                         .layers = light->layers,
                         .position = object.Position(),
                         .forward = object.Forward(),
                         .color = Vector3(light->color.r, light->color.g, light->color.b) * light->intensity,
                         .range = light->range,
                         .brightUntil = std::cos(half * 0.7F),
                         .darkFrom = std::cos(half)});
        state.Add(lamps.back());
    }
}

Vector3 LampLight::Lamp::At(Vector3 place, Vector3 normal) const {
    if (type == LightType::Directional) return color * std::max(-Dot(normal, forward), 0.F);
    const Vector3 way = position - place;
    const float distance2 = Dot(way, way);
    const float part2 = distance2 / (range * range);
    if (part2 >= 1) return {};
    const Vector3 towards = way * (1 / std::sqrt(distance2));
    const float facing = Dot(normal, towards);
    if (facing <= 0) return {};
    const float left = 1 - part2 * part2;
    float reach = left * left / (1 + 8 * part2);
    if (type == LightType::Spot) reach *= Smoothstep(darkFrom, brightUntil, -Dot(towards, forward));
    return color * (reach * facing);
}

// Those that the library would choose: the nearest ones.
std::vector<const LampLight::Lamp*> LampLight::Reaching(const SceneObject& object, float radius) const {
    std::vector<std::pair<float, const Lamp*>> found;
    for (const Lamp& lamp : lamps) {
        if ((lamp.layers & MaskOf(object.GetLayer())) == 0) continue;
        const float away = lamp.type == LightType::Directional ? 0 : (lamp.position - object.Position()).Length();
        if (away < lamp.range + radius) found.emplace_back(away, &lamp);
    }
    std::ranges::stable_sort(found, {}, &std::pair<float, const Lamp*>::first);
    std::vector<const Lamp*> nearest;
    for (std::size_t i = 0; i < std::min(found.size(), mostLamps); ++i)
        nearest.push_back(found[i].second);
    return nearest;
}

std::vector<Vector3> LampLight::At(const Mesh& mesh, std::size_t first, const SceneObject& object, float radius) const {
    const std::vector<const Lamp*> reaching = Reaching(object, radius);
    std::vector<Vector3> light(mesh.positions.size() - first);
    for (std::size_t i = 0; i < light.size(); ++i)
        for (const Lamp* lamp : reaching)
            light[i] += lamp->At(mesh.positions[first + i], mesh.normals[first + i]);
    return light;
}

}
