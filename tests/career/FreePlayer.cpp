/*
 * Plays the game for one test account the way a person would: a visit collects income, improves
 * the gym, fights, trains and starts long trainings before the player leaves. Actions go through
 * Do, which sends an operation to the server and counts a refusal instead of failing, so many
 * methods simply try and look at the answer. Decisions rest on seen, a snapshot that Look and
 * LookAtGym copy from the world, so whoever changes something must refresh it before the next
 * decision. Pass moves the clock. Two listeners at file scope gather cash flows and league results
 * in static records, which end up in the diary.
 */
#include "FreePlayer.h"

#include "base/core/CustomDate.h"
#include "base/core/Format.h"
#include "base/core/Seconds.h"
#include "server/fighters/Roster.h"
#include "server/fights/Campaign.h"
#include "server/fights/Fights.h"
#include "server/fights/Matchmaking.h"
#include "server/foundation/Adds.h"
#include "server/gym/Floors.h"
#include "server/player/Account.h"
#include "server/player/Wallet.h"
#include "server/player/WatchedAd.h"
#include "server/quests/QuestBook.h"
#include "server/tables/Card.h"
#include "server/tables/Team.h"
#include "server/training/Training.h"
#include "shared/enums/AllSkillsEnum.h"
#include "shared/enums/GenderType.h"
#include "shared/messages/Advertising.h"
#include "shared/messages/Arena.h"
#include "shared/messages/Campaign.h"
#include "shared/messages/FighterProgress.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Fights.h"
#include "shared/messages/GameEvents.h"
#include "shared/messages/GymStash.h"
#include "shared/messages/Inbox.h"
#include "shared/messages/Items.h"
#include "shared/messages/Login.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Recruiting.h"
#include "shared/messages/Rewards.h"
#include "shared/messages/Shop.h"
#include "shared/messages/Teams.h"
#include "shared/messages/Tournaments.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/GymHelper.h"
#include "shared/rules/QuestHelper.h"
#include "shared/rules/TrainingHelper.h"
#include "shared/rules/WeightClassHelper.h"
#include "shared/tables/CampaignMilestoneRewardsGSI.h"
#include "shared/tables/CharactersGSI.h"
#include "shared/tables/CustomRecruitSkillsPresetsGSI.h"
#include "shared/tables/DailyQuestRewardsGSI.h"
#include "shared/tables/DisciplineCostsGSI.h"
#include "shared/tables/DisciplineFighterLeveGSI.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/GameEventMilestoneRewardGSI.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/GymTypeGSI.h"
#include "shared/tables/IapGSI.h"
#include "shared/tables/ItemGSI.h"
#include "shared/tables/LeagueDivisionsGSI.h"
#include "shared/tables/ManagerJourneyFightsGSI.h"
#include "shared/tables/ManagerPerksGSI.h"
#include "shared/tables/ManagerPerksLevelsPriceGSI.h"
#include "shared/tables/MoveGSI.h"
#include "shared/tables/SkillGSI.h"
#include "shared/tables/TalentV2GSI.h"
#include "shared/tables/TrainerGSI.h"
#include "shared/tables/TrainingCostGSI.h"
#include "shared/tables/TrainingTypeGSI.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>
#include <array>
#include <ranges>

