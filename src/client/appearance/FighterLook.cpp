/*
 * Turns a seed and a handful of traits into a complete person: blend shapes, a painted skin
 * texture, materials, hair, trophies and bone proportions. A short-lived Stylist does the work on
 * each dressing and draws every open detail from one random generator, so the order of its calls
 * is part of the result. Weights and hair colour come first, then skin and proportions, then each
 * renderer below the fighter is dressed, and a shade is laid over the finished materials last.
 * Painted skins are shared through a process-wide cache, while the original bone positions stay
 * with the component, so that dressing can be repeated without drifting.
 */
#include "client/appearance/FighterLook.h"

#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/engine/Stage.h"
#include "base/engine/animation/SkinnedRenderer.h"
#include "client/appearance/ArmRoom.h"
#include "client/appearance/HairSway.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <deque>
#include <random>

namespace tolvex {

DESCRIBE(FighterLook, Component) {
    FIELDS(origin, skin, hairColor, beardColor, heavy, strong, age, height, hair, beard, stubble, tattoo, pants, shirt,
           trophies, seed, mood, glance);
}

namespace {

// Scale divides by this. It isn't the fallback height for people without one, which
// FighterModelController sets to 1.75.
constexpr float usualHeight = 1.8F; // of the meshes

// The result is dereferenced unchecked, so the text must be a valid colour.
Color Hex(const char* text) {
    return *Color::FromText(text);
}

// A factor above 1 brightens, so each channel is capped: 0.9 times 1.2 gives 1, not 1.08. Alpha
// isn't scaled.
Color Times(Color color, float by) {
    return {std::min(color.r * by, 1.F), std::min(color.g * by, 1.F), std::min(color.b * by, 1.F), color.a};
}

// Skin shows between the short hairs of a beard, so that even a black one isn't a dark patch.
Color BetweenSkin(Color hair) {
    // Black hair becomes about (0.12, 0.09, 0.07), a quarter of the brown. Alpha is taken from the
    // hair on both sides, so the blend leaves it as it was.
    return Lerp(hair, Hex("7A5B48").WithAlpha(hair.a), 0.25F);
}

// Call this after the part's materials are assigned, because a later assignment would drop the
// coloured one.
void Recolour(SkinnedRenderer& part, Color color) {
    part.colors.clear();
    part.OwnMaterial().SetColor("_Color", color);
}

// The colours of cloth and metal of belts and medals.
struct TrophyColors {
    WearableStuffType trophy;
    const char* cloth;
    const char* metal;
};
// AddTrophies dereferences its search in this table unchecked, so each trophy that a look can
// carry needs a row here.
constexpr std::array trophyColors{TrophyColors{WearableStuffType::SmallBelt, "17191E", "C9D0DA"},
                                  TrophyColors{WearableStuffType::BigBelt, "17191E", "E8B04A"},
                                  TrophyColors{WearableStuffType::GrandBelt, "7E1518", "F2BC50"},
                                  TrophyColors{WearableStuffType::TvTBelt, "1B3C86", "F2BC50"},
                                  TrophyColors{WearableStuffType::Medal, "A81C1C", "F2BC50"}};

// The map holds weak pointers, so a picture is freed once no fighter and no entry of `latest` uses
// it. Its key stays and is filled again at the next painting.
struct SkinTextures {
    std::map<std::string, std::weak_ptr<RenderTexture>> pictures;
    // Large pictures that are kept after use, because players often look at the same people again.
    std::deque<std::shared_ptr<RenderTexture>> latest;
};
constexpr std::size_t keptPictures = 2;

// Chooses all details that a look leaves open. The same seed always gives the same result.
class Stylist {
public:
    // The look is held by reference and must outlive the stylist. Sex and detail are read from the
    // body's mesh, not from the look.
    Stylist(const FighterLook& look, const SkinnedRenderer& body)
        : look(look),
          woman(body.mesh.Path().starts_with("Models/Woman")),
          coarse(body.mesh->IsCoarse()),
          traits(TraitsOf(look.origin)),
          dice(static_cast<unsigned>(look.seed)) {}

