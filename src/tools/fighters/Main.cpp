/*
 * Runs a command line tool that generates meshes, skeletons, textures and moves for fighters. The
 * first word selects the job, and the other words are its folders, files and options. For bodies,
 * one Workshop per sex turns the fields of an Anatomy into dense surfaces, paints textures from
 * them, and then simplifies them into a fine and a coarse mesh. Tailor is the shared step that
 * adds surfaces to a mesh and finishes it before saving. The order matters: painting needs the
 * dense surfaces, and the coarse mesh continues from the already simplified fine one.
 */
#include "base/core/Files.h"
#include "base/engine/backend/PictureFiles.h"
#include "tools/Tool.h"
#include "tools/fighters/HeadPictures.h"
#include "tools/fighters/Moves.h"
#include "tools/fighters/Noise.h"
#include "tools/fighters/SkinPainter.h"
#include "tools/fighters/Spectators.h"
#include "tools/fighters/Tailor.h"
#include "tools/fighters/Wardrobe.h"
#include "tools/fighters/duel/DuelSheet.h"
#include "tools/fighters/duel/Duels.h"

#include <algorithm>
#include <future>
#include <map>

namespace tolvex {
namespace {

// Targets for Surface::Simplify. The head gets more triangles than the body in the fine mesh, but
// fewer in the coarse one.
constexpr std::size_t bodyTriangles = 3000;
constexpr std::size_t headTriangles = 3300;
constexpr std::size_t coarseBodyTriangles = 1200;
constexpr std::size_t coarseHeadTriangles = 700;
// Width of the skin pictures. The coarse ones and the folds use half of it.
constexpr int pictureSize = 1024;

// Height of the border between head and body.
constexpr float collar = 1.55F;

// The head is split at this height and the teeth are placed around it. Worth() has its own rounded
// 1.618 for the mouth, which must move along with it.
constexpr float mouthLine = 1.6178F;

// `reach` is half the height of the slit. MakeBody splits with 0.0008 and Worth() uses 0.0015, so
// the corners that were moved onto the line surely count as lips.
bool LiesBetweenLips(Vector3 place, float reach) {
    return place.z > 0.07F && std::abs(place.x) < 0.024F && std::abs(place.y - mouthLine) < reach;
}

// How much detail a position needs. Players look at faces, especially eyes and mouths.
float Worth(Vector3 place) {
    // The first match wins, so the order of these lines matters. The border comes first: torso and
    // head are simplified separately, and both need dense corners where they meet.
    if (std::abs(place.y - collar) < 0.012F) return 5;
    if (std::abs(place.y - collar) < 0.045F && std::abs(place.x) < 0.08F) return 3;
    if (place.y < 0.05F || std::abs(place.x) > 0.56F) return 6;                               // toes and fingers
    // Returns for everything below the collar, so the lines after it only deal with the head.
    if (place.y < collar) return place.y > 1.38F || std::abs(place.y - 1) < 0.06F ? 1.7F : 1; // shoulders and waist
    const auto near = [&](float x, float y, float reach) {
        // The absolute x covers both sides with one test. With x = 0.012 and a reach of 0.018, the
        // two areas merge into one that spans the whole mouth, up to 0.03 on each side.
        return place.z > 0.05F && std::abs(std::abs(place.x) - x) < reach && std::abs(place.y - y) < reach * 0.6F;
    };
    // The highest value, since losing corners here would spoil the slit through which the mouth
    // opens.
    if (LiesBetweenLips(place, 0.0015F)) return 14;
    if (near(0.032F, 1.685F, 0.019F) || near(0.012F, 1.618F, 0.018F)) return 5;
    return place.z > 0.03F && place.y < 1.73F ? 2.5F : 1;
}

// Adds the eyeballs, which have their own mesh. The texture is projected from the front.
void AddEyes(Mesh& mesh, const Tailor& tailor, const Anatomy& anatomy, int segments) {
    for (const Vector3& eye : anatomy.eyes) {
        Surface ball;
        const auto around = static_cast<std::uint32_t>(segments);
        // 15 segments give 5 rows and 6 give 2. It takes at least 3, because the number of rows is
        // a divisor below.
        const std::uint32_t rows = around / 3;
        for (std::uint32_t row = 0; row <= rows; ++row)
            for (std::uint32_t i = 0; i < around; ++i) {
                // Only the part visible between the lids.
                const float out = 1.25F * float(row) / float(rows);
                const float turn = 2 * Pi * float(i) / float(around);
                ball.corners.push_back(
                    eye + Vector3(std::sin(out) * std::cos(turn), std::sin(out) * std::sin(turn), std::cos(out)) *
                              anatomy.eyeRadius);
            }
        for (std::uint32_t row = 0; row < rows; ++row)
            for (std::uint32_t i = 0; i < around; ++i) {
                // The remainder closes the ring: the neighbor of a row's last corner is its first.
                const auto at = [&](std::uint32_t r, std::uint32_t k) { return r * around + k % around; };
                // All corners of row 0 lie on the same point in front, so this triangle would have
                // no area there.
                if (row > 0) ball.triangles.push_back({at(row, i), at(row + 1, i), at(row, i + 1)});
                ball.triangles.push_back({at(row, i + 1), at(row + 1, i), at(row + 1, i + 1)});
            }
        Field field;
        Solid solid;
        solid.from = eye;
        solid.radii = Vector3(1, 1, 1) * anatomy.eyeRadius;
        field.solids.push_back(solid);
        const std::size_t first = mesh.positions.size();
        // One entry for each corner, all with the eye's center. The ball thus moves as a whole
        // when the body's shape changes, instead of being bent.
        const std::vector<Vector3> middle(ball.corners.size(), eye);
        tailor.Add(mesh, ball, field, {.part = 1, .onlyBone = anatomy.Find("Head"), .follows = &middle});
        for (std::size_t i = first; i < mesh.positions.size(); ++i) {
            // Scales the ball's diameter to the picture's width. The cut at 1.25 radians reaches
            // sin(1.25) = 0.95 of the radius, so the coordinates stay between about 0.025 and
            // 0.975. Both axes are flipped: up in the model is the top row of the picture.
            const Vector3 away = (mesh.positions[i] - eye) * (0.5F / anatomy.eyeRadius);
            mesh.uvs[i] = {0.5F - away.x, 0.5F - away.y};
        }
    }
}

// A row of teeth, hidden until the lips open. Its upper edge moves with the upper lip.
void AddTeeth(Mesh& mesh, const Tailor& tailor, const Anatomy& anatomy) {
    constexpr std::uint32_t columns = 10;
    Surface row;
    std::vector<Vector3> lips;
    for (std::uint32_t column = 0; column <= columns; ++column)
        for (const float side : {1.F, -1.F}) {
            // Runs from 0.023 to -0.023. The term 24 * x * x below bends the row around the jaw,
            // by about 0.013 at its ends.
            const float x = 0.023F * (1 - 2 * float(column) / columns);
            // Corners come in pairs, the upper one first. With closed lips, the row is only 0.0008
            // high.
            row.corners.push_back({x, mouthLine + side * 0.0004F, 0.0862F - 24 * x * x});
            // The points whose movement the corners take over. They lie on the lips, further apart
            // and further in front than the teeth, so that the upper corner goes with the upper
            // lip and the lower one with the lower lip.
            lips.push_back({x, mouthLine + side * 0.0034F, 0.089F - 24 * x * x});
        }
    for (std::uint32_t left = 0; left < 2 * columns; left += 2) {
        // Even numbers are upper corners and odd ones lower, so left to left + 3 are the four
        // corners of one column.
        row.triangles.push_back({left, left + 2, left + 1});
        row.triangles.push_back({left + 1, left + 2, left + 3});
    }
    const std::size_t first = mesh.positions.size();
    tailor.Add(mesh, row, anatomy.body, {.part = 2, .onlyBone = anatomy.Find("Head"), .follows = &lips});
    for (std::size_t i = first; i < mesh.positions.size(); ++i) {
        // The flat strip always carries the full height of the picture, which unfolds as the edges
        // move apart.
        mesh.uvs[i] = {0.5F - mesh.positions[i].x / 0.046F, mesh.positions[i].y > mouthLine ? 0.F : 1.F};
        // Normals from a formula, as the strip is nearly without height at rest. They fan out to
        // the sides: at x = 0.023, 0.46 sideways for 1 forward.
        mesh.normals[i] = Vector3(mesh.positions[i].x * 20, 0, 1).Normalized();
    }
}

// Metal plates stay rigid when the body changes, and have their own texture.
void MakeMetal(Mesh& mesh, std::size_t first, Vector3 emblem) {
    const auto plateAt = [&](std::size_t corner) { // one in the center, and optionally one on each side
        const float x = mesh.positions[corner].x;
        return std::abs(x) < 0.094F ? 0 : x > 0 ? 1 : -1;
    };
    // A shape's positions are movements relative to the mesh, with the same numbering of corners.
    // Giving all corners of a plate the same movement keeps it rigid. The largest one is taken, so
    // that no corner moves less than it did before.
    for (Mesh::Shape& shape : mesh.shapes) {
        std::map<int, Vector3> moves; // largest movement of each plate
        for (std::size_t i = first; i < shape.positions.size(); ++i) {
            Vector3& farthest = moves[plateAt(i)];
            if (shape.positions[i].Length() > farthest.Length()) farthest = shape.positions[i];
        }
        // The center plate may move up, down, forward and back, but must not drift to one side
        // because of a single farthest corner.
        moves[0].x = 0;
        for (std::size_t i = first; i < shape.positions.size(); ++i)
            shape.positions[i] = moves[plateAt(i)];
    }
    for (std::size_t i = first; i < mesh.positions.size(); ++i) {
        // emblem.z is the size of the emblem and not a depth, so it must be above 0. The
        // difference in z is computed too, but isn't used. A corner half the size to the right of
        // the center gets u = 0.
        const Vector3 away = (mesh.positions[i] - emblem) * (1 / emblem.z);
        mesh.uvs[i] = {0.5F - away.x, 0.5F - away.y};
    }
}

// Makes the files of one sex, whose name starts their file names. The lean anatomy is the base for
// all meshes, and the tailor knows the other builds by name, as shapes into which a mesh can
// change. Make() is the only entry. Surfaces and meshes live only within the single steps, so two
// workshops can run side by side.
class Workshop {
public:
    Workshop(std::filesystem::path folder, bool woman)
        : folder(std::move(folder)),
          name(woman ? "Woman" : "Man"),
          lean({woman}),
          tailor(lean, {{"Heavy", Anatomy({woman, 1})},
                        {"Strong", Anatomy({woman, 0, 1})},
                        {"Belly", Anatomy({woman, 0.1F, 0, 1})},
                        {"Aged", Anatomy({woman, 0, 0, 0, 1})}}) {}

