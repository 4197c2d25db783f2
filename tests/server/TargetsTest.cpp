// Checks that players can reach what the tables ask for. The same tables limit it: the talents, opponents and tickets
// that exist, what the shop sells, and how often something can be done in the given time.
#include "base/core/Files.h"
#include "server/gladiator/Gladiators.h"
#include "server/people/Opponents.h"
#include "server/seasons/Matchups.h"
#include "shared/data/IndexedObject.h"
#include "shared/data/Storage.h"
#include "shared/enums/TalentType.h"
#include "shared/messages/AssetDatabase.h"
#include "shared/rules/CampaignHelper.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/LooksHelper.h"
#include "shared/rules/QuestHelper.h"
#include "shared/rules/TeamChallengeHelper.h"
#include "shared/tables/AdV2GSI.h"
#include "shared/tables/CampaignMilestoneRewardsGSI.h"
#include "shared/tables/ChestGSI.h"
#include "shared/tables/DailyQuestRewardsGSI.h"
#include "shared/tables/DailyRankingRewardsGSI.h"
#include "shared/tables/FighterAbilityLevelsGSI.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/GameEventMilestoneRewardGSI.h"
#include "shared/tables/GameEventObjectivesGSI.h"
#include "shared/tables/GameEventTaskGSI.h"
#include "shared/tables/GameEventToplistRewardGSI.h"
#include "shared/tables/GrandChampionPackagesGSI.h"
#include "shared/tables/GrowthFundRewardGSI.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/GymTypeGSI.h"
#include "shared/tables/IapGSI.h"
#include "shared/tables/ItemGSI.h"
#include "shared/tables/LeagueDivisionsGSI.h"
#include "shared/tables/ManagerJourneyFightsGSI.h"
#include "shared/tables/ManagerPerksGSI.h"
#include "shared/tables/MoveGSI.h"
#include "shared/tables/QuestGSI.h"
#include "shared/tables/QuestItemsGSI.h"
#include "shared/tables/QuestSkillsGSI.h"
#include "shared/tables/SkillGSI.h"
#include "shared/tables/StaminaLevelCapGSI.h"
#include "shared/tables/TalentV2GSI.h"
#include "shared/tables/TeamChallengeFightersGSI.h"
#include "shared/tables/TournamentPresetsGSI.h"
#include "shared/tables/TrainerGSI.h"
#include "shared/tables/VipLevelRewardGSI.h"
#include "shared/tables/WeightClassGSI.h"
#include "support/Folders.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <bit>
#include <cmath>
#include <limits>
#include <set>

