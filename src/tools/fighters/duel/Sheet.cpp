/*
 * Renders fighters and objects in software into a grid of small pictures and saves the grid as one
 * PNG. Begin selects a cell and a camera and paints the floor; the Draw methods then project mesh
 * corners with that camera and fill triangles against a shared depth buffer. Bar belongs after
 * them, since it ignores depth and later triangles could cover it. Depth and shadow marks are set
 * up only in the constructor, so each cell takes one picture.
 */
#include "tools/fighters/duel/Sheet.h"

#include "base/core/Files.h"
#include "base/engine/backend/PictureFiles.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

// `depth` takes its size from `picture`, which therefore has to be declared first. The huge
// starting depth means that nothing has been drawn at a pixel yet.
Sheet::Sheet(int columns, int rows, int width, int height)
    : columns(columns),
      rows(rows),
      width(width),
      height(height),
      picture(std::size_t(columns * width * rows * height)),
      depth(picture.size(), 1e9F),
      shadow(picture.size()) {}

// Gives pixels relative to the current cell, and keeps the distance along the view for the depth
// test. The camera is 7 metres from the middle of the view, so points need a z above -7. With 200
// pixels for 2 metres, a metre takes 100 pixels at the middle and 100 * 7 / 10 = 70 at 3 metres
// behind it. The y axis is flipped because rows count downwards.
Sheet::Corner Sheet::Project(Vector3 place, Vector3 normal) const {
    constexpr float away = 7;
    const Vector3 seen = turn.Inverse() * (place - view.middle);
    const float scale = float(height) / view.height * away / (away + seen.z);
    return {float(width) / 2 + seen.x * scale, float(height) / 2 - seen.y * scale, seen.z, normal};
}

void Sheet::Begin(int column, int row, View wanted) {
    view = wanted;
    left = column * width;
    top = row * height;
    // Must be set before the floor is drawn, because Project and Triangle use it.
    turn = Quaternion::FromAxis({0, 1, 0}, view.yaw) * Quaternion::FromAxis({1, 0, 0}, view.pitch);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            picture[std::size_t((top + y) * columns * width + left + x)] = {0.62F, 0.66F, 0.7F, 1};
    constexpr float tile = 0.25F; // metres
    // The tiles span 2 metres in each direction from the origin. They are drawn as ordinary
    // triangles, so the floor gets a depth that bodies and shadows are compared with.
    for (int i = -8; i < 8; ++i)
        for (int k = -8; k < 8; ++k) {
            // The remainder of a negative odd number is -1 in C++, so the test is for a value
            // other than 0, not for 1.
            const Color color = (i + k) % 2 != 0 ? Color(0.78F, 0.78F, 0.76F, 1) : Color(0.7F, 0.7F, 0.69F, 1);
            const auto at = [&](int x, int z) { return Project({float(x) * tile, 0, float(z) * tile}, {0, 1, 0}); };
            Triangle(at(i, k), at(i + 1, k), at(i, k + 1), color);
            Triangle(at(i + 1, k), at(i + 1, k + 1), at(i, k + 1), color);
        }
}

