/*
 * Works out a player's VIP level from their points and reads from the static reward rows what a
 * level gives. The ReplacePrevious flag of a row decides its path: rows with it become lasting
 * perks in GetPerks, the others are one-time rewards in GetOneTimeRewards. A claim goes to the
 * server, and its answer is then recorded in UserBonuses, from which GetUnclaimedVIPLevels finds
 * the levels still open. The hooks and the red dot rule at file scope hand some of these results
 * to other code.
 */
#include "client/vip/VIPController.h"

#include "base/core/Culture.h"
#include "base/core/Format.h"
#include "client/device/assets/AssetsDatabase.h"
#include "client/fighters/FighterHooks.h"
#include "client/foundation/Constant.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/gym/GymHooks.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/Ask.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserController.h"
#include "client/player/UserCustomizationAssets.h"
#include "client/player/UserEconomy.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/ScreensManager.h"
#include "client/vip/Screens.h"
#include "shared/data/Storage.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "shared/rules/PlayerPerks.h"
#include "shared/tables/ItemGSI.h"
#include "shared/tables/VipLevelGSI.h"
#include "texts/Common.h"
#include "texts/Shop.h"

#include <algorithm>
#include <array>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

// Without user data the player counts as having 0 points, so the level and bonus lookups also work
// before the data is there.
std::int32_t Points() {
    return UserController::HasUserData() ? UserController::UserEconomy().VIPPoints().Count : 0;
}

double OwnValue(VipRewardType type) {
    return PlayerPerks{.VipPoints = Points()}.ValueOf(type);
}

// Types that aren't in this list come first.
int PlaceOf(VipRewardType type) {
    using enum VipRewardType;
    static constexpr std::array order{
        RosterSize,          SkillPointTrainingBonus,  AdBonus,   StaminaMax,     StaminaRegen, TeamChallengeAttempt,
        TeamChallengeDamage, TeamChallengeRewardBonus, GymIncome, PrestigeIncome, ChatBadge};
    // The place is the index in the list: RosterSize gives 0 and ChatBadge 10. An unlisted type
    // gives -1, which sorts before both.
    const auto place = std::ranges::find(order, type);
    return place == order.end() ? -1 : static_cast<int>(place - order.begin());
}

// The lowest level with a reward for which `holds` is true.
template<class F>
std::int32_t LevelOf(F holds) {
    // 0 means that no level has been found yet, and it is also the result if none matches. The
    // rows may come in any order, and disabled ones are passed over.
    std::int32_t lowest = 0;
    for (const auto& [id, row] : Storage::GetGrid<VipLevelRewardGSI>()->Values())
        if (row->Enabled && (lowest == 0 || row->VipLevel < lowest) && holds(*row)) lowest = row->VipLevel;
    return lowest;
}

}

FILL_HOOK(VipRewardValue, &OwnValue);
FILL_HOOK(VIPPrestigeIncomeModifier, [] { return OwnValue(VipRewardType::PrestigeIncome); });
// User data is checked first because GetUnclaimedVIPLevels reads UserBonuses without a check of
// its own.
static const RedDotRule unclaimedLevels(NotificationTypes::VIP, [] {
    return UserController::HasUserData() && !VIPController::GetUnclaimedVIPLevels().empty();
});
FILL_HOOK(GetVIPLevelForAssetID, &VIPController::GetVIPLevelForAssetID);

// Decides how ValueText writes the value. A new reward type counts as a plain number until it is
// added here.
bool VipRewardData::IsPercentageValue() const {
    using enum VipRewardType;
    const VipRewardType type = row->RewardType;
    return type == GymIncome || type == StaminaRegen || type == PrestigeIncome || type == TeamChallengeDamage ||
           type == TeamChallengeRewardBonus;
}

std::string VipRewardData::ValueText() const {
    // The order of these cases matters: badges and training queues return their text before the
    // value is looked at, so they have one even if their value is 0.
    if (row->RewardType == VipRewardType::ChatBadge) return Util::GetLocalizedVipRewardName(row->VipLevel);
    if (row->RewardType == VipRewardType::TrainingQueue) return Game_Common::Active;
    if (row->Value <= 0 || row->RewardType == VipRewardType::DailyVipReward) return {};
    // Percentages are stored in whole percents, while the formatter takes a fraction, so 20 is
    // passed on as 0.2.
    return Game_Common::UnitIncrease(IsPercentageValue()
                                         ? GlobalizationServiceFormatter::PercentToString(row->Value / 100)
                                         : GlobalizationServiceFormatter::NumberToString(row->Value));
}

std::string VipRewardData::Name() const {
    const std::string level = Util::GetLocalizedVipRewardName(row->VipLevel);
    return row->RewardType == VipRewardType::ChatBadge ? Game::VIPProfileBadge(level)
                                                       : Format(Culture::Current(), row->Name(), level);
}

std::int32_t VIPController::GetUserVIPLevel() {
    return Storage::GetGrid<VipLevelGSI>()->GetVipLevel(Points());
}

