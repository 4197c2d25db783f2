/*
 * Translates a person's stored appearance into the fields of a FighterLook and creates fighters
 * from templates. Nothing is dressed here: the functions fill in the component and mark it as
 * changed, and it dresses itself later, so several calls in a row cost one dressing. Clothes are
 * requested separately and arrive through callbacks, each of which marks the look again. The
 * look's key must be set before clothes are requested, because the callbacks use it to recognise
 * outdated answers.
 */
#include "client/appearance/FighterModelController.h"

#include "base/engine/Template.h"
#include "base/engine/animation/SkinnedRenderer.h"
#include "client/appearance/FighterLook.h"
#include "client/device/assets/AssetsDatabase.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

// Used when the height is missing. The meshes are 1.8 m tall, so such a person is scaled to about
// 0.97.
constexpr float UsualHeight = 1.75F;
constexpr float UsualMass = 25; // kilograms per square metre of height

// A seed for the face. It stays the same for the same person.
std::int32_t FaceOf(const AppearanceData& look) {
    // Hair and clothes don't enter the seed, so changing them keeps the face. For type 0, 180 cm,
    // age 25, 80 kg and male, the steps are 180, 38005, 19111 and 32410. The remainder keeps each
    // product far below the limit of 32 bits.
    const auto weight = static_cast<std::int32_t>(std::lround(look.Weight));
    std::int32_t face = static_cast<std::int32_t>(look.SkinType);
    for (const std::int32_t part : {std::int32_t{look.Height}, std::int32_t{look.Age}, weight, look.IsMale ? 1 : 0})
        face = (face * 211 + part) % 1'000'003;
    return face;
}

// Hair and beard assets are templates of a person who wears them.
std::string StyleOf(const AppearanceData& look, AssetEntryType slot, const char* field) {
    // A missing entry, template or field each ends in an empty string, which means a shaved head
    // or no beard.
    const AssetEntryPointer entry = look.GetAssetEntry(slot);
    const auto wearer = entry ? Template::Get(entry->AssetLocation) : nullptr;
    return wearer ? wearer->ValueOf(wearer->RootName(), field).value_or("") : "";
}

void Shape(FighterLook& shown, const AppearanceData& look) {
    shown.key = look.AppearanceUID();
    shown.origin = look.SkinType;
    shown.seed = FaceOf(look);
    shown.height = look.Height > 0 ? static_cast<float>(look.Height) / 100 : UsualHeight;
    // Age 20 or less gives 0, 40 gives 0.5, and 60 or more gives 1.
    shown.age = std::clamp((static_cast<float>(look.Age) - 20) / 40, 0.F, 1.F);
    // Weight is muscle first; what exceeds the possible muscle mass is fat.
    const float mass = look.Weight > 0 ? look.Weight / (shown.height * shown.height) : UsualMass;
    // One of seven steps from 0 to 1, taken from the seed, so that the same person stays equally
    // trained.
    const float training = static_cast<float>(shown.seed % 7) / 6;
    // For 1.8 m and 90 kg, mass is 27.8. With training 0.5, strength is 0.98 * 0.825 = 0.81, and
    // 1.53 / 13 = 0.12 remains as fat.
    shown.strong = std::clamp((mass - 17) / 11, 0.F, 1.F) * (0.65F + 0.35F * training);
    shown.heavy = std::clamp((mass - 25 - 2.5F * training) / 13, 0.F, 1.F);
    shown.hair = StyleOf(look, AssetEntryType::Hair, "hair");
    shown.hairColor = look.HairColor;
    shown.beard = look.IsMale ? StyleOf(look, AssetEntryType::Beard, "beard") : "";
    shown.beardColor = look.BeardColor;
    shown.stubble = look.IsMale ? static_cast<float>(shown.seed % 11) / 10 : 0;
    shown.trophies = look.AvailableWearableStuff;
}

// Worn assets that are textures.
std::map<AssetEntryType, std::int32_t> ClothesOf(const AppearanceData& look) {
    using enum AssetEntryType;
    std::map<AssetEntryType, std::int32_t> clothes;
    // Empty slots are left out, so the size of the map is the number of textures to wait for.
    for (const AssetEntryType slot : {Tattoo1, Shirt, Pants, Gloves})
        if (const auto id = look.GetAssetEntryID(slot)) clothes[slot] = *id;
    return clothes;
}

