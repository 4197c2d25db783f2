/*
 * Swaps the gym data on the client between a made-up busy gym and the player's own. Furnish builds
 * a login response from a text asset, with items, fighters and running trainings, and feeds it to
 * the same loaders that take real login data. The last real response is kept for the process, and
 * Leave loads it again. Neither function loads a scene or spawns anyone; the caller does that
 * afterwards.
 */
#include "client/hub/TutorialGym.h"

#include "base/core/CustomDate.h"
#include "base/core/Json.h"
#include "base/core/Process.h"
#include "client/appearance/AppearanceGuru.h"
#include "client/device/resources/AssetsLoader.h"
#include "client/gym/Gym.h"
#include "client/gym/ItemsTrainingData.h"
#include "client/player/GameMoments.h"
#include "client/training/Trainings.h"
#include "shared/messages/Login.h"
#include "shared/messages/Training.h"

namespace tolvex {

namespace {

// One item in the gym; its cells are counted from the corner.
struct TutorialItemData {
    std::int16_t BoughtID = 0;
    std::int16_t ItemID = 0;
    std::uint8_t PosX = 0;
    std::uint8_t PosY = 0;
    std::uint8_t Rotation = 0;
    DESCRIBED(TutorialItemData)
};

DESCRIBE(TutorialItemData) {
    FIELDS(BoughtID, ItemID, PosX, PosY, Rotation);
}

struct Own {
    // Replaced at each login. Before the first one it is empty, and Leave would then load an empty
    // gym.
    LoginBatchResponse state;
};

// The player's own data from the last login.
TAKE_PART(LoginBatchReceived, FeatureStage::Hub,
          [](const LoginBatchResponse& response) { Process::Get<Own>().state = response; });

void Load(const LoginBatchResponse& state) {
    Trainings::Load(state);
    Gym::Load(state);
}

// Gives a random look under the ID passed in, so the people differ from one run to the next.
Record<FighterSimpleDTO> SomebodyAt(std::int64_t id) {
    const AppearanceData look = AppearanceGuru::GetRandomAppearance({.addBlackShirt = true});
    auto info = std::make_shared<FighterInfoDTO>();
    info->Gender = look.IsMale ? 1 : 2;
    info->SkinType = static_cast<std::uint8_t>(look.SkinType);
    info->Weight = look.Weight;
    info->Height = look.Height;
    info->Age = look.Age;
    info->AssetIds = look.GetAssetIds();
    info->AssetColors = look.GetColoredAssets();
    auto fighter = std::make_shared<FighterSimpleDTO>();
    fighter->Id = id;
    fighter->Info = info;
    return fighter;
}

}

// Places a busy person at every machine.
void TutorialGym::Furnish() {
    LoginBatchResponse busy;
    const std::int32_t now = CustomDate::ToCustomDate(CustomDate::ServerNow());
    // A missing asset is read as an empty object, which leads to an empty gym and not to an error.
    const Json gym = Json::Parse(AssetsLoader::GetTutorialTextAsset("TutorialGymData").value_or("{}"));
    for (const Json& element : gym["GymItems"].Elements()) {
        const auto data = FromJson<TutorialItemData>(element);
        auto item = std::make_shared<GymItemDTO>();
        item->Id = data.BoughtID;
        item->StorageItemId = data.ItemID;
        item->PositionX = data.PosX;
        item->PositionY = data.PosY;
        item->Rotation = data.Rotation;
        item->HasEntranceConnection = true;
        busy.GymItems.push_back(item);
        const auto* const ways = GymItemsTrainingAnimationData::Of(data.ItemID);
        // An item that nobody can train on stays as furniture, without a fighter or a training.
        // The check also protects the begin() below from an empty map.
        if (!ways || ways->TrainingTypeVariations.Empty()) continue;
        busy.Fighters.push_back(SomebodyAt(data.BoughtID));
        auto training = std::make_shared<TrainingDTO>();
        // The item's ID serves for the fighter and the training too. An item with ID 7 gets
        // fighter 7, and the training links 7 to 7, so IDs in the asset must be unique.
        training->FighterId = training->GymItemId = data.BoughtID;
        training->StorageTrainingId = ways->IsFightType ? std::uint8_t{2} : ways->TrainingTypeVariations.begin()->first;
        training->Created = now;
        // The end lies after the start, so the people are still busy when the gym appears.
        training->FinishesAt = now + 3600;
        busy.Trainings.push_back(training);
    }
    Load(busy);
}

void TutorialGym::Leave() {
    Load(Process::Get<Own>().state);
}

}