    // `joints` stores the original positions of the bones that this moves, because a fighter can be dressed again.
    void Dress(SceneObject& fighter, std::shared_ptr<Material>& eyes, std::map<std::string, Vector3>& joints) {
        // The shapes are read from the full mesh even for coarse people, so both versions draw
        // equally often from the dice and get the same face. Each draw shifts all later ones: a
        // new or moved call to Normal, Pick or dice changes the people that come out of existing
        // seeds.
        const std::vector<float> shapes = ShapeWeights(Mesh::Get(models)->shapes);
        const Color hair = HairColor();
        const std::shared_ptr<Material> skin = Skin(hair);
        // Copied because the iris and the glance differ from person to person.
        eyes = Material::Get("Materials/Eye")->Copy();
        eyes->SetTexture("_MainTex", Texture::Get(std::string("Models/Eye") + Pick(traits.eyes)));
        SetProportions(fighter, joints);
        // The beard's object is made when first needed, and before the loop below, so that it gets
        // shapes and a colour like the other parts. A beard that is shaved off later is only
        // hidden.
        if (!look.beard.empty() && !fighter.Find("beard")) {
            auto* const beard = SceneObject::Make("beard", &fighter)->AddComponent<SkinnedRenderer>();
            beard->materials = {MaterialOf("Hair")};
        }
        AddTrophies(fighter);
        // Hidden parts are included because DressPart also switches parts on again, such as hair
        // after a shaved head.
        for (SkinnedRenderer* part : fighter.GetComponentsInChildren<SkinnedRenderer>(Inactive::Include)) {
            part->shapes = shapes;
            part->receiveShadows = !coarse; // shadows would make small faces hard to recognise
            if (part->Object().Name() == "body") {
                part->colors.clear();
                part->materials = {skin, eyes, Material::Get("Materials/Teeth")};
            } else {
                DressPart(*part, hair);
            }
        }
        // Needs the finished materials, since Shade mixes its colour into them. Only an alpha of
        // exactly 1 gives a silhouette; 0.75 darkens and 0 changes nothing.
        if (look.shade.a == 1)
            Flatten(fighter);
        else if (look.shade.a > 0)
            Shade(fighter);
        // Coarse fighters get neither swaying hair nor room for the arms. For the others, `wider`
        // is complete by now, because ShapeWeights ran first.
        if (coarse) return;
        fighter.FindDeepChild("Hair")->GetOrAddComponent<HairSway>();
        fighter.GetOrAddComponent<ArmRoom>()->wider = wider;
    }

private:
    // Hair, beard or clothes.
    void DressPart(SkinnedRenderer& part, Color hair) {
        // Parts are recognised by their object's name. Others, such as trophies, pass through with
        // the common shapes and keep their materials.
        const std::string& name = part.Object().Name();
        const bool isKnown = !look.key.empty(); // otherwise the template's colours stay
        if (name == "hair") {
            part.Object().SetActive(!look.hair.empty());
            if (look.hair.empty()) return;
            part.mesh = MeshOf("Hair" + look.hair);
            // Dress has just reset the shapes to the common list, so this lands at the end and
            // doesn't pile up when the fighter is dressed again.
            if (WearsCap(*part.Object().Parent())) part.shapes.push_back(100); // the last shape of hair: "Pressed"
            part.materials = {MaterialOf(look.hair == "Afro" || look.hair == "Curls" ? "Curls" : "Hair")};
            Recolour(part, hair);
        } else if (name == "beard") {
            part.Object().SetActive(!look.beard.empty());
            if (look.beard.empty()) return;
            part.mesh = MeshOf(look.beard);
            Recolour(part, BetweenSkin(BeardColor(hair)));
        } else if (name == "shorts") {
            // Without pants and without a key, the shorts aren't touched at all.
            const auto pants = Worn(AssetEntryType::Pants);
            if (pants || isKnown) Cover(part, "Sportswear", pants, "14202F");
        } else if (name == "top") {
            // A shirt is painted onto the skin, so the separate top has to go. It is still covered
            // while hidden, which for people without a key also keeps the draw from `kit`, so that
            // a shirt doesn't shift later draws.
            part.Object().SetActive(!HasShirt());
            Cover(part, "Sportswear", Worn(AssetEntryType::Pants), isKnown ? "14202F" : Pick(kit));
        } else if (name == "gloves") {
            if (isKnown)
                Cover(part, "Leather", Worn(AssetEntryType::Gloves), "B3201F");
            else
                part.OwnMaterial().SetColor("_Color", Hex(Pick(kit)));
        }
    }