    // Builds everything, or only the body or garments with these names.
    void Make(const std::vector<std::string>& wanted) {
        const auto isWanted = [&](const std::string& part) {
            return wanted.empty() || std::ranges::count(wanted, part);
        };
        // Skeletons are written whatever is wanted. += appends to the file name, while / would
        // start a new folder level: the results are Woman.skeleton and WomanHeavy.skeleton.
        lean.MakeSkeleton().Save(Path("") += ".skeleton");
        Anatomy({lean.build.woman, 1}).MakeSkeleton().Save(Path("Heavy") += ".skeleton");
        if (isWanted("Body")) MakeBody();
        for (const Garment& garment : MakeGarments(lean))
            if (isWanted(garment.name)) MakeGarment(garment);
        // The picture has no sex in its name. Only one workshop may write it, as both run at the
        // same time.
        if (lean.build.woman && isWanted("Folds")) PaintFolds();
    }

private:
    std::filesystem::path Path(const std::string& what) const { return folder / (name + what); }
    std::filesystem::path CoarsePath(const std::string& what) const { return folder / "Coarse" / (name + what); }

    void MakeBody() {
        // The two boxes overlap between 1.54 and 1.56, so each surface reaches past the collar and
        // can be cut there. The head has cells less than a third as wide, for the face.
        Surface torso = Surface::Of(lean.body, {-0.75F, -0.02F, -0.3F}, {0.75F, 1.56F, 0.3F}, 0.0045F);
        Surface head = Surface::Of(lean.body, {-0.12F, 1.54F, -0.15F}, {0.12F, 1.83F, 0.15F}, 0.0014F);
        for (Vector3& corner : head.corners) // split at the mouth, where the lips open
            if (LiesBetweenLips(corner, 0.0008F)) corner.y = mouthLine;
        const auto keep = [](Surface& surface, float from, float to) {
            // Drops a triangle only if all three corners are outside. Those that cross the limit
            // stay whole, so the two parts overlap slightly instead of leaving a gap.
            std::erase_if(surface.triangles, [&](const auto& triangle) {
                return std::ranges::all_of(triangle, [&](std::uint32_t corner) {
                    const float y = surface.corners[corner].y;
                    return y < from || y > to;
                });
            });
        };
        keep(torso, -1, collar + 0.001F);
        keep(head, collar - 0.001F, 2);
        // Must come before the skin under the clothes is removed and before Simplify, which
        // changes the surfaces in place. Otherwise the textures would lack that skin and the fine
        // details.
        Paint(torso, head);
        // Remove the part that is always covered by shorts or trousers, so that it can't show through them when the
        // fighter bends.
        const float covered = lean.build.woman ? 0.79F : 0.76F;
        std::erase_if(torso.triangles, [&](const auto& triangle) {
            return std::ranges::all_of(triangle, [&](std::uint32_t corner) {
                const Vector3 place = torso.corners[corner];
                return place.y > covered && place.y < 0.97F && std::abs(place.x) < 0.3F;
            });
        });
        // Fine first: the coarse round continues with what the fine one left. The other way round,
        // the fine mesh would start with too few triangles.
        for (const bool coarse : {false, true}) {
            torso.Simplify(coarse ? coarseBodyTriangles : bodyTriangles, [](Vector3 place) {
                const bool covered = place.y > 0.7F && place.y < 0.93F && std::abs(place.x) < 0.35F; // by shorts
                // Skin near the edge of the removed part is mostly hidden, so its triangles are
                // better spent elsewhere.
                return covered ? 0.35F : Worth(place);
            });
            head.Simplify(coarse ? coarseHeadTriangles : headTriangles, Worth);
            Mesh mesh;
            tailor.Add(mesh, head, lean.body, {.picture = Tailor::Picture::Head});
            // The coarse head gets simpler eyeballs and no teeth.
            AddEyes(mesh, tailor, lean, coarse ? 6 : 15);
            if (!coarse) AddTeeth(mesh, tailor, lean);
            tailor.Add(mesh, torso, lean.body, {.picture = Tailor::Picture::Body});
            Save(mesh, coarse ? CoarsePath("") : Path(""));
        }
    }

