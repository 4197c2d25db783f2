/*
 * Computes on the CPU how much light falls on the corners of a mesh. The constructor copies the
 * lights into ShaderLamps and hashes them, so later changes to a light need a new LampLight. At
 * first picks the lamps that can reach the object's sphere, then sums their light at each corner
 * from its position and normal.
 */
#include "base/engine/backend/drawing/LampLight.h"

#include "base/engine/SceneObject.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

float Smoothstep(float from, float to, float value) {
    const float part = std::clamp((value - from) / (to - from), 0.F, 1.F);
    return part * part * (3 - 2 * part);
}

}

// Dividing by 360 instead of 180 halves the full spot angle: 60 degrees give cosines of 30 degrees
// (0.866) for darkFrom and of 21 degrees (0.934) for brightUntil.
ShaderLamp::ShaderLamp(const Light& light)
    : type(light.type),
      layers(light.layers),
      position(light.Object().Position()),
      forward(light.Object().Forward()),
      color(Vector3(light.color.r, light.color.g, light.color.b) * light.intensity),
      range(light.range),
      brightUntil(std::cos(light.spotAngle / 360 * Pi * 0.7F)),
      darkFrom(std::cos(light.spotAngle / 360 * Pi)) {}

// Falls smoothly to zero at the range. At half the range, part2 is 0.25, left is 0.9375 and the
// result is 0.879 / 3, about 0.29.
float ShaderLamp::Reach(float distance, float towards) const {
    const float part2 = distance * distance / (range * range);
    if (part2 >= 1) return 0;
    const float left = 1 - part2 * part2;
    const float reach = left * left / (1 + 8 * part2);
    return type == LightType::Spot ? reach * Smoothstep(darkFrom, brightUntil, towards) : reach;
}

Vector3 ShaderLamp::At(Vector3 place, Vector3 normal) const {
    if (type == LightType::Directional) return color * std::max(-Dot(normal, forward), 0.F);
    const Vector3 way = place - position;
    const float distance = way.Length();
    const float facing = -Dot(normal, way) / distance;
    return facing <= 0 ? Vector3() : color * (Reach(distance, Dot(way, forward) / distance) * facing);
}

float ShaderLamp::Strength(Vector3 center, float radius) const {
    const float brightness = std::max({color.x, color.y, color.z});
    const Vector3 way = center - position;
    const float distance = way.Length();
    if (type == LightType::Directional || distance <= radius) return brightness;
    // Takes the sphere's apparent radius off the angle to its centre, which gives the direction in
    // the sphere nearest to the spot's axis. The early return above keeps the argument of asin
    // below 1.
    const float angle = std::acos(std::clamp(Dot(way, forward) / distance, -1.F, 1.F)) - std::asin(radius / distance);
    return brightness * Reach(distance - radius, std::cos(std::max(angle, 0.F)));
}

LampLight::LampLight(const std::vector<Light*>& lights) {
    for (const Light* light : lights) {
        if ((light->layers & AllLayers) == 0) continue; // it only lights a studio
        lamps.emplace_back(*light);
        state.Add(lamps.back());
    }
}

// Selects the same lights as the shader does for a body.
std::vector<const ShaderLamp*> LampLight::Reaching(const SceneObject& object, float radius) const {
    std::vector<const ShaderLamp*> found;
    for (const ShaderLamp& lamp : lamps)
        if ((lamp.layers & MaskOf(object.GetLayer())) != 0 && lamp.Strength(object.Position(), radius) > 0)
            found.push_back(&lamp);
    KeepStrongest(found, object.Position(), radius, [](const ShaderLamp* lamp) { return *lamp; });
    return found;
}

std::vector<Vector3> LampLight::At(const Mesh& mesh, std::size_t first, const SceneObject& object, float radius) const {
    const std::vector<const ShaderLamp*> reaching = Reaching(object, radius);
    // The result starts at corner `first`, which must not exceed the number of positions, or the
    // unsigned difference wraps around.
    std::vector<Vector3> light(mesh.positions.size() - first);
    for (std::size_t i = 0; i < light.size(); ++i)
        for (const ShaderLamp* lamp : reaching)
            light[i] += lamp->At(mesh.positions[first + i], mesh.normals[first + i]);
    return light;
}

}
