/*
 * Begins a player's quests, advances them and pays their rewards. Progress comes from deeds, which
 * Hear stores and passes on, and from possessions, which are recounted at the end of a request;
 * both lead to Advance, which saves the new state. A finished part recounts its chapter, and a
 * collected reward leads to BeginNext, which opens the quests whose requirements are now met. The
 * state lives in the tables behind QuestBook and is read afresh by the helpers, so a quest has to
 * be written before it can be counted.
 */
#include "server/quests/Quests.h"

#include "server/arena/ArenaLeague.h"
#include "server/fighters/Roster.h"
#include "server/fights/Campaign.h"
#include "server/foundation/Adds.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Report.h"
#include "server/foundation/Transaction.h"
#include "server/gym/Gym.h"
#include "server/people/Opponents.h"
#include "server/player/Account.h"
#include "server/player/Bonuses.h"
#include "server/player/Deeds.h"
#include "server/player/Letters.h"
#include "server/player/ManagerPerks.h"
#include "server/player/Possession.h"
#include "server/player/Wallet.h"
#include "server/quests/QuestBook.h"
#include "server/quests/SpecialQuests.h"
#include "server/quests/Today.h"
#include "server/shop/Shop.h"
#include "server/social/TeamChallenge.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/enums/InboxMessageType.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/GameEvents.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/QuestHelper.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/MJOTPDealsGSI.h"
#include "shared/tables/QuestGSI.h"

#include <algorithm>
#include <map>
#include <set>