namespace tolvex::server {

namespace {

// Every test starts with the tables loaded. The process is a member and therefore exists before
// the constructor's body fills the storage.
struct TargetsTest : testing::Test {
    Process process;
    TargetsTest() { Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1); }
};

constexpr double week = 7; // in days

// For actions that players can repeat without a limit.
constexpr double unlimited = std::numeric_limits<double>::infinity();

// Only the grid has to be named, the test's type is deduced. The test gets the row itself, not the
// pair of key and pointer. The result is a double so that it can be multiplied by days and
// compared with unlimited.
template<class Grid, class Test>
double Count(const Test& test) {
    const auto rows = Storage::GetGrid<Grid>()->Values();
    return static_cast<double>(std::ranges::count_if(rows, [&](const auto& row) { return test(*row.second); }));
}

// Several entries of the same currency add up. Without any, the amount is 0, so callers needn't
// check whether the list contains it.
std::int32_t AmountOf(const ItemIdCounts& items, CurrencyType currency) {
    std::int32_t amount = 0;
    for (const ItemIdCount& item : items)
        amount += item.CurrencyType() == currency ? item.Count : 0;
    return amount;
}

// The days and the fighters that a player has to reach a target.
struct Means {
    // 1 for a daily quest, the days of the trial and one more for its quests, and 365 for all
    // others.
    double days;
    // The roster of the first tier for daily and trial quests, since beginners must manage them
    // too, and the largest roster for the rest.
    double fighters;
};

double LargestRoster() {
    const auto tiers = Storage::GetGrid<GymTierGSI>();
    // The number of tiers serves as the key of the last one, so the tiers have to be numbered from
    // 1 without gaps.
    return tiers->Get(static_cast<std::uint8_t>(tiers->Count()))->MaxRoster;
}

// The machines that players can own at this tier or a higher one.
double Machines(std::int32_t tier) {
    double kinds = 0;
    // The first entry of a group decides whether the machine is sold, the last one how far it can
    // be upgraded. For tier 3, a machine with tiers 1 to 5 counts, one that ends at tier 2
    // doesn't.
    for (const auto& [name, tiers] : Storage::GetGrid<ItemGSI>()->GetItemGroupMapping())
        if (!tiers.front()->IsDecoration && tiers.front()->DisplayInShop && tiers.back()->Tier >= tier) ++kinds;
    // Each kind can be owned several times, up to the same limit for all.
    return kinds * ConfigHelper::Get(ConfigTypes::max_amount_of_each_training_item);
}

// With the perk at its top level the discount is largest, so prices computed with it are the
// lowest. A target that can be reached by spending this little can be reached with any lower level
// too.
PerkLevels Highest(ManagerPerks perk) {
    return {{perk, Storage::GetGrid<ManagerPerksGSI>()->Get(static_cast<std::uint8_t>(perk))->MaxLevels}};
}

// The lowest price of one machine of each kind, with all its upgrades.
double CashForMachines() {
    double cash = 0;
    // Every upgrade has its own price, so all tiers of a group are added. Further copies of a
    // machine are left out, which keeps the sum on the careful side.
    for (const auto& [name, tiers] : Storage::GetGrid<ItemGSI>()->GetItemGroupMapping())
        for (const ItemGRSI* item : tiers)
            if (!item->IsDecoration && tiers.front()->DisplayInShop)
                cash +=
                    AmountOf(ItemGRSIExt::GetPrice(*item, Highest(ManagerPerks::perk_dealmaker)), CurrencyType::Cash);
    return cash;
}

// The lowest price of all clothes that a player still has to buy after every gift.
double CashForLooks() {
    // A set, because several rewards can give the same piece and it must be taken off only once.
    std::set<std::int32_t> gifts;
    const auto add = [&](const std::vector<std::int32_t>& clothes) { gifts.insert(clothes.begin(), clothes.end()); };
    // All five tables that give clothes are read, whether or not a player would get every gift.
    // The more gifts, the less is left to buy, so the result stays a lower bound.
    for (const auto& [id, row] : Storage::GetGrid<QuestGSI>()->Values())
        add(row->RewardCustomizationItems);
    for (const auto& [id, row] : Storage::GetGrid<CampaignMilestoneRewardsGSI>()->Values())
        add(row->RewardCustomizationItems);
    for (const auto& [id, row] : Storage::GetGrid<ChestGSI>()->Values())
        add(row->RewardCustomizationItems);
    for (const auto& [id, row] : Storage::GetGrid<GameEventMilestoneRewardGSI>()->Values())
        add(row->PremiumAssetContents);
    for (const auto& [id, row] : Storage::GetGrid<GameEventToplistRewardGSI>()->Values())
        add(row->AssetContents);
    double cash = 0;
    for (const ZeroAssetEntryDTO& piece :
         IndexedObject::Read<ZeroAssetDatabaseDTO>(Files::Read(InBuild("share/data/assets.bin")).value()).AssetEntries)
        if (piece.Published && !piece.AutoUnlock && !gifts.contains(piece.Id))
            cash += LooksHelper::CashPrice(piece.CashPrice, Highest(ManagerPerks::perk_renowned_influencer3));
    return cash;
}

// Free tickets for fight clubs from the daily tasks.
double ClubTicketsOfTasks() {
    double tickets = 0;
    // Each daily task counts once, as its reward comes once a day.
    for (const auto& [id, quest] : Storage::GetGrid<QuestGSI>()->Values())
        if (quest->Type == QuestType::Daily) tickets += AmountOf(quest->Reward, CurrencyType::TournamentTicket);
    return tickets;
}

// On an average day, with the chests of the day and those of events.
double ClubTicketsOfADay() {
    constexpr auto ticket = CurrencyType::TournamentTicket;
    double tickets = ClubTicketsOfTasks();
    // All chests of the day count, so this assumes a player who opens every one.
    for (const auto& [id, chest] : Storage::GetGrid<DailyQuestRewardsGSI>()->Values())
        tickets += AmountOf(chest->Reward, ticket);
    for (const auto& [id, chest] : Storage::GetGrid<GameEventMilestoneRewardGSI>()->Values()) {
        const auto event = Storage::GetGrid<GameEventGSI>()->Get(chest->EventId);
        // Chests of the other gym tiers would be counted on top of each other although they belong
        // to different partitions, so the first tier stands for all. The tickets are spread over
        // the whole cycle of the event: 2 tickets in an event of 3 days with 4 hidden ones give 2
        // / 7 a day.
        if (chest->EventPartition.empty() || chest->EventPartition == "gymtier_1")
            tickets += AmountOf(chest->ItemContents, ticket) / (event->Duration + event->HiddenDuration).TotalDays();
    }
    return tickets;
}

double WeeklyTickets() {
    return ConfigHelper::Get(ConfigTypes::official_tournament_tickets_per_week);
}

double ChallengeDaysOfAWeek() {
    // The days on which bosses can be fought, which is less than a week if the event is shorter.
    // Callers multiply it by the attempts per day. An event of this type has to exist, as the
    // result is used unchecked.
    return Storage::GetGrid<GameEventGSI>()
        ->First(&GameEventGRSI::Type, GameEventType::TeamChallenge)
        ->Duration.TotalDays();
}

template<TalentType rarity>
double Talents() {
    // Compares the level in the table with the number behind the enum value, so the two have to
    // stay in step.
    return Count<TalentV2GSI>(
        [](const TalentV2GRSI& one) { return one.TalentLevel == static_cast<std::int32_t>(rarity); });
}

// The chests that everybody in a team can open in the worst period of a year. The championship and the team season are
// only for some.
double FewestChests(const GameEventTaskGRSI& task) {
    const auto events = Storage::GetGrid<GameEventGSI>();
    // Periods are counted from the start of the task's own event, not from the start of a calendar
    // week.
    const DateTime first = events->Get(task.EventId)->StartTime;
    double fewest = unlimited;
    // Walks through a year in steps of the period, which must be longer than zero or the loop
    // would never end.
    for (DateTime from = first; from < first + TimeSpan::FromDays(365); from = from + task.Period) {
        double chests = 0;
        for (const auto& [id, event] : events->Values()) {
            // The task's own event is skipped as well, so that its chests don't count towards the
            // task that fills them.
            if (event->IsDisabled || event->Scope == GameEventScope::Fighter || id == task.EventId ||
                event->Type == GameEventType::TeamVsTeam)
                continue;
            // Going back one second includes an event that starts exactly with the period.
            const DateTime start = event->GetNextInstance(from - TimeSpan::FromSeconds(1));
            // An event counts if it starts within the period, and only once even if it starts
            // again. With a period of 7 days, one that starts on day 8 belongs to the next round.
            if (start < from + task.Period)
                chests += Count<GameEventMilestoneRewardGSI>([&](const GameEventMilestoneRewardGRSI& chest) {
                    return chest.EventId == id && (chest.EventPartition.empty() || chest.EventPartition == "gymtier_1");
                });
        }
        // The worst period decides, because the task has to be possible in each of them. The first
        // result always replaces the infinite start value.
        fewest = std::min(fewest, chests);
    }
    return fewest;
}

// The highest progress that the player can make in a quest with these means.
double Most(const QuestGRSI& quest, const Means& means) {
    using enum QuestAction;
    // What this number means depends on the action: a tier for machines, a stage for the campaign,
    // an ability level or a number of points. Actions that don't need it ignore it.
    const std::int32_t value = quest.ActionValue;
    // An impossible condition gives 0, so every quest with a count above 0 fails. Otherwise the
    // condition is met and only the number of times matters.
    const auto ifIs = [](bool isPossible, double most) { return isPossible ? most : 0; };
    switch (quest.Action) {
    case CompleteChapterX:
        // The quests of the chapter are listed in the row, and finishing each of them is one step.
        return static_cast<double>(quest.QuestIds.size());
    // Things that happen once, so a quest must not ask for more than one.
    case ChangeName:
    case VisitTrialEvent:
    case JoinOrCreateTeam:
    case RecruitFreeTrainer:
    case BuyFreeItem:
    case PlaceItem:
    case WelcomeBack:
        return 1;
    case DefeatCustomFighterX:
        return ifIs(Storage::GetGrid<ManagerJourneyFightsGSI>()->Get(value) != nullptr, 1);

    // Fighters
    case TrainFightersLevel2:
    case TrainFightersLevel3:
    case TrainFightersLevel4:
    case TrainFightersLevel5:
    case TrainFightersLevel6:
    case TrainFightersLevel7:
    case TrainFightersLevel8:
    case TrainFightersLevel9:
    case TrainFightersLevel10:
    case TrainFightersLevel11:
    case TrainFightersLevel12:
        // The level is part of the action and the count is the number of fighters. The level must
        // therefore exist, and there must be enough fighters to bring to it.
        return ifIs(QuestHelper::LevelFor(quest.Action) <= FighterSkillHelper::GetMaxLevel(), means.fighters);
    case HaveXCommonTalentsEquipped:
    case HaveXRareTalentsEquipped:
    case HaveDisciplineOnXFighters:
        return means.fighters;
    case HaveXPointsInAllBaseStatsOnXFighters:
        // The points have to fit under the cap of a fighter at the top level; the count is again
        // the number of fighters.
        return ifIs(value <= FighterSkillHelper::GetBaseStatCap(FighterSkillHelper::GetMaxLevel()), means.fighters);
    case UnlockXMoves:
        // Moves without a skill requirement have nothing to unlock, and those that can't be
        // executed don't count either. Each fighter unlocks the rest separately.
        return means.fighters *
               Count<MoveGSI>([](const MoveGRSI& move) { return move.Executable && move.SkillRequirement > 0; });
    case UpgradeXAbilities:
        // Each row of the table is taken as one upgrade, and every fighter can make all of them.
        return means.fighters * Storage::GetGrid<FighterAbilityLevelsGSI>()->Count();
    case ReachAbilityLevelX: // the count is the fighter's level; a higher ability would complete the task too early
        // Ability level 3 with a count of 10 passes if the table goes up to 3, and then the top
        // fighter level is the limit. Ability level 5 with a count of 3 gives 0.
        return ifIs(value <= quest.ActionCount &&
                        Count<FighterAbilityLevelsGSI>([&](const auto& row) { return row.Level >= value; }) > 0,
                    FighterSkillHelper::GetMaxLevel());
    case UnlockXCommonTalents:
        return Talents<TalentType::common>();
    case UnlockXRareTalents:
        return Talents<TalentType::rare>();
    case UnlockXEpicTalents:
        return Talents<TalentType::epic>();
    case UnlockXLegendaryTalents:
        return Talents<TalentType::legendary>();

    // The gym
    case BuyGymTierX:
        // A higher tier counts as well, so one gym type at or above the tier is enough.
        return ifIs(Count<GymTypeGSI>([&](const GymTypeGRSI& gym) { return gym.Tier >= value; }) > 0, 1);
    case RecruitTrainer:
    case HaveXTXTrainers:
        // Trainers above the tier count too, but only those who are enabled.
        return Count<TrainerGSI>([&](const TrainerGRSI& one) { return one.Enabled && one.Tier >= value; });
    case HaveXEquipment:
    case HaveXTXEquipment:
        return Machines(value);
    case SpendXCashOnEquipment:
        // The sum is the least that a full set costs, so a quest that asks for no more can be done
        // at any discount.
        return CashForMachines();
    case SpendXCashOnCosmetics:
        return CashForLooks();
    case CollectGymIncomeXTimes:
        // Both times are in seconds. If the income could be collected every 8 hours, that would be
        // 3 times a day, or 1095 times a year.
        return means.days * day / ConfigHelper::GetTimeSpan(ConfigTypes::stash_collect_time).TotalSeconds();

    // Fights
    case WinCampaignFight:
    case FightXCampaignFights:
        // Each stage can be won in each weight class, and a stage counts once.
        return Storage::GetGrid<WeightClassGSI>()->Count() * Opponents::stages;
    case BeatCampaignLevelX:
        return ifIs(value <= Opponents::stages, 1);
    case FightAmateurRankedFight:
    case WinAmateurRankedFight: // each fighter has one a day
        return means.days * means.fighters;
    case ViewArenaOpponent:
        return means.fighters;
    case ReachDivisionX:
        // The count of such a quest is compared with the number of divisions, so it stands for the
        // division to reach.
        return Storage::GetGrid<LeagueDivisionsGSI>()->Count();
    case JoinFightClub:
    case WinFightClub:
        // Every fight club costs a ticket, so tickets and not time are the limit. Winning has the
        // same limit as joining, for a player who always wins.
        return means.days * ClubTicketsOfADay();
    case JoinOfficialTournament:
    case WinOfficialTournament:
        // The tickets come by the week, so a single day has only a seventh of them.
        return means.days / week * WeeklyTickets();
    case ParticipateInXTeamChallenges:
        // Less than a week still counts as one, since the event might fall into those days. For a
        // daily quest, 1 / 7 becomes 1.
        return std::max(means.days / week, 1.0) * ChallengeDaysOfAWeek() * TeamChallengeHelper::AttemptsPerDay(0);

    // The day
    case CompleteDailyQuest:
        // CompleteDailyQuest counts other quests, so its limit is the number of enabled daily
        // ones. WelcomeBack is left out to avoid relying on it.
        return means.days * Count<QuestGSI>([](const QuestGRSI& one) {
                   return one.Type == QuestType::Daily && one.Enabled && one.Action != WelcomeBack;
               });
    case WatchAd: {
        double most = 0;
        // A place with a negative limit adds nothing instead of lowering the sum of the others.
        for (const auto& [place, row] : Storage::GetGrid<AdV2GSI>()->Values())
            most += std::max<double>(row->MaxViewingsPerDay, 0);
        return means.days * most;
    }
    case BuyFreeIAP:
        // Each free product counts once, however many days there are.
        return Count<IapGSI>([](const IapGRSI& product) { return product.IsFree() && !product.IsDisabled; });
    case ReachLevelXInAnyManagerPerk: {
        // One perk is enough, so the one with the most levels sets the limit.
        std::int32_t highest = 0;
        for (const auto& [perk, row] : Storage::GetGrid<ManagerPerksGSI>()->Values())
            highest = std::max(highest, row->MaxLevels);
        return highest;
    }

    case RecruitFighter: // released fighters make room
    case TrainFighter:
    case DressFighter:
    case SetAvatar:
    case ReplenishFighterStaminaXTimes:
    case UseStaminaItem:
    case BuyItem:
    case HaveXGymDecorations:
    case HaveXPrestigeGeneration:
    case CollectPopularity:
    case EarnXCash:
    case WinFightKO:
    case WinFightTKO:
    case WinFightPoints:
    case WinFightSubmission:
    case FightQuickFight:
    case WinQuickFight:
    case FightFriend:
    case AddFriend:
    case WriteChatMessage:
    case DealXDamageToTeamChallengeBosses:
    case ReadXDisciplineScrolls:
    case UseXCommonKnowledgeScrolls:
    case UseXCommonDisciplinePoints:
    case RecycleXDisciplineCards:
        // Infinity is at least as large as any count, so these quests always pass.
        return unlimited;
    default:
        // A new action must be put into one of the groups above. Without this message its quest
        // would fail with a most of 0 and no hint why.
        ADD_FAILURE() << "This test doesn't know how often players can do " << Enumeration::Name(quest.Action);
        return 0;
    }
}

// The amount of a currency that players can collect, or spend, without paying. Quests give it once; daily tasks, events
// and leagues give it again and again.
double MostOf(CurrencyType currency) {
    double once = 0;
    for (const auto& [id, quest] : Storage::GetGrid<QuestGSI>()->Values())
        if (const std::int32_t amount = AmountOf(quest->Reward, currency); amount > 0) {
            // A daily task gives the currency again each day, so the sum no longer matters.
            if (quest->Type == QuestType::Daily) return unlimited;
            // Two quests that give 5 and 10 make 15 in total.
            once += amount;
        }
    // The grid is passed as an empty value, because a lambda's template argument is awkward to
    // name in a call. The second argument points to the reward field, which has a different name
    // in each table. One row that gives the currency is enough.
    const auto isGiven = [&]<class Grid>(std::type_identity<Grid>, auto rewardOf) {
        return Count<Grid>([&](const auto& row) { return AmountOf(row.*rewardOf, currency) > 0; }) > 0;
    };
    const bool comesAgain =
        isGiven(std::type_identity<DailyQuestRewardsGSI>(), &DailyQuestRewardsGRSI::Reward) ||
        isGiven(std::type_identity<GameEventMilestoneRewardGSI>(), &GameEventMilestoneRewardGRSI::ItemContents) ||
        isGiven(std::type_identity<TeamChallengeFightersGSI>(), &TeamChallengeFightersGRSI::Reward);
    // Only a currency that nothing gives repeatedly is limited, namely to what the quests give.
    return comesAgain ? unlimited : once;
}

// How often players can do a task of the fight pass in each of its periods.
double MostInPeriod(const GameEventTaskGRSI& task) {
    using enum GameEventTaskType;
    const double days = task.Period.TotalDays();
    switch (task.Type) {
    case ProLeagueFightWin:
        // One win a day for every fighter of the largest gym.
        return days * LargestRoster();
    case DailyMilestoneClaim:
        return days * Storage::GetGrid<DailyQuestRewardsGSI>()->Count();
    case EventMilestoneClaim:
        return FewestChests(task);
    case FightClubJoin:
        // The average day is used, as the event chests don't fall evenly on all periods.
        return days * ClubTicketsOfADay();
    case OfficialTournamentJoin:
        return days / week * WeeklyTickets();
    case TeamChallengeFight:
        // Unlike in Most, a period shorter than a week gets only its share of the attempts.
        return days / week * ChallengeDaysOfAWeek() * TeamChallengeHelper::AttemptsPerDay(0);
    case BuyPoints:
        return unlimited;
    // The result of 0 makes the comparison with the task's limit fail too, so a new type of task
    // can't slip through.
    default:
        ADD_FAILURE() << "This test doesn't know how often players can do " << task.LocKey;
        return 0;
    }
}

double StaminaOfADay(std::uint8_t level) {
    const auto row = Storage::GetGrid<StaminaLevelCapGSI>()->First(&StaminaLevelCapGRSI::FighterLevel, level);
    // Converts the rate per minute to a day: half a point a minute would give 720.
    return 24 * 60 * row->StaminaPerMinute;
}

// How often one player can do something during an event without buying tickets. The free tickets and the stamina of the
// gym's fighters limit it.
double MostOften(const GameEventTaskGRSI& task, const GameEventGRSI& event, std::uint8_t tier) {
    using enum GameEventTaskType;
    const double days = event.Duration.TotalDays();
    // An event shorter than the period still has one. With a period of 7 days, an event of 3 days
    // gives 1 and one of 28 days gives 4.
    const double periods = std::max(days / task.Period.TotalDays(), 1.0);
    // Tasks of the fight pass are limited by their own limit in each period; whether that limit
    // can be reached is checked by another test. Bought points count as 0, because the result is
    // for somebody who doesn't pay.
    if (event.Type == GameEventType::SeasonalFightPass) return task.Type == BuyPoints ? 0 : task.Limit * periods;
    const std::int32_t classes = Storage::GetGrid<WeightClassGSI>()->Count();
    const std::int32_t fighters = Storage::GetGrid<GymTierGSI>()->Get(tier)->MaxRoster;
    const auto rounds = [](FightCategory category) {
        const auto preset = Storage::GetGrid<TournamentPresetsGSI>()->First(&TournamentPresetsGRSI::FightCategory,
                                                                            static_cast<std::int32_t>(category));
        // Each round halves the field, so the rounds are the binary logarithm: 16 has a bit width
        // of 5, which gives 4 rounds. Other numbers than powers of two are rounded down.
        return std::bit_width(static_cast<unsigned>(preset->Participants)) - 1;
    };
    const std::int32_t ofTheWeek = ConfigHelper::GetInt(ConfigTypes::official_tournament_tickets_per_week);
    switch (task.Type) {
    case FightClubJoin:
    case FightClubResult:
        // One entry per weight class and per fighter, so the smaller number decides: 5 fighters in
        // 8 classes can join 5 times.
        return std::min(classes, fighters);
    case FightClubFight:
        // A winner fights in every round, so each entry gives the full number of fights.
        return std::min(classes, fighters) * rounds(FightCategory::FightClub);
    case EventFightClubResult:
        // In team events, each chest of the day has a ticket.
        return days * (ClubTicketsOfTasks() + Storage::GetGrid<DailyQuestRewardsGSI>()->Count());
    case OfficialTournamentResult:
    case OfficialTournamentJoin:
        return ofTheWeek;
    case OfficialTournamentFight:
        return ofTheWeek * rounds(FightCategory::OfficialTournament);
    case SkillPointTrained: // in stamina
        // The unit is stamina instead of points or trainings, and all fighters recover at the rate
        // of level 1. BestScore picks the matching objective for it.
        return fighters * days * StaminaOfADay(1);
    default:
        // For all other tasks the table's own limit is the only one.
        return task.Limit * periods;
    }
}

// The score of somebody who does everything that an event counts, and always wins.
double BestScore(const GameEventGRSI& event, std::uint8_t tier) {
    using enum ConfigTypes;
    const double days = event.Duration.TotalDays();
    // Every fight of every day is won, starting from the first rating.
    if (event.Type == GameEventType::Gladiator)
        return Gladiators::firstRating + Gladiators::gain * days * ConfigHelper::GetInt(gladiator_fight_count);
    if (event.Type == GameEventType::ChampionshipDivision) {
        const auto divisions = Storage::GetGrid<LeagueDivisionsGSI>();
        // Tickets come from three sources: the start, all purchases that are allowed, and the
        // daily pay of the highest division.
        double tickets =
            ConfigHelper::GetInt(champion_tickets_start) +
            ConfigHelper::GetInt(champion_ticket_purchases) *
                Storage::GetGrid<GrandChampionPackagesGSI>()->GetTypeData(CurrencyType::ChampionshipTicket)->Value;
        // The pay is given daily, so it is multiplied by the days. Currencies other than the
        // championship ticket don't matter here.
        for (const ItemIdCount& item :
             Storage::GetGrid<DailyRankingRewardsGSI>()->GetDailyRankingReward(divisions->Highest())->Reward)
            if (item.CurrencyType() == CurrencyType::ChampionshipTicket) tickets += days * item.Count;
        // A player starts with the trophies of the highest division and wins with each ticket.
        return divisions->Get(divisions->Highest())->Trophies + ConfigHelper::GetInt(champion_trophies_start) +
               ConfigHelper::GetInt(champion_trophies_gained) * tickets;
    }
    // Winning in every weight class also wins the matchup, so both kinds of points are added
    // before multiplying by the length of the qualification.
    if (event.Type == GameEventType::TeamVsTeam)
        return ConfigHelper::GetInt(tvt_qualification_time) *
               (Matchups::pointsOfFight * Storage::GetGrid<WeightClassGSI>()->Count() + Matchups::pointsOfMatchup);
    double score = 0;
    for (const auto& [id, task] : Storage::GetGrid<GameEventTaskGSI>()->Values()) {
        if (task->EventId != event.InnerKey()) continue;
        double points = 0;
        // Only the best objective of a task counts, since this player always gets it. For trained
        // skill points it has to be the one with input 1, which matches the stamina that MostOften
        // returns. A task without objectives gives 0 points.
        for (const auto& [key, result] : Storage::GetGrid<GameEventObjectivesGSI>()->Values())
            if (result->TaskId == id && (task->Type != GameEventTaskType::SkillPointTrained || result->Input == 1))
                points = std::max<double>(points, result->Points);
        // 10 times at 50 points with a multiplier of 2 would add 1000.
        score += MostOften(*task, event, tier) * points * task->ScoreMultiplier;
    }
    return score;
}

}