    // The textures contain all details that the mesh's few triangles leave out.
    void Paint(const Surface& torso, const Surface& head) const {
        Mesh full;
        tailor.Add(full, torso, lean.body, {.picture = Tailor::Picture::Body, .still = true});
        tailor.Add(full, head, lean.body, {.picture = Tailor::Picture::Head, .still = true});
        // Computed once, then only read by the three tasks below.
        const std::vector<Tailor::Spot> spots = tailor.Look(full, lean.body);
        const SkinPainter painter(lean);
        const auto paint = [&](const char* picture, const std::function<Color(const Tailor::Spot&)>& color) {
            // `picture` and `color` are copied because they end with this call, while the task
            // still runs. The mesh, the spots and the painter are used by reference and outlive
            // the tasks.
            return std::async(std::launch::async, [&, picture, color] {
                const std::string name = picture;
                Files::Write(Path(name + ".png"), WritePng(Tailor::Paint(full, spots, pictureSize, color)));
                Files::Write(CoarsePath(name + ".png"), WritePng(Tailor::Paint(full, spots, pictureSize / 2, color)));
            });
        };
        // The futures need names. A future from std::async waits in its destructor, so an unnamed
        // one would finish its picture before the next one starts. Named, all three run together
        // and are awaited at the end of Paint(), before the data they read is destroyed.
        const auto skin = paint("Skin", [&](const Tailor::Spot& spot) { return painter.At(spot); });
        const auto marks = paint("Marks", [&](const Tailor::Spot& spot) { return painter.Marks(spot.place); });
        const auto relief = paint("Relief", [&](const Tailor::Spot& spot) { return painter.Relief(spot); });
    }