    // Judges by the end of the mesh's path, and only if the extra is switched on.
    static bool WearsCap(const SceneObject& fighter) {
        const SceneObject* const extra = fighter.Find("extra");
        if (!extra || !extra->ActiveSelf()) return false;
        const std::string mesh = extra->GetComponent<SkinnedRenderer>()->mesh.Path();
        return mesh.ends_with("Cap") || mesh.ends_with("Beanie");
    }

    // A texture replaces all colours of the part; without one, the part has a plain colour.
    void Cover(SkinnedRenderer& part, const char* material, const std::shared_ptr<Texture>& cloth,
               const char* plain) const {
        // A copy, so that cloth and colour stay with this fighter.
        const auto own = MaterialOf(material)->Copy();
        if (cloth) own->SetTexture("_MainTex", cloth);
        own->SetColor("_Color", cloth ? Color() : Hex(plain));
        part.materials = {own};
        part.colors.clear();
    }

    // The fighter wears one trophy of each kind; lost ones are removed.
    void AddTrophies(SceneObject& fighter) const {
        for (const char* kind : {"Belt", "Medal"}) {
            // Every trophy that isn't a medal counts as a belt, and the first match wins: of
            // BigBelt, TvTBelt and Medal, the fighter wears BigBelt and Medal.
            const auto worn = std::ranges::find_if(look.trophies, [&](WearableStuffType trophy) {
                return (trophy == WearableStuffType::Medal) == (kind == std::string_view("Medal"));
            });
            SceneObject* object = fighter.Find(kind);
            // A lost trophy is only hidden, and its object is used again for the next one of its
            // kind.
            if (object) object->SetActive(worn != look.trophies.end());
            if (worn == look.trophies.end()) continue;
            if (!object) object = SceneObject::Make(kind, &fighter);
            auto* const part = object->GetOrAddComponent<SkinnedRenderer>();
            part->mesh = MeshOf(kind);
            const auto colors = std::ranges::find(trophyColors, *worn, &TrophyColors::trophy);
            const auto colored = [&](const char* material, const char* color) {
                const auto own = MaterialOf(material)->Copy();
                own->SetColor("_Color", Hex(color));
                return own;
            };
            part->materials = {colored("Leather", colors->cloth), colored("Trophy", colors->metal)};
        }
    }

    // The texture given for a slot, or the one that its number stands for.
    std::shared_ptr<Texture> Worn(AssetEntryType slot) const {
        // A given texture beats the number. Without one, tattoo 3 stands for "Cloth/ink3", while 0
        // and gloves, which have no number, give null.
        if (const auto own = look.worn.find(slot); own != look.worn.end()) return own->second;
        const auto numbered = [&](const char* picture, int number) {
            return number > 0 ? Texture::Get(PathOf("Cloth/" + (picture + std::to_string(number)))) : nullptr;
        };
        switch (slot) {
        case AssetEntryType::Tattoo1:
            return numbered("ink", look.tattoo);
        case AssetEntryType::Shirt:
            return numbered("shirt", look.shirt);
        case AssetEntryType::Pants:
            return numbered("pants", look.pants);
        default:
            return nullptr;
        }
    }
    bool HasShirt() const { return Worn(AssetEntryType::Shirt) != nullptr; }
    // A new distribution for each call keeps no spare value, so the result depends on the dice
    // alone. The standard doesn't fix its algorithm, so another standard library may give other
    // faces for the same seed.
    float Normal() { return std::normal_distribution<float>(0, 1)(dice); }

