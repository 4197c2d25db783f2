/*
 * Renders fighters to textures and keeps these in memory and, for some, as files. A request looks
 * in `icons`, then on disk; failing both, its callback joins `waiting`, and the first one for a
 * key fetches the clothes and orders the picture from the photographer. The finished picture
 * enters `icons` before the callbacks receive it. Files carry no expiry, so a picture with missing
 * clothes is kept in memory alone and for a limited time. Files are deleted when the build
 * manifest changes, and partly after a login if there are too many.
 */
#include "client/appearance/IconManager.h"

#include "base/core/CallAll.h"
#include "base/core/Files.h"
#include "base/engine/Preferences.h"
#include "base/engine/animation/Animator.h"
#include "client/appearance/AnimatorCommunicator.h"
#include "client/appearance/AppearanceHooks.h"
#include "client/appearance/FighterLook.h"
#include "client/appearance/FighterModelController.h"
#include "client/device/assets/AssetsDatabase.h"
#include "client/device/quality/IAdaptiveQualityService.h"
#include "client/device/resources/IEngineResourceLoaderService.h"
#include "client/foundation/BuildManifest.h"
#include "client/foundation/Service.h"
#include "client/player/GameMoments.h"
#include "shared/messages/Login.h"

#include <array>

namespace tolvex {

namespace {

constexpr int FaceSize = 350;
constexpr int StandSize = 800;
constexpr std::size_t MostFiles = 100; // per type
constexpr float LowQualityShare = 0.75F;
constexpr double SecondsHalfDressed = 60; // until missing clothes are requested again
constexpr float EyesOfPictures = 1.655F;  // eye height in the studio for portraits

// Each fighter has their own pose and glance, which never change.
SceneObject* InviteSitter(const AppearanceData& look, IconType type) {
    SceneObject* const fighter = FighterModelController::CreateFighter(look);
    if (!fighter) return nullptr;
    // The key's hash picks the pose: its lowest bit the side, the next four bits a turn of 10 to
    // 25 degrees. For 37, which is odd, 37 / 2 % 16 is 2, so the turn is -12 and the fighter
    // stands at 168 degrees.
    const auto draw = std::hash<std::string>()(look.AppearanceUID());
    const float turn = (draw % 2 == 0 ? 1.F : -1.F) * static_cast<float>(10 + draw / 2 % 16);
    fighter->SetLocalRotation(Quaternion::FromAxis({0, 1, 0}, 180 + turn));
    if (type == IconType::TeamChallengeStance)
        fighter->AddComponent<AnimatorCommunicator>()->DisplayStanceByDisciplineID(look.StanceID);
    else
        fighter->GetComponent<Animator>()->Play("Breathing");
    auto* const face = fighter->GetComponent<FighterLook>();
    // The glance goes against the turn: a turn of -12 gives 7.8.
    face->glance = -0.65F * turn;
    face->isSmall = type == IconType::FighterFace;
    face->trophies.clear(); // so pictures stay valid when the fighter loses one
    constexpr std::array moods{Mood::Calm, Mood::Stare, Mood::Calm, Mood::Grin, Mood::Calm};
    // Dividing by 64 skips the bits that chose the turn, so mood and turn vary separately. Calm
    // fills three of the five places and is therefore the most frequent.
    if (type == IconType::FighterFace) face->mood = moods[draw / 64 % moods.size()];
    return fighter;
}

// Moves the fighter so that the eyes are always at the same height.
void LiftFace(SceneObject& fighter) {
    const SceneObject* const head = fighter.FindDeepChild("Head");
    // Measured from the fighter's own position, so an earlier lift doesn't distort it. With the
    // head 1.6 above the feet and a scale of 1, the eyes are at 1.7 and the fighter is moved to
    // -0.045.
    const float eyes = head->Position().y - fighter.Position().y + 0.1F * head->Scale().y;
    fighter.SetLocalPosition({0, EyesOfPictures - eyes, 0});
}

// Lets the fighter reach the stance, and stops in the middle of its movement.
void TakeStance(SceneObject& fighter) {
    // Fourteen steps of 0.1 move the animation forward by 1.4 in all.
    constexpr float frame = 0.1F;
    constexpr int frames = 14;
    auto* const animator = fighter.GetComponent<Animator>();
    animator->speed = 1;
    for (int i = 0; i < frames; ++i)
        animator->Advance(frame);
    animator->speed = 0;
    // Comes after the animation, because the stance changes the height of the head.
    LiftFace(fighter);
}

}

DESCRIBE(IconManager, Component) {}

void IconManager::Created() {
    photographer = Object().AddComponent<Photographer>();
    // Drops the pictures in memory, as their size depends on the quality level. Files stay and are
    // read again as they are.
    if (auto* const quality = Service::TryGet<IAdaptiveQualityService>())
        quality->OnQualityChanged += {this, [this](const GameQualitySettings&) { ClearLoadedTextures(true); }};
    // Another version of the game may draw fighters differently.
    const std::string& version = BuildManifest::Current().json;
    if (Preferences::Get().GetText("IconsOfVersion") == version) return;
    DeleteIconsPersistantCache();
    // Stored after the deletion, so that a start that is interrupted before this point deletes the
    // files again next time.
    Preferences::Get().SetText("IconsOfVersion", version);
}

void IconManager::RequestFighterIcon(const AppearanceData& look, IconType type, const OnIcon& onComplete) {
    const Key key(type, look.AppearanceUID());
    if (const auto known = Find(key)) return onComplete(known);
    auto& others = waiting[key];
    // Added before the clothes are fetched, so that the callback is in the list however soon the
    // answer comes. Later requests for the same key end here and share the first one's picture.
    others.push_back(onComplete);
    if (others.size() > 1) return;
    using Clothes = std::shared_ptr<FighterModelController::Clothes>;
    FighterModelController::FetchClothes(
        look, {this, [this, key, look](bool isWhole, const Clothes& clothes) { Draw(key, look, isWhole, clothes); }});
}

std::shared_ptr<Texture> IconManager::GetIcon(IconType type, const std::string& id) const {
    const auto found = icons.find({type, id});
    // An expired picture counts as unknown, but it stays in the map until it is replaced or
    // cleared.
    const bool isGood = found != icons.end() && World::Current().GetTime().RealNow() < found->second.goodUntil;
    return isGood ? found->second.picture : nullptr;
}

std::shared_ptr<Texture> IconManager::Find(const Key& key) {
    if (auto known = GetIcon(key.first, key.second)) return known;
    const auto file = Files::Read(FileOf(key));
    if (!file) return nullptr;
    try {
        auto picture = std::make_shared<Texture>(std::vector<std::uint8_t>(file->begin(), file->end()));
        // Keeps the default of no expiry, because pictures are saved only when fully dressed.
        icons[key] = {picture, true};
        return picture;
    } catch (const std::exception& error) { // then it is rendered again
        Log::w("The file of an icon cannot be read: " + std::string(error.what()), LogGroup::Assets);
        return nullptr;
    }
}

void IconManager::Draw(const Key& key, const AppearanceData& look, bool isWhole, const std::shared_ptr<void>& clothes) {
    const bool isFace = key.first == IconType::FighterFace;
    // Without a processed assets database the fighter counts as not fully dressed, even if all
    // clothes were fetched.
    const bool isDressed = isWhole && AssetsDatabase::IsProcessed();
    // Saved are only complete pictures: each team challenge stance, but faces and standing figures
    // just for the player's own fighters.
    const bool hasFile = isDressed && (key.first == IconType::TeamChallengeStance ||
                                       (look.FighterID && IsFighterOwned(*look.FighterID)));
    const auto* const quality = Service::TryGet<IAdaptiveQualityService>();
    const bool isLow = quality && quality->CurrentSettings().QualityLevel() == QualitySettingLevels::LOW;
    // On low quality a face has 262 pixels per side, as 262.5 is cut off, and a figure 600.
    const int size =
        static_cast<int>(static_cast<float>(isFace ? FaceSize : StandSize) * (isLow ? LowQualityShare : 1));
    const Delegate<std::shared_ptr<Texture>> receive(
        this, [this, key, isDressed, hasFile](const std::shared_ptr<Texture>& taken) {
            // Pictures with missing clothes expire soon.
            const double seconds = isDressed ? std::numeric_limits<double>::infinity() : SecondsHalfDressed;
            // A failed picture isn't stored, so the next request tries again. The callbacks still
            // run and receive null.
            if (taken) icons[key] = {taken, hasFile, World::Current().GetTime().RealNow() + seconds};
            Receive(key, taken);
        });
    // `make` holds `clothes` without using them: the capture keeps them alive as long as the
    // function exists, so it must not be removed as unused. Standing figures need no pose step.
    photographer->Take({.studio = isFace ? "Studio/Portrait" : "Studio/Figure",
                        .width = size,
                        .height = size,
                        .make = [look, type = key.first, clothes] { return InviteSitter(look, type); },
                        .pose = isFace                                       ? &LiftFace
                                : key.first == IconType::TeamChallengeStance ? &TakeStance
                                                                             : nullptr,
                        .file = hasFile ? FileOf(key) : std::filesystem::path(),
                        .done = {receive, nullptr}});
}

void IconManager::Receive(const Key& key, const std::shared_ptr<Texture>& picture) {
    // The list leaves the map before the callbacks run. One that requests the same key again thus
    // starts a new wait instead of changing the list that is being walked.
    const auto callers = waiting.extract(key);
    if (!callers.empty()) CallAll(callers.mapped(), picture);
}

void IconManager::RemoveIcon(IconType type, const std::string& id) {
    icons.erase({type, id});
    std::error_code ignored;
    // A missing file is no error, so this also works for pictures that were never saved.
    std::filesystem::remove(FileOf({type, id}), ignored);
}

void IconManager::ClearLoadedTextures(bool full) {
    std::erase_if(icons, [full](const auto& icon) {
        // A count of 1 means that nobody but this map holds the picture. Those still in use
        // elsewhere survive unless `full` is set, and so do those with a file.
        return full || (!icon.second.hasFile && icon.second.picture.use_count() == 1);
    });
}

std::filesystem::path IconManager::FolderOf(IconType type) {
    return Application::Get().dataFolder / "Icons" / Enumeration::Name(type);
}

std::filesystem::path IconManager::FileOf(const Key& key) {
    return FolderOf(key.first) / (key.second + ".png");
}

std::vector<std::string> IconManager::GetAllPersistentIconIDs(IconType type) {
    std::vector<std::string> ids;
    std::error_code ignored;
    // If the folder doesn't exist, the error code makes the iterator empty instead of throwing.
    // The stem drops ".png" and so gives back the id that FileOf() was given.
    for (const auto& file : std::filesystem::directory_iterator(FolderOf(type), ignored))
        ids.push_back(file.path().stem().string());
    return ids;
}

void IconManager::RemoveOldIcons(const std::set<std::string>& needed) {
    // Team challenge stances aren't in this list, so their files are not limited here.
    for (const IconType type : {IconType::FighterFace, IconType::FighterStand}) {
        const auto ids = GetAllPersistentIconIDs(type);
        // The limit only decides whether to tidy up; then everything not needed goes. Of 120 files
        // with 40 needed ones among them, 80 are deleted, while 100 files are left alone.
        if (ids.size() <= MostFiles) continue;
        for (const std::string& id : ids)
            if (!needed.contains(id)) Instance().RemoveIcon(type, id);
    }
}

void IconManager::DeleteIconsPersistantCache() {
    std::error_code error;
    std::filesystem::remove_all(Application::Get().dataFolder / "Icons", error);
    if (error) Log::e("Error deleting icons cache");
    // Memory must be cleared too, or Find() would keep returning the old pictures without looking
    // for a file.
    if (auto* const manager = TryInstance()) manager->ClearLoadedTextures(true);
}

TAKE_PART(LoginBatchReceived, FeatureStage::Fighters, [](const LoginBatchResponse& response) {
    if (!AssetsDatabase::IsProcessed()) return;
    std::set<std::string> needed;
    // Built in the same way as the key of a request, because these ids are compared with file
    // names. Fighters without Info are skipped, so they protect no file.
    for (const auto& fighter : response.Fighters)
        if (fighter->Info) needed.insert(AppearanceData(fighter->Id, *fighter->Info).AppearanceUID());
    IconManager::RemoveOldIcons(needed);
});

FILL_HOOK(ClearLoadedIconTextures, [](bool full) {
    if (auto* const manager = IconManager::TryInstance()) manager->ClearLoadedTextures(full);
});

}