    // One texture for all shorts and women's tops.
    void PaintFolds() const {
        Mesh full;
        for (const Garment& garment : MakeGarments(lean))
            if (garment.name == "Shorts" || garment.name == "Top")
                tailor.Add(full, Surface::Of(garment.cloth, garment.lowest, garment.highest, garment.cell),
                           garment.cloth, {.still = true});
        std::vector<Tailor::Spot> spots;
        // The normals of the mesh serve for both directions of a spot, as the relief comes from
        // Fold() alone.
        for (std::size_t i = 0; i < full.positions.size(); ++i)
            spots.push_back({full.positions[i], full.normals[i], full.normals[i], 1});
        const Pixels folds = Tailor::Paint(full, spots, pictureSize / 2, [](const Tailor::Spot& spot) {
            constexpr float step = 0.002F;
            const auto slope = [&](Vector3 way) {
                // Slope of the folds in one direction, from the heights 0.002 before and behind
                // the spot. If the height rises by 0.001 over these 0.004, the result is `way` *
                // 0.25. Subtracting it leans the normal away from the rise.
                return way * ((Fold(spot.place + way * step) - Fold(spot.place - way * step)) / (2 * step));
            };
            const Vector3 along = Cross({0, 1, 0}, spot.smooth).Normalized();
            const Vector3 up = Cross(spot.smooth, along);
            const Vector2 tilt = Tailor::Tilt(spot.smooth, (spot.smooth - slope(along) - slope(up)).Normalized());
            // Moves the tilt from the range -1 to 1 into 0 to 1, so a tilt of 0 is stored as 0.5.
            return Color(std::clamp(0.5F + 0.5F * tilt.x, 0.F, 1.F), std::clamp(0.5F + 0.5F * tilt.y, 0.F, 1.F), 0.5F,
                         1);
        });
        Files::Write(folder / "Folds.png", WritePng(folds));
    }