    template<class T>
    const T& Pick(const std::vector<T>& choices) {
        // The list must not be empty, since its size is the divisor.
        return choices[dice() % choices.size()];
    }

    std::shared_ptr<Material> MaterialOf(const std::string& name) const { return Material::Get("Materials/" + name); }
    Asset<Mesh> MeshOf(const std::string& name) const { return Asset<Mesh>(PathOf(models + name)); }
    // Distant people use smaller files that load and render faster.
    std::string PathOf(const std::string& path) const { return coarse ? CoarsePath(path) : path; }

    // The weights of the face's and the body's blend shapes, in the mesh's order.
    std::vector<float> ShapeWeights(const std::vector<Mesh::Shape>& shapes) {
        static const std::vector<std::pair<std::string_view, float>> womanly{
            {"Jaw", -70}, {"ChinWide", -60}, {"Brow", -60}, {"NoseWide", -40}, {"Lips", 35},      {"NoseLong", -35},
            {"Long", -8}, {"Ears", -45},     {"Chin", -25}, {"EyesOpen", 45},  {"Cheekbones", 20}};
        std::vector<float> weights;
        // From 0 to 1: how much of the person's fat sits at the belly instead of everywhere.
        const float belly = static_cast<float>(dice() % 100) / 99;
        // The hairlines of men: straight, with a peak, or high. Each pair is for the temples and the middle.
        static constexpr std::array<std::pair<float, float>, 3> hairlines{{{-70, 0}, {90, -35}, {110, 100}}};
        // The cast keeps the index in range for negative seeds. Seed 7 gives 7 % 3 = 1, the
        // hairline with a peak.
        const auto [temples, middle] = woman ? std::pair(0.F, 0.F) : hairlines[static_cast<unsigned>(look.seed) % 3];
        for (const auto& [name, positions, normals] : shapes) {
            if (name == "Temples" || name == "Forelock") { // without dice, which would change the rest of the face
                weights.push_back(name == "Temples" ? temples : middle);
                continue;
            }
            // Shapes that a list doesn't mention get 0, so lists only name what deviates.
            const auto about = [&](const auto& list) {
                const auto found = std::ranges::find(list, name, [](const auto& entry) { return entry.first; });
                return found == list.end() ? 0.F : found->second;
            };
            const bool delicate = name.starts_with("Eyes") || name.starts_with("Mouth") || name == "Corners";
            // Drawn even for shapes whose weight is replaced below, which keeps the number of
            // draws independent of the look's values.
            const float own = Normal() * (delicate ? 24 : 42);
            // With a trait of 20 and a draw of 1.5, an ordinary shape gets 20 + 63 = 83. For a
            // woman's jaw, that becomes 83 * 0.75 - 70 = -7.75. The limits apply before this
            // shift, so women's weights can go below -95.
            float weight = std::clamp(about(traits.face) + own, -95.F, 105.F);
            if (woman) weight = weight * 0.75F + about(womanly);
            // Some people gain weight everywhere, others at the belly or the hips.
            if (name == "Heavy") {
                // With heavy 1 and belly 0.5, this gives 72.5 and the belly 50, which together
                // widen each side by about 6.5 cm.
                weight = 100 * look.heavy * (1 - 0.55F * belly);
                wider += 0.00065F * weight;
            }
            if (name == "Belly") {
                weight = 100 * std::min(look.heavy * 1.4F, 1.F) * belly;
                wider += 0.00035F * weight;
            }
            if (name == "Aged") weight = 100 * look.age * std::max(1 - 0.6F * look.strong, 0.F);
            if (name == "Strong") weight = 100 * look.strong * (woman ? 0.45F : 1);
            if (name == "Old") weight = (woman ? 60.F : 100.F) * look.age;
            // Only about one man in three has this, and the second draw happens only for him. The
            // weight can be negative, which bends the shape the other way.
            if (name == "NoseBroken") weight = !woman && dice() % 3 == 0 ? 55 * Normal() : 0;
            if (name == "Open") weight = look.mood == Mood::Grin ? 85 : 0;
            // Unlike most rules here, this one and the next build on the drawn weight instead of
            // replacing it.
            if (name == "Cheeks") weight = 0.5F * weight + 80 * look.heavy - 15;
            if (name == "Corners") weight = 0.6F * weight + 22;
            // Each person always keeps a trace of one expression.
            if (const auto shown = Enumeration::Parse<Mood>(name)) {
                // Drawn in every mood, so that a change of mood doesn't alter the rest of the
                // person. The trace shows only while calm; a grin sets its own shape to 100 and
                // the other expressions to 0.
                const float always = std::clamp(15 + 22 * Normal(), 0.F, 45.F);
                weight = look.mood == Mood::Calm ? always : look.mood == *shown ? 100.F : 0.F;
            }
            weights.push_back(weight);
        }
        return weights;
    }