// Clothes that must be downloaded appear when they arrive.
void PutOn(FighterLook& shown, const AppearanceData& look) {
    // Clothes of the previous look disappear at once, even if the new ones take time.
    shown.worn.clear();
    for (const auto& [slot, id] : ClothesOf(look))
        AssetsDatabase::GetAsset<Texture>(
            id, look.GetAssetVariantString(),
            {&shown, [&shown, slot, key = shown.key](std::int32_t, const std::shared_ptr<Texture>& picture) {
                 // The key was copied when the request was made. If the fighter has been given
                 // another look since, the late texture is dropped.
                 if (!picture || shown.key != key) return;
                 shown.worn[slot] = picture;
                 shown.Changed();
             }});
}

SceneObject* Make(const std::string& body, const AppearanceData& look, SceneObject* parent) {
    const auto found = Template::Get("Fighters/" + body + (look.IsMale ? "Man" : "Woman"));
    // An empty body gives "Fighters/Man", and "Gym" gives "Fighters/GymMan". Callers get null if
    // there is no such template.
    if (!found) return nullptr;
    SceneObject* const fighter = found->Make(parent);
    FighterModelController::Update(*fighter, look);
    return fighter;
}

}

SceneObject* FighterModelController::CreateFighter(const AppearanceData& look, SceneObject* parent) {
    return Make("", look, parent);
}

SceneObject* FighterModelController::CreateGymFighter(const AppearanceData& look, SceneObject* parent) {
    return Make("Gym", look, parent);
}

// FighterLook reads the level of detail from the body's mesh, so changing the paths here also
// makes the later dressing choose full meshes and a large skin.
void FighterModelController::BringNear(SceneObject& fighter) {
    constexpr std::string_view coarse = "Coarse/";
    for (SkinnedRenderer* part : fighter.GetComponentsInChildren<SkinnedRenderer>(Inactive::Include)) {
        std::string path = part->mesh.Path();
        const std::size_t at = path.find(coarse);
        if (at != std::string::npos) part->mesh = Asset<Mesh>(path.erase(at, coarse.size()));
    }
}

void FighterModelController::FetchClothes(const AppearanceData& look,
                                          const Delegate<bool, std::shared_ptr<Clothes>>& done) {
    struct Wait {
        std::size_t left = 0;
        bool isWhole = true;
        std::shared_ptr<Clothes> clothes = std::make_shared<Clothes>();
    };
    const auto wanted = ClothesOf(look);
    const auto wait = std::make_shared<Wait>();
    // Set to the full number before the first request, so that an early answer can't bring it to 0
    // too soon.
    wait->left = wanted.size();
    // Without requests no callback would run, so the answer is given here.
    if (wanted.empty()) return done(true, wait->clothes);
    for (const auto& [slot, id] : wanted)
        AssetsDatabase::GetAsset<Texture>(
            id, look.GetAssetVariantString(),
            {wait, [wait = wait.get(), done](std::int32_t, const std::shared_ptr<Texture>& picture) {
                 wait->isWhole = wait->isWhole && picture;
                 // Textures are listed in order of arrival, not by slot, and failed ones as null.
                 // A single failure makes the final answer false.
                 wait->clothes->push_back(picture);
                 if (--wait->left == 0) done(wait->isWhole, wait->clothes);
             }});
}

// The fighter must already have a look. Alpha is forced to 1, because only then does the look draw
// a silhouette.
void FighterModelController::MakeShade(SceneObject& fighter, Color color) {
    auto* const shown = fighter.GetComponent<FighterLook>();
    shown->shade = color.WithAlpha(1);
    shown->Changed();
}

void FighterModelController::Darken(SceneObject& fighter) {
    auto* const shown = fighter.GetComponent<FighterLook>();
    // An alpha below 1 keeps the materials and takes three quarters of their colour away.
    shown->shade = Color(0, 0, 0, 0.75F);
    shown->Changed();
}

void FighterModelController::Update(SceneObject& fighter, const AppearanceData& look) {
    auto* const shown = fighter.GetOrAddComponent<FighterLook>();
    // Shade, mood and glance aren't touched, so a darkened fighter stays dark after an update.
    Shape(*shown, look);
    PutOn(*shown, look);
    shown->Changed();
}

}