    // Goes from field to surface to mesh like MakeBody(), but a garment can have a second surface,
    // the trim, which becomes part 1. isHair stands for everything that is fixed to the head,
    // including caps and glasses. These follow the head bone alone, while clothes pass -1.
    void MakeGarment(const Garment& garment) {
        const int bone = garment.isHair ? lean.Find("Head") : -1;
        Surface cloth = Surface::Of(garment.cloth, garment.lowest, garment.highest, garment.cell);
        Surface trim = garment.trim.solids.empty()
                           ? Surface()
                           : Surface::Of(garment.trim, garment.lowest, garment.highest, garment.cell);
        // Pulls corners close to a hem exactly onto it, which makes the edge straight. With cells
        // of 0.01, that concerns corners up to 0.007 away.
        for (Surface* part : {&cloth, &trim})
            for (Vector3& corner : part->corners)
                for (const float hem : garment.hems)
                    if (std::abs(corner.y - hem) < garment.cell * 0.7F) corner.y = hem;
        // Remove hair inside the head, which is never visible.
        if (garment.isHair) {
            // Tested once per corner, because several triangles share each one. Distances are
            // negative inside the body, so only hair deeper than 0.004 counts as hidden, and a
            // triangle goes only if all its corners do.
            std::vector<bool> hidden;
            for (const Vector3& corner : cloth.corners)
                hidden.push_back(lean.body.Near(corner, 0.004F).At(corner) < -0.004F);
            std::erase_if(cloth.triangles, [&](const auto& triangle) {
                return std::ranges::all_of(triangle, [&](std::uint32_t corner) { return hidden[corner]; });
            });
            cloth.DropCrumbs(0.015F);
        }
        const int trimBone = garment.trimBone.empty() ? bone : lean.Find(garment.trimBone);
        for (const bool coarse : {false, true}) {
            cloth.Simplify(coarse ? garment.coarseTriangles : garment.triangles, Worth);
            trim.Simplify(coarse ? garment.coarseTriangles / 4 : garment.triangles / 4, Worth);
            // A copy, since TakeZip() cuts it up. The uncut cloth is still needed for the strands
            // and for the coarse round. With a zip, the trim is taken anew from the cloth in each
            // round.
            Surface plain = cloth;
            if (garment.zip > 0)
                trim = TakeZip(plain, garment.zip);
            else if (coarse && garment.name != "Cap") // coarse cloth would stick out of its trim
                for (Vector3& corner : trim.corners)
                    corner += garment.trim.Near(corner, 0.01F).Normal(corner) * 0.006F;
            Mesh mesh;
            using enum Tailor::Picture;
            const Tailor::Way way{.picture = garment.isHair             ? Head
                                             : garment.name == "Gloves" ? Glove
                                                                        : Cloth,
                                  .onlyBone = bone,
                                  .hangs = garment.hangs ? lean.Find("Hair") : -1,
                                  .waistband = garment.trimBone.empty() ? -1 : trimBone,
                                  .crown = garment.isHair ? &garment.crown : nullptr};
            // The cloth must be the first in the mesh, as the list of layers below begins with
            // corner 0.
            tailor.Add(mesh, plain, garment.cloth, way);
            // Additional layers with single strands make the edge soft.
            std::vector<std::pair<std::size_t, float>> layers{{0, 0.F}};
            for (const float above : garment.isHair && !coarse ? garment.strands : std::vector<float>()) {
                // Noted before the layer is added, so it is the number of the layer's first
                // corner.
                layers.emplace_back(mesh.positions.size(), above);
                Surface strands = cloth;
                for (Vector3& corner : strands.corners)
                    corner += garment.cloth.Near(corner, 0.01F).Normal(corner) * above;
                tailor.Add(mesh, strands, garment.cloth, way);
            }
            // Separates the trim from the corners before it, so that MakeMetal() leaves the cloth
            // alone.
            const std::size_t firstOfTrim = mesh.positions.size();
            if (!trim.corners.empty())
                tailor.Add(mesh, trim, garment.zip > 0 ? garment.cloth : garment.trim,
                           {.part = 1,
                            .picture = way.picture,
                            .onlyBone = trimBone,
                            .sitsOn = garment.isHair ? &garment.cloth : nullptr});
            if (garment.emblem.z > 0) MakeMetal(mesh, firstOfTrim, garment.emblem);
            if (garment.isHair && garment.strands.empty()) { // caps and glasses don't follow the hairline
                for (Mesh::Shape& shape : mesh.shapes)
                    if (shape.name == "Temples" || shape.name == "Forelock") shape.positions.clear();
            } else if (garment.isHair) {
                // Must run after all corners are added. The last layer extends to the end of the
                // mesh, so a trim gets its colors there too. The coarse mesh has only the first
                // layer.
                Thin(mesh, layers, garment.dense);
            }
            // Last of all, because the shape needs one movement for each corner of the complete
            // mesh.
            if (garment.name.starts_with("Hair")) AddPressed(mesh);
            Save(mesh, coarse ? CoarsePath(garment.name) : Path(garment.name));
        }
    }