    Color HairColor() {
        // Drawn before the chosen colours are checked, so that dyed hair doesn't shift later
        // draws.
        const Color young = Hex(Pick(traits.hair));
        for (const Color chosen : {look.hairColor, look.beardColor})
            if (chosen.a > 0) return chosen;
        // Grey starts above age 0.55. At 0.8 it makes up 0.25 * 1.7 = 0.425 of the colour, and at
        // 1 about 0.77.
        return Lerp(young, Hex("A9A49C"), std::clamp((look.age - 0.55F) * 1.7F, 0.F, 0.85F));
    }

    Color BeardColor(Color hair) const { return look.beardColor.a > 0 ? look.beardColor : hair; }
    // Painted hair is as dark as the roots.
    static Color Roots(Color hair) { return BetweenSkin(Times(hair, 0.7F)); }

    std::shared_ptr<Material> Skin(Color hair) {
        const auto skin = MaterialOf(woman ? "WomanSkin" : "ManSkin")->Copy();
        // The layers are built before Painted looks into its cache, so the dice advance equally
        // whether the picture is new or known.
        skin->SetTexture("_MainTex", Painted(SkinLayers(hair)));
        skin->SetColor("_Color", Color());
        skin->SetColor("_HairColor", Roots(hair));
        // Muscles are less visible under a shirt.
        skin->SetFloat("_Form",
                       std::max(0.65F + 0.85F * look.strong - 1.2F * look.heavy, 0.1F) * (HasShirt() ? 0.45F : 1));
        return skin;
    }

