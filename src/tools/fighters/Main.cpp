#include "base/core/Files.h"
#include "base/engine/backend/PictureFiles.h"
#include "tools/fighters/Moves.h"
#include "tools/fighters/SkinPainter.h"
#include "tools/fighters/Tailor.h"
#include "tools/fighters/Wardrobe.h"

#include <iostream>

namespace tolvex {
namespace {

constexpr std::size_t bodyTriangles = 15000;
constexpr std::size_t headTriangles = 11000;
constexpr std::size_t coarseBodyTriangles = 1500;
constexpr std::size_t coarseHeadTriangles = 800;

// Faces are looked at.
float Worth(Vector3 place) {
    if (place.y < 1.55F) return 1;
    return place.z > 0.03F && place.y < 1.73F ? 3 : 1;
}

// Round the eyes, which have their own mesh. The picture is seen from the front.
void AddEyes(Mesh& mesh, const Tailor& tailor, const Anatomy& anatomy, int segments) {
    for (const Vector3 eye : anatomy.eyes) {
        Surface ball;
        const auto rows = static_cast<std::uint32_t>(segments / 2);
        for (std::uint32_t row = 0; row <= rows; ++row)
            for (int i = 0; i < segments; ++i) {
                // Only the half that can be seen.
                const float out = Pi / 2 * float(row) / float(rows);
                const float turn = 2 * Pi * float(i) / float(segments);
                ball.corners.push_back(
                    eye + Vector3(std::sin(out) * std::cos(turn), std::sin(out) * std::sin(turn), std::cos(out)) *
                              anatomy.eyeRadius);
            }
        for (std::uint32_t row = 0; row < rows; ++row)
            for (std::uint32_t i = 0; i < static_cast<std::uint32_t>(segments); ++i) {
                const auto at = [&](std::uint32_t r, std::uint32_t k) {
                    return r * static_cast<std::uint32_t>(segments) + k % static_cast<std::uint32_t>(segments);
                };
                if (row > 0) ball.triangles.push_back({at(row, i), at(row + 1, i), at(row, i + 1)});
                ball.triangles.push_back({at(row, i + 1), at(row + 1, i), at(row + 1, i + 1)});
            }
        Field field;
        Solid solid;
        solid.from = eye;
        solid.radii = Vector3(1, 1, 1) * anatomy.eyeRadius;
        field.solids.push_back(solid);
        const std::size_t first = mesh.positions.size();
        tailor.Add(mesh, ball, field, {.part = 1, .onlyBone = anatomy.Find("Head")});
        for (std::size_t i = first; i < mesh.positions.size(); ++i) {
            const Vector3 away = (mesh.positions[i] - eye) * (0.5F / anatomy.eyeRadius);
            mesh.uvs[i] = {0.5F - away.x, 0.5F - away.y};
        }
    }
}

class Workshop {
public:
    Workshop(std::filesystem::path folder, bool woman)
        : folder(std::move(folder)),
          name(woman ? "Woman" : "Man"),
          lean({woman, 0}),
          heavy({woman, 1}),
          tailor(lean, heavy) {}

    void Make() {
        lean.MakeSkeleton().Save(Path("") += ".skeleton");
        heavy.MakeSkeleton().Save(Path("Heavy") += ".skeleton");
        MakeBody();
        for (const Garment& garment : MakeGarments(lean))
            MakeGarment(garment);
    }

private:
    std::filesystem::path Path(const std::string& what) const { return folder / (name + what); }

