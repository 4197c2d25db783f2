/*
 * Lets a player climb one ladder of opponents per weight class and pays for new stages and
 * milestones. The highest stage won, kept in CampaignState, is the base of it all: the opponents
 * shown, the fights allowed and the milestones open are worked out from it on each request.
 * StartFight raises it after a first win and notes that fight with its reward, which DoubleReward
 * can then pay out once more. Two hooks at the end set up seasoned accounts and count the open
 * milestones for the red dot.
 */
#include "server/fights/Campaign.h"

#include "server/fighters/Roster.h"
#include "server/fights/Fights.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Operations.h"
#include "server/people/Opponents.h"
#include "server/player/Account.h"
#include "server/player/Advertising.h"
#include "server/player/Bonuses.h"
#include "server/player/Deeds.h"
#include "server/player/ManagerPerks.h"
#include "server/player/Wallet.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/messages/RedDots.h"
#include "shared/rules/CampaignHelper.h"
#include "shared/tables/CampaignFightRewardsGSI.h"
#include "shared/tables/CampaignMilestoneRewardsGSI.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>

namespace tolvex::server {

DESCRIBE(CampaignState) {
    FIELDS(Beaten, Milestones, LastWin, LastReward);
}

namespace {

// The stage counts as defeated by comparison with the highest one won: with 7 beaten, stage 7 is
// defeated and stage 8 is not.
Record<CampaignFighter2SimpleDTO> OpponentAt(Player& player, std::uint8_t weightClass, std::int32_t stage) {
    const Fighter& opponent = Roster::Get(player, Opponents::OnLadder(weightClass, stage));
    auto shown = std::make_shared<CampaignFighter2SimpleDTO>();
    // Assigning through the base class fills just the part that all fighters share; the campaign's
    // own fields follow below.
    static_cast<FighterSimpleDTO&>(*shown) = opponent;
    shown->Stage = stage;
    shown->Weightclass = weightClass;
    shown->Defeated = stage <= player.Get<CampaignState>().BeatenIn(weightClass);
    return shown;
}

// Milestones are measured by the coins that the beaten stages are worth, not by what the wallet
// holds, so spending coins closes none. Claims are kept by weight class, so the same milestone can
// be claimed once on each ladder.
std::vector<std::uint8_t> OpenMilestones(Player& player, std::uint8_t weightClass) {
    const auto& campaign = player.Get<CampaignState>();
    const std::int32_t coins = CampaignHelper::GetCampaignCoinsForSingleWeightclass(campaign.BeatenIn(weightClass));
    // Null as long as nothing is noted for this weight class; then no milestone counts as claimed.
    const auto* taken = campaign.Milestones.Find(weightClass);
    std::vector<std::uint8_t> open;
    for (const auto& [id, row] : Storage::GetGrid<CampaignMilestoneRewardsGSI>()->Values())
        if (row->Requirement <= coins && !(taken && std::ranges::count(*taken, id)))
            open.push_back(static_cast<std::uint8_t>(id));
    return open;
}

// Returns the last beaten and the next opponent of each weight class.
void GetProgress(Player& player, const CampaignProgressRequest&, CampaignProgressResponse& response) {
    response.Fighters.Emplace();
    response.AvailableWeightClassMilestones.Emplace();
    for (const std::uint8_t weightClass : Storage::GetGrid<WeightClassGSI>()->Keys()) {
        const std::int32_t beaten = player.Get<CampaignState>().BeatenIn(weightClass);
        // A ladder not yet begun shows only stage 1, a finished one only its last stage, and one
        // with 7 beaten shows stages 7 and 8.
        if (beaten > 0) response.Fighters.push_back(OpponentAt(player, weightClass, beaten));
        if (beaten < Opponents::stages) response.Fighters.push_back(OpponentAt(player, weightClass, beaten + 1));
        if (auto open = OpenMilestones(player, weightClass); !open.empty())
            response.AvailableWeightClassMilestones[weightClass] = std::move(open);
    }
}

// Returns all opponents of the lowest stage that isn't complete.
void GetStageProgress(Player& player, const CampaignStageProgressRequest&, CampaignStageProgressResponse& response) {
    response.Fighters.Emplace();
    const auto classes = Storage::GetGrid<WeightClassGSI>()->Keys();
    // Starting from the last stage also caps the result: when all ladders are finished, beaten + 1
    // would lie beyond the top. With 4, 6 and 3 stages beaten, the lowest open stage is 4.
    std::int32_t stage = Opponents::stages;
    for (const std::uint8_t weightClass : classes)
        stage = std::min(stage, player.Get<CampaignState>().BeatenIn(weightClass) + 1);
    for (const std::uint8_t weightClass : classes)
        response.Fighters.push_back(OpponentAt(player, weightClass, stage));
}

// Beaten stages may be fought again, but only the first win over a stage raises the progress and
// pays a reward.
void StartFight(Player& player, const CampaignFightRequest& request, CampaignFightResponse& response) {
    // Campaign fights need no rest in between.
    const std::uint8_t weightClass =
        Roster::FindFree(player, request.FighterId, FightCategory::Campaign, true).WeightClass;
    // A reference, so that raising it after the win changes the player's state itself.
    std::int32_t& beaten = player.Get<CampaignState>().Beaten[weightClass];
    const std::int64_t first = Opponents::OnLadder(weightClass, 0);
    // This relies on the opponents of a ladder having consecutive ids: if stage 0 had id 1000,
    // opponent 1007 would be stage 7. Without an opponent in the request, the next stage is meant.
    const std::int64_t stage = request.OpponentId ? *request.OpponentId - first : beaten + 1;
    // With 4 beaten, stages 1 to 5 pass. On a finished ladder a request without an opponent is
    // refused, because beaten + 1 is above the last stage.
    if (stage < 1 || stage > std::min(beaten + 1, Opponents::stages))
        throw Refusal(CustomErrorCode::CampaignFightFailed);

    const auto held = Fights::HoldNow(
        player.Tx,
        {.Red = request.FighterId, .Blue = first + stage, .Category = FightCategory::Campaign, .Subject = stage},
        Fights::PlanFrom(request.Tactics));
    response.Fight = held.Replay;
    // Set before the early returns, so that a lost or repeated fight answers with an empty list.
    response.CountableItems.Emplace();
    Deeds::Report(player, QuestAction::FightXCampaignFights);
    if (held.Row.FightResult != FightResult::RedWinner) return;
    Deeds::Report(player, QuestAction::WinCampaignFight);
    // Stands before the check for repeats, so beating the first opponent again is reported again.
    if (stage == 1) Deeds::Report(player, QuestAction::WinFirstCampaignFighter);
    if (stage <= beaten) return;
    beaten = static_cast<std::int32_t>(stage);
    Deeds::Report(player, QuestAction::BeatCampaignLevelX, 1, beaten);
    ItemIdCounts reward;
    // A stage without a row in the table still pays the coins added below.
    if (const auto row = Storage::GetGrid<CampaignFightRewardsGSI>()->Get(static_cast<std::int16_t>(stage)))
        reward = Perks::OnFightReward(player, ManagerPerks::perk_campaign_master,
                                      row->GetScaledRewards(player.Get<AccountState>().Cohorts));
    // The reward is copied before the coins join it. Otherwise doubling would pay the coins twice,
    // and they would no longer match the stages beaten. A newer first win replaces an older one
    // that was not doubled.
    player.Get<CampaignState>().LastWin = held.Row.Id;
    player.Get<CampaignState>().LastReward = reward;
    reward.push_back(CampaignHelper::GetCampaignCoinsReward(beaten));
    response.CountableItems = Wallet::Reward(player, reward);
}

// An advertisement doubles the reward of the last win, except for the coins that show the progress.
void DoubleReward(Player& player, const AddExtraFightRewardsRequest& request, AddExtraFightRewardsResponse& response) {
    auto& campaign = player.Get<CampaignState>();
    // 0 stands for no win to double, so a request with 0 must not match it.
    if (request.FightId == 0 || request.FightId != campaign.LastWin)
        throw Refusal(CustomErrorCode::AddExtraFightRewardsFailed);
    Advertising::Redeem(player, VideoAd::CampaignRewardBoost, CustomErrorCode::AddExtraFightRewardsFailed);
    // Cleared so that the same win can't be doubled again. If redeeming the advertisement throws,
    // this is not reached and the win stays open.
    campaign.LastWin = 0;
    response.CountableItems = Wallet::Reward(player, campaign.LastReward);
}

void CollectMilestone(Player& player, const CollectCampaignMilestoneRewardRequest& request,
                      CollectCampaignMilestoneRewardResponse&) {
    // One check covers an unknown milestone, too few coins and an earlier claim, since none of
    // these is in the open list.
    if (!std::ranges::count(OpenMilestones(player, request.Weightclass), request.MilestoneId))
        throw Refusal(CustomErrorCode::CollectCampaignMilestoneRewardFailed);
    // The cast loses nothing, because the id has just matched an entry that is one byte wide.
    player.Get<CampaignState>().Milestones[request.Weightclass].push_back(
        static_cast<std::uint8_t>(request.MilestoneId));
    const auto row = Storage::GetGrid<CampaignMilestoneRewardsGSI>()->Get(request.MilestoneId);
    Wallet::Give(player, row->GetScaledRewards(player.Get<AccountState>().Cohorts));
    Bonuses::GiveClothes(player, row->RewardCustomizationItems);
}

}

// A seasoned player has climbed each ladder as far as their fighters can, and claimed all rewards but the last.
static const Adds<AccountStart> climbed([](Player& player, AccountStart& start) {
    constexpr std::int32_t lowest = 20;
    if (!start.IsSeasoned) return;
    for (const std::uint8_t weightClass : Storage::GetGrid<WeightClassGSI>()->Keys()) {
        // Weight class 3, for example, gets 23 beaten stages. This must be set first, as the open
        // milestones below are derived from it.
        const std::int32_t beaten = player.Get<CampaignState>().Beaten[weightClass] = lowest + weightClass;
        Wallet::Give(player,
                     {{CurrencyType::CampaignCoins, CampaignHelper::GetCampaignCoinsForSingleWeightclass(beaten)}});
        auto open = OpenMilestones(player, weightClass);
        // Leaves the last open milestone to be claimed. The list must not be empty here, so the
        // lowest number of stages has to be worth at least one milestone.
        open.pop_back();
        player.Get<CampaignState>().Milestones[weightClass] = std::move(open);
    }
});

// A milestone that is open in two weight classes counts twice, as it can be claimed in both.
static const Adds<RedDotNotificationsDataDTO> redDot([](Player& player, RedDotNotificationsDataDTO& data) {
    std::int32_t open = 0;
    for (const std::uint8_t weightClass : Storage::GetGrid<WeightClassGSI>()->Keys())
        open += static_cast<std::int32_t>(OpenMilestones(player, weightClass).size());
    data.RedDotNotifications[RedDotType::CampaignProgress] = open;
});

static const Handles progress(Operations::CampaignProgressOp, GetProgress);
static const Handles stageProgress(Operations::CampaignStageProgressOp, GetStageProgress);
static const Handles startFight(Operations::CampaignFightOp, StartFight);
static const Handles doubleReward(Operations::AddExtraFightRewardsOp, DoubleReward);
static const Handles collectMilestone(Operations::CollectCampaignMilestoneRewardOp, CollectMilestone);

}