    // Skin, marks, shaved hair, tattoo and clothes, which are painted into one texture.
    std::shared_ptr<Material> SkinLayers(Color hair) {
        // This material isn't worn by a mesh. It only carries the inputs with which Painted fills
        // the texture.
        const auto layers = std::make_shared<Material>("Look");
        layers->SetTexture("_Skin", Texture::Get(PathOf(models + "Skin")));
        layers->SetTexture("_Marks", Texture::Get(PathOf(models + "Marks")));
        // Returns 1 or 0 for `_Worn`, which tells whether the layer has a picture.
        const auto put = [&](const char* layer, AssetEntryType slot) {
            const auto picture = Worn(slot);
            if (picture) layers->SetTexture(layer, picture);
            return picture ? 1.F : 0.F;
        };
        layers->SetVector("_Worn",
                          {put("_Tattoo", AssetEntryType::Tattoo1), put("_Shirt", AssetEntryType::Shirt), 0, 0});
        const Color usual = Times(Hex(traits.skin), 1 + 0.06F * Normal());
        layers->SetColor("_Tone", look.skin.a > 0 ? look.skin : usual);
        layers->SetFloat("_Age",
                         std::clamp(1.1F * std::pow(look.age, 0.75F) - 0.1F, 0.F, 1.F) * (woman ? 0.45F : 0.9F));
        // The draw happens only for this origin, where about half of the people get clear
        // freckles.
        layers->SetFloat("_Freckles", look.origin == SkinTypes::White && dice() % 2 ? 0.5F : 0.04F);
        layers->SetFloat("_Brows", std::clamp((woman ? 0.5F : 0.64F) + 0.08F * Normal(), 0.42F, 0.85F));
        // Light stubble and shaved hair are less visible.
        const float shown = 1.1F - (hair.r + hair.g + hair.b) / 2.2F;
        // Painted hair below a beard hides the edge of its mesh.
        const bool shaves = look.beard.empty() || look.beard == "Moustache";
        // A moustache leaves the cheeks shaved, so stubble counts there. Black hair has `shown`
        // 1.1, so stubble of 0.4 gives 0.33; a full beard gets at least 0.6, however light it is.
        const float painted = shaves ? 0.75F * look.stubble * shown : std::max(0.95F * shown, 0.6F);
        layers->SetVector("_Beard", {woman ? 0 : painted, look.beard == "Goatee" ? 0.4F : 1, shaves ? 0.3F : 0, 0});
        layers->SetColor("_BeardColor", Roots(look.beard.empty() ? hair : BeardColor(hair)));
        // Shaved sides fade out towards the ears.
        const auto isOneOf = [&](std::initializer_list<std::string_view> styles) {
            return std::ranges::find(styles, look.hair) != styles.end();
        };
        // Start and end of the fading, passed on in `_Scalp`. Styles not named here get the narrow
        // last range, which is nearly a hard edge.
        const Vector2 fading = isOneOf({"Fade", "Quiff", "Curls", "TopKnot", "Mohawk"}) ? Vector2{1.655F, 1.735F}
                               : isOneOf({"Short", "SidePart"})                         ? Vector2{1.61F, 1.7F}
                               : isOneOf({"Bob", "Long"})                               ? Vector2{1.66F, 1.7F}
                                                                                        : Vector2{1.55F, 1.56F};
        // Coarse braids have holes, so the skin below them is painted like hair.
        const bool isBraided = !coarse && isOneOf({"Cornrows", "Braids"});
        // For black hair and stubble of 0.5, a shaved head gets 0.43 * 1.1 = 0.47, braids get
        // 0.66, and other hair reaches its limit of 0.9.
        const float thick = look.hair.empty() ? (0.28F + 0.3F * look.stubble) * shown
                            : isBraided       ? 0.6F * shown
                                              : std::min(0.7F + 0.3F * shown, 0.9F);
        layers->SetVector("_Scalp", {thick, fading.x, fading.y, 0});
        return layers;
    }

    // The same person shares one texture, even if they are visible twice.
    std::shared_ptr<RenderTexture> Painted(const std::shared_ptr<Material>& layers) const {
        // Stands in for a cache entry when the look has no key, so such a picture is painted each
        // time and shared with nobody. The suffixes below separate what changes the picture: its
        // size, a tattoo and a shirt. Pants and gloves aren't painted into it.
        std::weak_ptr<RenderTexture> none;
        std::weak_ptr<RenderTexture>& known =
            look.key.empty()
                ? none
                : Process::Get<SkinTextures>()
                      .pictures[look.key + (coarse || look.isSmall ? "/small" : "") +
                                (Worn(AssetEntryType::Tattoo1) ? "/inked" : "") + (HasShirt() ? "/dressed" : "")];
        if (auto picture = known.lock()) return picture;
        const int dots = coarse || look.isSmall ? 512 : 1024;
        auto picture = std::make_shared<RenderTexture>(dots, dots, 0, Texture::Detail::Mipmaps);
        // Without a device, the texture stays unpainted but is still shared.
        if (Stage::Get().device) Stage::Get().device->Paint(picture, layers);
        known = picture;
        if (!coarse && !look.isSmall && !look.key.empty()) {
            std::deque<std::shared_ptr<RenderTexture>>& latest = Process::Get<SkinTextures>().latest;
            latest.push_back(picture);
            // The oldest painting goes first. Finding a known picture returns earlier and doesn't
            // renew its place.
            if (latest.size() > keptPictures) latest.pop_front();
        }
        return picture;
    }