    // Moves a stripe of the cloth to a surface of its own. It can't tear, because both share the corners between them.
    static Surface TakeZip(Surface& cloth, float halfWidth) {
        // Cutting along both borders first leaves no triangle that lies partly inside the stripe.
        // Only then is the surface copied, so both have the same corners at the borders.
        cloth.Split(halfWidth);
        cloth.Split(-halfWidth);
        Surface zip = cloth;
        const auto isZip = [&](const auto& triangle) {
            // The middle decides, as corners on the border belong to both sides. z > 0 limits the
            // stripe to the front.
            const Vector3 middle =
                (zip.corners[triangle[0]] + zip.corners[triangle[1]] + zip.corners[triangle[2]]) * (1 / 3.F);
            return std::abs(middle.x) < halfWidth && middle.z > 0;
        };
        std::erase_if(cloth.triangles, isZip);
        // The exact opposite of the line above, so each triangle ends up in just one surface.
        // Corners aren't removed, which keeps the triangles' numbers valid.
        std::erase_if(zip.triangles, std::not_fn(isZip));
        return zip;
    }

    // Stores the hair's density in the corners' alpha. Each layer has its first corner and its distance from the hair.
    void Thin(Mesh& mesh, const std::vector<std::pair<std::size_t, float>>& layers, float dense) const {
        for (std::size_t layer = 0; layer < layers.size(); ++layer) {
            const auto [first, away] = layers[layer];
            const std::size_t end = layer + 1 < layers.size() ? layers[layer + 1].first : mesh.positions.size();
            // Outer layers get sparser: 1, then 1/2, then 1/3.
            const float thick = 1 / (1 + static_cast<float>(layer));
            for (std::size_t i = first; i < end; ++i) {
                const Vector3 place = mesh.positions[i];
                // Takes off the layer's own distance, so that a strand is judged by the hair below
                // it. The alpha grows with this height until it reaches `dense`: at half of
                // `dense`, the second layer gets 0.5 * 0.5 = 0.25.
                const float above = lean.body.Near(place, 0.01F).At(place) - away;
                // Darker near the skin.
                const float tone = layer > 0 ? 1 : 0.62F + 0.38F * std::clamp(above / 0.012F, 0.F, 1.F);
                // Shade keeps some red, or it would turn blond hair green.
                mesh.colors.emplace_back(
                    Color(0.8F * tone + 0.2F, tone, 0.95F * tone, thick * std::clamp(above / dense, 0.F, 1.F)));
            }
        }
    }

