/*
 * Models a fixed list of guests as coarse people without textures and packs them into one mesh.
 * Make builds one guest: it turns distance fields into surfaces, cuts away what clothes or hair
 * cover, then simplifies the rest twice, for a detailed part and a coarse one. Hiding comes before
 * simplifying, so that the small budget of triangles goes to what can be seen. MakeSpectators runs
 * Make for the guests in parallel and joins the results in the order of the list.
 */
#include "tools/fighters/Spectators.h"

#include "base/engine/CrowdBuilder.h"
#include "tools/fighters/Noise.h"
#include "tools/fighters/Surface.h"
#include "tools/fighters/Wardrobe.h"

#include <algorithm>
#include <future>

namespace tolvex {

namespace {

using Paint = CrowdBuilder::Paint;

// The strings are looked up among the names of the garments. Make uses the result for `top`
// unchecked, so it has to name an existing garment; hair or a beard without a match is left out.
struct Guest {
    Build build;
    const char* top;
    const char* hair; // or a cap
    const char* beard = "";
    bool makesFists = false;
};

// The order decides the place in the final mesh: the guest at index 2 gets the parts 4 and 5.
const std::vector<Guest> guests{
    {{false, 0.2F, 0.3F, 0.3F}, "Shirt", "HairShort", "", true},
    {{true, 0.2F, 0, 0.2F}, "Hoodie", "HairPonytail", "", true},
    {{false, 0.6F, 0.1F, 0.8F, 0.5F}, "Jacket", "Cap", "Beard"},
    {{true, 0, 0.2F}, "Shirt", "HairLong"},
    {{false, 0, 0.2F}, "Hoodie", "HairCurls"},
    {{false, 0.3F, 0, 0.5F, 0.6F}, "Suit", "HairSidePart"},
    {{true, 0.4F, 0, 0.6F, 0.4F}, "Jacket", "HairBob"},
    {{false, 0.1F, 0.8F}, "Shirt", "HairFade", "Goatee", true},
    {{false, 0.5F, 0.5F, 0.2F}, "Hoodie", "Beanie", "Beard"},
    {{true, 0.1F, 0.1F}, "Suit", "HairBun"},
    {{false, 0.9F, 0.2F, 1, 0.3F}, "Shirt", "", "BeardLong"},
    {{true, 0.3F, 0.1F, 0.3F}, "Shirt", "HairAfro"},
};

// The arms with relaxed hands instead of fists. Two fingers are one shape: nobody sees the difference from the cage.
Field WithOpenHands(const Anatomy& anatomy) {
    Field body = anatomy.body;
    for (const float side : {1.F, -1.F}) {
        const int index = anatomy.Find(side > 0 ? "RightHand" : "LeftHand");
        // Drops the fist, the solids tied to the hand's bone. Otherwise it would stick out of the
        // open hand built below.
        std::erase_if(body.solids, [index](const Solid& solid) { return solid.bone == index; });
        const Anatomy::Bone& hand = anatomy.bones.at(std::size_t(index));
        const float size = anatomy.build.woman ? 0.88F : 1;
        // Mirrored by `side`, so one set of numbers serves both hands. For a woman, 0.08 down
        // shrinks to 0.0704.
        const auto at = [&](float in, float down, float ahead) {
            return hand.head + hand.turn * Vector3(in * side, down, ahead) * size;
        };
        const auto add = [&](Vector3 from, Vector3 to, float thick, float thin) {
            AddCone(body, from, to, thick * size, thin * size, 0.008F);
        };
        for (const float ahead : {0.019F, -0.019F}) {
            add(at(0, 0, ahead * 0.6F), at(0, 0.08F, ahead), 0.021F, 0.017F);
            add(at(0, 0.08F, ahead), at(0.016F, 0.12F, ahead * 1.1F), 0.015F, 0.013F);
            add(at(0.016F, 0.12F, ahead * 1.1F), at(0.046F, 0.138F, ahead), 0.013F, 0.01F);
        }
        add(at(0.005F, 0.018F, 0.025F), at(0.022F, 0.055F, 0.052F), 0.016F, 0.013F);
        add(at(0.022F, 0.055F, 0.052F), at(0.036F, 0.088F, 0.056F), 0.012F, 0.01F);
    }
    return body;
}

// Copies the surface into a part of the mesh, darker in its folds.
void Add(Mesh& mesh, std::size_t part, const Surface& surface, const Field& solid, Paint paint) {
    const Field field = paint == Paint::Skin ? solid : solid.Filled();
    const auto first = static_cast<std::uint32_t>(mesh.positions.size());
    for (const Vector3 corner : surface.corners) {
        const Field near = field.Near(corner, 0.08F);
        const Vector3 normal = near.Normal(corner, 0.004F);
        // Measures how free the space in front is. On an open surface the distance grows as fast
        // as the step and gives 1; in a fold, another surface is near. A distance of 0.0175 gives
        // 0.5, thus a tone of 0.8 for skin and 0.875 for cloth.
        const float open = std::clamp(near.At(corner + normal * 0.035F) / 0.035F, 0.F, 1.F);
        const float tone = paint == Paint::Skin ? 0.6F + 0.4F * open : 0.75F + 0.25F * open;
        mesh.positions.push_back(corner);
        mesh.normals.push_back(normal);
        mesh.uvs.push_back({float(paint), 0});
        mesh.colors.emplace_back(Color(tone, tone, tone, 1));
    }
    for (const auto& triangle : surface.triangles)
        for (const std::uint32_t corner : triangle)
            mesh.parts[part].push_back(first + corner);
}

// Removes what nobody sees below the cloth.
void Hide(Surface& surface, const Field& cloth, float depth) {
    std::vector<bool> hidden;
    for (const Vector3& corner : surface.corners)
        hidden.push_back(cloth.Near(corner, 2 * depth).At(corner) < -depth);
    // A triangle goes only if its three corners lie deeper than `depth`, so a strip remains that
    // reaches below the cloth and closes the edge. The corners stay, which keeps the indices
    // valid; Simplify drops the unused ones later.
    std::erase_if(surface.triangles, [&](const auto& triangle) {
        return std::ranges::all_of(triangle, [&](std::uint32_t corner) { return hidden[corner]; });
    });
}

// Weight 1 on the front of the face, 0.35 elsewhere. The simplifier squares it, so the same error
// elsewhere costs about 0.12 as much and triangles gather in the face.
float WorthOfHead(Vector3 place) {
    const float face = Ramp(place.z, 0.02F, 0.07F) * Ramp(place.y, 1.55F, 1.6F) * Ramp(place.y, 1.75F, 1.71F);
    return 0.35F + 0.65F * face;
}

// Eyes, brows and lips are flat pieces on the face, because the mesh has no texture.
void AddFace(Mesh& mesh, const Anatomy& anatomy, const Field& skull) {
    const auto add = [&](std::initializer_list<Vector2> outline, float side, float above, Paint paint, Color color) {
        const auto first = static_cast<std::uint32_t>(mesh.positions.size());
        for (const Vector2 at : outline) {
            const Vector3 skin = skull.Onto({at.x * side, at.y, 0.1F});
            mesh.positions.push_back(skin + Vector3(0, 0, above));
            mesh.normals.push_back(Vector3(at.x * side * 4, 0, 1).Normalized());
            mesh.uvs.push_back({float(paint), 0});
            mesh.colors.emplace_back(color);
        }
        // A fan around the first corner: four corners give two triangles, six give four. Mirroring
        // reverses the outline's direction, so two corners are swapped to keep the triangles
        // facing forwards. Both parts share these corners, as the pieces aren't simplified.
        for (std::uint32_t i = 2; i < outline.size(); ++i)
            for (const std::uint32_t corner : {0U, side > 0 ? i : i - 1, side > 0 ? i - 1 : i})
                for (const std::size_t part : {0, 1})
                    mesh.parts[part].push_back(first + corner);
    };
    const Vector3 eye = anatomy.eyes[0];
    const float x = std::abs(eye.x);
    // This height and those of the brows are fixed, while the eyes follow the anatomy.
    const float mouth = 1.6178F;
    for (const float side : {1.F, -1.F}) {
        add({{x + 0.01F, eye.y}, {x, eye.y - 0.006F}, {x - 0.01F, eye.y}, {x, eye.y + 0.0065F}}, side, 0.006F,
            Paint::Own, {0.1F, 0.07F, 0.05F});
        add({{x + 0.021F, 1.7035F}, {x - 0.018F, 1.6995F}, {x - 0.017F, 1.7075F}, {x + 0.006F, 1.7125F}}, side, 0.006F,
            Paint::Hair, {0.8F, 0.8F, 0.8F});
    }
    const bool woman = anatomy.build.woman;
    add({{0.025F, mouth},
         {0.011F, mouth - 0.0095F},
         {-0.011F, mouth - 0.0095F},
         {-0.025F, mouth},
         {-0.008F, mouth + 0.0085F},
         {0.008F, mouth + 0.0085F}},
        1, 0.005F, Paint::Skin, woman ? Color(0.78F, 0.42F, 0.42F) : Color(0.74F, 0.52F, 0.48F));
}

Mesh Make(const Guest& guest) {
    const Anatomy anatomy(guest.build);
    const std::vector<Garment> garments = MakeGarments(anatomy);
    const auto find = [&](std::string_view name) { return std::ranges::find(garments, name, &Garment::name); };
    Mesh mesh;
    mesh.parts.resize(2);
    const auto even = [](Vector3) { return 1.F; };
    // Takes the surface by value because Simplify changes it. The second round goes on from the
    // first one's result: a target of 130 triangles becomes 78 for the coarse part.
    const auto add = [&](Surface surface, const Field& field, Paint paint, std::size_t triangles, const auto& worth) {
        for (const std::size_t part : {0, 1}) {
            surface.Simplify(part == 0 ? triangles : triangles * 3 / 5, worth);
            Add(mesh, part, surface, field, paint);
        }
    };

    const Garment& top = *find(guest.top);
    const Field cloth = top.cloth.Filled();
    add(Surface::Of(top.cloth, top.lowest, top.highest, 0.01F), top.cloth, Paint::Shirt, 130, even);
    if (top.name == "Suit") {
        Surface shirt = Surface::Of(top.trim, {-0.15F, 1.15F, 0}, {0.15F, 1.6F, 0.25F}, 0.006F);
        Hide(shirt, top.cloth, 0.003F);
        add(std::move(shirt), top.trim, Paint::Inner, 30, even);
    }
    const Field flesh = guest.makesFists ? anatomy.body : WithOpenHands(anatomy);
    Surface arms = Surface::Of(flesh, {-0.75F, 0.85F, -0.15F}, {0.75F, 1.42F, 0.15F}, 0.006F);
    const bool isShort = top.name == "Shirt";
    const float hem = isShort ? 0.27F : 0.5F;
    // Cuts away the trunk and the upper arms by their distance from the middle. A long sleeve
    // covers more, hence its larger limit; Hide deals with what is left inside the sleeve.
    std::erase_if(arms.triangles, [&](const auto& triangle) { return std::abs(arms.corners[triangle[0]].x) < hem; });
    Hide(arms, top.cloth, 0.004F);
    const auto worthOfArm = [&](Vector3 place) { return std::abs(place.x) > 0.53F ? 1 : 0.35F; }; // hands are complex
    add(std::move(arms), flesh, Paint::Skin, isShort ? 130 : 90, worthOfArm);

    Field trousers = Over(anatomy, {"Pelvis", "Spine1", "Thigh", "Shin"}, 0.011F, 0.03F);
    for (const char* side : {"Left", "Right"}) {
        const auto& shin = BoneOf(anatomy, std::string(side) + "Shin");
        AddCone(trousers, shin.head, shin.tail, 0.062F, 0.055F, 0.03F);
    }
    // The waist ends at 1.03, while the tops in StreetClothes.cpp reach down to 0.93. The overlap
    // prevents a gap, and Hide then removes what the top covers.
    Cut(trousers, {0, 1.03F, 0}, {0, 1, 0}, 0);
    Cut(trousers, {0, 0.045F, 0}, {0, -1, 0}, 0);
    Surface legs = Surface::Of(trousers, {-0.4F, 0.02F, -0.25F}, {0.4F, 1.05F, 0.25F}, 0.01F);
    Hide(legs, top.cloth, 0.005F);
    add(std::move(legs), trousers, Paint::Trousers, 76, even);
    Field shoes = Over(anatomy, {"Foot", "Toes"}, 0.009F, 0.02F);
    Cut(shoes, {0, 0.002F, 0}, {0, -1, 0}, 0);
    add(Surface::Of(shoes, {-0.35F, -0.01F, -0.15F}, {0.35F, 0.1F, 0.25F}, 0.007F), shoes, Paint::Shoes, 28, even);

    Field closed = anatomy.body; // without the openings of the eyes
    std::erase_if(closed.solids, [](const Solid& solid) { return solid.form == Solid::Form::Slit; });
    Surface head = Surface::Of(closed, {-0.12F, 1.46F, -0.15F}, {0.12F, 1.83F, 0.15F}, 0.004F);
    Hide(head, top.cloth, 0.004F);
    const auto hair = find(guest.hair);
    // The trim counts too, because a beanie's rim covers skin below the edge of its cloth.
    if (hair != garments.end())
        for (const Field& worn : {hair->cloth, hair->trim})
            Hide(head, worn, 0.003F);
    add(std::move(head), closed, Paint::Skin, 150, WorthOfHead);
    AddFace(mesh, anatomy, closed);
    for (const char* name : {guest.hair, guest.beard}) {
        const auto worn = find(name);
        if (worn == garments.end()) continue;
        Surface surface = Surface::Of(worn->cloth, worn->lowest, worn->highest, 0.0055F);
        // Removes the inner side, which lies within the body. This can leave small loose pieces,
        // so DropCrumbs has to come afterwards.
        Hide(surface, anatomy.body, 0.003F);
        surface.DropCrumbs(0.05F);
        // The comparison with guest.hair is one of pointers, not of text. It holds in the first
        // round, so hair gets 64 triangles and a beard 50.
        add(std::move(surface), worn->cloth, worn->name == "Cap" || worn->name == "Beanie" ? Paint::Inner : Paint::Hair,
            name == guest.hair ? 64 : 50, even);
        if (worn->trim.solids.empty()) continue;
        // The peak of a cap, without the button, or the rim of a beanie.
        Surface trim = Surface::Of(worn->trim, worn->lowest, worn->highest, 0.002F);
        Hide(trim, anatomy.body, 0.003F);
        trim.DropCrumbs(0.1F);
        add(std::move(trim), worn->trim, Paint::Inner, 36, even);
    }
    return mesh;
}

}

Mesh MakeSpectators() {
    std::vector<std::future<Mesh>> made;
    for (const Guest& guest : guests)
        made.push_back(std::async(std::launch::async, [&guest] { return Make(guest); }));
    Mesh all;
    for (auto& one : made) {
        // Waits in the order of the list, so the result doesn't depend on which thread ends first.
        // An exception from Make is thrown again here.
        const Mesh mesh = one.get();
        const auto first = static_cast<std::uint32_t>(all.positions.size());
        all.positions.insert(all.positions.end(), mesh.positions.begin(), mesh.positions.end());
        all.normals.insert(all.normals.end(), mesh.normals.begin(), mesh.normals.end());
        all.uvs.insert(all.uvs.end(), mesh.uvs.begin(), mesh.uvs.end());
        all.colors.insert(all.colors.end(), mesh.colors.begin(), mesh.colors.end());
        // Parts are appended, not merged, so each guest keeps two of its own. Their indices move
        // by the corners already there: after 900 corners, 5 becomes 905.
        for (const auto& part : mesh.parts) {
            all.parts.push_back(part);
            for (std::uint32_t& corner : all.parts.back())
                corner += first;
        }
    }
    return all;
}

}