    void MakeBody() {
        Surface torso = Surface::Of(lean.body, {-0.75F, -0.02F, -0.3F}, {0.75F, 1.56F, 0.3F}, 0.0085F);
        Surface head = Surface::Of(lean.body, {-0.12F, 1.545F, -0.15F}, {0.12F, 1.83F, 0.15F}, 0.002F);
        head.Simplify(headTriangles * 2, Worth);
        Mesh full;
        tailor.Add(full, torso, lean.body, {});
        tailor.Add(full, head, lean.body, {.head = true});
        const SkinPainter painter(lean);
        const Pixels skin =
            tailor.Paint(full, lean.body, 1024, [&](const Tailor::Spot& spot) { return painter.At(spot); });
        Files::Write(Path("Skin.png"), WritePng(skin));

        for (const bool coarse : {false, true}) {
            torso.Simplify(coarse ? coarseBodyTriangles : bodyTriangles, Worth);
            head.Simplify(coarse ? coarseHeadTriangles : headTriangles, Worth);
            Mesh mesh;
            tailor.Add(mesh, torso, lean.body, {});
            tailor.Add(mesh, head, lean.body, {.head = true});
            AddEyes(mesh, tailor, lean, coarse ? 8 : 24);
            Save(mesh, coarse ? "Coarse" : "");
        }
    }

    void MakeGarment(const Garment& garment) {
        const int bone = garment.isHair ? lean.Find("Head") : -1;
        Surface cloth = Surface::Of(garment.cloth, garment.lowest, garment.highest, garment.cell);
        Surface trim = garment.trim.solids.empty()
                           ? Surface()
                           : Surface::Of(garment.trim, garment.lowest, garment.highest, garment.cell);
        for (Surface* part : {&cloth, &trim})
            for (Vector3& corner : part->corners)
                for (const float hem : garment.hems)
                    if (std::abs(corner.y - hem) < garment.cell * 0.7F) corner.y = hem;
        // Hair that lies within the head is never seen.
        const auto worth = [&](Vector3 place) {
            const bool hidden = garment.isHair && lean.body.Near(place, 0.004F).At(place) < -0.004F;
            return hidden ? 0.02F : Worth(place);
        };
        const int trimBone = garment.trimBone.empty() ? bone : lean.Find(garment.trimBone);
        for (const bool coarse : {false, true}) {
            cloth.Simplify(coarse ? garment.coarseTriangles : garment.triangles, worth);
            trim.Simplify(coarse ? garment.coarseTriangles / 3 : garment.triangles / 3, worth);
            if (coarse) // cloth with so few corners would stick out of its trim
                for (Vector3& corner : trim.corners)
                    corner += garment.trim.Near(corner, 0.01F).Normal(corner) * 0.006F;
            Mesh mesh;
            tailor.Add(mesh, cloth, garment.cloth, {.head = garment.isHair, .onlyBone = bone});
            if (!trim.corners.empty()) tailor.Add(mesh, trim, garment.trim, {.part = 1, .onlyBone = trimBone});
            if (garment.isHair) Thin(mesh);
            Save(mesh, garment.name + (coarse ? "Coarse" : ""));
        }
    }

    // The alpha of its corners tells how thick hair is there.
    void Thin(Mesh& mesh) const {
        for (const Vector3 place : mesh.positions) {
            const float above = lean.body.Near(place, 0.01F).At(place);
            mesh.colors.emplace_back(Color(1, 1, 1, std::clamp(above / 0.004F, 0.F, 1.F)));
        }
    }

    void Save(Mesh& mesh, const std::string& what) {
        tailor.Finish(mesh);
        mesh.Save(Path(what) += ".mesh");
    }

    std::filesystem::path folder;
    std::string name;
    Anatomy lean;
    Anatomy heavy;
    Tailor tailor;
};

}
}

// fighters bodies FOLDER         the bodies of fighters, and all that they can wear
// fighters moves FOLDER FILE…    how they move
int main(int count, char** words) {
    using namespace tolvex;
    const std::string_view what = count > 2 ? words[1] : "";
    if (what != "bodies" && what != "moves") {
        std::cerr << "fighters bodies FOLDER\nfighters moves FOLDER FILE…\n";
        return 2;
    }
    try {
        const std::filesystem::path folder = words[2];
        for (int i = 3; i < count; ++i)
            MakeMoves(Anatomy({}), words[i], folder);
        if (what == "moves") return 0;
        for (const bool woman : {false, true})
            Workshop(folder, woman).Make();
        Files::Write(folder / "Hair.png", WritePng(PaintHair(512)));
        Files::Write(folder / "Eye.png", WritePng(PaintEye(128)));
        return 0;
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