    // How a cap presses hair down. A tail that stands out far from the head stays outside.
    void AddPressed(Mesh& mesh) const {
        Field skull;
        skull.solids = lean.skull;
        Mesh::Shape pressed{"Pressed", {}, {}};
        for (const Vector3 place : mesh.positions) {
            // Positive on the cap's side of the edge and negative below it.
            const float above = Dot(capEdge - place, belowCap.Normalized());
            const float away = skull.At(place);
            // Full effect from 0.002 below the edge upwards, none from 0.012 below it. Hair also
            // escapes gradually between 0.03 and 0.05 from the skull, so that a tail has no sharp
            // bend.
            const float share = Ramp(above, -0.012F, -0.002F) * Ramp(away, 0.05F, 0.03F);
            // Only moves inwards, down to 0.003 above the skull. Hair at 0.013 moves by -0.01 at
            // full share, and hair closer than 0.003 stays where it is.
            pressed.positions.push_back(skull.Normal(place) * (share * std::min(0.003F - away, 0.F)));
        }
        mesh.shapes.push_back(std::move(pressed));
    }

    // Finish() changes the mesh and has to come after all parts and shapes. The path is a copy, so
    // the ending can be appended to it.
    void Save(Mesh& mesh, std::filesystem::path file) {
        tailor.Finish(mesh);
        mesh.Save(file += ".mesh");
    }