// Nobody should need more than a year for an achievement.
TEST_F(TargetsTest, EachQuestCanBeFinished) {
    const double fewest = Storage::GetGrid<GymTierGSI>()->Get(1)->MaxRoster;
    for (const auto& [id, quest] : Storage::GetGrid<QuestGSI>()->Values()) {
        if (!quest->Enabled) continue;
        // The daily type is asked first, so a daily quest gets one day even if it would also
        // belong to the trial.
        const Means means = quest->Type == QuestType::Daily ? Means{.days = 1, .fighters = fewest}
                            : QuestHelper::IsOfTrialEvent(*quest)
                                ? Means{.days = QuestHelper::TrialDays() + 1.0, .fighters = fewest}
                                : Means{.days = 365, .fighters = LargestRoster()};
        const double most = Most(*quest, means);
        EXPECT_GE(most, quest->ActionCount)
            << id << ' ' << quest->LocKey << ": " << Enumeration::Name(quest->Action) << ' ' << quest->ActionValue;
    }
    // These quests ask for items, whose id is used as a currency. They have no time limit, so only
    // the total that players can ever get matters.
    for (const auto& [id, quest] : Storage::GetGrid<QuestItemsGSI>()->Values())
        EXPECT_GE(MostOf(static_cast<CurrencyType>(quest->ItemId)), quest->ActionCount) << id << ' ' << quest->LocKey;
    // Base stats and fight skills have different caps, so the skill has to be sorted into one of
    // the two before comparing.
    const auto baseStats = SkillGSIExt::BaseSkills(*Storage::GetGrid<SkillGSI>());
    for (const auto& [id, quest] : Storage::GetGrid<QuestSkillsGSI>()->Values()) {
        const std::uint8_t level = FighterSkillHelper::GetMaxLevel();
        const bool isBaseStat = std::ranges::count(baseStats, quest->SkillId) > 0;
        EXPECT_GE(isBaseStat ? FighterSkillHelper::GetBaseStatCap(level) : FighterSkillHelper::GetFightSkillCap(level),
                  quest->ActionCount)
            << id << ' ' << quest->LocKey;
    }
}