namespace tolvex::server {

namespace {

// Cash of this week, by the request in which the player earned or spent it.
struct Income {
    // The name of the operation that Do sent last. Cash that moves between two requests is booked
    // under this name as well.
    std::string request;
    // Sums since the last weekly report. An operation that both pays and charges cash appears in
    // both maps.
    std::map<std::string, std::int64_t> earned, spent;
};
// The static inside the function is built at the first call, so the listener can use it whatever
// the order in which objects at file scope are initialised. The whole process shares one record.
Income& ThisWeek() {
    static Income income;
    return income;
}
// Ignores the Player argument and books the cash under the running request. A request that is new
// to the map starts at 0, because operator[] creates the entry.
const Adds<ItemsMoved> cashMoved([](Player&, ItemsMoved& moved) {
    Income& income = ThisWeek();
    for (const ItemIdCount& item : moved.Items)
        if (item.CurrencyType() == CurrencyType::Cash)
            (moved.AreSpent ? income.spent : income.earned)[income.request] += item.Count;
});

// The fights in the league and the championship, by division.
struct League {
    // Set by the constructor. The listener skips fighters whose UserId is another one.
    std::int64_t manager = 0;
    struct Results {
        // levels is the sum of the own fighter's level over the counted fights. Diary divides it
        // by fights: 12 levels in 3 fights print as 4.0.
        int fights = 0, wins = 0, levels = 0;
    };
    // The listener creates an entry together with its first fight, so fights is at least 1
    // wherever Diary divides by it.
    std::map<std::int32_t, Results> divisions;
};
League& InLeague() {
    static League league;
    return league;
}
// Checks both corners separately, so a fight between two fighters of this manager counts twice,
// once from each side. Division and level are those that the fighter's row holds when the listener
// runs.
const FightListener leagueFight(FightCategory::QuickFightRanked, FightState::Seen, [](Transaction& tx, Fight& fight) {
    for (const bool isRed : {true, false}) {
        const Fighter* own = tx.Read<Fighter>(isRed ? fight.RedId : fight.BlueId);
        if (!own || own->UserId != InLeague().manager) continue;
        League::Results& results = InLeague().divisions[own->Division];
        ++results.fights;
        // Adds 1 for a win of this corner and 0 for any other result. The fight is counted in
        // either case, so a result without a winner lowers the percentage.
        results.wins += fight.FightResult == (isRed ? FightResult::RedWinner : FightResult::BlueWinner);
        results.levels += own->Level;
    }
});

// Visit goes on training until this time has passed, and StartTraining uses the same bound to tell
// short trainings from those that outlast a visit.
constexpr std::int32_t lengthOfVisit = 10 * minute;
// A threshold checked before a purchase, not a remainder: with exactly 1500 credits
// BuyFasterMachines goes ahead, and fewer may be left afterwards.
constexpr std::int32_t creditsForStamina = 1500; // more important than new machines
// ChooseIncome keeps the gym on cash below this sum, and BuyCards spends only what lies above it.
// Changing it moves both decisions.
constexpr std::int32_t enoughCash = 20'000'000;  // for any machine
// Names as they stand in the item table. Each must exist there, because BuyFasterMachines uses the
// row it finds without a test for null.
constexpr std::array fasterMachines{"altitude_bike", "pro_pad_station", "pro_wrestling_platform"};

// The price if it is only in cash.
std::optional<std::int32_t> CashOf(const ItemIdCounts& price) {
    // An empty price or one in several currencies gives nullopt, so callers pass over such goods
    // instead of comparing them with the cash in the wallet.
    if (price.size() != 1 || price.front().CurrencyType() != CurrencyType::Cash) return std::nullopt;
    return price.front().Count;
}

// Divides the story quests into tasks to work on and the rows that close a chapter. Wanted looks
// for the former, while CollectRewards leaves them out and claims the rest.
bool IsTask(const QuestGRSI& row) {
    return row.Type == QuestType::Story && row.Action != QuestAction::CompleteChapterX;
}

// An item without a position lies in the store room. Machines there can't be trained on, and
// PlaceItems looks for a spot for them.
bool IsPlaced(const GymItemDTO& item) {
    return item.PositionX.has_value();
}

// StorageItemId names the row of the table, Id the single piece in the gym. Two equal machines
// share the row but not the Id.
RowPointer<ItemGRSI> RowOf(const GymItemDTO& item) {
    return Storage::GetGrid<ItemGSI>()->Get(item.StorageItemId);
}

// Weekdays count from Monday as 0, so the values from 5 on are the weekend. UntilVisitAt relies on
// that when it compares with saturday.
constexpr std::int32_t monday = 0, saturday = 5;
std::int32_t WeekdayOf(std::int32_t time) {
    // Time 0 gives (0 + 5) % 7 = 5, and two days later 7 % 7 = 0 is a Monday. The whole division
    // drops the time of day.
    return (time / day + 5) % 7; // 2000 began on a Saturday
}

}

// The player's view of the game, and the player's actions.

FreePlayer::FreePlayer(StoredWorld& world, const std::string& login, Habits habits)
    : world(world), habits(std::move(habits)), id(world.AddManager(login)) {
    world.repeatsRequests = false;
    // A new record drops the results of an earlier player in the same process. From here on the
    // listener counts this manager's fights.
    InLeague() = {.manager = id};
    // Keeps the highest id among the quests that close a chapter. That is the last chapter as long
    // as ids grow with the chapters.
    for (const auto& [quest, row] : Storage::GetGrid<QuestGSI>()->Values())
        if (row->Action == QuestAction::CompleteChapterX) lastChapter = std::max(lastChapter, quest);
    // born needs a snapshot that is already filled, and it must be set before the first steps,
    // because these may let whole days pass and Day counts from it.
    Look();
    born = seen.now;
    FinishFirstSteps();
}

// True if the server accepted the request. std::type_identity_t keeps the request out of template
// deduction, so callers can pass a braced list and the operation alone fixes the types. Only a
// Refusal is caught; any other exception goes on to the test. The snapshot isn't refreshed here,
// that is left to the caller.
template<class Request, class Response>
bool FreePlayer::Do(const Operation<Request, Response>& operation, const std::type_identity_t<Request>& request,
                    Response* response) {
    // Must be set before the request, because the cash listener reads it when the operation moves
    // cash.
    ThisWeek().request = operation.CodeName();
    try {
        Response answer = world.Ask(id, operation, request);
        // Not reached after a refusal, so the caller's response then keeps what it held before. A
        // response that is reused in a loop still carries the previous answer.
        if (response) *response = std::move(answer);
        return true;
    } catch (const Refusal& refusal) {
        // Counts by text, so the diary shows how often the server gave each reason.
        ++refusals[refusal.text];
        return false;
    }
}

// Refreshes the wallet and the gym, and nothing else. References into seen.fighters survive it,
// those into seen.gym.Items don't. Loops that spend money call it after a purchase, because Has
// reads this copy.
void FreePlayer::LookAtGym() {
    world.Transact([&](Transaction& tx) {
        Player& player = tx.PlayerOf(id);
        // Counts are overwritten one by one. An entry that the wallet no longer lists disappears
        // only in Look, which empties the snapshot first.
        for (const CountableItemDTO& item : player.Get<WalletState>().Items)
            seen.wallet[item.BaseItemId] = item.Count;
        seen.gym = player.Get<GymState>();
    });
}

// Rebuilds the whole snapshot. References and iterators into seen are invalid afterwards, so a
// loop that calls this has to run over a copy or fetch its element anew.
void FreePlayer::Look() {
    seen = {};
    LookAtGym();
    world.Transact([&](Transaction& tx) {
        Player& player = tx.PlayerOf(id);
        seen.now = tx.Now();
        seen.trainings = player.Get<TrainingState>().Trainings;
        // Copies the fighters, so the snapshot doesn't depend on pointers handed out inside the
        // transaction.
        for (const Fighter* fighter : Roster::All(player))
            seen.fighters.push_back(*fighter);
        for (const UserQuestDTO& quest : QuestBook(player).All())
            seen.quests[quest.StorageQuestId] = quest;
        const auto& unlocks = player.Get<AccountState>().Unlocks;
        seen.unlocks.insert(unlocks.begin(), unlocks.end());
    });
    // Strongest first. Much of the code relies on this order: front() is the best fighter, back()
    // the weakest, a search by weight class finds the strongest of the class, and Need takes the
    // position as a rank.
    std::ranges::sort(seen.fighters, std::ranges::greater(), &Fighter::SumSkills);
}

// The clock has to move before the world can catch up with it, and Look comes last, so that the
// snapshot holds the new time together with what happened meanwhile.
void FreePlayer::Pass(std::int32_t seconds) {
    DeviceClock::Advance(TimeSpan::FromSeconds(seconds));
    world.CatchUp();
    Look();
}

// Days count from 1: it is 1.0 at birth and 2.5 after 36 hours. The cast keeps the fraction that a
// whole division would drop.
double FreePlayer::Day() const {
    return 1 + static_cast<double>(seen.now - born) / day;
}

// The stamp is the day of the last snapshot, so a note written before a Look carries the older
// time.
void FreePlayer::Note(const std::string& line) {
    diary += Format("day {0:F1}: {1}\n", Day(), line);
}

// The first report is due when Day() reaches 7, the second at 14. A call writes the report of one
// week at most, so after a long absence the following days catch up one by one.
void FreePlayer::NoteIncome() {
    constexpr int week = 7;
    if (Day() < (weeks + 1) * week) return;
    ++weeks;
    // Takes the sums and leaves an empty record behind, so that no amount appears in two reports.
    Income income = std::exchange(ThisWeek(), {});
    for (const auto& [what, requests] : {std::pair("earned", &income.earned), {"spent", &income.spent}}) {
        // The amount stands first in the pair, so sorting in descending order lists the largest
        // flows first.
        std::vector<std::pair<std::int64_t, std::string>> sorted;
        for (const auto& [request, cash] : *requests)
            sorted.emplace_back(cash, request);
        std::ranges::sort(sorted, std::ranges::greater());
        std::string line = Format("cash {0} this week:", what);
        for (const auto& [cash, request] : sorted)
            line += Format(" {0} {1},", request, cash);
        Note(line);
    }
}

// Describes the last snapshot, not the present state of the world. A caller who has just changed
// something must Look first.
std::string FreePlayer::Summary() const {
    std::string text =
        Format("day {0:F1}: gym of tier {1}, {2} cash, {3} credits, {4} prestige, fighters:", Day(), HighestTier(),
               Has(CurrencyType::Cash), Has(CurrencyType::Credits), Has(CurrencyType::Prestige));
    for (const Fighter& fighter : seen.fighters)
        text += Format(" level {0} in division {1},", fighter.Level, fighter.Division);
    return text;
}

// Puts the notes written so far before a report on the current snapshot. The league results come
// from the static record and so belong to the player who was constructed last.
std::string FreePlayer::Diary() const {
    std::string text = diary + "\n" + Summary() + "\nopen tasks:";
    for (const auto& [quest, state] : seen.quests)
        if (const auto row = Storage::GetGrid<QuestGSI>()->Get(quest);
            row && IsTask(*row) && state.QuestStatus == QuestStatus::InProgress)
            text +=
                Format(" {0} {1} {2}/{3},", quest, Enumeration::Name(row->Action), state.Progress, row->ActionCount);
    text += "\nleague fights:";
    for (const auto& [division, results] : InLeague().divisions)
        text += Format("\ndivision {0}: {1}, won {2}%, with level {3:F1}", division, results.fights,
                       100 * results.wins / results.fights, 1.0 * results.levels / results.fights);
    text += "\nevents:";
    for (const auto& [instance, result] : events)
        text += "\n" + result;
    text += "\nowns:";
    for (const auto& [item, count] : seen.wallet)
        text += Format(" {0}_{1}", item, count);
    text += "\nrefused:";
    for (const auto& [refusal, count] : refusals)
        text += Format("\n{0} {1}", count, refusal);
    return text + "\n";
}

// Currencies lie in the wallet like items, with the enum's value as their id. One that the wallet
// doesn't list counts as 0.
std::int32_t FreePlayer::Has(CurrencyType currency) const {
    const auto item = seen.wallet.find(static_cast<std::int16_t>(currency));
    return item == seen.wallet.end() ? 0 : item->second;
}

// The first open task with this action in the order of quest ids, or null, which callers use as a
// condition. A task that is complete no longer counts, even before its chapter is claimed. The
// row's ActionValue and ActionCount tell callers how much is asked for.
FreePlayer::Task FreePlayer::Wanted(QuestAction action) const {
    for (const auto& [quest, state] : seen.quests)
        if (state.QuestStatus == QuestStatus::InProgress)
            if (auto row = Storage::GetGrid<QuestGSI>()->Get(quest); row && IsTask(*row) && row->Action == action)
                return row;
    return nullptr;
}

// Counts a chapter when its reward is collected, not when its tasks are done. Visit compares the
// number before and after CollectRewards to see whether a chapter has just ended.
int FreePlayer::ChaptersDone() const {
    return static_cast<int>(std::ranges::count_if(seen.quests, [](const auto& quest) {
        const auto row = Storage::GetGrid<QuestGSI>()->Get(quest.first);
        return row && row->Action == QuestAction::CompleteChapterX && quest.second.QuestStatus == QuestStatus::Rewarded;
    }));
}

// Looks at all gyms owned, not just the current one, so a gym counts as soon as it is bought.
// Without any gym the result is 0.
int FreePlayer::HighestTier() const {
    int highest = 0;
    for (const std::uint8_t gym : seen.gym.Owned)
        highest = std::max<int>(highest, Storage::GetGrid<GymTypeGSI>()->Get(gym)->Tier);
    return highest;
}

// The day

void FreePlayer::FinishFirstSteps() {
    // Collects the reward of the step that was just played. A refusal fails the test here, because
    // the later steps build on the earlier ones. LeaveFor refreshes the snapshot even when it
    // waits 0 seconds, and the steps below depend on that.
    const auto claim = [&](std::int16_t step) {
        EXPECT_TRUE(Do(Operations::CollectQuestRewardOp, {.StorageQuestId = step})) << "step " << step;
        LeaveFor(habits.leavesAfterLessons ? tolvex::day : 0);
    };
    Recruit();
    claim(1);
    // A copy of the id, because each claim calls Look, which replaces the list. Recruit must have
    // hired somebody before front() may be used.
    const std::int64_t fighter = seen.fighters.front().Id;
    Do(Operations::CampaignFightOp, {.FighterId = fighter});
    claim(6);
    Do(Operations::HireGymTrainerOp, {.StorageTrainerId = 2});
    claim(2);
    Do(Operations::BuyGymItemOp, {.StorageGymItemId = 1});
    claim(4);
    // Finds the machine bought above, because claim(4) has refreshed the snapshot since.
    PlaceItems();
    claim(7);
    // Needs the trainer hired above and the machine that now stands on the floor. Training starts
    // and is completed at once, without waiting for its time to pass.
    Do(Operations::StartTrainingOp, {.FighterId = fighter,
                                     .GymItemId = seen.gym.Items.front().Id,
                                     .StorageTrainerId = 2,
                                     .SkillId = static_cast<std::uint8_t>(AllSkillsEnum::Punches),
                                     .Multiplier = 1});
    Do(Operations::CompleteTrainingOp, {.FighterId = fighter});
    claim(3);
    Look();
    // Fights until step 8 is no longer in progress or a fight is refused. Look belongs in the
    // loop, since the condition reads the quest from the snapshot and would otherwise never
    // change.
    while (seen.quests.at(8).QuestStatus == QuestStatus::InProgress &&
           Do(Operations::CampaignFightOp, {.FighterId = fighter}))
        Look();
    claim(8);
    EXPECT_TRUE(Do(Operations::CompleteOnboardingOp, {}));
    Look();
}

// The game logs in again when the player is back.
void FreePlayer::LeaveFor(std::int32_t seconds) {
    // With 0 seconds the player stays, so no login is sent and only the snapshot is refreshed.
    if (seconds > 0) {
        Pass(seconds);
        Do(Operations::LoginBatchOp, {});
        Do(Operations::GetGymstashOp, {});
    }
    Look();
}

// Waits for each hour of the habits in turn. The hours should be in ascending order: with 20
// before 8, a call would stretch into the next day. The first visit of a call does what is done
// once a day.
void FreePlayer::LiveADay() {
    bool isFirst = true;
    for (const int hour : habits.hours) {
        Pass(UntilVisitAt(hour));
        Visit(isFirst);
        isFirst = false;
        // The callback is optional. It runs after the whole visit, before time moves on to the
        // next one.
        if (onVisit) onVisit();
    }
}

std::int32_t FreePlayer::UntilVisitAt(int hour) const {
    // The result lies between one second and a whole day. Taking 1 off before the remainder and
    // adding it afterwards turns 0 into a day, so a visit that ends at its own hour waits for
    // tomorrow. At 20:00 with hour 8: (28800 - 72000 - 1 + 86400) % 86400 + 1 = 43200 seconds,
    // twelve hours.
    std::int32_t wait = (hour * tolvex::hour - seen.now % tolvex::day - 1 + tolvex::day) % tolvex::day + 1;
    // Adds whole days, so the hour stays the same. A visit that would fall on a Wednesday, weekday
    // 2, moves three days on to Saturday, weekday 5.
    while (habits.comesAtWeekends && WeekdayOf(seen.now + wait) < saturday)
        wait += tolvex::day;
    return wait;
}

// The shortest wait over all hours, whatever their order. The habits must name at least one hour,
// because the minimum of an empty range is undefined.
std::int32_t FreePlayer::UntilNextVisit() const {
    return std::ranges::min(habits.hours | std::views::transform([this](int hour) { return UntilVisitAt(hour); }));
}

// The order of the steps matters. Income and rewards come before ImproveGym, so their cash can be
// spent in the same visit, and the gym changes before the training loop uses its machines. The
// last Train comes near the end, because it starts what runs while the player is away.
void FreePlayer::Visit(bool isFirstOfDay) {
    // Holds the fighters for whom StartTraining found nothing to start. They deserve a new try,
    // because time has passed since the last visit.
    tired.clear();
    if (isFirstOfDay) {
        // Both belong to a day: refills limits the stamina bought in Refresh, and openedChests
        // keeps OpenChests from asking for the same chest again on a later visit.
        refills = 0;
        openedChests.clear();
        NoteIncome();
        TakeGifts();
    }
    CollectIncome();
    CollectRewards();
    DoSmallTasks();
    FinishTrainings(); // a machine in use can't be upgraded
    ResetSkills();
    ImproveGym();
    Recruit();
    JoinTeam();
    const std::int32_t end = seen.now + lengthOfVisit;
    FightCampaign();
    FightOthers();
    while (seen.now < end) {
        // Takes fighters off the tired list, so it has to run before Train, which passes over
        // those who are still on it. In the first round the list is empty and nothing is spent.
        Refresh();
        Train(false);
        // Trainings of beginners take seconds, later ones hours.
        std::int32_t next = end;
        // Waits for the next training to end, but at least two minutes if the visit lasts that
        // long. One that ends in 30 seconds is collected after two minutes, one that ends in three
        // hours lets the visit run to its end. The lower bound also keeps the wait positive when a
        // training is already over.
        for (const TrainingDTO& training : seen.trainings)
            next = std::min(next, std::max(training.FinishesAt, seen.now + 2 * minute));
        Pass(next - seen.now);
    }
    ChooseTalents();
    TrainMinds();
    BuyPerks();
    PlayCards();
    FightForStory();
    OpenChests();
    OpenEventChests();
    // Taken before the rewards are claimed, so that a difference afterwards means that a chapter
    // was closed just now.
    const int chapters = ChaptersDone();
    CollectRewards();
    if (habits.throwsAllAway && ChaptersDone() > chapters) ThrowAllAway();
    // The argument says that the player is leaving, so even short trainings are repeated to fill
    // the time until the next visit.
    Train(true);
    JoinTournaments();
    if (habits.leavesCompetitions) LeaveCompetitions();
}

void FreePlayer::TakeGifts() {
    Do(Operations::LoginBatchOp, {});
    // Each attempt gets its own transaction id, also one that is refused, because gifts rises
    // every time. For player 7 with gifts at 4, the next id is FreeProduct_7_5.
    for (const auto& [product, row] : Storage::GetGrid<IapGSI>()->Values())
        if (row->IsFree())
            Do(Operations::BankPurchaseOp,
               {.TransactionID = Format("FreeProduct_{0}_{1}", id, ++gifts), .IapId = product});
    // Watch comes first. The impression is registered only when it reports success, so an ad that
    // can't be watched now costs no refusal.
    for (const VideoAd placement : {VideoAd::DailyGift, VideoAd::GetCash_MainScreen, VideoAd::GetCredits_MainScreen})
        if (Watch(world, id, placement))
            Do(Operations::RegisterAdImpressionOp, {.StorageAdId = static_cast<std::int16_t>(placement)});
    if (IsUnlocked(Unlocks::ProfessionalLeague)) {
        for (const Fighter& fighter : seen.fighters)
            Do(Operations::GetArenaSeasonMatchupsOp, {.FighterId = fighter.Id});
        Do(Operations::CollectDailyRankingRewardOp, {});
    }
    Look();
}

void FreePlayer::CollectIncome() {
    GetGymstashResponse stash;
    Do(Operations::GetGymstashOp, {}, &stash);
    // Amounts can be fractions. Nothing is collected until at least one currency has reached a
    // whole unit. If the stash request was refused, the list is empty and nothing is collected
    // either.
    if (std::ranges::any_of(stash.Stash, [](const auto& amount) { return amount.second >= 1; }))
        Do(Operations::CollectGymstashOp, {});
    // Only items on the floor are asked for their prestige, those in the store room are left out.
    GymItemGenerateRequest prestige;
    for (const GymItemDTO& item : seen.gym.Items)
        if (IsPlaced(item)) prestige.GymItemsCollected.Emplace().push_back(item.Id);
    Do(Operations::GymItemGenerateOp, prestige);
    GetInboxResponse inbox;
    Do(Operations::GetInboxOp, {.Count = 50}, &inbox);
    // Letters that are already collected or carry no rewards are passed over, so they don't add to
    // the refusals.
    for (const auto& letter : inbox.Messages)
        if (!letter->Collected && !letter->Rewards.empty())
            Do(Operations::MarkInboxMessageCollectedOp, {.MessageId = letter->Id});
    Look();
}

// The newcomers' event opens its rewards day by day.
bool FreePlayer::IsOpen(const QuestGRSI& row) const {
    // The last character of Series is read as a digit. A series ending in 3 opens when Day()
    // reaches 4, three days after birth. Quests outside the event are open at once. Rows of the
    // event therefore need a Series that isn't empty and ends in a digit.
    return !QuestHelper::IsOfTrialEvent(row) || Day() >= 1 + row.Series.back() - '0';
}

// Goes over the quests again and again until a pass collects nothing. Tasks of the story aren't
// claimed one by one, the quest that closes their chapter is.
void FreePlayer::CollectRewards() {
    bool isNew = true; // a reward may begin quests that are already done
    while (isNew) {
        isNew = false;
        for (const auto& [quest, state] : std::map(seen.quests)) {
            const auto row = Storage::GetGrid<QuestGSI>()->Get(quest);
            if (!row || IsTask(*row) || state.QuestStatus != QuestStatus::Complete || !IsOpen(*row)) continue;
            // A refused claim leaves isNew alone, so a quest that can't be collected doesn't keep
            // the outer loop running for ever.
            if (!Do(Operations::CollectQuestRewardOp, {.StorageQuestId = quest})) continue;
            isNew = true;
            if (row->Action != QuestAction::CompleteChapterX) continue;
            std::string days;
            // Gives the days in the same count as Day: a task completed 12 hours after birth
            // prints as 1.5. Each task of the chapter must be in the snapshot, since at() throws
            // for an unknown one.
            for (const std::int16_t task : row->QuestIds)
                days += Format(" {0} {1:F1},", Enumeration::Name(Storage::GetGrid<QuestGSI>()->Get(task)->Action),
                               1 + static_cast<double>(seen.quests.at(task).CompletedAt - born) / tolvex::day);
            Note(Format("chapter {0} is over. Its tasks were done on the days:{1}", row->ActionValue, days));
        }
        Look();
    }
}

void FreePlayer::OpenChests() {
    // The conditions run from cheap to dear, and the request comes last. A chest that was refused
    // isn't remembered, so a later visit tries it again.
    for (const auto& [chest, row] : Storage::GetGrid<DailyQuestRewardsGSI>()->Values())
        if (Has(CurrencyType::DailyObjectivePoints) >= row->Points && !openedChests.contains(chest) &&
            Do(Operations::CollectDailyMilestoneRewardOp, {.MilestoneId = static_cast<std::int16_t>(chest)}))
            openedChests.insert(chest);
    // Here the server itself names the milestones that are available, so the player keeps no
    // record of those already opened.
    CampaignProgressResponse campaign;
    if (Do(Operations::CampaignProgressOp, {}, &campaign))
        for (const auto& [weightClass, milestones] : campaign.AvailableWeightClassMilestones)
            for (const std::uint8_t milestone : milestones)
                Do(Operations::CollectCampaignMilestoneRewardOp,
                   {.MilestoneId = milestone, .Weightclass = weightClass});
    Look();
}

// Opens what the events' scores have earned, and remembers the scores for the diary.
void FreePlayer::OpenEventChests() {
    GetGameEventStatusResponse status;
    if (!IsUnlocked(Unlocks::GameEvents) || !Do(Operations::GetGameEventStatusOp, {}, &status)) return;
    for (const auto& event : status.Instances) {
        // opened starts with the chests claimed earlier and rises with each claim below, while
        // chests counts all that this event and partition offer. Together they give the diary its
        // "4 of 6 chests".
        std::size_t chests = 0, opened = event->ClaimedMilestones.size();
        for (const auto& [milestone, row] : Storage::GetGrid<GameEventMilestoneRewardGSI>()->Values()) {
            // A row with an empty partition fits every partition of its event, any other row only
            // the one it names.
            if (row->EventId != event->GameEventId ||
                (!row->EventPartition.empty() && row->EventPartition != std::string(event->EventPartition)))
                continue;
            ++chests;
            if (event->Score >= row->Requirement && std::ranges::count(event->ClaimedMilestones, milestone) == 0 &&
                Do(Operations::ClaimGameEventMilestoneOp, {.EventInstanceId = event->Id, .Milestone = milestone}))
                ++opened;
        }
        // Stored by instance, so a later visit replaces the line with the newer score. An event in
        // which the player has no points leaves no line.
        if (event->Score > 0)
            events[event->Id] = Format("day {0:F1}: {1} {2} with {3} points, {4} of {5} chests", Day(),
                                       Storage::GetGrid<GameEventGSI>()->Get(event->GameEventId)->LocKey,
                                       std::string(event->EventPartition), event->Score, opened, chests);
    }
    Look();
}

void FreePlayer::DoSmallTasks() {
    // A reference into the snapshot. It stays valid because nothing calls Look before the end of
    // the method. At least one fighter is needed here.
    const Fighter& first = seen.fighters.front();
    // Sends the fighter's own looks and names back, so the task is attempted without changing the
    // fighter.
    if (Wanted(QuestAction::DressFighter))
        Do(Operations::UpdateFighterCustomizationOp, {.FighterId = first.Id,
                                                      .SkinType = first.Info->SkinType,
                                                      .Gender = first.Info->Gender,
                                                      .FirstName = first.Info->FirstName,
                                                      .LastName = first.Info->LastName,
                                                      .Weight = first.Info->Weight,
                                                      .AssetIds = first.Info->AssetIds,
                                                      .Colors = first.Info->AssetColors,
                                                      .NationalityId = first.Info->NatonalityId,
                                                      .CityId = first.Info->CityId});
    if (Wanted(QuestAction::ChangeName))
        Do(Operations::UpdateUserInfoOp, UpdateUserInfoRequest::For("Anna Lane", "Lane Gym"));
    if (Wanted(QuestAction::VisitTrialEvent)) Do(Operations::VisitTrialEventOp, {});
    if (Wanted(QuestAction::ReplenishFighterStaminaXTimes))
        Do(Operations::UseItemsOp,
           {.ItemId = static_cast<std::int16_t>(CurrencyType::Stamina), .Count = 1, .Target = seen.fighters.back().Id});
    Look();
}

// The gym

void FreePlayer::ImproveGym() {
    constexpr std::size_t fewest = 4; // trainers and items
    // Fighters soon learn nothing more on machines that are much older than the gym.
    const bool isPoor =
        std::min(seen.gym.Trainers.size(), seen.gym.Items.size()) < fewest ||
        std::ranges::any_of(
            seen.gym.Items,
            [&](const GymItemDTO& item) {
                // Twice the machine's tier must reach the gym's. In a gym of tier 5 a machine of
                // tier 2 is too old, since 4 < 5, while one of tier 3 is still good enough.
                return IsPlaced(item) && !RowOf(item)->IsDecoration && 2 * RowOf(item)->Tier < HighestTier();
            });
    // BuyNextGym stands first, so it is tried on every visit. After a move, or with a poorly
    // equipped gym, nothing is set aside and the cash goes into equipment. isPoor was judged
    // before the move.
    const std::int32_t saved = BuyNextGym() || isPoor ? 0 : SavedForNextGym();
    // Tasks come before the next gym.
    const bool needsTrainers = Wanted(QuestAction::HaveXTXTrainers) != nullptr;
    const bool needsPrestige = Wanted(QuestAction::HaveXPrestigeGeneration) != nullptr;
    // Prestige comes from upgrades as well as from decorations, so a task about prestige frees the
    // savings for both.
    const bool needsUpgrades = needsPrestige || Wanted(QuestAction::HaveXTXEquipment);
    // saved is the cash that a step must leave untouched, or 0 while a task asks for just that
    // step. All steps draw on the same wallet, so the earlier ones have the first claim: trainers,
    // machines, upgrades, then decorations.
    HireTrainers(needsTrainers ? 0 : saved);
    BuyMachines(Wanted(QuestAction::HaveXEquipment) ? 0 : saved);
    BuyFasterMachines();
    UpgradeItems(needsUpgrades ? 0 : saved);
    Decorate(needsPrestige ? 0 : saved);
    ChooseIncome();
}

// True if no gym type lies one tier above the highest one owned. This takes the tiers to follow
// each other without gaps.
bool FreePlayer::HasLastTier() const {
    return !Storage::GetGrid<GymTypeGSI>()->First(&GymTypeGRSI::Tier, static_cast<std::uint8_t>(HighestTier() + 1));
}

// The cheapest gym of the next tier or, at the last one, the next larger gym. Null if there is nothing to gain.
RowPointer<GymTypeGRSI> FreePlayer::NextGym() const {
    const auto table = Storage::GetGrid<GymTypeGSI>();
    const int highest = HighestTier();
    const bool isLastTier = HasLastTier();
    const auto current = table->Get(seen.gym.Current);
    RowPointer<GymTypeGRSI> cheapest;
    for (const auto& [gym, row] : table->Values()) {
        // Below the last tier any gym of the next one will do. At the last tier floor space
        // decides, compared with the gym in use and not with those owned, so a larger gym that is
        // paid for but still empty remains the answer. IsMoving recognises that case.
        const bool isBetter = isLastTier ? row->SpaceLimit > current->SpaceLimit : row->Tier == highest + 1;
        // Only gyms with a price in cash pass. BuyNextGym and SavedForNextGym rely on this, as
        // they use the result of CashOf without a test.
        if (isBetter && GymGRSIExt::IsSold(gym) && CashOf(row->Price) &&
            (!cheapest || *CashOf(row->Price) < *CashOf(cheapest->Price)))
            cheapest = table->Get(gym);
    }
    return cheapest;
}

// A move within the last tier must wait until all upgrades and trainings are over.
bool FreePlayer::IsMoving() const {
    const auto next = NextGym();
    // True when the next gym is already bought and only the move is left. UpgradeItems and Train
    // then start nothing new, so that running work can come to its end.
    return next && std::ranges::count(seen.gym.Owned, next->InnerKey()) != 0;
}

bool FreePlayer::BuyNextGym() {
    const auto next = NextGym();
    if (!next) return false;
    const auto gym = static_cast<std::uint8_t>(next->InnerKey());
    // For a gym that is already owned, the purchase is skipped and only the move is tried.
    // Otherwise prestige and cash are checked first, so a player who can't afford it sends no
    // request.
    if (!IsMoving() &&
        (Has(CurrencyType::Prestige) < next->GymTierGRSI()->RequiredPrestigeToUnlock ||
         Has(CurrencyType::Cash) < *CashOf(next->Price) || !Do(Operations::BuyGymOp, {.StorageGymTypeId = gym})))
        return false;
    // The purchase may have gone through although the move is refused, so the wallet and the list
    // of owned gyms are read again before giving up.
    if (!Do(Operations::ChangeGymOp, {.StorageGymTypeId = gym})) {
        LookAtGym();
        return false;
    }
    LookAtGym();
    Note(Format("moved into {0} of tier {1}", next->LocKey, next->Tier));
    // Whatever has no position after the move gets a place on the new floor.
    PlaceItems();
    return true;
}

// The nearer the next gym is, the more of its price the player keeps.
std::int32_t FreePlayer::SavedForNextGym() const {
    constexpr double far = 0.7;
    const auto next = NextGym();
    // Nothing is saved for a larger gym of the same tier.
    if (!next || next->Tier == HighestTier()) return 0;
    // Up to 70 percent of the required prestige nothing is kept, from 100 percent the whole price.
    // With 850 of 1000 points, done is 0.85 and (0.85 - 0.7) / 0.3 gives about half of the price.
    const double done =
        static_cast<double>(Has(CurrencyType::Prestige)) / next->GymTierGRSI()->RequiredPrestigeToUnlock;
    return static_cast<std::int32_t>(*CashOf(next->Price) * std::clamp((done - far) / (1 - far), 0.0, 1.0));
}

// When the player has the last gym and enough cash, the gym earns what cards and mental training need.
void FreePlayer::ChooseIncome() {
    constexpr double little = 0.1;
    const bool needsCash = NextGym() || Has(CurrencyType::Cash) < enoughCash;
    SetGymstashPriorityRequest income;
    // Each currency gets an entry of 0 first, so the request names them all and not just those
    // chosen below.
    for (const CurrencyType currency : GymHelper::CalculationStashCurrencyTypes)
        income.ItemPriority[static_cast<std::int32_t>(currency)] = 0;
    income.ItemPriority[static_cast<std::int32_t>(CurrencyType::Cash)] = needsCash ? 1 : little;
    // Together with the 0.1 left for cash these shares add up to 1, just as cash alone does in the
    // other case. Whoever changes one should adjust the others.
    if (!needsCash)
        for (const auto& [currency, share] : {std::pair(CurrencyType::QiPoints, 0.3),
                                              {CurrencyType::CommonDisciplinePoints, 0.1},
                                              {CurrencyType::EpicDisciplinePoints, 0.2},
                                              {CurrencyType::LegendaryDisciplinePoints, 0.3}})
            income.ItemPriority[static_cast<std::int32_t>(currency)] = share;
    Do(Operations::SetGymstashPriorityOp, income);
}

void FreePlayer::HireTrainers(std::int32_t saved) {
    for (const auto& [trainer, row] : Storage::GetGrid<TrainerGSI>()->Values()) {
        const auto cash = CashOf(row->Price);
        const bool isHired = std::ranges::count(seen.gym.Trainers, trainer, &GymTrainerDTO::StorageTrainerId) != 0;
        // Takes trainers of the gym's own tier only, in the order of the table and not by price.
        // The cash is compared first, so that trainers who are too expensive cause no refusals,
        // and it is read again after each one hired.
        if (row->Tier != HighestTier() || isHired || !cash || Has(CurrencyType::Cash) - saved < *cash) continue;
        Do(Operations::HireGymTrainerOp, {.StorageTrainerId = trainer});
        LookAtGym();
    }
}

// True only if the item was bought and the store room is empty afterwards. False can therefore
// also mean that the purchase succeeded but the floor is full. Callers take it as a sign to stop
// buying. saved must still be in the wallet after the price is paid.
bool FreePlayer::Buy(std::int16_t item, std::int32_t saved) {
    const auto cash = CashOf(Storage::GetGrid<ItemGSI>()->Get(item)->Price);
    if (!cash || Has(CurrencyType::Cash) - saved < *cash || !Do(Operations::BuyGymItemOp, {.StorageGymItemId = item}))
        return false;
    LookAtGym();
    return PlaceItems();
}

// One machine for each skill, the small ones first.
void FreePlayer::BuyMachines(std::int32_t saved) {
    constexpr std::array<std::int16_t, 13> machines{2, 5, 3, 11, 4, 15, 13, 7, 6, 9, 12, 8, 10};
    for (const std::int16_t machine : machines) {
        const auto row = Storage::GetGrid<ItemGSI>()->Get(machine);
        // Compares names and not ids, because the rows of one machine's different tiers share a
        // name.
        const bool isOwned =
            std::ranges::any_of(seen.gym.Items, [&](const GymItemDTO& item) { return RowOf(item)->Name == row->Name; });
        // Stops at the first machine that can't be bought or placed, so later ones don't use up
        // the cash or the floor that it is waiting for.
        if (!isOwned && !Buy(machine, saved)) break;
    }
}

// Their first tier costs credits. They take the place of decorations.
void FreePlayer::BuyFasterMachines() {
    for (const char* const name : fasterMachines) {
        const auto machine = Storage::GetGrid<ItemGSI>()->First(&ItemGRSI::Name, std::string(name))->InnerKey();
        const bool isOwned =
            std::ranges::any_of(seen.gym.Items, [&](const GymItemDTO& item) { return RowOf(item)->Name == name; });
        if (isOwned || Has(CurrencyType::Credits) < creditsForStamina ||
            !Do(Operations::BuyGymItemOp, {.StorageGymItemId = static_cast<std::int16_t>(machine)}))
            continue;
        LookAtGym();
        // Sells one decoration after another until everything in the store room fits, and gives up
        // when none is left or a sale is refused. The iterator isn't used after LookAtGym, which
        // replaces the items.
        while (!PlaceItems()) {
            const auto decoration = std::ranges::find_if(
                seen.gym.Items, [](const GymItemDTO& item) { return IsPlaced(item) && RowOf(item)->IsDecoration; });
            if (decoration == seen.gym.Items.end() || !Do(Operations::SellGymItemOp, {.GymItemId = decoration->Id}))
                break;
            LookAtGym();
        }
    }
}

// Decorations fill the floor, because everything that stands there earns prestige.
void FreePlayer::Decorate(std::int32_t saved) {
    constexpr std::array<std::int16_t, 10> decorations{54, 57, 50, 35, 55, 41, 33, 43, 60, 39};
    constexpr std::int32_t pocketMoney = 1500;
    // While the task is open, neither the savings nor the pocket money are held back.
    const bool isTask = Wanted(QuestAction::HaveXGymDecorations) != nullptr;
    // The number of items owned picks the next decoration, which gives variety without chance:
    // with 23 items it is entry 3, id 35, and with 24 items entry 4, id 55. The first purchase
    // that fails ends the loop, and 40 is just an upper bound.
    for (int i = 0; i < 40; ++i)
        if (!Buy(decorations[seen.gym.Items.size() % decorations.size()], isTask ? 0 : saved + pocketMoney)) break;
}

// Only one item can be upgraded at a time, but spare credits skip the wait.
void FreePlayer::UpgradeItems(std::int32_t saved) {
    constexpr std::int32_t spareCredits = 250;
    const Task task = Wanted(QuestAction::HaveXTXEquipment);
    const auto table = Storage::GetGrid<ItemGSI>();
    const bool isSaving = !HasLastTier();
    // Each turn finishes a running upgrade and then starts the next one. The bound limits how many
    // a single visit can rush through.
    for (int i = 0; i < 12; ++i) {
        const auto running =
            std::ranges::find_if(seen.gym.Items, [](const auto& item) { return item.ReadyDate.has_value(); });
        if (running != seen.gym.Items.end()) {
            // An upgrade whose time is over is finished whatever the credits are. One that still
            // runs ends the method unless 250 credits are there. The test is repeated in each
            // turn, so rushing stops when the credits fall below that.
            if (*running->ReadyDate > seen.now && Has(CurrencyType::Credits) < spareCredits) return;
            if (!Do(Operations::FinishUpgradeGymItemOp, {.GymItemId = running->Id})) return;
            LookAtGym();
        }
        // Comes after the running upgrade was finished, since an open one would hold up the move.
        if (IsMoving()) return;
        std::int64_t best = 0;
        double bestValue = 0;
        for (const GymItemDTO& item : seen.gym.Items) {
            const auto row = RowOf(item);
            const auto next = table->GetNextUpgradeItem(*row);
            // Passes over items that have no next level, have reached the gym's tier, lie in the
            // store room or are in use by a training.
            if (!next || row->Tier >= HighestTier() || !IsPlaced(item) ||
                std::ranges::count(seen.trainings, item.Id, &TrainingDTO::GymItemId))
                continue;
            const auto cash = CashOf(next->Price);
            const bool isLuxury = std::ranges::count(fasterMachines, row->Name) > 0 && isSaving;
            // Until the last tier is reached, a faster machine may cost at most half of the free
            // cash: an upgrade for 10,000 needs 20,000 beyond the savings.
            if (!cash || Has(CurrencyType::Cash) - saved < *cash * (isLuxury ? 2 : 1)) continue;
            // Only the time of an upgrade matters when its price is small change.
            constexpr std::int32_t smallChange = 30;
            // With 300,000 cash the divisor is at least 10,000, so all cheaper upgrades are
            // compared by the prestige they add and not by their price.
            const double price = std::max(*cash, Has(CurrencyType::Cash) / smallChange);
            double value = (next->GeneratePrestige - row->GeneratePrestige) / price;
            // Puts machines ahead of decorations, and old ones ahead of newer ones. In a gym of
            // tier 5, a machine of tier 3 gains 1 + 5 - 3 = 3 and one of tier 4 gains 2.
            if (!row->IsDecoration) value += 1 + HighestTier() - row->Tier;
            if (!row->IsDecoration && task && row->Tier < task->ActionValue) value += 10 + row->Tier; // the nearest one
            // bestValue starts at 0, so an upgrade without any gain is never chosen. best then
            // stays 0, which ends the method below.
            if (value > bestValue) std::tie(best, bestValue) = std::pair(item.Id, value);
        }
        if (best == 0 || !Do(Operations::UpgradeGymItemOp, {.GymItemId = best})) return;
        LookAtGym();
    }
}

// Places what is in the store room, machines first. False if something stays there.
bool FreePlayer::PlaceItems() {
    GymFloor floor;
    // The search works on this copy of the floor. The server hears of all positions together in
    // one request at the end.
    world.Transact([&](Transaction& tx) { floor = Gyms::FloorOf(tx.PlayerOf(id)); });
    std::vector<GymItemDTO> stored;
    std::ranges::copy_if(seen.gym.Items, std::back_inserter(stored), [](const auto& item) { return !IsPlaced(item); });
    // false sorts before true, which puts machines in front. The stable sort keeps the order of
    // the gym within both groups.
    std::ranges::stable_sort(stored, {}, [](const GymItemDTO& item) { return RowOf(item)->IsDecoration; });
    // Goes through the floor row by row, first unturned and then turned once, and takes the first
    // spot that fits. The quick look at the corner cell spares most checks of the whole area. The
    // lambda sees the floor by reference, including what was placed before.
    const auto find = [&](const GymItemDTO& item) -> std::optional<GymSpot> {
        for (int turns = 0; turns < 2; ++turns)
            for (int y = 0; y < floor.GridSize().y; ++y)
                for (int x = 0; x < floor.GridSize().x; ++x)
                    if (floor.CellAt({x, y}) == GymGridCellType::freeGymItem &&
                        floor.IsValidPosition(Process::Get<Floors>().AreaOf(item.StorageItemId, {{x, y}, turns})))
                        return GymSpot{{x, y}, turns};
        return std::nullopt;
    };
    PutGymItemRequest request;
    bool isAll = true;
    for (const GymItemDTO& item : stored) {
        const auto spot = find(item);
        // An item without a spot doesn't end the loop, because smaller ones after it may still
        // fit. The result stays false from then on.
        isAll = isAll && spot;
        if (!spot) continue;
        // Marks the cells on the copy, otherwise the next item would be offered the same spot.
        floor.PlaceOnGrid(Process::Get<Floors>().AreaOf(item.StorageItemId, *spot), item.Id);
        request.Items.push_back({.GymItemId = item.Id,
                                 .PositionX = static_cast<std::uint8_t>(spot->corner.x),
                                 .PositionY = static_cast<std::uint8_t>(spot->corner.y),
                                 .Rotation = static_cast<std::uint8_t>(spot->turns),
                                 .HasEntranceConnection = true});
    }
    if (!request.Items.empty()) {
        // The spots were checked against the server's own floor rules, so a refusal means that the
        // two disagree, and the test should fail.
        EXPECT_TRUE(Do(Operations::PutGymItemOp, request));
        LookAtGym();
    }
    return isAll;
}

// Sells everything, and wastes the money.
void FreePlayer::ThrowAllAway() {
    // Collects what is over and refreshes the snapshot. Trainings that still run are cancelled
    // below, before their fighter is removed.
    FinishTrainings();
    for (const Fighter& fighter : seen.fighters) {
        Do(Operations::CancelTrainingOp, {.FighterId = fighter.Id});
        Do(Operations::FighterRemoveOp, FighterRemoveRequest::For(fighter.Id));
    }
    for (const GymTrainerDTO& trainer : seen.gym.Trainers)
        Do(Operations::RemoveGymTrainerOp, {.StorageTrainerId = trainer.StorageTrainerId});
    // Reads the gym before selling, because items may just have been bought without a refresh, and
    // again afterwards, so that the wallet shows the proceeds.
    const auto sellAll = [&] {
        LookAtGym();
        for (const GymItemDTO& item : std::vector(seen.gym.Items))
            Do(Operations::SellGymItemOp, {.GymItemId = item.Id});
        LookAtGym();
    };
    sellAll();
    // Buys one of everything in the shop and sells it all, round after round, until a round buys
    // nothing. The request stands to the left of ||, so each item is tried even after one was
    // bought.
    for (bool hasBought = true; hasBought; sellAll()) {
        hasBought = false;
        for (const auto& [item, row] : Storage::GetGrid<ItemGSI>()->Values())
            if (row->DisplayInShop) hasBought = Do(Operations::BuyGymItemOp, {.StorageGymItemId = item}) || hasBought;
    }
    Look();
    Note(Format("threw all away and has {0} cash, {1} items, {2} fighters", Has(CurrencyType::Cash),
                seen.gym.Items.size(), seen.fighters.size()));
    // Much of a visit reads seen.fighters.front(), so a new fighter is sought at once. It works
    // because Look has run since the removals.
    Recruit();
}

// The fighters

void FreePlayer::Recruit() {
    const auto gym = Storage::GetGrid<GymTypeGSI>()->Get(seen.gym.Current);
    if (std::ssize(seen.fighters) >= gym->GymTierGRSI()->MaxRoster) return;
    RefreshRecruitsResponse recruits;
    Do(Operations::RefreshRecruitsOp, {}, &recruits);
    std::vector<Record<RecruitableFighterDTO>> wanted;
    std::ranges::copy_if(recruits.Fighters, std::back_inserter(wanted), [&](const auto& one) { return Likes(*one); });
    // Those the player likes come first. If fighters are needed, everybody is added behind them as
    // a second choice, so habits can't leave an open task undone. A recruit who stands in the list
    // twice is just tried again.
    if (NeedsFighters()) wanted.insert(wanted.end(), recruits.Fighters.begin(), recruits.Fighters.end());
    for (const auto& one : wanted) {
        const auto weightClass = WeightClassGSIExt::GetWeightClassId(*Storage::GetGrid<WeightClassGSI>(), one->Weight);
        // Another fighter of the same class only makes sense when the others need little time.
        constexpr int strong = 15;
        // A fighter below level 15 blocks the whole weight class, for needed recruits too. The
        // fighters in one class would otherwise compete for the same training time.
        if (std::ranges::any_of(seen.fighters, [&](const Fighter& fighter) {
                return fighter.WeightClass == weightClass && fighter.Level < strong;
            }))
            continue;
        const auto styles = Storage::GetGrid<CustomRecruitSkillsPresetsGSI>();
        constexpr std::size_t grapplingStyles = 2; // the first ones
        const std::size_t choice = habits.recruits == Recruits::Grapplers ? grapplingStyles : styles->Keys().size();
        // Age and the size of the roster vary the style without a random number, so runs can be
        // repeated. Keys start at 1: for a grappler of age 23 with 2 fighters in the gym, 1 + 25 %
        // 2 gives style 2.
        const auto style = static_cast<std::uint8_t>(1 + (one->Age + seen.fighters.size()) % choice);
        if (!Do(Operations::RecruitFighterOp, {.Id = one->Id,
                                               .CityId = one->CityId,
                                               .FirstName = one->FirstName,
                                               .LastName = one->LastName,
                                               .CustomisationAssetIds = one->CustomisationAssetIds,
                                               .CustomAssetColors = one->CustomAssetColors,
                                               .Skills = styles->Get(style)->SkillIdValue,
                                               .FighterBackgroundId = style}))
            continue;
        // One recruit for each call. The refreshed list counts for the next one.
        Look();
        return;
    }
}

// True while the player has fewer fighters than an open task asks for.
bool FreePlayer::NeedsFighters() const {
    // An empty roster is a need even without a task, because many steps of a visit use the first
    // fighter.
    if (seen.fighters.empty() || Wanted(QuestAction::RecruitFighter)) return true;
    for (const QuestAction action :
         {QuestAction::HaveXPointsInAllBaseStatsOnXFighters, QuestAction::TrainFightersLevel12})
        if (const Task task = Wanted(action); task && std::ssize(seen.fighters) < task->ActionCount) return true;
    return false;
}

bool FreePlayer::Likes(const RecruitableFighterDTO& recruit) const {
    const auto classes = Storage::GetGrid<WeightClassGSI>();
    switch (habits.recruits) {
    case Recruits::Women:
        return recruit.Gender == static_cast<std::uint8_t>(GenderType::Female);
    case Recruits::Heavyweights:
        // Takes the highest key of the table to be the heaviest class.
        return WeightClassGSIExt::GetWeightClassId(*classes, recruit.Weight) == std::ranges::max(classes->Keys());
    case Recruits::Nobody:
        // Such a player still hires when NeedsFighters is true, since Recruit then adds everybody.
        return false;
    default:
        // Also covers those who prefer grapplers: their habit decides the style in Recruit, not
        // the person.
        return true;
    }
}

// How much a fighter lacks in a skill, and how cheap it is to train.
double FreePlayer::Need(const Fighter& fighter, std::uint8_t skill) const {
    constexpr int skills = 14;
    constexpr double presetPoints = 40;
    const double points = fighter.Skills.Contains(skill) ? fighter.Skills.At(skill) : 0;
    // At least 1, so a training without cost doesn't divide by zero and the share for cheapness is
    // never above 2.
    const double strength = std::max(Storage::GetGrid<TrainingCostGSI>()->GetCost(static_cast<int>(points), {}), 1);
    const auto baseStats = SkillGSIExt::BaseSkills(*Storage::GetGrid<SkillGSI>());
    // The place by strength, 0 for the best. It is looked up by id, because Trainees may hand out
    // the fighters in another order.
    const auto rank = std::ranges::find(seen.fighters, fighter.Id, &Fighter::Id) - seen.fighters.begin();
    double target = 0;
    double task = 0;
    if (std::ranges::count(baseStats, skill)) {
        // The goal grows faster than the level but never passes the cap. At level 5 it is 30 +
        // 27.5 = 57.5 points.
        target = std::min(6.0 * fighter.Level + 1.1 * fighter.Level * fighter.Level,
                          1.0 * FighterSkillHelper::GetBaseStatCap(fighter.Level));
        const Task wanted = Wanted(QuestAction::HaveXPointsInAllBaseStatsOnXFighters);
        // Helps only as many of the best fighters as the task asks for, and only below the points
        // it wants. The bonus adds 0.7 * 2 = 1.4, twice what a wholly untrained skill gets for its
        // lack of points.
        if (wanted && rank < wanted->ActionCount && points < wanted->ActionValue) task = 2;
    } else {
        const auto style = Storage::GetGrid<CustomRecruitSkillsPresetsGSI>()->Get(
            static_cast<std::uint8_t>(fighter.FighterBackgroundId));
        const std::int32_t* own = style ? style->SkillIdValue.Find(skill) : nullptr;
        // Half of the goal is spread evenly over the skills, half follows the fighter's
        // background, and 1.1 aims a little above the present sum. With a sum of 280, a skill with
        // 20 of the 40 preset points aims at 88, one without any at 11.
        target = (0.5 / skills + 0.5 * (own ? *own : 0) / presetPoints) * fighter.SumSkills * 1.1;
        // Finds a move that is just out of reach: at 20 points, one that requires more than 20 and
        // less than 55.
        const auto teaches = [&](const MoveGRSI& move) {
            return move.Executable && move.AttackSkillId == skill && move.SkillRequirement > points &&
                   move.SkillRequirement < points + 35;
        };
        if (Wanted(QuestAction::UnlockXMoves) && rank < 3 && Storage::GetGrid<MoveGSI>()->First(teaches)) task = 1.5;
    }
    // With 20 of 50 points, no task and a cost of 4, the result is 0.7 * 0.6 + 0.5 = 0.92. Beyond
    // the target the first part turns negative and pushes the skill back. The lower bound of 5
    // avoids dividing by a tiny target.
    return 0.7 * (1 - points / std::max(target, 5.0) + task) + 2 / strength;
}

void FreePlayer::FinishTrainings() {
    bool isOver = false;
    for (const TrainingDTO& training : seen.trainings)
        if (training.FinishesAt <= seen.now)
            isOver = Do(Operations::FinishTrainingOp, {.FighterId = training.FighterId}) || isOver;
    if (isOver) Look();
}

// Hands the points out to as few skills as possible. The others are cheap to train then.
void FreePlayer::ResetSkills() {
    if (!habits.resetsSkills) return;
    std::vector<std::int16_t> items;
    for (const GymItemDTO& item : seen.gym.Items)
        items.push_back(item.StorageItemId);
    for (const Fighter& fighter : std::vector(seen.fighters)) {
        // Uses the reset only while its free period lasts. A fighter without a date counts as
        // expired and is passed over.
        if (fighter.FreeFighterResetExpireDate.value_or(0) <= seen.now ||
            !Do(Operations::ResetFighterSkillsOp, {.FighterId = fighter.Id}))
            continue;
        DistributeSkillPointsRequest request{.FighterId = fighter.Id};
        // fighter still holds the values from before the reset, so summing them gives the points
        // that came back. Those that were never assigned are added below.
        std::int32_t left = 0;
        std::vector<std::pair<std::int32_t, std::uint8_t>> skills; // the best first
        for (const std::uint8_t skill : SkillGSIExt::ResettableSkills(*Storage::GetGrid<SkillGSI>())) {
            left += fighter.Skills.At(skill);
            // Negative points make the ascending sort put the highest skill first.
            skills.emplace_back(-fighter.Skills.At(skill), skill);
        }
        left += fighter.UnassignedFighterSkillPoints.value_or(0);
        std::ranges::sort(skills);
        for (const auto& [points, skill] : skills) {
            // Fills a skill up to the lowest limit and passes the rest on. With 120 points and
            // limits of 50, the first three skills get 50, 50 and 20.
            const std::int32_t most = std::min({left, FighterSkillHelper::GetFightSkillCap(fighter.Level),
                                                TrainingHelper::EquipmentsCap(items, skill)});
            if (most > 0) request.SkillPoints[skill] = most;
            // A negative limit must not add points to what is left.
            left -= std::max(most, 0);
        }
        // The request respects the caps for level and equipment, so a refusal is treated as a
        // failure of the test.
        EXPECT_TRUE(Do(Operations::DistributeSkillPointsOp, request));
    }
    Look();
}

// The strongest first, but the story's last task about levels comes before everybody else's progress.
std::vector<Fighter> FreePlayer::Trainees() const {
    constexpr int wanted = 12;
    std::vector<Fighter> fighters = seen.fighters;
    // While the task is open, fighters below level 12 move to the front. The stable partition
    // keeps the order by strength within both groups.
    if (Wanted(QuestAction::TrainFightersLevel12))
        std::ranges::stable_partition(fighters, [](const Fighter& fighter) { return fighter.Level < wanted; });
    return fighters;
}

void FreePlayer::Train(bool leaves) {
    FinishTrainings();
    // Trainings that are over have been collected above. Starting new ones would put off the move.
    if (IsMoving()) return;
    // Ids are positive, so the sign keeps machines and trainers apart in one set.
    std::set<std::int64_t> taken; // machines, and trainers as negative numbers
    for (const TrainingDTO& training : seen.trainings)
        taken.insert({training.GymItemId, -training.StorageTrainerId});
    // A fighter for whom nothing can be started becomes tired and isn't tried again until Refresh
    // helps or the next visit begins. taken grows along the way, so the fighters who come first
    // get the best equipment.
    for (const Fighter& fighter : Trainees())
        if (!tired.contains(fighter.Id) && !std::ranges::count(seen.trainings, fighter.Id, &TrainingDTO::FighterId) &&
            !StartTraining(fighter, leaves, taken))
            tired.insert(fighter.Id);
    Look();
}

// Trains what the fighter needs most, on the best machine and with the best trainer that are free.
bool FreePlayer::StartTraining(const Fighter& fighter, bool leaves, std::set<std::int64_t>& taken) {
    std::vector<std::pair<double, std::uint8_t>> wishes;
    for (const auto& [skill, points] : fighter.Skills) {
        const bool isBaseStat = std::ranges::count(SkillGSIExt::BaseSkills(*Storage::GetGrid<SkillGSI>()), skill) > 0;
        // Base stats need their unlock, while the other skills need room in the fighter's total.
        // The need is stored as a negative number, so that sorting puts the most urgent skill
        // first.
        if (isBaseStat ? IsUnlocked(Unlocks::BaseSkills)
                       : FighterSkillHelper::GetRoomForSkillPoints(fighter.SumSkills) > 0)
            wishes.emplace_back(-Need(fighter, skill), skill);
    }
    std::ranges::sort(wishes);
    int tried = 0;
    for (const auto& [need, skill] : wishes) {
        const std::int32_t points = fighter.Skills.At(skill);
        const GymItemDTO* machine = nullptr;
        for (const GymItemDTO& item : seen.gym.Items) {
            const auto row = RowOf(item);
            // The machine must stand on the floor, be free and not under upgrade, and its limit
            // must lie above the fighter's points: with 50 points, a machine that teaches up to 50
            // is of no use.
            if (IsPlaced(item) && !item.ReadyDate && !taken.contains(item.Id) &&
                std::ranges::count(row->TrainingTypeIds, skill) && row->TierGRSI()->MaxSkillPoints > points &&
                (!machine || row->Tier > RowOf(*machine)->Tier))
                machine = &item;
        }
        RowPointer<TrainerGRSI> trainer;
        for (const GymTrainerDTO& hired : seen.gym.Trainers) {
            auto row = Storage::GetGrid<TrainerGSI>()->Get(hired.StorageTrainerId);
            const std::int16_t* most = row->TrainingSkillIdPoint.Find(skill);
            // The same rule for trainers: one who doesn't teach the skill, or not beyond the
            // fighter's points, is passed over, and the highest tier wins.
            if (most && *most > points && !taken.contains(-row->InnerKey()) && (!trainer || row->Tier > trainer->Tier))
                trainer = std::move(row);
        }
        // Without a machine or a trainer no request is sent, so this skill doesn't count as one of
        // the four tries.
        if (!machine || !trainer) continue;
        // If the training doesn't end during the visit, it may fill all the time until the next one.
        const double length = Storage::GetGrid<TrainingTypeGSI>()->GetGRSIBySkillId(skill)->DurationInMinutes *
                              Storage::GetGrid<TrainingCostGSI>()->GetTrainingTime(points, {}) * minute;
        const bool outlastsVisit = leaves || length > lengthOfVisit;
        // How often the training is repeated in one go. With three hours for one and eight hours
        // until the next visit, 2.67 is cut to 2. Without the unlock it is 1, and a short one
        // during a visit is doubled.
        const double most = !IsUnlocked(Unlocks::StreamlineTraining) ? 1
                            : outlastsVisit                          ? std::clamp(UntilNextVisit() / length, 1.0, 5.0)
                                                                     : 2;
        // Counts down until the server accepts: after a refusal of 3 it tries 2 and then 1, so the
        // fighter trains as much as is allowed.
        for (auto times = static_cast<std::int32_t>(most); times > 0; --times)
            if (Do(Operations::StartTrainingOp, {.FighterId = fighter.Id,
                                                 .GymItemId = machine->Id,
                                                 .StorageTrainerId = static_cast<std::int16_t>(trainer->InnerKey()),
                                                 .SkillId = skill,
                                                 .Multiplier = times})) {
                // The snapshot doesn't know this training yet, so the set has to keep the next
                // fighter away from the machine and the trainer.
                taken.insert({machine->Id, -trainer->InnerKey()});
                return true;
            }
        if (++tried == 4) break;
    }
    return false;
}

// Drinks and the day's cheap refills restore the fighters' strength, that of the best ones first.
void FreePlayer::Refresh() {
    constexpr std::int32_t spareCredits = 60;
    for (const Fighter& fighter : Trainees()) {
        if (!tired.contains(fighter.Id)) continue;
        // A drink from the wallet is tried first. Credits are only spent when that is refused.
        const bool drinks =
            Do(Operations::UseItemsOp,
               {.ItemId = static_cast<std::int16_t>(CurrencyType::Stamina), .Count = 1, .Target = fighter.Id});
        // The richer the player, the more refills a day may bring. The count runs over all visits
        // of the day and rises only after a purchase that succeeded. Credits are read again after
        // the loop, so the limit is the same for all fighters of a call.
        const int cheap = Has(CurrencyType::Credits) < 300 ? 2 : Has(CurrencyType::Credits) < 800 ? 5 : 8;
        if (drinks || (Has(CurrencyType::Credits) > spareCredits && refills < cheap &&
                       Do(Operations::BuyStaminaOp, {.FighterId = fighter.Id}) && ++refills))
            tired.erase(fighter.Id);
    }
    Look();
}

void FreePlayer::ChooseTalents() {
    if (!IsUnlocked(Unlocks::Talents)) return;
    const auto table = Storage::GetGrid<TalentV2GSI>();
    // Talents aren't part of the snapshot, so the list is asked for again after each one that is
    // unlocked.
    const auto own = [&] {
        UserInfoResponse info;
        Do(Operations::UserInfoOp, {}, &info);
        return std::vector<std::int16_t>(info.UserTalents);
    };
    std::vector<std::int16_t> talents = own();
    for (const auto& [rarity, level] : {std::pair(TalentType::common, 2),
                                        {TalentType::rare, 5},
                                        {TalentType::epic, 9},
                                        {TalentType::legendary, 14}}) {
        const auto isOfRarity = [&](std::int16_t talent) {
            return table->Get(talent)->TalentLevel == static_cast<std::int32_t>(rarity);
        };
        // Judges by the strongest fighter. The levels rise from one rarity to the next, so the
        // later ones needn't be looked at.
        if (seen.fighters.front().Level < level) break;
        // Goes on until the server refuses.
        while (Do(Operations::UnlockTalentOp, {.Rarity = rarity}))
            talents = own();
        const auto talent = std::ranges::find_if(talents, isOfRarity);
        if (talent == talents.end()) continue;
        for (const Fighter& fighter : seen.fighters) {
            // An id of 0 means an empty slot. A talent that was chosen once is never replaced.
            const bool isChosen = std::ranges::any_of(fighter.FighterTalents, [&](const auto& slot) {
                return slot->TalentSlot == static_cast<std::uint8_t>(rarity) && slot->TalentId != 0;
            });
            if (fighter.Level >= level && !isChosen)
                Do(Operations::EquipTalentOp, {.FighterId = fighter.Id, .Rarity = rarity, .TalentId = *talent});
        }
    }
    Look();
}

// Raises the lowest mental ability of the best fighters, or the highest one if a task asks for a level.
void FreePlayer::TrainMinds() {
    constexpr std::int32_t abilities = 6;
    const bool isTask = Wanted(QuestAction::ReachAbilityLevelX) != nullptr;
    // Look is needed in each turn, because Has reads the credits from the snapshot.
    while (isTask && Has(CurrencyType::Credits) > 100 && Do(Operations::BuyFocusPointOp, {}))
        Look();
    // i only moves on after a refusal, so a fighter is raised as far as the server allows before
    // the next one gets a turn. The fighter is fetched anew each time, since Look replaces the
    // list.
    for (std::size_t i = 0; i < std::min<std::size_t>(seen.fighters.size(), 3);) {
        const Fighter& fighter = seen.fighters[i];
        std::int32_t next = 1;
        const auto levelOf = [&](std::int32_t ability) {
            const std::int32_t* level = fighter.Abilities.Find(ability);
            return level ? *level : 0;
        };
        // Compares strictly, so the lowest number wins a tie. With levels 2, 1 and 1 for the first
        // three, ability 2 is chosen, or ability 1 if a task is open.
        for (std::int32_t ability = 2; ability <= abilities; ++ability)
            if (isTask ? levelOf(ability) > levelOf(next) : levelOf(ability) < levelOf(next)) next = ability;
        if (Do(Operations::UpgradeFighterAbilityOp, {.AbilityID = next, .FighterId = fighter.Id}))
            Look();
        else
            ++i;
    }
}

// The cheapest next level that is open.
void FreePlayer::BuyPerks() {
    const auto prices = Storage::GetGrid<ManagerPerksLevelsPriceGSI>();
    GetManagerPerksResponse own;
    if (Has(CurrencyType::TeamChallengeCoin) == 0 || !Do(Operations::GetManagerPerksOp, {}, &own)) return;
    std::vector<std::pair<std::int32_t, std::int32_t>> offers; // price and perk
    for (const auto& [perk, row] : Storage::GetGrid<ManagerPerksGSI>()->Values()) {
        const auto held = std::ranges::find_if(own.ManagerPerks, [&](const auto& one) { return one->PerkId == perk; });
        // A perk that the player doesn't hold yet has level 0, so its first level is on offer.
        const std::int32_t level = held == own.ManagerPerks.end() ? 0 : (*held)->LevelId;
        if (level < row->MaxLevels)
            offers.emplace_back(prices->GetLevelUpgradeCost(perk, level + 1).front().Count, perk);
    }
    std::ranges::sort(offers);
    // Cheapest first. The coins are read again after each purchase, so the later offers are
    // compared with what is left. A perk rises by one level at most in a call.
    for (const auto& [price, perk] : offers)
        if (price <= Has(CurrencyType::TeamChallengeCoin) &&
            Do(Operations::AddorUpgradeManagerPerkOp, {.StoragePerkId = perk}))
            LookAtGym();
}

// The stages build on each other. Pulls and purchases come first, so that new cards are in the
// list read below. Then cards are given to fighters, and the set of worn cards decides what is
// upgraded and what must not be recycled.
void FreePlayer::PlayCards() {
    if (!IsUnlocked(Unlocks::Disciplines)) return;
    constexpr std::int16_t common = 1, legendary = 3;
    const auto pull = [&](std::int16_t rarity) { return Do(Operations::DisciplinePullOp, {.Rarity = rarity}); };
    // The loop's body is empty, because the pull itself is the condition and a refusal ends it.
    while (pull(legendary)) {
    }
    while (pull(common)) {
    }
    if (Wanted(QuestAction::ReadXDisciplineScrolls) && Has(CurrencyType::Credits) > 150 &&
        Do(Operations::BuyDisciplineCommonKnowledgeScrollsOp, {.CommonKnowledgeScrollsCount = 1}))
        pull(common);
    BuyCards();

    std::vector<Card> cards;
    // Cards aren't in the snapshot, so they are read directly. Temporary ones are left out, as
    // they are offers in the store.
    world.Transact([&](Transaction& tx) {
        for (const Card* card : tx.ReadAll<Card>("WHERE UserId = ?", id))
            if (!card->Temporary) cards.push_back(*card);
    });
    // Best first. The search for a better card and the choice of cards to recycle both depend on
    // this order.
    std::ranges::sort(cards, std::ranges::greater(),
                      [](const Card& card) { return std::pair(card.Rarity, card.Level); });
    // The cards on any fighter, so that none is given out twice.
    std::set<std::int64_t> worn;
    for (const Fighter& fighter : seen.fighters)
        for (const auto& slot : fighter.FighterDisciplines)
            worn.insert(slot->DisciplineId);
    for (const Fighter& fighter : seen.fighters)
        for (std::uint8_t slot = 0; slot < Storage::GetGrid<DisciplineFighterLeveGSI>()->SlotsAt(fighter.Level);
             ++slot) {
            // Stays 0 for an empty slot, so a card of any rarity is an improvement there.
            std::int32_t rarity = 0; // of the card in this slot
            for (const auto& one : fighter.FighterDisciplines)
                if (const auto card = std::ranges::find(cards, one->DisciplineId, &Card::Id);
                    one->SlotId == slot && card != cards.end())
                    rarity = card->Rarity;
            // Only a rarer card replaces the present one, and the order of the list lets the
            // search stop at the first that isn't. If the server refuses a card, the next one is
            // tried. The replaced card stays in the set and so isn't recycled in this visit.
            for (const Card& card :
                 cards | std::views::take_while([&](const Card& one) { return one.Rarity > rarity; }))
                if (!worn.contains(card.Id) && Do(Operations::DisciplineAssignOp,
                                                  {.FighterId = fighter.Id, .Slot = slot, .DisciplineId = card.Id})) {
                    worn.insert(card.Id);
                    break;
                }
        }
    for (const Card& card : cards)
        if (worn.contains(card.Id) || Wanted(QuestAction::UseXCommonDisciplinePoints))
            Do(Operations::DisciplineUpgradeOp, {.DisciplineId = card.Id});
    DisciplineRecycleRequest spare;
    std::size_t kept = Wanted(QuestAction::RecycleXDisciplineCards) ? 0 : 6;
    // The decrement happens only for common cards that nobody wears. The first six lower kept from
    // 6 to 0, and the seventh is the first to be recycled. There the unsigned counter wraps
    // around, so it is set back to 0 and all the following ones go too. As the list is sorted, the
    // best six stay.
    for (const Card& card : cards)
        if (!worn.contains(card.Id) && card.Rarity == common && kept-- == 0) {
            spare.DisciplineIds.Emplace().push_back(card.Id);
            kept = 0;
        }
    if (!std::vector(spare.DisciplineIds).empty()) Do(Operations::DisciplineRecycleOp, spare);
    Look();
}

// Legendary cards of the card store, with the cash that the gym doesn't need.
void FreePlayer::BuyCards() {
    // value() throws if the price isn't in cash alone, so a change of the table shows up at once.
    const std::int32_t price =
        CashOf(Storage::GetGrid<DisciplineCostsGSI>()->Of(DisciplineRarity::Legendary, 1)->StoreBuyCost1).value();
    GetDisciplinesResponse store;
    if (!HasLastTier() || Has(CurrencyType::Cash) - price < enoughCash || !Do(Operations::GetDisciplinesOp, {}, &store))
        return;
    // The cash is compared again for each card, since LookAtGym has lowered it. At a price of
    // 1,000,000, a player with 21,000,000 buys one card and stops at the limit.
    for (const auto& card : store.Disciplines)
        if (card->Temporary && card->Rarity == static_cast<std::int32_t>(DisciplineRarity::Legendary) &&
            Has(CurrencyType::Cash) - price >= enoughCash &&
            Do(Operations::BuyDisciplineFromStoreOp, {.DisciplineId = card->Id}))
            LookAtGym();
}

// The fights

// Climbs the ladder on which the own fighter is the strongest compared with the next opponent.
void FreePlayer::FightCampaign() {
    constexpr int fights = 8, enoughLosses = 2;
    constexpr double hopeless = 0.6;
    std::map<std::uint8_t, int> losses;
    CampaignProgressResponse campaign;
    for (int i = 0; i < fights; ++i) {
        // The ladder is asked for before the first and the fifth fight. The fights between them
        // are chosen from the same answer.
        if (i % 4 == 0) Do(Operations::CampaignProgressOp, {}, &campaign);
        const Fighter* best = nullptr;
        double bestOdds = hopeless;
        for (const auto& opponent : campaign.Fighters) {
            // The first match is the strongest fighter of the class, because the snapshot is
            // sorted by strength.
            const auto own = std::ranges::find(seen.fighters, opponent->Weightclass, &Fighter::WeightClass);
            if (opponent->Defeated || own == seen.fighters.end() || losses[opponent->Weightclass] >= enoughLosses)
                continue;
            // A ratio of points, not a probability: 90 against 100 gives 0.9. A fighter is only
            // sent in above 0.6. The lower bound of 1 avoids a division by zero.
            const double odds = static_cast<double>(own->SumSkills) / std::max(opponent->SumSkills, 1);
            if (odds > bestOdds) std::tie(best, bestOdds) = std::pair(&*own, odds);
        }
        CampaignFightResponse fight;
        if (!best || !Do(Operations::CampaignFightOp, {.FighterId = best->Id}, &fight)) break;
        // The own fighter stands in the red corner, so any result but a red win counts as a loss.
        // Two of them close the class for this visit.
        if (fight.Fight->FightResult != FightResult::RedWinner) ++losses[best->WeightClass];
    }
    Look();
}

// The share of trial fights that the fighter wins, in percent. They leave no trace.
int FreePlayer::ChanceOf(const Fighter& fighter, std::int64_t opponent) {
    constexpr int fights = 50;
    int won = 0;
    struct Undo {};
    try {
        // All trial fights share one transaction. Undo leaves it as an exception, so nothing is
        // stored, and no other code throws this type. won lives outside and keeps the count.
        world.Transact([&](Transaction& tx) {
            for (int i = 0; i < fights; ++i)
                won += Fights::HoldNow(
                           tx,
                           {.Red = fighter.Id, .Blue = opponent, .Category = FightCategory::ManagerJourneyCustomFights})
                           .Row.FightResult == FightResult::RedWinner;
            throw Undo();
        });
    } catch (const Undo&) {
    }
    // Whole percent in steps of 2, as there are 50 fights: 33 wins give 66.
    return 100 * won / fights;
}

// Challenges the opponent at the end of the chapter, when all other tasks are done.
void FreePlayer::FightForStory() {
    constexpr int triesOfVisit = 3;
    // Claims first, since a collected reward can begin the next tasks.
    CollectRewards();
    const Task fight = Wanted(QuestAction::DefeatCustomFighterX);
    if (!fight) return;
    // Any other task that is still open ends the method, so that the fight comes last in its
    // chapter.
    for (const auto& [quest, state] : seen.quests)
        if (const auto row = Storage::GetGrid<QuestGSI>()->Get(quest);
            row && IsTask(*row) && row != fight && state.QuestStatus == QuestStatus::InProgress)
            return;
    // The task's value leads to a row of the fight table, this one to a character, and the
    // character to the fighter that is sent as the opponent.
    const auto opponent = Storage::GetGrid<CharactersGSI>()->Get(
        Storage::GetGrid<ManagerJourneyFightsGSI>()->Get(fight->ActionValue)->CharacterId);
    // Asks for the task anew in each turn, because the Look after a fight shows whether it was
    // won.
    for (int i = 0; i < triesOfVisit && Wanted(QuestAction::DefeatCustomFighterX); ++i) {
        const Fighter& best = seen.fighters.front();
        // Counts the tries against this opponent over all visits. Only the first one estimates the
        // chances, which takes 50 trial fights for each fighter.
        if (tries[fight->ActionValue]++ == 0) {
            std::string chances;
            for (const Fighter& fighter : seen.fighters)
                chances += Format(" {0}% with {1} points,", ChanceOf(fighter, opponent->FighterId), fighter.SumSkills);
            Note(Format("meets opponent {0} with level {1}. Chances:{2}", fight->ActionValue, best.Level, chances));
        }
        Do(Operations::FightOp, {.FightCategory = FightCategory::ManagerJourneyCustomFights,
                                 .FighterId = best.Id,
                                 .OpponentId = opponent->FighterId});
        Look();
    }
    // Reached after a win or after the last try, so the task itself tells which it was.
    if (!Wanted(QuestAction::DefeatCustomFighterX))
        Note(Format("beats opponent {0} at try {1} with level {2}", fight->ActionValue, tries[fight->ActionValue],
                    seen.fighters.front().Level));
}

// After the start of trainings, because a fighter in a tournament can't start one that leads to a new level.
void FreePlayer::JoinTournaments() {
    const auto join = [&](const Fighter& fighter, FightCategory category, TournamentTierType tier) {
        return Do(Operations::JoinTournamentOp,
                  {.FighterIds = {fighter.Id}, .FightCategory = category, .TournamentTier = tier});
    };
    // Tickets aren't read again within the loop, so the check only spares requests when there were
    // none at the start. Beyond that the server decides.
    for (const Fighter& fighter : seen.fighters) {
        if (IsUnlocked(Unlocks::FightClub) && Has(CurrencyType::TournamentTicket) > 0 && fighter.Level >= 2)
            join(fighter, FightCategory::FightClub, TournamentTierType::Small);
        // The official tournament is tried on Mondays only, by the snapshot's clock, and from
        // level 4.
        if (IsUnlocked(Unlocks::Tournaments) && Has(CurrencyType::OfficialTournamentTicket) > 0 &&
            WeekdayOf(seen.now) == monday && fighter.Level >= 4)
            join(fighter, FightCategory::OfficialTournament, TournamentTierType::Big);
    }
    Look();
}

void FreePlayer::FightOthers() {
    GetFighterOpponentResponse found;
    // The two strongest fighters get one unranked fight each, provided an opponent is found.
    for (std::size_t i = 0; i < std::min<std::size_t>(seen.fighters.size(), 2); ++i)
        if (Do(Operations::GetFighterOpponentOp,
               {.FightCategory = FightCategory::QuickFightUnranked, .FighterId = seen.fighters[i].Id}, &found))
            Do(Operations::FightOp, {.FightCategory = FightCategory::QuickFightUnranked,
                                     .FighterId = seen.fighters[i].Id,
                                     .OpponentId = found.FightOpponent->Id});
    FightForBelts();
    Look();
}

// The fighters of the highest division use all tickets for the championship that are free or sold for cash.
void FreePlayer::FightForBelts() {
    GetFighterOpponentResponse found;
    for (const Fighter& fighter : seen.fighters) {
        if (fighter.Division != Storage::GetGrid<LeagueDivisionsGSI>()->Highest()) continue;
        Do(Operations::ChangeGcRegistrationOp, {.FighterId = fighter.Id, .IsRegistered = true});
        // The numbers come from the snapshot and don't change during the loop. With 3 free tickets
        // and 2 for sale, tickets 0 to 2 are fought for directly, while 3 and 4 are bought first.
        // The first refusal ends this fighter's turn.
        const int free = fighter.GrandChampionTickets;
        for (int ticket = 0; ticket < free + fighter.TimesLeftToBuyGrandChampionTickets; ++ticket)
            if ((ticket >= free && !Do(Operations::BuyChampionshipTicketOp, {.FighterId = fighter.Id})) ||
                !Do(Operations::GetFighterOpponentOp,
                    {.FightCategory = FightCategory::QuickFightRanked, .FighterId = fighter.Id}, &found) ||
                !Do(Operations::FightOp, {.FightCategory = FightCategory::QuickFightRanked,
                                          .FighterId = fighter.Id,
                                          .OpponentId = found.FightOpponent->Id}))
                break;
    }
}

// Once a week, sells the weakest fighter who may go, and moves all others to another weight class as soon as they may.
// It comes after the start of fight clubs, tournaments and championship fights.
void FreePlayer::LeaveCompetitions() {
    constexpr std::size_t fewest = 3;
    // From the weakest to the strongest, over a copy of the list.
    for (const Fighter& fighter : std::vector(seen.fighters) | std::views::reverse) {
        // Tries the other classes one by one. While a change isn't allowed yet, the server refuses
        // them all and the fighter stays.
        for (const std::uint8_t other : WeightClassHelper::OthersOf(fighter.WeightClass))
            if (Do(Operations::SwitchWeightClassOp, {.FighterId = fighter.Id, .Weightclass = other})) {
                Note(Format("a fighter changes from weight class {0} to {1}", fighter.WeightClass, other));
                break;
            }
        // A sale sets lastSale to the present time, so it blocks a second one in the same loop
        // although the snapshot still shows the old number of fighters. If the server refuses, the
        // next stronger fighter is tried.
        if (seen.now - lastSale >= 7 * tolvex::day && seen.fighters.size() > fewest &&
            Do(Operations::FighterRemoveOp, FighterRemoveRequest::For(fighter.Id))) {
            lastSale = seen.now;
            Note(Format("sells a fighter of level {0} in division {1}", fighter.Level, fighter.Division));
        }
    }
    Look();
}

void FreePlayer::JoinTeam() {
    if (!IsUnlocked(Unlocks::Teams) || !Wanted(QuestAction::JoinOrCreateTeam)) return;
    std::vector<std::int64_t> open;
    // Takes up to eight public teams, those with the lowest demands first, because a new player is
    // most likely to be let in there.
    world.Transact([&](Transaction& tx) {
        for (const Team* team :
             tx.ReadAll<Team>("WHERE IsPrivate = 0 ORDER BY MinimumGymTier, MinManagerPoints LIMIT 8"))
            open.push_back(team->Id);
    });
    // any_of serves as a loop that stops at the first team that accepts, so no further requests
    // are sent.
    std::ranges::any_of(open,
                        [&](std::int64_t team) { return Do(Operations::JoinTeamOp, {.TeamId = team, .UserId = id}); });
    Look();
}

}