    std::filesystem::path folder;
    std::string name;
    // Must stay above `tailor`: members are initialized in the order of declaration, and the
    // tailor is built from this anatomy.
    Anatomy lean;
    Tailor tailor;
};

// Makes both sexes at once, the women in a second thread. The pictures after them are shared by
// both and are written even if only some parts are wanted.
void MakeBodies(const std::filesystem::path& folder, const std::vector<std::string>& parts) {
    auto women = std::async(std::launch::async, [&] { Workshop(folder, true).Make(parts); });
    Workshop(folder, false).Make(parts);
    // Waits, and passes on an exception from the women's thread, before the shared files are
    // written.
    women.get();
    MakeSpectators().Save(folder / "Spectators.mesh");
    Files::Write(folder / "Hair.png", WritePng(PaintHair(512)));
    Files::Write(folder / "Curls.png", WritePng(PaintCurls(512)));
    Files::Write(folder / "Teeth.png", WritePng(PaintTeeth(256)));
    Files::Write(folder / "Emblem.png", WritePng(PaintEmblem(256)));
    // The inner color lies around the pupil, the darker outer one at the rim of the iris.
    const auto eye = [&](const char* name, Color inner, Color outer) {
        Files::Write(folder / name, WritePng(PaintEye(128, inner, outer)));
    };
    eye("Eye.png", {0.44F, 0.27F, 0.13F}, {0.16F, 0.085F, 0.045F});
    eye("EyeBrown.png", {0.36F, 0.2F, 0.1F}, {0.13F, 0.07F, 0.04F});
    eye("EyeBlue.png", {0.45F, 0.62F, 0.78F}, {0.14F, 0.26F, 0.42F});
    eye("EyeGreen.png", {0.5F, 0.52F, 0.28F}, {0.2F, 0.27F, 0.16F});
    eye("EyeGrey.png", {0.56F, 0.6F, 0.62F}, {0.24F, 0.28F, 0.31F});
}

constexpr std::string_view usage =
    R"(fighters bodies FOLDER [PART…]         bodies and all that they can wear, or only some: Body HairFade
fighters moves FOLDER FILE…            how somebody moves alone
fighters duels FOLDER FILE SITUATIONS  how two fight, and the list in which the game finds it
fighters sheet MODELS FILE PICTURE [MOVE[/ANSWER[/VERSION]]…] [women] [front] [columns=8] [size=170]
                                       draws duels, and tells what is wrong with them)";

void DrawSheet(const std::string& models, const std::string& file, const std::string& picture,
               const std::vector<std::string>& words) {
    DuelSheet sheet{.models = models, .moves = {}};
    // Words that aren't options are taken as moves, in the given order. 8 and 5 are the lengths of
    // "columns=" and "size=". std::stoi throws if no number follows.
    for (const std::string& word : words)
        if (word == "women")
            sheet.women = true;
        else if (word == "front")
            sheet.front = true;
        else if (word.starts_with("columns="))
            sheet.columns = std::stoi(word.substr(8));
        else if (word.starts_with("size="))
            sheet.size = std::stoi(word.substr(5));
        else
            sheet.moves.push_back(word);
    sheet.Draw(file, picture);
}

}
}

int main(int count, char** given) {
    using namespace tolvex;
    return RunTool(count, given, usage, [](const std::vector<std::string>& words) {
        const std::string what = words.empty() ? "" : words[0];
        // Everything after the command and its first argument. The minimum keeps the start within
        // the list: with one word or none, `rest` is empty.
        const std::vector<std::string> rest(words.begin() + std::min<std::ptrdiff_t>(2, std::ssize(words)),
                                            words.end());
        // Each branch checks the number of words before it reads them. Duels take exactly three
        // arguments, while the others accept more. Anything else ends in WrongWords.
        if (what == "bodies" && words.size() >= 2)
            MakeBodies(words[1], rest);
        else if (what == "moves" && words.size() >= 3)
            for (const std::string& file : rest)
                MakeMoves(Anatomy({}), file, words[1]);
        else if (what == "duels" && words.size() == 4)
            DuelMaking{words[1], words[2], words[3]}.Run();
        else if (what == "sheet" && words.size() >= 4)
            DrawSheet(words[1], words[2], words[3], {words.begin() + 4, words.end()});
        else
            throw WrongWords();
        return 0;
    });
}