TEST_F(TargetsTest, EachTaskOfTheFightPassCanBeFinishedInItsPeriod) {
    const auto pass = Storage::GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, GameEventType::SeasonalFightPass);
    for (const auto& [id, task] : Storage::GetGrid<GameEventTaskGSI>()->Values())
        if (task->EventId == pass->InnerKey()) EXPECT_GE(MostInPeriod(*task), task->Limit) << task->LocKey;
}

TEST_F(TargetsTest, TheTasksOfTheFirstDaysAndTheCampaignFillTheirLastChests) {
    std::int32_t stars = 0;
    // The stars of all trial quests are added up, and every chest is compared with this full sum,
    // so its requirement is a total and not the step from the chest before.
    for (const auto& [id, quest] : Storage::GetGrid<QuestGSI>()->Values())
        if (QuestHelper::IsOfTrialEvent(*quest)) stars += AmountOf(quest->Reward, CurrencyType::StarCoins);
    for (const auto& [type, chest] : Storage::GetGrid<ChestGSI>()->Values())
        EXPECT_GE(stars, AmountOf(chest->RequiredItemIdCount, CurrencyType::StarCoins)) << Enumeration::Name(type);
    // The coins for winning every stage in one weight class. The milestones are compared with this
    // single class, the growth fund with all classes together: 100 coins in 8 classes would allow
    // requirements up to 800.
    const std::int32_t coins = CampaignHelper::GetCampaignCoinsForSingleWeightclass(Opponents::stages);
    for (const auto& [id, chest] : Storage::GetGrid<CampaignMilestoneRewardsGSI>()->Values())
        EXPECT_GE(coins, chest->Requirement) << id;
    for (const auto& [id, step] : Storage::GetGrid<GrowthFundRewardGSI>()->Values())
        EXPECT_GE(coins * Storage::GetGrid<WeightClassGSI>()->Count(), step->Requirement) << id;
}

