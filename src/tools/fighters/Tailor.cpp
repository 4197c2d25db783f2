/*
 * Turns surfaces into skinned mesh parts with shapes for other bodies and for the face, and paints
 * their textures. The constructor prepares fields that the other methods only read; it keeps a
 * reference to the lean anatomy, which must outlive the Tailor. Add appends vertices whose bone
 * indices refer to the lean skeleton, and Finish then renumbers them, so it must follow the last
 * Add. For painting, Look takes one sample of a detailed field per vertex, and Paint interpolates
 * these samples over the triangles in texture space.
 */
#include "tools/fighters/Tailor.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <thread>

namespace tolvex {

namespace {

constexpr float clothSize = 1.2F; // metres covered by the textures of clothes
constexpr float clothTop = 1.6F;

// The width of the transition between bones, in metres.
constexpr float softness = 0.016F;
// Details smaller than this, in metres, are only in the relief texture, not in the mesh.
constexpr float bodySmoothness = 0.013F;
constexpr float fineSmoothness = 0.003F; // for head, hands and feet

// Takes the largest of three ramps: above the jaw, outwards past the wrists and down to the feet.
// At the front, y = 1.5575 is halfway up the first ramp, which gives 0.008.
float SmoothnessAt(Vector3 place) {
    const float jaw = 1.545F + 0.6F * std::max(0.055F - place.z, 0.F); // rises towards the back of the head
    const float fine =
        std::max({(place.y - jaw) / 0.025F, (std::abs(place.x) - 0.52F) / 0.04F, (0.12F - place.y) / 0.04F});
    return Lerp(bodySmoothness, fineSmoothness, std::clamp(fine, 0.F, 1.F));
}

// Calls `run` for all numbers below `count`, on several threads.
void ForAll(std::size_t count, const std::function<void(std::size_t)>& run) {
    // The threads join when this vector is destroyed, so all results are complete when ForAll
    // returns.
    std::vector<std::jthread> workers;
    // hardware_concurrency may return 0, and half of 1 is 0, too; at least one worker must remain.
    const std::size_t crew = std::max(1U, std::thread::hardware_concurrency() / 2);
    for (std::size_t worker = 0; worker < crew; ++worker)
        workers.emplace_back([&, worker] {
            // Workers take interleaved numbers: with four of them, worker 1 runs 1, 5, 9 and so
            // on. Calls overlap in time, so `run` may only write to data that belongs to its own
            // number.
            for (std::size_t i = worker; i < count; i += crew)
                run(i);
        });
}

// Inverts the bone's placement: a point p becomes back * (p - head). The turned axes are the
// columns, the shifted origin is the last column, and the result lists them row by row. Without a
// turn and with the head at (0, 1, 0), the second row is 0, 1, 0, -1.
Rows IntoBone(const Anatomy::Bone& bone) {
    const Quaternion back = bone.turn.Inverse();
    const Vector3 x = back * Vector3(1, 0, 0);
    const Vector3 y = back * Vector3(0, 1, 0);
    const Vector3 z = back * Vector3(0, 0, 1);
    const Vector3 t = back * -bone.head;
    return {x.x, y.x, z.x, t.x, x.y, y.y, z.y, t.y, x.z, y.z, z.z, t.z};
}

// Extends the colours at the edges into the empty space, because texture filtering reads from there, too.
void Spread(Pixels& pixels, std::vector<bool>& painted) {
    const int size = pixels.width;
    const auto index = [&](int x, int y) { return static_cast<std::size_t>(y) * std::size_t(size) + std::size_t(x); };
    for (int round = 0; round < 24; ++round) {
        // Each round reads the state before it, so colours advance by one pixel per round, 24 in
        // total. Reading `painted` directly would drag a colour along the whole row in a single
        // round.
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

// Compares the field's value at four distances along the normal (0.005, 0.011, 0.024 and 0.053)
// with the distance itself. Over a flat surface they are equal and nothing is hidden. The weights
// 0.5, 0.36, 0.26 and 0.19 add up to more than 1, so the nearest three suffice for complete
// darkness.
float Openness(const Field& field, Vector3 place, Vector3 normal) {
    float hidden = 0;
    float weight = 0.5F;
    for (float away = 0.005F; away < 0.07F; away *= 2.2F) {
        hidden += weight * std::clamp(1 - field.At(place + normal * away) / away, 0.F, 1.F);
        weight *= 0.72F;
    }
    return std::clamp(1 - hidden, 0.F, 1.F);
}

}

// The other bodies must number their bones like the lean one, because its index for Spine1 is used
// to filter their solids as well. The lean body goes through the same filter, so that the omitted
// solids cause no difference between `now` and the goals.
Tailor::Tailor(const Anatomy& lean, const Bodies& others) : lean(lean), charts(lean), flesh(lean.bones.size()) {
    const auto goal = [&](const char* name, const Anatomy& anatomy) {
        Goal made{name, anatomy.body, anatomy.body.Filled()};
        // The navel would deform the area around it.
        std::erase_if(made.skin.solids, [&](const Solid& solid) {
            return solid.way == Solid::Way::Carve && solid.bone == lean.Find("Spine1");
        });
        return made;
    };
    now = goal("", lean);
    for (const auto& [name, anatomy] : others)
        goals.push_back(goal(name, anatomy));
    // Only added solids count as flesh; carved ones would give distances to empty space. BondsOf
    // measures these lists to find the nearest bones.
    for (const Solid& solid : lean.body.solids)
        if (solid.way == Solid::Way::Add) flesh[static_cast<std::size_t>(solid.bone)].solids.push_back(solid);
}

// The back of the hand is on the left, the palm on the right; fingers point down.
Vector2 Tailor::OnGlove(Vector3 place, Vector3 normal, bool& palm) const {
    const float side = place.x > 0 ? 1.F : -1.F;
    const auto& hand = lean.bones[static_cast<std::size_t>(lean.Find(side > 0 ? "RightHand" : "LeftHand"))];
    // In the hand's own frame the layout doesn't depend on the arm's pose. Both hands use the same
    // two halves of the texture.
    const Vector3 p = hand.turn.Inverse() * (place - hand.head);
    palm = (hand.turn.Inverse() * normal).x * side > 0;
    const float across = p.z / 0.16F;
    // One texture width is 0.16 m, so each half has room for 0.04 m to either side of its centre:
    // p.z = 0.04 lands on 0 for the back and on 1 for the palm. Vertically, p.y from -0.06 to 0.14
    // fills 0 to 1.
    return {palm ? 0.75F + across : 0.25F - across, (p.y + 0.06F) / 0.2F};
}

// Returns the triangle once for each place in the texture where it appears. The side is chosen for
// the whole triangle, from the sum of its normals or from its worst corner, so that its corners
// never land in different halves or charts.
std::vector<Tailor::Print> Tailor::Printed(const Surface& surface, const std::array<std::uint32_t, 3>& triangle,
                                           const std::vector<Vector3>& normals,
                                           const std::vector<Charts::Spread>& spreads, const Way& way) const {
    const auto all = [&](int side, const auto& at) {
        return Print{side, {at(triangle[0]), at(triangle[1]), at(triangle[2])}};
    };
    Vector3 facing;
    for (const std::uint32_t corner : triangle)
        facing += normals[corner];
    if (way.picture == Picture::Glove) {
        bool palm = false;
        const Vector3 middle = surface.corners[triangle[0]];
        OnGlove(middle, facing, palm);
        return {all(palm, [&](std::uint32_t corner) {
            bool ignored = false;
            return OnGlove(surface.corners[corner], facing, ignored);
        })};
    }
    if (way.picture == Picture::Cloth) {
        const bool behind = facing.z < 0;
        return {all(behind, [&](std::uint32_t corner) {
            const Vector3 place = surface.corners[corner];
            // Each half of the texture shows 0.6 m: x = 0.3 is at 0 in front and at 1 behind.
            // Heights from 1.6 m down to 0.4 m fill 0 to 1.
            const float across = place.x / clothSize;
            return Vector2{behind ? 0.75F + across : 0.25F - across, (clothTop - place.y) / clothSize};
        })};
    }
    if (way.picture == Picture::Head) {
        const auto at = [&](std::uint32_t corner) {
            return way.crown ? AlongStrands(surface.corners[corner], *way.crown)
                             : Charts::OnHead(surface.corners[corner]);
        };
        Print print = all(0, at);
        // A span of more than half the texture means that the triangle crosses the seam. For 0.98,
        // 0.99 and 0.02, the last becomes 1.02, and the triangle stays narrow instead of
        // stretching across the whole picture.
        const auto [nearest, farthest] = std::minmax({print.uvs[0].x, print.uvs[1].x, print.uvs[2].x});
        // The texture wraps at the back of the head.
        if (farthest - nearest > 0.5F) {
            print.side = 1;
            for (Vector2& uv : print.uvs)
                if (uv.x < 0.5F) uv.x += 1;
        }
        return {print};
    }
    std::vector<Print> prints;
    // Outside of painting, a chart must reach the triangle with a value below 1. If none does, the
    // result is empty and Add leaves the triangle out.
    float nearest = 1;
    for (std::size_t chart = 0; chart < Charts::Count; ++chart) {
        float beyond = -1;
        // The worst corner decides, because a chart is only useful if it covers the entire
        // triangle.
        for (const std::uint32_t corner : triangle)
            beyond = std::max(beyond, spreads[corner][chart].beyond);
        const Print print = all(static_cast<int>(chart), [&](std::uint32_t c) { return spreads[c][chart].uv; });
        // For painting, print on all charts that extend this far.
        if (way.still && beyond < Charts::Margin) prints.push_back(print);
        // On a tie the earlier chart stays, so the choice doesn't depend on the order of the
        // corners.
        if (way.still || beyond >= nearest) continue;
        nearest = beyond;
        prints = {print};
    }
    return prints;
}

// The skin follows neighbouring bones, but never those of the other side.
bool Tailor::MayPull(int a, int b) const {
    const auto& bones = lean.bones;
    // Passing -1 through lets the grandparent be looked up even for a bone without a parent.
    const auto parent = [&](int bone) { return bone < 0 ? -1 : bones[static_cast<std::size_t>(bone)].parent; };
    if (a == b || parent(a) == b || parent(b) == a || parent(parent(a)) == b || parent(parent(b)) == a) return true;
    return false;
}

// Measures the distance to the flesh of every bone, and weights fall off exponentially relative to
// the nearest. A second bone 0.016 farther away gets 0.37 against 1, so 0.27 after normalizing.
// Slots that stay empty have weight 0 and bone 0.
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
        // All candidates are compared with the nearest bone, not with each other. That one passes
        // its own test and therefore always takes the first slot.
        if (count == bonds.size() || !MayPull(near[0].second, bone)) continue;
        const float weight = std::exp((near[0].first - distance) / softness);
        // Drops bones that are about 0.063 m farther away than the nearest.
        if (weight < 0.02F) continue;
        bonds[count++] = {weight, bone};
        sum += weight;
    }
    for (auto& [weight, bone] : bonds)
        weight = sum > 0 ? weight / sum : 0;
    return bonds;
}

// Gives a bone this share of the weights.
void Tailor::Hold(Bonds& bonds, int bone, float share) {
    auto held = std::ranges::find(bonds, bone, [](const auto& bond) { return bond.second; });
    // Empty slots also name bone 0, so a match without weight isn't a real bond. The weakest bond
    // then makes room.
    if (held == bonds.end() || held->first == 0) {
        held = std::ranges::min_element(bonds);
        *held = {0, bone};
    }
    float sum = 0;
    for (const auto& [weight, other] : bonds)
        sum += weight;
    // Scales all weights to the remainder, including what the bone already had, and then adds the
    // share, so the sum is 1 again. With 0.6 and 0.4, a share of 0.5 for the second gives 0.3 and
    // 0.7.
    for (auto& [weight, other] : bonds)
        weight *= (1 - share) / sum;
    held->first += share;
    // Add gives the rounding remainder to the first bond, so the strongest must come first again.
    std::ranges::sort(bonds, std::greater());
}

// Keeps the lids outside the eyeballs.
Vector3 Tailor::OverEyes(const Feature& feature, Vector3 place) const {
    const Vector3 move = feature.At(place);
    for (const Vector3& eye : lean.eyes) {
        const float away = (place - eye).Length();
        // Fully effective up to 0.004 from the eyeball's surface, and fades out at 0.009.
        const float near = std::clamp((lean.eyeRadius + 0.009F - away) / 0.005F, 0.F, 1.F);
        if (near == 0 || move == Vector3()) continue;
        const Vector3 middle = eye + feature.At(eye);
        // A straight move would cut through the ball. The target is projected back to the corner's
        // original distance from the eye's centre, which may itself have moved.
        const Vector3 onBall = middle + (place + move - middle).Normalized() * away;
        return Lerp(move, onBall - place, near);
    }
    return move;
}

// Computes everything per corner in parallel, then emits vertices one after another, since their
// numbers depend on the order. Still surfaces get no shapes, bones or weights; mixing them with
// others in one mesh would misalign these lists with the positions.
void Tailor::Add(Mesh& mesh, const Surface& surface, const Field& field, Way way) const {
    const std::size_t count = surface.corners.size();
    // Compares addresses: only `lean.body` itself counts as the body, not a copy of it.
    const bool isBody = &field == &lean.body;
    const Field shape = isBody || way.sitsOn ? field : field.Filled();
    const Field carrier = way.sitsOn ? way.sitsOn->Filled() : Field();
    std::vector<Vector3> roots = surface.corners; // positions that decide how the corners move
    std::vector<Vector3> normals(count);
    std::vector<std::vector<Vector3>> moves(goals.size(), std::vector<Vector3>(count));
    std::vector<Bonds> bonds(count);
    std::vector<Charts::Spread> spreads(way.picture == Picture::Body ? count : 0);
    ForAll(count, [&](std::size_t i) {
        const Vector3 place = surface.corners[i];
        if (!spreads.empty()) spreads[i] = charts.On(place);
        const float smoothness = isBody ? SmoothnessAt(place) : way.sitsOn ? 0.002F : 0.003F;
        normals[i] = shape.Near(place, 2 * smoothness).Normal(place, smoothness);
        if (way.still) return;
        // Trims take their movement from the cloth beneath them, so that both move alike.
        if (way.sitsOn) roots[i] = carrier.Onto(place);
        // Cloth covers furrows, hair follows them.
        const auto below = isBody || (way.picture == Picture::Head && !way.sitsOn) ? &Goal::skin : &Goal::filled;
        const Vector3 skin = (now.*below).Near(roots[i], 0.06F).Onto(roots[i]);
        // Full effect where the normal's y is below 0.24, none from 0.64, and none above a height
        // of 1.62, so shoulders and head can change their height.
        const float upright = std::clamp(1.6F - 2.5F * std::abs(normals[i].y), 0.F, 1.F) *
                              std::clamp((1.62F - place.y) / 0.05F, 0.F, 1.F);
        for (std::size_t goal = 0; goal < goals.size(); ++goal) {
            const Field then = (goals[goal].*below).Near(skin, 0.12F);
            Vector3 moved = then.Onto(skin);
            // The body grows outwards, so that a belly stays behind its waistband.
            for (int round = 0; round < 4 && upright > 0; ++round) {
                moved.y = Lerp(moved.y, skin.y, upright);
                moved = then.Onto(moved);
            }
            // Stores the skin's movement, not the corner's distance to the new body, so cloth
            // keeps its gap to the skin.
            moves[goal][i] = moved - skin;
        }
        bonds[i] = way.onlyBone >= 0 ? Bonds{std::pair(1.F, way.onlyBone)} : BondsOf(place);
        // The share rises from 0 at a height of 1.665 to 1 at 1.535.
        if (way.hangs >= 0) Hold(bonds[i], way.hangs, std::clamp((1.665F - place.y) / 0.13F, 0.F, 1.F));
        if (way.waistband >= 0) Hold(bonds[i], way.waistband, std::clamp((place.y - 0.88F) / 0.11F, 0.F, 1.F));
    });

    if (mesh.parts.size() <= way.part) mesh.parts.resize(way.part + 1);
    // Goals come first, then features, and the indices below rely on this order. Later calls
    // extend the same shapes.
    if (mesh.shapes.empty()) {
        for (const Goal& goal : goals)
            mesh.shapes.push_back({goal.name, {}, {}});
        for (const Feature& feature : Features())
            mesh.shapes.push_back({feature.name, {}, {}});
    }
    std::map<std::pair<std::uint32_t, int>, std::uint32_t> made; // by corner and side of the texture
    for (const auto& triangle : surface.triangles) {
        for (const Print& print : Printed(surface, triangle, normals, spreads, way))
            for (std::size_t k = 0; k < 3; ++k) {
                const std::uint32_t corner = triangle[k];
                Vector2 uv = print.uvs[k];
                // A corner may be at both ends of a texture that wraps around.
                const int side = print.side == 1 && way.picture == Picture::Head && uv.x < 1 ? 0 : print.side;
                // Must come after the test for the seam above, which expects coordinates before
                // scaling.
                if (way.crown) uv.x *= way.crown->fine;
                // Triangles share a vertex only if both corner and side match, so seams get
                // separate vertices with their own texture coordinates. The map is new in each
                // call; parts never share vertices.
                const auto [found, isNew] =
                    made.try_emplace({corner, side}, static_cast<std::uint32_t>(mesh.positions.size()));
                mesh.parts[way.part].push_back(found->second);
                if (!isNew) continue;
                mesh.positions.push_back(surface.corners[corner]);
                mesh.normals.push_back(normals[corner]);
                mesh.uvs.push_back(uv);
                if (way.still) continue;
                for (std::size_t goal = 0; goal < goals.size(); ++goal)
                    mesh.shapes[goal].positions.push_back(moves[goal][corner]);
                for (std::size_t f = 0; f < Features().size(); ++f) {
                    const Vector3 move =
                        way.follows ? Features()[f].At((*way.follows)[corner]) : OverEyes(Features()[f], roots[corner]);
                    if (move.Length() < 5e-5F) continue;
                    // Shapes end with the last corner that they move.
                    Mesh::Shape& feature = mesh.shapes[goals.size() + f];
                    // Fills the gap since the last moved vertex with zero moves, which keeps
                    // positions aligned with vertex numbers.
                    feature.positions.resize(mesh.positions.size());
                    feature.positions.back() = move;
                }
                std::array<std::uint8_t, 4> indices{};
                std::array<std::uint8_t, 4> weights{};
                int left = 255;
                // Goes from the weakest to the strongest, which takes what is left, so the bytes
                // add up to exactly 255. For 0.7, 0.15 and 0.15 these are 179, 38 and 38. A corner
                // without any bond ends up entirely on bone 0.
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

// Numbers bones in the order of their first use: if vertices need 7 and then 3, these become 0 and
// 1. It overwrites the indices in place, so a second run would mistake the new numbers for those
// of the lean skeleton.
void Tailor::Finish(Mesh& mesh) const {
    std::vector<int> places(lean.bones.size(), -1);
    for (std::size_t i = 0; i < mesh.boneIndices.size(); ++i) {
        for (std::size_t k = 0; k < 4; ++k) {
            std::uint8_t& index = mesh.boneIndices[i][k];
            // Slots without weight must not add a bone to the mesh.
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

// Spot i belongs to vertex i, so Paint needs the same mesh, unchanged. The normal is sampled
// within 0.8 mm to catch relief that the mesh's own normals smooth over.
std::vector<Tailor::Spot> Tailor::Look(const Mesh& mesh, const Field& field) const {
    std::vector<Spot> spots(mesh.positions.size());
    ForAll(spots.size(), [&](std::size_t i) {
        const Vector3 place = mesh.positions[i];
        const Field near = field.Near(place, 0.08F);
        const Vector3 normal = near.Normal(place, 8e-4F);
        spots[i] = {place, normal, mesh.normals[i], Openness(near, place, normal)};
    });
    return spots;
}

// Scales the normal until it reaches as far along `smooth` as `smooth` itself; the sideways rest
// is the tilt. For (0, 0, 1) and (0.6, 0, 0.8) that is (0.75, 0). The limit of 0.3 keeps steep
// normals from growing without bound.
Vector2 Tailor::Tilt(Vector3 smooth, Vector3 normal) {
    const Vector3 across = Cross({0, 1, 0}, smooth);
    const Vector3 up = Cross(smooth, across);
    const Vector3 away = normal * (1 / std::max(Dot(normal, smooth), 0.3F)) - smooth;
    const float length = std::max(Dot(across, across), 0.05F); // zero on horizontal surfaces
    return {Dot(away, across) / length, Dot(away, up) / length};
}

// Only paints part 0. A pixel may be painted several times, where triangles overlap or touch.
Pixels Tailor::Paint(const Mesh& mesh, const std::vector<Spot>& spots, int size,
                     const std::function<Color(const Spot&)>& paint) {
    Pixels pixels(size, size);
    std::vector<bool> painted(static_cast<std::size_t>(size) * static_cast<std::size_t>(size));
    const auto& corners = mesh.parts[0];
    for (std::size_t t = 0; t + 2 < corners.size(); t += 3) {
        const std::uint32_t c[] = {corners[t], corners[t + 1], corners[t + 2]};
        const Vector2 a = mesh.uvs[c[0]] * float(size);
        const Vector2 b = mesh.uvs[c[1]] * float(size) - a;
        const Vector2 d = mesh.uvs[c[2]] * float(size) - a;
        const float area = b.x * d.y - b.y * d.x;
        // Triangles without area in the texture have no interpolation weights; the divisions below
        // would fail.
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
                // Slightly beyond the edge, for texture filtering.
                const float margin = -1.2F / std::sqrt(std::abs(area));
                if (u < margin || v < margin || w < margin) continue;
                const bool inside = u >= 0 && v >= 0 && w >= 0;
                // Columns wrap around, as for triangles across the seam of the head. The second
                // remainder is for negative columns: -1 becomes size - 1.
                const int wrapped = ((x % size) + size) % size;
                const auto index = static_cast<std::size_t>(y) * static_cast<std::size_t>(size) + std::size_t(wrapped);
                // The margin never covers a pixel that lies inside another triangle. It isn't
                // marked as painted either, so a later triangle or Spread can still replace it.
                if (painted[index] && !inside) continue;
                painted[index] = inside || painted[index];
                const auto mix = [&](auto part) {
                    return spots[c[0]].*part * u + spots[c[1]].*part * v + spots[c[2]].*part * w;
                };
                const UiColor color = paint({mix(&Spot::place), mix(&Spot::normal).Normalized(),
                                             mix(&Spot::smooth).Normalized(), mix(&Spot::open)});
                std::copy_n(&color.r, 4, pixels.At(wrapped, y));
            }
        }
    }
    Spread(pixels, painted);
    return pixels;
}

}
