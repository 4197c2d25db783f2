// Daily tasks, the chests for their points, and the rewards for league places. All of them reset at midnight.
#include "server/quests/Today.h"

#include "server/arena/ArenaLeague.h"
#include "server/events/EventScores.h"
#include "server/events/GameEvents.h"
#include "server/fighters/Roster.h"
#include "server/foundation/Adds.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/gladiator/Gladiators.h"
#include "server/gym/Gym.h"
#include "server/player/Account.h"
#include "server/player/Letters.h"
#include "server/player/ManagerPerks.h"
#include "server/player/Vip.h"
#include "server/player/Wallet.h"
#include "server/quests/Quests.h"
#include "shared/data/Storage.h"
#include "shared/enums/Unlocks.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/RedDots.h"
#include "shared/messages/Rewards.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/DailyQuestRewardsGSI.h"
#include "shared/tables/DailyRankingRewardsGSI.h"
#include "shared/tables/LeagueDivisionsGSI.h"

#include <algorithm>

namespace tolvex::server {

DESCRIBE(TodayState) {
    FIELDS(Day, DaysAway, OpenedChests, HasLeagueReward);
}

namespace {

// There are no daily tasks before the end of the tutorial.
bool IsNewDay(Player& player) {
    // The division drops the time of day, so the day changes at midnight and not 24 hours after
    // the last visit.
    return player.Get<TodayState>().Day != player.Tx.Now() / day &&
           player.Get<AccountState>().OnboardingCompletedTicks != 0;
}

// Nothing is stored when points are earned: the content follows the player's tier and the running
// events at the moment of the call.
ItemIdCounts ContentOf(Player& player, const DailyQuestRewardsGRSI& chest) {
    ItemIdCounts content = chest.GetScaledResources(Gyms::HighestTier(player), player.Get<AccountState>().Cohorts);
    if (RunningEvent(player.Tx, GameEventType::TeamFightclub)) // its fights cost tickets
        ItemIdCountArrayExt::AddTo(content, ItemIdCounts{{CurrencyType::TournamentTicket, 1}});
    return content;
}

// A letter brings what the player had earned on the last day and not collected. `rest` are the rewards of tasks; their
// points still open chests.
void SendRest(Player& player, std::int32_t points, const std::vector<std::int16_t>& opened, ItemIdCounts rest) {
    // Points inside uncollected task rewards count as well. With 60 in the wallet and 30
    // uncollected, a chest for 80 is included in the letter.
    for (const ItemIdCount& item : rest)
        if (item.CurrencyType() == CurrencyType::DailyObjectivePoints) points += item.Count;
    // The points belong to the day that ended. Left in the letter, they would count towards the
    // chests of a later day.
    std::erase_if(rest,
                  [](const ItemIdCount& item) { return item.CurrencyType() == CurrencyType::DailyObjectivePoints; });
    for (const auto& [id, chest] : Storage::GetGrid<DailyQuestRewardsGSI>()->Values())
        if (points >= chest->Points && std::ranges::count(opened, id) == 0)
            ItemIdCountArrayExt::AddTo(rest, Gladiators::RewardFor(player, ContentOf(player, *chest)));
    Letters::SendRest(player, rest, "dailyTasks.restContent");
}

}

TodayState& Today::Of(Player& player) {
    auto& state = player.Get<TodayState>();
    if (!IsNewDay(player)) return state;
    const std::int32_t today = player.Tx.Now() / day;
    // Adds to an absence that is already known, because a day can begin without a visit. After a
    // visit on day 100, a league fight on day 101 stores 1, and day 103 then gives 1 + 103 - 101 =
    // 3.
    const std::int32_t away = state.Day == 0 ? 0 : state.DaysAway + today - state.Day;
    // The old points, the old absence and the opened chests are all read before the reset below,
    // since SendRest needs them as they were.
    const std::int32_t points = Wallet::Count(player, CurrencyType::DailyObjectivePoints);
    const bool hasPlayed = state.DaysAway == 0;
    // The new day is stored before the wallet and the quests are touched. If one of them calls Of
    // again, it finds the day already begun and returns at once, so the day can't begin twice.
    const std::vector<std::int16_t> opened =
        std::exchange(state, {.Day = today, .DaysAway = away, .HasLeagueReward = true}).OpenedChests;
    Wallet::Give(player, {{CurrencyType::DailyObjectivePoints, -points}});
    // The tasks are replaced even if the player stayed away. Only the letter depends on a visit
    // during the day that ended.
    const ItemIdCounts rest = Quests::BeginDay(player, away);
    if (hasPlayed) SendRest(player, points, opened, rest);
    return state;
}

void Today::Visit(Player& player) {
    if (player.Tx.Server().IsCatchingUp()) return;
    // Of has to come first: it works out the absence and hands it to the new tasks. Setting
    // DaysAway to 0 before that would lose the days counted so far.
    Of(player).DaysAway = 0;
    SendVipChest(player);
}

bool Today::HasComeSince(Player& player, std::int32_t time) {
    const auto& state = player.Get<TodayState>();
    // The difference is the day of the last visit. Day 103 with 3 days away gives 100, so a time
    // on day 100 passes and one on day 101 doesn't. The state is read directly, so asking doesn't
    // begin a day.
    return state.Day - state.DaysAway >= time / day;
}

namespace {

// Tasks

// The player gets a chest for each milestone of daily points.
void OpenChest(Player& player, const CollectDailyMilestoneRewardRequest& request,
               CollectDailyMilestoneRewardResponse& response) {
    // Of may begin a new day here and take away the old points, so it must run before the wallet
    // is checked. Opening a chest doesn't spend points; the same total opens each chest up to its
    // milestone.
    auto& opened = Today::Of(player).OpenedChests;
    const auto chest = Storage::GetGrid<DailyQuestRewardsGSI>()->Get(request.MilestoneId);
    if (!chest || Wallet::Count(player, CurrencyType::DailyObjectivePoints) < chest->Points)
        throw Refusal(CustomErrorCode::CollectDailyMilestoneRewardFailed);
    // The answer is filled in before the check for a repeated request, so a repeat still shows the
    // chest as opened, with an empty bonus and no second reward.
    response.BonusRewards.Emplace();
    player.Changes.ChangedUserDailyMilestones.Emplace().push_back(
        std::make_shared<DailyMilestonesRewardDTO>(DailyMilestonesRewardDTO{request.MilestoneId}));
    if (std::ranges::count(opened, request.MilestoneId)) return; // the first response got lost
    opened.push_back(request.MilestoneId);
    const ItemIdCounts reward = ContentOf(player, *chest);
    // The chest's content goes to the wallet here; the response lists only the extra bonus from
    // the next line.
    Wallet::Give(player, Gladiators::RewardFor(player, reward));
    response.BonusRewards = Wallet::Reward(player, Perks::LuckWith(player, reward, CustomRandom::Random()));
    EventScores::Report(player, GameEventTaskType::DailyMilestoneClaim);
}

// League rewards

struct LeaguePay {
    // Not owned: points to an entry of the player's roster.
    const Fighter* fighter;
    ItemIdCounts reward;
};

// There is a new reward each day, even after an absence.
bool IsLeaguePayOpen(Player& player) {
    // The stored flag may still be from an earlier day. Checking for a new day as well lets the
    // reward be shown without beginning that day.
    return player.Get<TodayState>().HasLeagueReward || IsNewDay(player);
}

std::vector<LeaguePay> LeagueRewards(Player& player) {
    if (!Features::Has(player, Unlocks::ProfessionalLeague) || !IsLeaguePayOpen(player)) return {};
    const std::int32_t champions = Storage::GetGrid<LeagueDivisionsGSI>()->Highest();
    std::vector<LeaguePay> rewards;
    const auto ofDivisions = Storage::GetGrid<DailyRankingRewardsGSI>();
    for (const Fighter* fighter : Roster::All(player)) {
        // Fighters in the highest division are paid even if they don't play in the league; all
        // others must play.
        if (fighter->Division != champions && !ArenaLeague::Plays(*fighter)) continue;
        ItemIdCounts reward =
            ofDivisions->GetDailyRankingReward(fighter->Division)->GetScaledRewards(player.Get<AccountState>().Cohorts);
        // Only those who take part can use the tickets.
        if (fighter->GcRegistrationStatus != GcFighterRegistrationStatus::Registered)
            std::erase_if(reward, [](const ItemIdCount& item) {
                return item.CurrencyType() == CurrencyType::ChampionshipTicket;
            });
        rewards.push_back({fighter, std::move(reward)});
    }
    return rewards;
}

// Each fighter has their own championship tickets. Returns how many still fit.
std::int32_t GiveTickets(Player& player, std::int64_t fighterId, std::int32_t count) {
    Fighter& fighter = Roster::Find(player, fighterId);
    const auto most = ConfigHelper::GetInt(ConfigTypes::champion_tickets_limit);
    // Fills up to the limit and drops the rest. With a limit of 10, a fighter who has 8 gets 2 of
    // 5 tickets, and one who already has 12 gets 0. The count must not be negative.
    const std::int32_t given = std::clamp(most - fighter.GrandChampionTickets, 0, count);
    fighter.GrandChampionTickets += given;
    Roster::Changed(player, fighter);
    return given;
}

// Changes nothing. Tickets are listed in full here, though collecting may give fewer if a fighter
// is near the limit.
void ShowLeagueRewards(Player& player, const GetDailyRankingRewardsRequest&, GetDailyRankingRewardsResponse& response) {
    response.ResetTime = Today::EndOf(player.Tx.Now());
    response.RankingRewards.Emplace();
    for (const LeaguePay& pay : LeagueRewards(player)) {
        auto told = std::make_shared<DailyRankingRewardDTO>();
        told->FighterId = pay.fighter->Id;
        told->Division = pay.fighter->Division;
        told->Rewards = CountableItemDTO::FromItemIdCountArray(pay.reward);
        response.RankingRewards.push_back(std::move(told));
    }
}

void CollectLeagueRewards(Player& player, const CollectDailyRankingRewardRequest&,
                          CollectDailyRankingRewardResponse& response) {
    response.ResetTime = Today::EndOf(player.Tx.Now());
    ItemIdCounts sum;
    // A second request on the same day finds no rewards here, so nothing is paid twice. Each item
    // is copied because its count may shrink to the tickets that fit.
    for (const LeaguePay& pay : LeagueRewards(player))
        for (ItemIdCount item : pay.reward) {
            if (item.CurrencyType() == CurrencyType::ChampionshipTicket)
                item.Count = GiveTickets(player, pay.fighter->Id, item.Count);
            if (item.Count > 0) ItemIdCountArrayExt::AddTo(sum, ItemIdCounts{item});
        }
    // Goes through Of so that a pending new day begins first. Clearing the flag directly would be
    // undone when that day begins and sets it again.
    Today::Of(player).HasLeagueReward = false;
    response.CountableItems = Wallet::Reward(player, sum);
}

const Handles openChest(Operations::CollectDailyMilestoneRewardOp, &OpenChest);
const Handles showLeagueRewards(Operations::GetDailyRankingRewardsOp, &ShowLeagueRewards);
const Handles collectLeagueRewards(Operations::CollectDailyRankingRewardOp, &CollectLeagueRewards);

// Going through Of means that the first login after midnight gets an empty list and not
// yesterday's chests.
const Adds<LoginBatchResponse> chests([](Player& player, LoginBatchResponse& response) {
    response.DailyMilestonesReward.Emplace();
    for (const std::int16_t chest : Today::Of(player).OpenedChests)
        response.DailyMilestonesReward.push_back(
            std::make_shared<DailyMilestonesRewardDTO>(DailyMilestonesRewardDTO{chest}));
});

// The visit is counted at the end of the request, so DaysAway isn't cleared by it while the
// request is still being handled.
const Adds<RequestEnd> visit([](Player& player, RequestEnd&) {
    if (player.Id() != 0) Today::Visit(player); // some requests come before the account exists
});

// Counts the fighters with a reward, and drops to 0 once the reward is collected.
const Adds<RedDotNotificationsDataDTO> waiting([](Player& player, RedDotNotificationsDataDTO& data) {
    data.RedDotNotifications[RedDotType::DailyRankingRewards] = static_cast<std::int32_t>(LeagueRewards(player).size());
});

}

}