TEST_F(TargetsTest, TheBestPossibleResultReachesTheLastChest) {
    // The score of one player is multiplied by this in events where a team adds up its members'
    // points.
    constexpr std::int32_t team = 8;
    for (const auto& [key, chest] : Storage::GetGrid<GameEventMilestoneRewardGSI>()->Values()) {
        const auto event = Storage::GetGrid<GameEventGSI>()->Get(chest->EventId);
        constexpr std::string_view ofTier = "gymtier_";
        const bool isOfTier = chest->EventPartition.starts_with(ofTier);
        // The tier is the last character of the partition, so "gymtier_3" gives 3 and only tiers
        // of one digit work. Without a tier, the event is checked with the gym of tier 8.
        const auto tier = static_cast<std::uint8_t>(isOfTier ? chest->EventPartition.back() - '0' : 8);
        // In the event between teams, BestScore already has the fights of all weight classes, so
        // multiplying again would count them several times.
        const bool addsUp = event->Scope == GameEventScope::Team && event->Type != GameEventType::TeamVsTeam;
        const double best = BestScore(*event, tier) * (addsUp ? team : 1);
        EXPECT_GE(best, chest->Requirement)
            << event->LocKey << ": nobody can open chest " << chest->Milestone << " of " << chest->EventPartition
            << ". It needs " << chest->Requirement << " points, but the best possible result is " << best
            << (addsUp ? " for a team of eight." : ".");
    }
}