template<class Draw>
void Sheet::Fill(const Corner& a, const Corner& b, const Corner& c, Draw draw) {
    // Twice the signed area. Dividing by it cancels the sign, so triangles of either winding are
    // filled; those without area are skipped to avoid a division by zero.
    const float area = (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
    if (std::abs(area) < 1e-6F) return;
    const auto [firstX, lastX] = std::minmax({a.x, b.x, c.x});
    const auto [firstY, lastY] = std::minmax({a.y, b.y, c.y});
    // Clipped to the cell, so a body that reaches beyond it can't paint into its neighbours.
    for (int y = std::max(0, int(std::floor(firstY))); y <= std::min(height - 1, int(std::ceil(lastY))); ++y)
        for (int x = std::max(0, int(std::floor(firstX))); x <= std::min(width - 1, int(std::ceil(lastX))); ++x) {
            const float px = float(x) + 0.5F, py = float(y) + 0.5F;
            // For corners (0, 0), (4, 0) and (0, 4) the area is 16, and the pixel centre (1.5,
            // 0.5) gets u = 6 / 16 = 0.375 and v = 2 / 16 = 0.125, which leaves 0.5 for the first
            // corner.
            const float u = ((px - a.x) * (c.y - a.y) - (py - a.y) * (c.x - a.x)) / area;
            const float v = ((b.x - a.x) * (py - a.y) - (b.y - a.y) * (px - a.x)) / area;
            // The small tolerance keeps rounding from leaving gaps along an edge that two
            // triangles share.
            if (u < -1e-4F || v < -1e-4F || u + v > 1.0001F) continue;
            draw(std::size_t((top + y) * columns * width + left + x), a.z + (b.z - a.z) * u + (c.z - a.z) * v, u, v);
        }
}

void Sheet::Triangle(const Corner& a, const Corner& b, const Corner& c, Color color) {
    const Vector3 sun = Vector3(0.5F, 0.75F, -0.4F).Normalized();
    Fill(a, b, c, [&](std::size_t dot, float away, float u, float v) {
        // At equal depth, what was drawn first stays.
        if (away >= depth[dot]) return;
        depth[dot] = away;
        // The normal is turned into the camera's space, so the light moves with the camera. The
        // last term of the light brightens surfaces that face the viewer. The sum can exceed 1;
        // Save clamps it.
        const Vector3 n = turn.Inverse() * (a.normal * (1 - u - v) + b.normal * u + c.normal * v).Normalized();
        const float light = 0.42F + 0.62F * std::max(Dot(n, sun), 0.F) + 0.14F * std::max(-n.z, 0.F);
        picture[dot] = {color.r * light, color.g * light, color.b * light, 1};
    });
}

void Sheet::Shadow(const Corner& a, const Corner& b, const Corner& c) {
    Fill(a, b, c, [&](std::size_t dot, float away, float, float) {
        // A pixel is darkened once, however many triangles of the shadow overlap there. Anything
        // more than 2 cm nearer than the shadow stays bright.
        if (shadow[dot] || depth[dot] < away - 0.02F) return;
        shadow[dot] = true;
        picture[dot] = picture[dot] * Color(0.6F, 0.6F, 0.62F, 1);
    });
}

void Sheet::Draw(const Suit& suit, const Anatomy& anatomy, const Placed& placed) {
    const Mesh& mesh = *suit.mesh;
    std::vector<std::size_t> bones;
    // Mesh and anatomy number their bones differently, so they are matched by name. Each bone of
    // the mesh needs a counterpart, as the result is used as an index.
    for (const std::string& name : mesh.bones)
        bones.push_back(std::size_t(anatomy.Find(name)));
    std::vector<Corner> corners, dark;
    for (std::size_t i = 0; i < mesh.positions.size(); ++i) {
        Vector3 place, normal;
        // Blends up to four bones, whose weights are bytes that should add up to 255. A corner
        // goes from the mesh into the bone's space and from there to where the bone is placed.
        // Normals pass 0 as the last factor, so they are turned but not moved.
        for (std::size_t k = 0; k < 4; ++k) {
            const float weight = float(mesh.boneWeights[i][k]) / 255;
            if (weight <= 0) continue;
            const std::size_t index = mesh.boneIndices[i][k];
            const Rows& into = mesh.intoBones[index];
            const auto inBone = [&](Vector3 p, float one) {
                return Vector3(into[0] * p.x + into[1] * p.y + into[2] * p.z + into[3] * one,
                               into[4] * p.x + into[5] * p.y + into[6] * p.z + into[7] * one,
                               into[8] * p.x + into[9] * p.y + into[10] * p.z + into[11] * one);
            };
            const Quaternion& turned = placed.turns[bones[index]];
            place += (placed.places[bones[index]] + turned * inBone(mesh.positions[i], 1)) * weight;
            normal += (turned * inBone(mesh.normals[i], 0)) * weight;
        }
        corners.push_back(Project(place, normal));
        // Flattens the body to just above the floor along a fixed slant: a corner 1.6 metres high
        // lands 0.4 metres towards -x and 0.128 towards +z.
        dark.push_back(Project({place.x - place.y * 0.25F, 0.002F, place.z + place.y * 0.08F}));
    }
    // Shadows come before the body, otherwise they could darken the body's own pixels near the
    // floor.
    for (const auto& part : mesh.parts)
        for (std::size_t i = 0; i + 2 < part.size(); i += 3)
            Shadow(dark[part[i]], dark[part[i + 1]], dark[part[i + 2]]);
    // Parts beyond the last colour reuse it, so the suit needs at least one colour.
    for (std::size_t k = 0; k < mesh.parts.size(); ++k)
        for (std::size_t i = 0; i + 2 < mesh.parts[k].size(); i += 3)
            Triangle(corners[mesh.parts[k][i]], corners[mesh.parts[k][i + 1]], corners[mesh.parts[k][i + 2]],
                     suit.colors[std::min(k, suit.colors.size() - 1)]);
}

void Sheet::Draw(const Mesh& mesh, const std::vector<Rows>& bones) {
    const auto go = [](const Rows& r, Vector3 p, float one) {
        return Vector3(r[0] * p.x + r[1] * p.y + r[2] * p.z + r[3] * one,
                       r[4] * p.x + r[5] * p.y + r[6] * p.z + r[7] * one,
                       r[8] * p.x + r[9] * p.y + r[10] * p.z + r[11] * one);
    };
    std::vector<Corner> corners;
    for (std::size_t i = 0; i < mesh.positions.size(); ++i) {
        Vector3 place = mesh.positions[i];
        Vector3 normal = mesh.normals[i];
        // Without matrices the mesh is drawn where it is. Otherwise they lead straight from the
        // mesh to the scene, and even bones with weight 0 are looked up, so all four indices must
        // be valid.
        if (!bones.empty()) {
            place = normal = {};
            for (std::size_t k = 0; k < 4; ++k) {
                const float weight = float(mesh.boneWeights[i][k]) / 255;
                place += go(bones[mesh.boneIndices[i][k]], mesh.positions[i], 1) * weight;
                normal += go(bones[mesh.boneIndices[i][k]], mesh.normals[i], 0) * weight;
            }
        }
        corners.push_back(Project(place, normal));
    }
    for (const auto& part : mesh.parts)
        for (std::size_t i = 0; i + 2 < part.size(); i += 3) {
            // The whole triangle takes the colour of its first corner.
            const UiColor c = mesh.colors[part[i]];
            Triangle(corners[part[i]], corners[part[i + 1]], corners[part[i + 2]], Color::FromBytes(c.r, c.g, c.b));
        }
}

// `part` has to be from 0 to 1, because the pixels aren't clipped: 0.5 fills 80 of 160 columns.
// The lines at the left and top separate the cells.
void Sheet::Bar(float part, Color color) {
    constexpr int thick = 4;
    const Color edge(0.2F, 0.2F, 0.2F, 1);
    const auto at = [&](int x, int y) -> Color& {
        return picture[std::size_t((top + y) * columns * width + left + x)];
    };
    for (int y = height - thick; y < height; ++y)
        for (int x = 0; x < int(part * float(width)); ++x)
            at(x, y) = color;
    for (int y = 0; y < height; ++y)
        at(0, y) = edge;
    for (int x = 0; x < width; ++x)
        at(x, 0) = edge;
}

void Sheet::Save(const std::string& file) const {
    // Each channel keeps 32 levels: 1 becomes 31 * 8 = 248, and 0.5 becomes 15 * 8 = 120.
    Pixels pixels(columns * width, rows * height);
    // Fewer colours make the file much smaller.
    const auto byte = [](float part) { return std::uint8_t(int(std::clamp(part, 0.F, 1.F) * 31) * 8); };
    for (std::size_t i = 0; i < picture.size(); ++i)
        std::ranges::copy(std::array<std::uint8_t, 4>{byte(picture[i].r), byte(picture[i].g), byte(picture[i].b), 255},
                          pixels.bytes.begin() + static_cast<std::ptrdiff_t>(i * 4));
    Files::Write(file, WritePng(pixels));
}

}