    void Shade(const SceneObject& fighter) const {
        for (SkinnedRenderer* part : fighter.GetComponentsInChildren<SkinnedRenderer>(Inactive::Include)) {
            part->colors.clear();
            for (Asset<Material>& material : part->materials) {
                // Copied first, because materials such as the teeth come straight from
                // Material::Get. With black at 0.75, a channel of 0.8 becomes 0.2.
                const auto own = material->Copy();
                for (const char* color : {"_Color", "_HairColor"})
                    if (own->Has(color))
                        own->SetColor(color, Lerp(own->GetColor(color), look.shade.WithAlpha(1), look.shade.a));
                material = own;
            }
        }
    }

    // Without light and shadows, because many silhouettes may be visible at once.
    void Flatten(const SceneObject& fighter) const {
        const auto plain = std::make_shared<Material>("UnlitTransparent"); // the edges of hair are transparent
        plain->SetColor("_Color", look.shade);
        for (SkinnedRenderer* part : fighter.GetComponentsInChildren<SkinnedRenderer>(Inactive::Include)) {
            part->colors.clear();
            part->materials = {plain};
            part->castShadows = false;
        }
    }

    // Clips only rotate bones, so the bones' positions can be changed.
    void SetProportions(SceneObject& fighter, std::map<std::string, Vector3>& joints) {
        const auto stretch = [&](const std::string& name, float by) {
            SceneObject* const joint = fighter.FindDeepChild(name);
            // try_emplace stores the position only the first time and returns the stored one
            // afterwards. An offset of 0.2 with factor 1.1 is thus 0.22 after every dressing, not
            // 0.242 after the second.
            joint->SetLocalPosition(joints.try_emplace(name, joint->LocalPosition()).first->second * by);
        };
        // One draw serves both arms, so the shoulders stay even. A man with strength 0.4 and a
        // draw of 0 gets 1.04.
        const float shoulders = 1 + 0.05F * look.strong + 0.05F * Normal() + (woman ? -0.05F : 0.02F);
        for (const char* arm : {"LeftArm", "RightArm"})
            stretch(arm, std::clamp(shoulders, 0.9F, 1.16F));
        // Small people don't have smaller heads.
        fighter.FindDeepChild("Head")->SetLocalScale(Vector3(1, 1, 1) * std::pow(usualHeight / look.height, 0.6F) *
                                                     (woman ? 0.97F : 1));
        stretch("Neck", 1 + 0.02F * Normal());
        // This also shrinks the head, which was enlarged above to make up for part of it: a man of
        // 1.6 m has scale 0.89, but his head ends at about 0.95.
        fighter.SetLocalScale(Vector3(1, 1, 1) * look.Scale());
    }

    const std::vector<const char*> kit{"15171C", "A81C1C", "1E4FA0", "7B3FE4", "C3C9D0", "1F6B57"};
    const FighterLook& look;
    const bool woman;
    const bool coarse;
    const SkinTraits& traits;
    // Members are initialised in the order of their declaration, so this must stay below `woman`.
    const std::string models = woman ? "Models/Woman" : "Models/Man";
    std::mt19937 dice;
    float wider = 0; // metres that the chosen shapes add to each side of the waist
};

}

// The height must be above 0, because the head's size is derived by dividing by it.
float FighterLook::Scale() const {
    return height / usualHeight;
}

void FighterLook::Dress() {
    // Cleared before anything can fail, so an object without a body logs one error for each change
    // instead of one per frame.
    hasChanged = false;
    const SceneObject* const body = Object().Find("body");
    auto* const skin = body ? body->GetComponent<SkinnedRenderer>() : nullptr;
    if (!skin) {
        Log::e("A fighter's look needs a fighter, not " + Object().Name(), LogGroup::Assets);
        return;
    }
    // A new stylist each time restarts the dice from the seed and `wider` from 0. It also sets
    // `eyes`, which the next line needs.
    Stylist(*this, *skin).Dress(Object(), eyes, joints);
    // A glance of 30 degrees shifts the texture by 0.25.
    eyes->SetTextureOffset("_MainTex", {0.5F * std::sin(glance * Pi / 180), 0});
}

}