// They can't train any more, so their fights count. One fight per fighter and visit is enough.
TEST_F(TargetsTest, FightersAtTheTopLevelReachTheLastChestOfTheTrainingEvent) {
    // The second number is the input of the objective that rewards a fight at the top level, not a
    // number of fights.
    constexpr std::int32_t visitsADay = 4, fightAtTopLevel = 2;
    const auto event = Storage::GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, GameEventType::Training);
    // Only the first task of the event is used, so the objective has to belong to it.
    const auto task = Storage::GetGrid<GameEventTaskGSI>()->First(&GameEventTaskGRSI::EventId, event->InnerKey());
    const auto fight = Storage::GetGrid<GameEventObjectivesGSI>()->First([&](const GameEventObjectivesGRSI& one) {
        return one.TaskId == task->InnerKey() && one.Input == fightAtTopLevel;
    });
    // Stops here if the task has no such objective, since its points are read through the pointer
    // below.
    ASSERT_TRUE(fight);
    for (const auto& [key, chest] : Storage::GetGrid<GameEventMilestoneRewardGSI>()->Values()) {
        if (chest->EventId != event->InnerKey()) continue;
        // Every chest of this event has to belong to a tier, as the last character is read as a
        // digit without looking at the rest.
        const auto tier = static_cast<std::uint8_t>(chest->EventPartition.back() - '0');
        const std::int32_t fighters = Storage::GetGrid<GymTierGSI>()->Get(tier)->MaxRoster;
        // 5 fighters with 4 visits on 3 days have 60 fights; at 10 points each, the last chest may
        // need up to 600.
        EXPECT_GE(fighters * visitsADay * event->Duration.TotalDays() * fight->Points, chest->Requirement)
            << chest->EventPartition;
    }
}

}