namespace tolvex::server {

namespace {

using Quests::Change;
using Quests::IsRewarded;
using QuestRow = RowPointer<QuestGRSI>;

// A saved quest can outlive its row in the table, so code that starts from a stored id tests the
// result.
QuestRow RowOf(std::int16_t id) {
    return Storage::GetGrid<QuestGSI>()->Get(id);
}

std::int16_t IdOf(const QuestGRSI& row) {
    return static_cast<std::int16_t>(row.InnerKey());
}

struct QuestsByAction {
    std::map<QuestAction, std::vector<std::int16_t>> ids;
};

std::vector<QuestRow> RowsWith(QuestAction action) {
    // The index by action is filled on first use and kept with the loaded Storage, so later calls
    // don't scan the whole table. An action without quests gives an empty list.
    auto& byAction = Storage::Implementation()->Derived<QuestsByAction>().ids;
    if (byAction.empty())
        for (const auto& [id, row] : Storage::GetGrid<QuestGSI>()->Values())
            byAction[row->Action].push_back(id);
    std::vector<QuestRow> rows;
    if (const auto ids = byAction.find(action); ids != byAction.end())
        std::ranges::transform(ids->second, std::back_inserter(rows), RowOf);
    return rows;
}

bool IsChapter(const QuestGRSI& row) {
    return row.Action == QuestAction::CompleteChapterX;
}

// Only the chapter has a reward.
bool IsPartOfChapter(const QuestGRSI& row) {
    return row.Type == QuestType::Story && !IsChapter(row);
}

// Rewards itself when complete, and then starts again.
bool GoesRound(const QuestGRSI& row) {
    return row.Type == QuestType::OneTime && !row.ForceNavigate && row.Series.empty() &&
           row.Action != QuestAction::WelcomeBack;
}

// Only reports the quest and saves nothing. TellAgain relies on this to send a state that isn't in
// the book.
void Tell(Player& player, const UserQuestDTO& quest) {
    Report(player.Changes.ChangedUserQuests, quest, &UserQuestDTO::StorageQuestId);
}

// Only marks the quest; the items come from Pay. It is used alone where nothing is to be paid, as
// for the parts of a chapter.
void Reward(Player& player, UserQuestDTO quest) {
    quest.QuestStatus = QuestStatus::Rewarded;
    Change(player, quest);
}

bool IsOnboardingDone(Player& player) {
    return player.Get<AccountState>().OnboardingCompletedTicks != 0;
}

// Only the current tier of an achievement is kept.
bool IsPassed(Player& player, const QuestGRSI& row) {
    // With tier 3 in the book, tiers 1 and 2 are passed. IsRewarded then accepts them as
    // requirements, although Forget has removed their rows.
    return row.Type == QuestType::Achievement && std::ranges::any_of(RowsWith(row.Action), [&](const QuestRow& other) {
               return other->Type == row.Type && other->Tier > row.Tier && QuestBook(player).Find(IdOf(*other));
           });
}

// Progress

// For these actions only the best result counts: two fighters of level 2 don't make one of level 4.
bool IsRecord(QuestAction action) {
    return action == QuestAction::ReachAbilityLevelX || action == QuestAction::ReachDivisionX ||
           action == QuestAction::ReachLevelXInAnyManagerPerk;
}

std::int32_t Together(QuestAction action, std::int32_t before, std::int32_t more) {
    // For a record, 3 followed by 2 stays 3; for other actions it makes 5.
    if (IsRecord(action)) return std::max(before, more);
    // Adds in 64 bits and stops at the largest 32-bit number, so that a very large total stays
    // there and doesn't turn negative.
    return static_cast<std::int32_t>(std::min<std::int64_t>(std::int64_t{before} + more, INT32_MAX));
}

bool Counts(const QuestGRSI& row, const Deed& deed) {
    if (row.Action != deed.Action) return false;
    switch (row.Action) {
    case QuestAction::BuyGymTierX:
    case QuestAction::BeatCampaignLevelX:
    case QuestAction::BeatCampaignStageX:
    case QuestAction::ReachAbilityLevelX:
        return deed.Value >= row.ActionValue; // later levels include earlier ones
    default:
        // An ActionValue of 0 accepts each value. With an ActionValue of 5, a deed of value 7
        // counts for the actions above but not here.
        return row.ActionValue == 0 || deed.Value == row.ActionValue;
    }
}

// Calculates the progress from everything that the player has or has ever done.
std::int32_t CountAll(Player& player, const QuestGRSI& row) {
    std::int32_t count = 0;
    if (IsChapter(row)) {
        // A part counts as soon as it is complete, whether or not it is marked as rewarded. A part
        // that hasn't begun doesn't count.
        for (const std::int16_t id : row.QuestIds) {
            const auto part = QuestBook(player).Find(id);
            if (part && part->QuestStatus != QuestStatus::InProgress) ++count;
        }
        return count;
    }
    if (const auto possession = Possession::All().find(row.Action); possession != Possession::All().end()) {
        count = possession->second(player, row.ActionValue);
        if (!IsRecord(row.Action)) return count; // a record also includes what the player has lost since
    }
    // A record continues from what the player has now: a best level of 3 today and a stored 5 give
    // 5. Other actions start from 0 and add up the matching deeds.
    for (const Deed& deed : QuestBook(player).Done(row.Action))
        if (Counts(row, deed)) count = Together(row.Action, count, deed.Count);
    return count;
}

// Completion and rewards

ItemIdCounts RewardOf(Player& player, const QuestGRSI& row) {
    // Worked out at the time of the call, not when the quest was completed, so a higher gym tier
    // in between can change the amounts.
    const ItemIdCounts reward = row.GetScaledRewards(Gyms::HighestTier(player), player.Get<AccountState>().Cohorts);
    if (row.Type != QuestType::Daily) return reward;
    // The perk raises the cash of daily tasks: a modifier of 0.25 makes 1250 out of 1000.
    const float more =
        ManagerPerksHelper::GetPerkLevelModifier(Perks::LevelsOf(player), ManagerPerks::perk_objective_focus);
    return ItemIdCountArrayExt::MultiplyBy(reward, 1 + more, CurrencyType::Cash);
}

void Pay(Player& player, const QuestGRSI& row) {
    Wallet::Give(player, RewardOf(player, row));
    Bonuses::GiveClothes(player, row.RewardCustomizationItems);
}

// Declared early because it and Advance call each other: a finished part recounts its chapter. It
// ends there, since a chapter isn't itself a part.
void CountAnew(Player& player, const QuestGRSI& row);

void Advance(Player& player, UserQuestDTO quest, const QuestGRSI& row, std::int32_t progress) {
    // Pays once for each full round and keeps the remainder: with an ActionCount of 10, a progress
    // of 25 pays twice and leaves 5. This needs an ActionCount above 0.
    for (; GoesRound(row) && progress >= row.ActionCount; progress -= row.ActionCount)
        Pay(player, row);
    progress = std::clamp(progress, 0, row.ActionCount);
    const bool isDone = progress == row.ActionCount;
    // Unchanged progress isn't written or sent, unless it completes the quest. That happens when
    // an update lowers the goal: a saved 8 of 10 is done once only 8 are needed.
    if (progress == quest.Progress && !isDone) return;
    quest.Progress = progress;
    if (isDone) {
        quest.QuestStatus = QuestStatus::Complete;
        quest.CompletedAt = player.Tx.Now();
    }
    Change(player, quest);
    if (!isDone || !IsPartOfChapter(row)) return;
    for (const QuestRow& chapter : RowsWith(QuestAction::CompleteChapterX))
        if (std::ranges::count(chapter->QuestIds, quest.StorageQuestId)) CountAnew(player, *chapter);
}

// Recalculates the progress if the quest is active.
void CountAnew(Player& player, const QuestGRSI& row) {
    const auto quest = QuestBook(player).Find(IdOf(row));
    // A quest that is already complete isn't recounted, so losing a possession later can't reopen
    // it.
    if (quest && quest->QuestStatus == QuestStatus::InProgress) Advance(player, *quest, row, CountAll(player, row));
}

void Hear(Player& player, const Deed& deed) {
    // Fights of an absent player count for today's tasks, not for yesterday's. A new account's first day begins later.
    if (player.Get<TodayState>().Day != 0) Today::Of(player);
    QuestBook book(player);
    const std::vector<Deed> done = book.Done(deed.Action);
    const auto held = std::ranges::find(done, deed.Value, &Deed::Value);
    const std::int32_t before = held == done.end() ? 0 : held->Count;
    // Written before the quests are counted, because CountAnew reads the deeds from the book again
    // and would miss this one.
    book.WriteDone({deed.Action, Together(deed.Action, before, deed.Count), deed.Value});
    for (const QuestRow& row : RowsWith(deed.Action)) {
        if (!Counts(*row, deed)) continue;
        // Other actions for owning something only come from a lever.
        const bool isAdded = row->StartFromZero || (Possession::All().contains(row->Action) && !IsRecord(row->Action));
        // Quests that start from zero add only this deed to their own progress, since the stored
        // total includes deeds from before they began. With 40 earlier fights and a progress of 2,
        // one more fight makes 3, not 41.
        if (!isAdded)
            CountAnew(player, *row);
        else if (const auto quest = book.Find(IdOf(*row)); quest && quest->QuestStatus == QuestStatus::InProgress)
            Advance(player, *quest, *row, Together(deed.Action, quest->Progress, deed.Count));
    }
}

// Owned things change without an action.
void CountPossessions(Player& player) {
    for (const UserQuestDTO& quest : QuestBook(player).Open())
        if (const QuestRow row = RowOf(quest.StorageQuestId); row && Possession::All().contains(row->Action))
            Advance(player, quest, *row, CountAll(player, *row));
}

// An update may count more of what players have done or own, or ask for less.
void CountAgain(Player& player) {
    // Quests that start from zero keep their progress, as the stored deeds can't tell which came
    // after the start. They still go through Advance, so that a lowered goal completes them.
    for (const UserQuestDTO& quest : QuestBook(player).Open())
        if (const QuestRow row = RowOf(quest.StorageQuestId))
            Advance(player, quest, *row, row->StartFromZero ? quest.Progress : CountAll(player, *row));
}

// An update may have moved a feature to a chapter that the player has already finished.
void UnlockEarned(Player& player) {
    for (const QuestRow& chapter : RowsWith(QuestAction::CompleteChapterX)) {
        const auto quest = QuestBook(player).Find(IdOf(*chapter));
        if (!quest || quest->QuestStatus != QuestStatus::Rewarded) continue;
        // Features that the player already has are skipped, so in the usual case a login unlocks
        // nothing here.
        for (const std::int32_t feature : chapter->Unlocks)
            if (!Features::Has(player, static_cast<Unlocks>(feature))) Features::Unlock(player, feature);
    }
}

// New quests

void Begin(Player& player, const QuestGRSI& row) {
    // Write replaces a row that already exists, which is how BeginDay sets a daily task back to a
    // progress of 0.
    UserQuestDTO quest{.QuestStatus = QuestStatus::InProgress, .StorageQuestId = IdOf(row)};
    if (row.Type == QuestType::Daily) quest.ResetsAt = Today::EndOf(player.Tx.Now());
    Change(player, quest);
    // Has to follow Change, because CountAnew looks the quest up in the book and does nothing if
    // it isn't there. A quest can therefore be complete as soon as it begins.
    if (!row.StartFromZero) CountAnew(player, row);
}

// A chapter has no requirements of its own: it starts together with its first quest.
const std::vector<std::int16_t>& Before(const QuestGRSI& row) {
    // QuestIds has two meanings: for a chapter it lists the parts, for other quests the ones that
    // have to be rewarded first. The front part has to exist in the table.
    return IsChapter(row) ? RowOf(row.QuestIds.front())->QuestIds : row.QuestIds;
}

// The seconds since the beginners' event opened for the player; empty before and after it.
std::optional<std::int32_t> TrialTime(Player& player) {
    const std::int32_t* since =
        player.Get<AccountState>().UnlockedAt.Find(static_cast<std::int32_t>(Unlocks::TrialEvent));
    // The end is exclusive: at exactly SecondsOfTrialEvent the event is over.
    if (!since || player.Tx.Now() - *since >= QuestHelper::SecondsOfTrialEvent()) return std::nullopt;
    return player.Tx.Now() - *since;
}

bool IsUnlocked(Player& player, Unlocks feature) {
    return feature == Unlocks::None || Features::Has(player, feature);
}

bool BeginsByItself(Player& player, const QuestGRSI& row, bool isTrialOn) {
    // Tutorial quests have ForceNavigate and begin only before the onboarding is done, the others
    // only after it. Equal flags therefore mean the wrong phase.
    if (!row.Enabled || IsOnboardingDone(player) == row.ForceNavigate) return false;
    if (QuestHelper::IsOfTrialEvent(row)) return isTrialOn;
    return row.Type != QuestType::Daily; // the daily ones start each day
}

void Forget(Player& player, bool (*isOver)(Player& player, const QuestGRSI& row)) {
    QuestBook book(player);
    // All returns a copy, so rows can be removed during the loop. The removal isn't reported to
    // the player.
    for (const UserQuestDTO& quest : book.All())
        if (const QuestRow row = RowOf(quest.StorageQuestId); row && isOver(player, *row))
            book.Remove(quest.StorageQuestId);
}

// Removes the quests of the beginners' event. A letter brings what the player had earned and not collected.
void EndTrialEvent(Player& player) {
    const auto isOfEvent = [](Player&, const QuestGRSI& row) { return QuestHelper::IsOfTrialEvent(row); };
    ItemIdCounts rest;
    bool isOver = true;
    for (const UserQuestDTO& quest : QuestBook(player).All()) {
        const QuestRow row = RowOf(quest.StorageQuestId);
        if (!row || !isOfEvent(player, *row)) continue;
        isOver = false;
        if (quest.QuestStatus == QuestStatus::Complete) ItemIdCountArrayExt::AddTo(rest, RewardOf(player, *row));
    }
    // Without a quest of the event in the book, there is nothing to end. BeginNext calls this
    // whenever the event isn't open, and since the quests are removed below, this return keeps
    // later calls from sending the letter again.
    if (isOver) return;
    // Comes after the loop above, which needs the status of these quests to add up the uncollected
    // rewards.
    Forget(player, isOfEvent);
    // The coins can only open the event's chests, so they are spent on these now.
    const auto coins = [](const ItemIdCount& item) {
        return item.ItemId == static_cast<std::int16_t>(CurrencyType::StarCoins);
    };
    // The coins have to be in the wallet before OpenEarnedChests runs below, or those from
    // uncollected quests couldn't be spent.
    for (const ItemIdCount& item : rest)
        if (coins(item)) Wallet::Give(player, {item});
    // The wallet already has the coins, so the letter mustn't bring them a second time.
    std::erase_if(rest, coins);
    ItemIdCountArrayExt::AddTo(rest, Bonuses::OpenEarnedChests(player, CurrencyType::StarCoins));
    Letters::SendRest(player, rest, "firstDays.restContent");
}

// Quests of the beginners' event can be completed early, but their rewards wait for the right day.
bool IsDayOpen(Player& player, const QuestGRSI& row) {
    if (!QuestHelper::IsOfTrialEvent(row)) return true;
    // Outside the event, -1 fails even for a day that starts at second 0.
    return TrialTime(player).value_or(-1) >= QuestHelper::SecondsBeforeTrialDay(QuestHelper::TrialDayOf(row));
}

// The player claims a reward again because the first response got lost: sends the current state once more.
void TellAgain(Player& player, std::int16_t id, const QuestGRSI& row) {
    const QuestBook book(player);
    // A passed achievement or skipped tutorial quest counts as rewarded without a row, so its
    // state is made up here and not saved.
    if (!book.Find(id))
        Tell(player, {.Progress = row.ActionCount, .QuestStatus = QuestStatus::Rewarded, .StorageQuestId = id});
    // The lost response may also have held finished parts and newly begun quests, so the whole
    // book is sent.
    for (const UserQuestDTO& quest : book.All())
        Tell(player, quest);
    // The items of the reward with a count of 0 go through Wallet::Give as in the first response,
    // but add nothing to what the player has.
    ItemIdCounts nothing = RewardOf(player, row);
    for (ItemIdCount& item : nothing)
        item.Count = 0;
    Wallet::Give(player, nothing);
    for (const std::int32_t feature : row.Unlocks)
        Features::Unlock(player, feature);
}

void Collect(Player& player, const CollectQuestRewardRequest& request, CollectQuestRewardResponse& response) {
    const auto quest = QuestBook(player).Find(request.StorageQuestId);
    const QuestRow row = RowOf(request.StorageQuestId);
    // Comes before the refusal below, because a rewarded quest no longer has the status Complete
    // and would be refused. Parts of a chapter are left out, as they can't be collected at all.
    if (row && !IsPartOfChapter(*row) && IsRewarded(player, request.StorageQuestId))
        return TellAgain(player, request.StorageQuestId, *row);
    if (!quest || !row || quest->QuestStatus != QuestStatus::Complete || IsPartOfChapter(*row) ||
        !IsDayOpen(player, *row))
        throw Refusal(CustomErrorCode::CollectQuestRewardFailed);
    Reward(player, *quest);
    Pay(player, *row);
    if (row->Type == QuestType::Daily) {
        player.Get<TodayState>().DaysAway = 0; // the player is here today, even if the server still catches up
        Deeds::Report(player, QuestAction::CompleteDailyQuest);
    }
    for (const std::int32_t feature : row->Unlocks)
        Features::Unlock(player, feature);
    // The shop and the response get the same end time, in seconds: a deal of 90 minutes ends 5400
    // seconds from now. Offers without a row in the table are skipped.
    for (const std::int32_t offer : row->OTPs)
        if (const auto deal = Storage::GetGrid<MJOTPDealsGSI>()->Get(offer))
            Shop::OpenDeal(player, deal->SpecialDealId,
                           response.TempDeals.Emplace()[deal->SpecialDealId] =
                               player.Tx.Now() + deal->ExpireMinutes * 60);
    // Keeps the quests of a series, because later quests depend on them.
    if (IsChapter(*row))
        for (const std::int16_t id : row->QuestIds)
            if (const auto part = QuestBook(player).Find(id); part && RowOf(id)->Series.empty()) Reward(player, *part);
    // Comes last, because quests begin only when the ones before them are marked as rewarded,
    // including the parts of the chapter just above.
    Quests::BeginNext(player);
}

// The player's first letter.
void Welcome(Player& player) {
    Letter letter;
    letter.MessageTypeId = static_cast<std::int32_t>(InboxMessageType::Reward);
    letter.TitleKey = letter.ContentKey = "welcome_bonus";
    letter.ContentArguments = {player.Profile().ManagerName};
    Letters::Send(player.Tx, player.Id(), letter, {{CurrencyType::Credits, 10}, {CurrencyType::Cash, 2000}});
}

void CompleteOnboarding(Player& player, const CompleteOnboardingRequest&, CompleteOnboardingResponse& response) {
    auto& completed = player.Get<AccountState>().OnboardingCompletedTicks;
    // A repeated request skips this block and gets the time of the first one, so the letter is
    // sent once.
    if (completed == 0) {
        const auto last = QuestGSIExt::GetFinalOnboardingQuest(*Storage::GetGrid<QuestGSI>());
        if (!IsRewarded(player, static_cast<std::int16_t>(last->InnerKey())))
            throw Refusal(CustomErrorCode::OnboardingNotCompleted);
        // Has to be set before BeginNext, which holds back the quests outside the tutorial until
        // the onboarding is done.
        completed = player.Server().Now().Ticks;
        Quests::BeginNext(player);
        Today::Of(player);
        Welcome(player);
    }
    response.OnboardingCompletionTimeUTCTicks = completed;
}

// The quests and achievements of a player after sixty days. The newest rewards aren't claimed yet.
void RememberCareer(Player& player) {
    using enum QuestAction;
    // The deeds are written first, because CountAll below reads them from the book to decide which
    // achievements are reached.
    QuestBook book(player);
    for (const Deed& deed : std::initializer_list<Deed>{{TrainFighter, 740},
                                                        {WinCampaignFight, 212},
                                                        {FightXCampaignFights, 268},
                                                        {WinFightKO, 74},
                                                        {WinFightTKO, 121},
                                                        {WinFightPoints, 160},
                                                        {WinFightSubmission, 58},
                                                        {BuyItem, 44},
                                                        {CollectPopularity, 84000},
                                                        {CollectGymIncomeXTimes, 230},
                                                        {WinAmateurRankedFight, 96},
                                                        {JoinFightClub, 41},
                                                        {WinFightClub, 6},
                                                        {CompleteDailyQuest, 310},
                                                        {UpgradeXAbilities, 34},
                                                        {ReadXDisciplineScrolls, 52},
                                                        {RecycleXDisciplineCards, 17},
                                                        {UnlockXMoves, 63},
                                                        {RecruitFighter, 12},
                                                        {UseStaminaItem, 39},
                                                        {SpendXCashOnEquipment, 2600000},
                                                        {SpendXCashOnCosmetics, 14000}})
        book.WriteDone(deed);
    for (const auto& [id, row] : Storage::GetGrid<QuestGSI>()->Values()) {
        const bool isDeed = row->Type == QuestType::Achievement && !Possession::All().contains(row->Action);
        // Other quests get 0 here and so don't reach a goal above 0. Possessions are left out
        // because they depend on what the player owns, not on these deeds.
        const std::int32_t done = isDeed ? CountAll(player, *row) : 0;
        // A tier is added only if the ones before it are rewarded, so it relies on lower tiers
        // coming first in the table. It stays uncollected if the goal is passed by less than a
        // quarter: 212 wins leave a goal of 200 Complete, as 212 is below 250, but make a goal of
        // 100 Rewarded.
        if (done >= row->ActionCount &&
            std::ranges::all_of(row->QuestIds, [&](std::int16_t before) { return IsRewarded(player, before); }))
            Change(player,
                   {.Progress = row->ActionCount,
                    .QuestStatus = done < row->ActionCount * 5 / 4 ? QuestStatus::Complete : QuestStatus::Rewarded,
                    .StorageQuestId = id});
    }
}

// A seasoned player is in the middle of the fourth chapter.
void BeginFourthChapter(Player& player) {
    constexpr std::int32_t chapter = 4;
    // Puts one quest into the book. Those of earlier chapters are over. In the current one, quests
    // that start from zero are set to half, so a goal of 5 gets 2, and the others are counted by
    // Begin from the deeds of RememberCareer.
    const auto give = [&](const QuestGRSI& row, bool isOver) {
        if (!isOver && row.StartFromZero)
            return Change(
                player,
                {.Progress = row.ActionCount / 2, .QuestStatus = QuestStatus::InProgress, .StorageQuestId = IdOf(row)});
        if (!isOver) return Begin(player, row);
        // As in Collect, a quest of a series isn't marked as rewarded when its chapter is.
        const bool staysOpen = !row.Series.empty();
        Change(player, {.Progress = row.ActionCount,
                        .QuestStatus = staysOpen ? QuestStatus::Complete : QuestStatus::Rewarded,
                        .StorageQuestId = IdOf(row)});
    };
    for (const auto& [id, row] : Storage::GetGrid<QuestGSI>()->Values()) {
        if (!IsChapter(*row) || row->ActionValue > chapter) continue;
        for (const std::int16_t part : row->QuestIds)
            give(*RowOf(part), row->ActionValue < chapter);
        // Comes after the parts, because Begin counts the chapter's progress from the parts that
        // are already in the book.
        give(*row, row->ActionValue < chapter);
    }
}

}

bool Quests::IsRewarded(Player& player, std::int16_t id) {
    // A row in the book decides alone. The rules below are only for quests without one, and an id
    // that is unknown to the table gives false.
    if (const auto quest = QuestBook(player).Find(id)) return quest->QuestStatus == QuestStatus::Rewarded;
    // Players who skipped the tutorial never got its quests.
    const QuestRow row = RowOf(id);
    return row && ((row->ForceNavigate && IsOnboardingDone(player)) || IsPassed(player, *row));
}

// Saves and reports in one step, so that the player's view doesn't fall behind the book. Code that
// calls Write directly would have to report the change itself.
void Quests::Change(Player& player, const UserQuestDTO& quest) {
    QuestBook(player).Write(quest);
    Tell(player, quest);
}

std::int32_t Quests::NextStoryFight(Player& player) {
    const auto isStoryFight = [](const QuestGRSI& row) { return row.Action == QuestAction::DefeatCustomFighterX; };
    const QuestBook book(player);
    for (const UserQuestDTO& quest : book.Open()) {
        const QuestRow chapter = RowOf(quest.StorageQuestId);
        if (!chapter || !IsChapter(*chapter)) continue;
        // 0 stands for no fight yet. Of several open story fights, the one with the lowest
        // ActionValue wins: 12 and 7 give 7.
        std::int32_t next = 0;
        for (const std::int16_t id : chapter->QuestIds) {
            const auto part = book.Find(id);
            if (part && part->QuestStatus != QuestStatus::InProgress) continue;
            const QuestRow row = RowOf(id);
            // One open part of another kind, or one that hasn't begun, ends the whole search with
            // 0, even if a fight was already found.
            if (!part || !isStoryFight(*row)) return 0; // other quests come first
            if (next == 0 || row->ActionValue < next) next = row->ActionValue;
        }
        if (next != 0) return next;
    }
    return 0;
}

bool Quests::IsInFirstSteps(Player& player) {
    return !IsOnboardingDone(player);
}

// Each item is free only once. Finishing a training is free until its step is complete, because the next steps need the
// fighter.
bool Quests::IsGift(Player& player, QuestAction action, std::int16_t id) {
    if (IsOnboardingDone(player)) return false;
    return std::ranges::any_of(RowsWith(action), [&](const QuestRow& row) {
        // An id of 0 asks about the action as a whole; other ids have to be among the row's
        // NavigationValues.
        if (!row->ForceNavigate || (id != 0 && !std::ranges::count(row->NavigationValues, id))) return false;
        const auto quest = QuestBook(player).Find(IdOf(*row));
        // A step that hasn't begun still counts, so the gift is also free for a player who is
        // ahead of the tutorial.
        if (quest && quest->QuestStatus != QuestStatus::InProgress) return false;
        // Ends the gift as soon as the player has enough, even if the step itself isn't marked as
        // complete yet.
        return CountAll(player, *row) < row->ActionCount;
    });
}

void Quests::BeginNext(Player& player) {
    const bool isTrialOn = TrialTime(player).has_value();
    // Comes before the loop, so that the event's quests are paid out and removed before new ones
    // are looked for.
    if (!isTrialOn) EndTrialEvent(player);
    for (const auto& [id, row] : Storage::GetGrid<QuestGSI>()->Values()) {
        const auto isOver = [&](std::int16_t before) { return IsRewarded(player, before); };
        // A quest without a row may still be over, such as a passed tier of an achievement.
        // Without isOver(id), it would begin again after Forget had removed it.
        if (BeginsByItself(player, *row, isTrialOn) && !QuestBook(player).Find(id) && !isOver(id) &&
            std::ranges::all_of(Before(*row), isOver))
            Begin(player, *row);
    }
    // Comes after the loop, because a tier is passed only once the next one is in the book. Until
    // then, its row shows that the requirement is met.
    Forget(player, IsPassed);
    SpecialQuests::BeginNext(player);
}

namespace {

// Opponents of the campaign in the weight classes of the player's fighters. Nobody fights a beaten one again.
std::int32_t OpponentsLeft(Player& player) {
    // A set, because two fighters of the same class share their opponents and would otherwise
    // count them twice.
    std::set<std::uint8_t> classes;
    for (const Fighter* fighter : Roster::All(player))
        classes.insert(fighter->WeightClass);
    std::int32_t left = 0;
    for (const std::uint8_t weightClass : classes)
        left += Opponents::stages - player.Get<CampaignState>().BeatenIn(weightClass);
    return left;
}

// The player's fighters in the league, who have one fight a day.
std::int32_t LeagueFights(Player& player) {
    return static_cast<std::int32_t>(
        std::ranges::count_if(Roster::All(player), [](const Fighter* one) { return ArenaLeague::Plays(*one); }));
}

bool IsPossibleToday(Player& player, const QuestGRSI& task) {
    switch (task.Action) {
    case QuestAction::CollectPopularity:
        // The whole amount has to fit under the cap: with a cap of 1000, a player who has 900
        // doesn't get a task to collect 200.
        return Wallet::Count(player, CurrencyType::Prestige) + task.ActionCount <=
               ConfigHelper::GetInt(ConfigTypes::prestige_max_cap);
    case QuestAction::BuyFreeIAP:
        return Shop::HasGift(player); // the first one may open later today, when the player is gone
    case QuestAction::FightXCampaignFights:
    case QuestAction::WinCampaignFight:
        // A beaten opponent is gone, so a player who wins each fight needs as many opponents as
        // the task has fights. With 4 left, a task of 5 isn't given.
        return OpponentsLeft(player) >= task.ActionCount;
    case QuestAction::FightAmateurRankedFight:
    case QuestAction::WinAmateurRankedFight:
        return LeagueFights(player) >= task.ActionCount;
    case QuestAction::ViewArenaOpponent:
        // On the last day of a season, the last fight is often over when the player comes.
        return LeagueFights(player) > 0 && ArenaLeague::SeasonEnd(player.Tx.Now()) > Today::EndOf(player.Tx.Now());
    case QuestAction::ParticipateInXTeamChallenges:
        return Storage::GetGrid<GameEventGSI>()->IsOngoing(GameEventType::TeamChallenge, player.Server().Now()) &&
               TeamChallenge::HasBossFor(player);
    default:
        return true;
    }
}

}

ItemIdCounts Quests::BeginDay(Player& player, std::int32_t daysAway) {
    // The greeting needs at least this many days away: 2 days don't bring it, 3 do.
    constexpr std::int32_t missed = 3;
    ItemIdCounts rest;
    for (const auto& [id, row] : Storage::GetGrid<QuestGSI>()->Values()) {
        if (row->Type != QuestType::Daily) continue;
        const auto held = QuestBook(player).Find(id);
        // Read before Begin overwrites the row. A reward that was completed but not collected goes
        // into the list for the caller.
        if (held && held->QuestStatus == QuestStatus::Complete)
            ItemIdCountArrayExt::AddTo(rest, RewardOf(player, *row));
        const bool isGreeting = row->Action == QuestAction::WelcomeBack;
        if (!row->Enabled || (isGreeting && daysAway < missed) || !IsPossibleToday(player, *row) ||
            !IsUnlocked(player, QuestHelper::FeatureFor(row->Action))) {
            // A task that isn't given today is closed, so that it doesn't stay open from the day
            // before. Nothing is paid here; if it was complete, its reward is already in the list.
            if (held) Reward(player, *held);
            continue;
        }
        Begin(player, *row);
    }
    // Comes after the loop, so that the greeting quest is already in progress and the deed can
    // advance it.
    if (daysAway >= missed) Deeds::Report(player, QuestAction::WelcomeBack);
    return rest;
}

static const DeedListener quests(&Hear);
static const Adds<RequestEnd> possessions([](Player& player, RequestEnd&) {
    if (player.Id() != 0) CountPossessions(player); // some requests come before the account exists
});

static const Adds<AccountStart> tutorial([](Player& player, AccountStart& start) {
    // With the onboarding marked as done, BeginsByItself holds back the tutorial, and IsRewarded
    // takes its quests as rewarded for those that require them.
    if (start.IsTutorialDone || start.IsSeasoned) {
        player.Get<AccountState>().OnboardingCompletedTicks = player.Server().Now().Ticks;
        player.Get<AccountState>().ClientData = {255};
    }
});
// The items of a seasoned account already include these rewards.
static const Adds<AccountBegun> firstQuests([](Player& player, AccountBegun& begun) {
    if (!begun.IsSeasoned) return Quests::BeginNext(player);
    // The order matters: the quests of the fourth chapter that don't start from zero are counted
    // from the deeds written here.
    RememberCareer(player);
    BeginFourthChapter(player);
});

// Skips completed tutorial quests, except the newest quest.
static const Adds<LoginBatchResponse> allQuests([](Player& player, LoginBatchResponse& response) {
    Today::Of(player);
    // The steps build on each other: the day is brought up to date first, then new quests begin,
    // and CountAgain goes over the open ones, including those just begun.
    UnlockEarned(player);
    Quests::BeginNext(player); // an update may have added new ones
    CountAgain(player);
    response.UserQuests.Emplace();
    // Read only now, so that the response shows the results of the steps above. The loop has to go
    // over this same vector by reference, because the newest quest is recognized by its address.
    const std::vector<UserQuestDTO> quests = QuestBook(player).All();
    for (const UserQuestDTO& quest : quests) {
        const QuestRow row = RowOf(quest.StorageQuestId);
        const bool isOver = row && row->ForceNavigate && quest.QuestStatus == QuestStatus::Rewarded;
        if (!isOver || &quest == &quests.back()) response.UserQuests.push_back(std::make_shared<UserQuestDTO>(quest));
    }
});

static const Handles collectQuestReward(Operations::CollectQuestRewardOp, &Collect);
// A visit is only a deed: Hear stores it and advances the quests that ask for it.
static const Handles visitTrialEvent(Operations::VisitTrialEventOp,
                                     [](Player& player, const VisitTrialEventRequest&, VisitTrialEventResponse&) {
                                         Deeds::Report(player, QuestAction::VisitTrialEvent);
                                     });
static const Handles completeOnboarding(Operations::CompleteOnboardingOp, &CompleteOnboarding);

}