std::vector<std::int32_t> VIPController::GetUnclaimedVIPLevels() {
    const auto& claimed = UserController::UserBonuses().ClaimedVIPLevels;
    std::vector<std::int32_t> levels;
    // Levels are added in ascending order, and VIPScreen relies on this when it takes the first
    // and last as the lowest and highest. At level 4 with 1 and 3 claimed, the result is 2 and 4.
    for (std::int32_t level = 1; level <= GetUserVIPLevel(); ++level)
        if (std::ranges::find(claimed, level) == claimed.end()) levels.push_back(level);
    return levels;
}

std::vector<VipRewardData> VIPController::GetPerks(std::int32_t level) {
    const auto grid = Storage::GetGrid<VipLevelRewardGSI>();
    // The perks of the level below tell an improved bonus from one that is new.
    const auto before = grid->GetAllRewards(level - 1);
    std::vector<VipRewardData> perks;
    for (const auto& row : grid->GetAllRewards(level)) {
        if (!row->ReplacePrevious || row->RewardType == VipRewardType::None) continue;
        const bool wasThere =
            std::ranges::any_of(before, [&](const auto& old) { return old->RewardType == row->RewardType; });
        // A row from a lower level is carried over unchanged. For level 5, a row of level 3 is
        // Neutral; a row of level 5 is Upgraded if level 4 already had a bonus of that type, and
        // New otherwise.
        const auto state = row->VipLevel < level ? VIPRewardItemState::Neutral
                           : wasThere            ? VIPRewardItemState::Upgraded
                                                 : VIPRewardItemState::New;
        perks.push_back({row, state});
    }
    // Sorts by state first, so the numbers of VIPRewardItemState set the order of the groups, and
    // by PlaceOf within a group. Unlisted types share the place -1, and the stable sort keeps them
    // in table order.
    std::ranges::stable_sort(perks, {}, [](const VipRewardData& perk) {
        return std::pair(perk.RewardState, PlaceOf(perk.row->RewardType));
    });
    return perks;
}

std::vector<RowPointer<VipLevelRewardGRSI>> VIPController::GetOneTimeRewards(std::int32_t level) {
    auto rewards = Storage::GetGrid<VipLevelRewardGSI>()->GetLevelRewards(level);
    // The rows with ReplacePrevious are the ones GetPerks takes, so no row shows up in both
    // results.
    std::erase_if(rewards, [](const auto& row) { return row->ReplacePrevious; });
    return rewards;
}

void VIPController::ClaimVIPRewards(std::int32_t vipLevel, const Delegate<>& onClaimed) {
    // Runs on the server's answer and brings the local data in line with it. The level is captured
    // by value because the answer comes after this method has returned.
    const auto claimed = [vipLevel](const ClaimVipRewardResponse&) {
        // From here on GetUnclaimedVIPLevels leaves the level out. This comes before the refresh
        // request below, so that a refresh sees the level as claimed.
        UserController::UserBonuses().ClaimedVIPLevels.push_back(vipLevel);
        for (const auto& reward : GetOneTimeRewards(vipLevel)) {
            if (reward->RewardType == VipRewardType::CosmeticItem)
                UserController::UserCustomizationAssets().UpdateUnlockedAssets(reward->GetValueAsAssets(), false);
            if (reward->RewardType == VipRewardType::GymItem)
                UserPlayerPrefs::SetBool(Constant::PlayerPref::PlayerHasNewVIPItems, true);
        }
        NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::VIPRewardUnclaimed);
    };
    Ask(Operations::ClaimVipRewardOp, {.VipLevel = vipLevel},
        {.answered = {&UserController::UserBonuses(), claimed}, .settled = onClaimed});
}

void VIPController::OpenVIPScreen(std::int32_t level) {
    ScreensManager& screens = ScreensManager::Instance();
    if (screens.CurrentScreenTypeIs(Screens::VIP_VIP)) screens.CloseCurrentBundleScreens(); // replaces it
    // A level of 0 is passed on as it is, and VIPScreen then picks the player's own level.
    screens.Open(Screens::VIP_VIP, level);
}

std::int32_t VIPController::GetVIPLevelForAssetID(std::int32_t assetId) {
    return LevelOf([assetId](const VipLevelRewardGRSI& row) {
        // The type is checked first, so that the value is read as asset IDs only for cosmetic
        // rewards.
        if (row.RewardType != VipRewardType::CosmeticItem) return false;
        const auto assets = row.GetValueAsAssets();
        return std::ranges::find(assets, assetId) != assets.end();
    });
}

std::int32_t VIPController::GetVIPLevelFromEquipmentID(std::int16_t itemId) {
    // VIP equipment keeps its VIP level after upgrades, although each tier has its own ID.
    const auto grid = Storage::GetGrid<ItemGSI>();
    const auto item = grid->Get(itemId);
    // An unknown item is treated like one without a VIP requirement.
    if (!item) return 0;
    return LevelOf([&](const VipLevelRewardGRSI& row) {
        return std::ranges::any_of(row.GetValueAsItems(VipRewardType::GymItem), [&](const ItemIdCount& given) {
            const auto first = grid->Get(given.ItemId);
            // Compares names instead of IDs, so an upgraded tier whose ID is in no reward still
            // leads to the level that gave the first one.
            return first && first->Name == item->Name;
        });
    });
}

}
