#include "tools/fighters/Tailor.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <thread>

namespace tolvex {

namespace {

constexpr float bodyScale = 0.5F / 1.42F; // of the picture for a metre
constexpr float headBottom = 1.5F;
constexpr float headHeight = 0.32F;
constexpr float headTop = 0.42F; // how much of the picture the head takes

// How softly bones share the flesh between them, in metres.
constexpr float softness = 0.016F;

Rows IntoBone(const Anatomy::Bone& bone) {
    const Quaternion back = bone.turn.Inverse();
    const Vector3 x = back * Vector3(1, 0, 0);
    const Vector3 y = back * Vector3(0, 1, 0);
    const Vector3 z = back * Vector3(0, 0, 1);
    const Vector3 t = back * -bone.head;
    return {x.x, y.x, z.x, t.x, x.y, y.y, z.y, t.y, x.z, y.z, z.z, t.z};
}

// Lets the colours at the edges run on into the empty room beyond, from which soft sampling also takes.
void Spread(Pixels& pixels, std::vector<bool>& painted) {
    const int size = pixels.width;
    const auto index = [&](int x, int y) { return static_cast<std::size_t>(y) * std::size_t(size) + std::size_t(x); };
    for (int round = 0; round < 24; ++round) {
        const std::vector<bool> before = painted;
        for (int y = 0; y < size; ++y)
            for (int x = 0; x < size; ++x) {
                if (before[index(x, y)]) continue;
                for (const auto& [dx, dy] : {std::pair(1, 0), {-1, 0}, {0, 1}, {0, -1}}) {
                    const int nx = x + dx;
                    const int ny = y + dy;
                    if (nx < 0 || ny < 0 || nx >= size || ny >= size || !before[index(nx, ny)]) continue;
                    std::copy_n(pixels.At(nx, ny), 4, pixels.At(x, y));
                    painted[index(x, y)] = true;
                    break;
                }
            }
    }
}

float Openness(const Field& field, Vector3 place, Vector3 normal) {
    float hidden = 0;
    float weight = 0.5F;
    for (float away = 0.006F; away < 0.15F; away *= 2.2F) {
        hidden += weight * std::clamp(1 - field.At(place + normal * away) / away, 0.F, 1.F);
        weight *= 0.72F;
    }
    return std::clamp(1 - hidden, 0.F, 1.F);
}

}

Tailor::Tailor(const Anatomy& lean, const Anatomy& heavy)
    : lean(lean),
      heavy(heavy),
      leanFilled(lean.body.Filled()),
      heavyFilled(heavy.body.Filled()),
      flesh(lean.bones.size()) {
    for (const Solid& solid : lean.body.solids)
        if (solid.way == Solid::Way::Add) flesh[static_cast<std::size_t>(solid.bone)].solids.push_back(solid);
}

Vector2 Tailor::OnPicture(Vector3 place, View view) {
    if (view == View::Head) {
        const float round = std::atan2(place.x, place.z + 0.005F) / (2 * Pi) + 0.5F;
        return {round, headTop * (1 - (place.y - headBottom) / headHeight)};
    }
    // Seen from behind, his right hand is on the right.
    const float across = place.x * bodyScale;
    return {view == View::Front ? 0.25F - across : 0.75F + across, 1 - place.y * bodyScale - 0.008F};
}

// Flesh follows neighbouring bones, never those of the other side.
bool Tailor::MayPull(int a, int b) const {
    const auto& bones = lean.bones;
    const auto parent = [&](int bone) { return bone < 0 ? -1 : bones[static_cast<std::size_t>(bone)].parent; };
    if (a == b || parent(a) == b || parent(b) == a || parent(parent(a)) == b || parent(parent(b)) == a) return true;
    return false;
}

Tailor::Bonds Tailor::BondsOf(Vector3 place) const {
    std::vector<std::pair<float, int>> near;
    for (std::size_t bone = 0; bone < flesh.size(); ++bone) {
        float distance = 1e3F;
        for (const Solid& solid : flesh[bone].solids)
            distance = std::min(distance, solid.Distance(place));
        if (distance < 0.2F) near.emplace_back(distance, static_cast<int>(bone));
    }
    std::ranges::sort(near);
    Bonds bonds{};
    std::size_t count = 0;
    float sum = 0;
    for (const auto& [distance, bone] : near) {
        if (count == bonds.size() || !MayPull(near[0].second, bone)) continue;
        const float weight = std::exp((near[0].first - distance) / softness);
        if (weight < 0.02F) continue;
        bonds[count++] = {weight, bone};
        sum += weight;
    }
    for (auto& [weight, bone] : bonds)
        weight = sum > 0 ? weight / sum : 0;
    return bonds;
}

void Tailor::Add(Mesh& mesh, const Surface& surface, const Field& field, Way way) const {
    const std::size_t count = surface.corners.size();
    std::vector<Vector3> normals(count);
    std::vector<Vector3> moves(count);
    std::vector<Vector3> turns(count);
    std::vector<Bonds> bonds(count);
    const bool isBody = &field == &lean.body;
    const Field shape = isBody ? field : field.Filled();
    std::vector<std::jthread> workers;
    const std::size_t crew = std::max(1U, std::thread::hardware_concurrency() / 2);
    for (std::size_t worker = 0; worker < crew; ++worker)
        workers.emplace_back([&, worker] {
            for (std::size_t i = worker; i < count; i += crew) {
                const Vector3 place = surface.corners[i];
                normals[i] = shape.Near(place, 0.004F).Normal(place);
                const Field thin = (isBody ? lean.body : leanFilled).Near(place, 0.06F);
                const Vector3 skin = thin.Onto(place);
                const Field fat = (isBody ? heavy.body : heavyFilled).Near(skin, 0.12F);
                const Vector3 moved = fat.Onto(skin);
                moves[i] = moved - skin;
                turns[i] = fat.Normal(moved) - thin.Normal(skin);
                bonds[i] = way.onlyBone >= 0 ? Bonds{std::pair(1.F, way.onlyBone)} : BondsOf(place);
            }
        });
    workers.clear();

    if (mesh.parts.size() <= way.part) mesh.parts.resize(way.part + 1);
    if (mesh.shapes.empty()) mesh.shapes.push_back({"Heavy", {}, {}});
    std::map<std::pair<std::uint32_t, int>, std::uint32_t> made; // a corner and the side of the picture that it is on
    for (const auto& triangle : surface.triangles) {
        Vector3 facing;
        float nearest = 1;
        float farthest = 0;
        for (const std::uint32_t corner : triangle) {
            facing += normals[corner];
            const float u = OnPicture(surface.corners[corner], View::Head).x;
            nearest = std::min(nearest, u);
            farthest = std::max(farthest, u);
        }
        const View view = way.head ? View::Head : facing.z >= 0 ? View::Front : View::Back;
        // Round the back of the head the picture begins anew.
        const bool seam = way.head && farthest - nearest > 0.5F;
        for (const std::uint32_t corner : triangle) {
            Vector2 uv = OnPicture(surface.corners[corner], view);
            const bool over = seam && uv.x < 0.5F;
            if (over) uv.x += 1;
            const auto [found, isNew] = made.try_emplace({corner, static_cast<int>(view) + (over ? 4 : 0)},
                                                         static_cast<std::uint32_t>(mesh.positions.size()));
            mesh.parts[way.part].push_back(found->second);
            if (!isNew) continue;
            mesh.positions.push_back(surface.corners[corner]);
            mesh.normals.push_back(normals[corner]);
            mesh.uvs.push_back(uv);
            mesh.shapes[0].positions.push_back(moves[corner]);
            mesh.shapes[0].normals.push_back(turns[corner]);
            std::array<std::uint8_t, 4> indices{};
            std::array<std::uint8_t, 4> weights{};
            int left = 255;
            for (std::size_t i = 4; i-- > 0;) {
                indices[i] = static_cast<std::uint8_t>(bonds[corner][i].second);
                weights[i] = static_cast<std::uint8_t>(i == 0 ? left : std::lround(bonds[corner][i].first * 255));
                left -= weights[i];
            }
            mesh.boneIndices.push_back(indices);
            mesh.boneWeights.push_back(weights);
        }
    }
}

void Tailor::Finish(Mesh& mesh) const {
    std::vector<int> places(lean.bones.size(), -1);
    for (std::size_t i = 0; i < mesh.boneIndices.size(); ++i) {
        for (std::size_t k = 0; k < 4; ++k) {
            std::uint8_t& index = mesh.boneIndices[i][k];
            if (mesh.boneWeights[i][k] == 0) {
                index = 0;
                continue;
            }
            int& place = places[index];
            if (place < 0) {
                place = static_cast<int>(mesh.bones.size());
                mesh.bones.push_back(lean.bones[index].name);
                mesh.intoBones.push_back(IntoBone(lean.bones[index]));
            }
            index = static_cast<std::uint8_t>(place);
        }
    }
}

Pixels Tailor::Paint(const Mesh& mesh, const Field& field, int size,
                     const std::function<Color(const Spot&)>& paint) const {
    // How open each corner is, then every dot of every triangle.
    std::vector<float> open(mesh.positions.size());
    {
        std::vector<std::jthread> workers;
        const std::size_t crew = std::max(1U, std::thread::hardware_concurrency() / 2);
        for (std::size_t worker = 0; worker < crew; ++worker)
            workers.emplace_back([&, worker] {
                for (std::size_t i = worker; i < open.size(); i += crew)
                    open[i] = Openness(field.Near(mesh.positions[i], 0.15F), mesh.positions[i], mesh.normals[i]);
            });
    }
    Pixels pixels(size, size);
    std::vector<bool> painted(static_cast<std::size_t>(size) * static_cast<std::size_t>(size));
    const auto& corners = mesh.parts[0];
    for (std::size_t t = 0; t + 2 < corners.size(); t += 3) {
        const std::uint32_t c[] = {corners[t], corners[t + 1], corners[t + 2]};
        const Vector2 a = mesh.uvs[c[0]] * float(size);
        const Vector2 b = mesh.uvs[c[1]] * float(size) - a;
        const Vector2 d = mesh.uvs[c[2]] * float(size) - a;
        const float area = b.x * d.y - b.y * d.x;
        if (std::abs(area) < 1e-6F) continue;
        const auto [left, right] = std::minmax({0.F, b.x, d.x});
        const auto [low, high] = std::minmax({0.F, b.y, d.y});
        for (int y = static_cast<int>(std::floor(a.y + low)) - 1; y <= static_cast<int>(a.y + high) + 1; ++y) {
            for (int x = static_cast<int>(std::floor(a.x + left)) - 1; x <= static_cast<int>(a.x + right) + 1; ++x) {
                if (y < 0 || y >= size) continue;
                const Vector2 p = Vector2{float(x) + 0.5F, float(y) + 0.5F} - a;
                const float v = (p.x * d.y - p.y * d.x) / area;
                const float w = (b.x * p.y - b.y * p.x) / area;
                const float u = 1 - v - w;
                const float margin = -1.2F / std::sqrt(std::abs(area)); // a little beyond the edge, for soft sampling
                if (u < margin || v < margin || w < margin) continue;
                const bool inside = u >= 0 && v >= 0 && w >= 0;
                const int wrapped = ((x % size) + size) % size;
                const auto index = static_cast<std::size_t>(y) * static_cast<std::size_t>(size) + std::size_t(wrapped);
                if (painted[index] && !inside) continue;
                painted[index] = inside || painted[index];
                const Spot spot{mesh.positions[c[0]] * u + mesh.positions[c[1]] * v + mesh.positions[c[2]] * w,
                                mesh.normals[c[0]] * u + mesh.normals[c[1]] * v + mesh.normals[c[2]] * w,
                                open[c[0]] * u + open[c[1]] * v + open[c[2]] * w};
                const UiColor color = paint(spot);
                std::copy_n(&color.r, 4, pixels.At(wrapped, y));
            }
        }
    }
    Spread(pixels, painted);
    return pixels;
}

}
