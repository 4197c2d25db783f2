/*
 * Moves a player's quests from their beginning to their reward. A deed reaches Hear, which
 * remembers it in Done and advances quests that count from zero; at the end of a request
 * CountPossessions counts the others anew. Both go through Advance, which completes a quest and
 * pays the parts of chapters at once, while Collect pays the rest when the player asks. BeginNext
 * then opens what was waiting for a rewarded quest. All of them share the Quests vector, so a
 * pointer from Find lasts only until a quest is added or erased.
 */
#include "server/operations/Quests.h"

#include "server/Adds.h"
#include "server/GameServer.h"
#include "server/Operations.h"
#include "server/Transaction.h"
#include "server/operations/Account.h"
#include "server/operations/Bonuses.h"
#include "server/operations/Gym.h"
#include "server/operations/Letters.h"
#include "server/operations/ManagerPerks.h"
#include "server/operations/Report.h"
#include "server/operations/Shop.h"
#include "server/operations/Today.h"
#include "server/operations/Wallet.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/enums/InboxMessageType.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/GameEvents.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/rules/QuestHelper.h"
#include "shared/tables/MJOTPDealsGSI.h"
#include "shared/tables/QuestGSI.h"

#include <algorithm>
#include <map>

namespace tolvex::server {

DESCRIBE(QuestState) {
    d.Field("Quests", &QuestState::Quests).Field("Done", &QuestState::Done);
}

namespace {

using QuestRow = RowPointer<QuestGRSI>;

// Null for an id that the table does not have, which can happen with a stored quest. OpenQuests
// leaves those out, so its callers use the row without a test.
QuestRow RowOf(std::int16_t id) {
    return Storage::GetGrid<QuestGSI>()->Get(id);
}

bool IsChapter(const QuestGRSI& row) {
    return row.Action == QuestAction::CompleteChapterX;
}

// Pays by itself; its chapter has the only button.
bool IsPartOfChapter(const QuestGRSI& row) {
    return row.Type == QuestType::Story && !IsChapter(row);
}

// Pays by itself as well, and begins anew.
bool GoesRound(const QuestGRSI& row) {
    // A quest of type OneTime is thus paid again and again, unless it is a step of the onboarding,
    // belongs to a series or greets somebody who was away.
    return row.Type == QuestType::OneTime && !row.ForceNavigate && row.Series.empty() &&
           row.Action != QuestAction::WelcomeBack;
}

// Null when the player does not hold the quest. That alone does not mean that it is still to come:
// IsRewarded also knows those that were dropped.
UserQuestDTO* Find(Player& player, std::int16_t id) {
    auto& quests = player.Get<QuestState>().Quests;
    const auto found = std::ranges::find(quests, id, &UserQuestDTO::StorageQuestId);
    return found == quests.end() ? nullptr : &*found;
}

void Changed(Player& player, const UserQuestDTO& quest) {
    Report(player.Changes.ChangedUserQuests, quest, &UserQuestDTO::StorageQuestId);
}

bool IsOnboardingDone(Player& player) {
    return player.Get<AccountState>().OnboardingCompletedTicks != 0;
}

// Of an achievement only the tier that he is at is kept.
bool IsPassed(Player& player, const QuestGRSI& row) {
    // With tier 3 of an action held, tiers 1 and 2 of the same action are passed, whether or not
    // they are still in the list.
    return row.Type == QuestType::Achievement &&
           std::ranges::any_of(player.Get<QuestState>().Quests, [&](const UserQuestDTO& quest) {
               const QuestRow held = RowOf(quest.StorageQuestId);
               return held && held->Type == row.Type && held->Action == row.Action && held->Tier > row.Tier;
           });
}

bool IsRewarded(Player& player, std::int16_t id) {
    const UserQuestDTO* quest = Find(player, id);
    // The status of a held quest decides alone. The rules below are for those not held, and they
    // keep BeginNext from starting again what ForgetPassed has erased.
    if (quest) return quest->QuestStatus == QuestStatus::Rewarded;
    // Whoever began behind his first lessons was never given them.
    const QuestRow row = RowOf(id);
    return row && ((row->ForceNavigate && IsOnboardingDone(player)) || IsPassed(player, *row));
}

// How much is done

std::map<QuestAction, Possession::Function>& Possessions() {
    // A static inside the function is made at the first call, so Possession objects in other
    // source files can register while the program starts, in whatever order that happens.
    static std::map<QuestAction, Possession::Function> possessions;
    return possessions;
}

// Of some only the best counts: two fighters of level 2 are none of level 4.
bool IsRecord(QuestAction action) {
    return action == QuestAction::ReachAbilityLevelX || action == QuestAction::ReachDivisionX ||
           action == QuestAction::ReachLevelXInAnyManagerPerk;
}

std::int32_t Together(QuestAction action, std::int32_t before, std::int32_t more) {
    if (IsRecord(action)) return std::max(before, more);
    // Added in 64 bits and held at INT32_MAX, so that a long career cannot overflow. With 2 before
    // and 4 more this gives 6, where a record gives 4.
    return static_cast<std::int32_t>(std::min<std::int64_t>(std::int64_t{before} + more, INT32_MAX));
}

// Tells if a deed is of the kind that a quest asks for. A gym tier bought with value 3 also serves
// a quest for tier 2; a BuyItemX deed serves only a quest for the same item, or one whose
// ActionValue is 0 and takes any.
bool Counts(const QuestGRSI& row, const Deed& deed) {
    if (row.Action != deed.Action) return false;
    switch (row.Action) {
    case QuestAction::BuyGymTierX:
    case QuestAction::BeatCampaignLevelX:
    case QuestAction::BeatCampaignStageX:
    case QuestAction::ReachAbilityLevelX:
        return deed.Value >= row.ActionValue; // whoever has got further was there
    default:
        return row.ActionValue == 0 || deed.Value == row.ActionValue;
    }
}

// By all that he has or has ever done.
std::int32_t CountAll(Player& player, const QuestGRSI& row) {
    std::int32_t count = 0;
    if (IsChapter(row)) {
        for (const std::int16_t id : row.QuestIds) {
            const UserQuestDTO* part = Find(player, id);
            // A part counts as soon as it is Complete; it becomes Rewarded only when the chapter
            // itself is collected.
            if (part && part->QuestStatus != QuestStatus::InProgress) ++count;
        }
        return count;
    }
    // Where a function is registered for the action, it alone decides and the Done list is not
    // read.
    if (const auto possession = Possessions().find(row.Action); possession != Possessions().end())
        return possession->second(player, row.ActionValue);
    // Deeds of one action are kept apart by value, so several may fit. Together adds them up, or
    // takes the best of them for a record.
    for (const Deed& deed : player.Get<QuestState>().Done)
        if (Counts(row, deed)) count = Together(row.Action, count, deed.Count);
    return count;
}

// What is done and paid

void Pay(Player& player, const QuestGRSI& row) {
    const ItemIdCounts reward = row.GetScaledRewards(Gyms::HighestTier(player), player.Get<AccountState>().Cohorts);
    const bool isOfDay = row.Type == QuestType::Daily; // one of his perks makes those pay more
    const float more =
        isOfDay ? ManagerPerksHelper::GetPerkLevelModifier(Perks::LevelsOf(player), ManagerPerks::perk_objective_focus)
                : 0;
    // Only a daily quest can have a bonus here: with a modifier of 0.1 its 500 cash becomes 550.
    // For others the factor is 1.
    Wallet::Give(player, ItemIdCountArrayExt::MultiplyBy(reward, 1 + more, CurrencyType::Cash));
    Bonuses::UnlockAssets(player, row.RewardCustomizationItems);
}

// True when that was all.
bool Advance(Player& player, std::int16_t id, std::int32_t progress) {
    // `progress` is the new total, not what is added. The player must hold the quest and its row
    // must exist, since both are used without a test.
    const QuestRow row = RowOf(id);
    UserQuestDTO& quest = *Find(player, id);
    // Pays once for each full round and keeps the rest: a progress of 7 with an ActionCount of 3
    // pays twice and leaves 1. It relies on an ActionCount above 0. What is left is less than a
    // round, so such a quest never becomes Complete.
    for (; GoesRound(*row) && progress >= row->ActionCount; progress -= row->ActionCount)
        Pay(player, *row);
    progress = std::clamp(progress, 0, row->ActionCount);
    const bool isDone = progress == row->ActionCount;
    // Nothing new, so nothing is reported. isDone is asked as well because a quest with an
    // ActionCount of 0 is done while its progress is still 0.
    if (progress == quest.Progress && !isDone) return false;
    quest.Progress = progress;
    if (isDone) {
        quest.QuestStatus = QuestStatus::Complete;
        quest.CompletedAt = player.Work.Now();
    }
    Changed(player, quest);
    // The part stays Complete after this, and Collect refuses it, so it is not paid a second time.
    if (isDone && IsPartOfChapter(*row)) Pay(player, *row);
    return isDone;
}

// Gives ids rather than pointers, so that callers can go through them while Advance changes the
// quests.
std::vector<std::int16_t> OpenQuests(Player& player) {
    std::vector<std::int16_t> open;
    for (const UserQuestDTO& quest : player.Get<QuestState>().Quests)
        if (quest.QuestStatus == QuestStatus::InProgress && RowOf(quest.StorageQuestId))
            open.push_back(quest.StorageQuestId);
    return open;
}

void Hear(Player& player, const Deed& deed) {
    auto& done = player.Get<QuestState>().Done;
    // One entry is kept for each pair of action and value, so the list grows with the kinds of
    // deeds and not with their number.
    const auto held = std::ranges::find_if(
        done, [&](const Deed& other) { return other.Action == deed.Action && other.Value == deed.Value; });
    if (held == done.end())
        done.push_back(deed);
    else
        held->Count = Together(deed.Action, held->Count, deed.Count);
    for (const std::int16_t id : OpenQuests(player)) {
        const QuestRow row = RowOf(id);
        // What somebody has is counted; only a lever says that he has it.
        const bool isGiven = Possessions().contains(row->Action);
        // A quest with StartFromZero knows only what was done since it began, so the deed goes on
        // top of its own progress: 2 and a deed of 3 make 5. The others mostly wait for
        // CountPossessions, which reads the Done list updated above.
        if ((row->StartFromZero || isGiven) && Counts(*row, deed))
            Advance(player, id, Together(deed.Action, Find(player, id)->Progress, deed.Count));
    }
}

// One that ends may end its chapter.
void CountPossessions(Player& player) {
    bool hasEnded = true;
    // Goes through the open quests again until a pass ends none of them, because a chapter may
    // have been counted before its last part was completed. It comes to an end because a completed
    // quest is no longer open.
    while (std::exchange(hasEnded, false))
        for (const std::int16_t id : OpenQuests(player)) {
            const QuestRow row = RowOf(id);
            if (!row->StartFromZero && Advance(player, id, CountAll(player, *row))) hasEnded = true;
        }
}

// What begins

void Begin(Player& player, std::int16_t id) {
    // Does not look for an earlier entry, so the caller must know that the player has none. Adding
    // may move the whole vector, which makes pointers and references into it useless.
    UserQuestDTO& quest = player.Get<QuestState>().Quests.emplace_back();
    quest.StorageQuestId = id;
    quest.QuestStatus = QuestStatus::InProgress;
    // Only a daily quest runs out, at the end of the day on which it began.
    if (RowOf(id)->Type == QuestType::Daily) quest.ResetsAt = Today::EndOf(player.Work.Now());
    Changed(player, quest);
}

// A chapter names its own quests, and begins with them.
const std::vector<std::int16_t>& Before(const QuestGRSI& row) {
    // The QuestIds of a chapter are its parts and not what comes before it. What its first part
    // waits for is taken instead, so both begin together. A chapter therefore needs at least one
    // part.
    return IsChapter(row) ? RowOf(row.QuestIds.front())->QuestIds : row.QuestIds;
}

// Seconds that the newcomers' event has been open to him; nothing when it is over, or has not begun.
std::optional<std::int32_t> TrialTime(Player& player) {
    const std::int32_t* since =
        player.Get<AccountState>().UnlockedAt.Find(static_cast<std::int32_t>(Unlocks::TrialEvent));
    // The event is over at the very second at which its full length is reached.
    if (!since || player.Work.Now() - *since >= QuestHelper::SecondsOfTrialEvent()) return std::nullopt;
    return player.Work.Now() - *since;
}

bool IsUnlocked(Player& player, Unlocks feature) {
    return feature == Unlocks::None ||
           std::ranges::count(player.Get<AccountState>().Unlocks, static_cast<std::int32_t>(feature)) != 0;
}

bool BeginsByItself(Player& player, const QuestGRSI& row, bool isTrialOn) {
    // Equal values mean the wrong time: until the onboarding is done only rows with ForceNavigate
    // may begin, and afterwards only those without it.
    if (!row.Enabled || IsOnboardingDone(player) == row.ForceNavigate) return false;
    if (QuestHelper::IsOfTrialEvent(row)) return isTrialOn;
    return row.Type != QuestType::Daily; // each day gives its own
}

void ForgetPassed(Player& player) {
    auto& quests = player.Get<QuestState>().Quests;
    // The ids are gathered first and erased afterwards, because IsPassed searches the same vector
    // and must not see it while erase_if is moving its elements.
    std::vector<std::int16_t> passed;
    for (const UserQuestDTO& quest : quests)
        if (const QuestRow row = RowOf(quest.StorageQuestId); row && IsPassed(player, *row))
            passed.push_back(quest.StorageQuestId);
    std::erase_if(quests,
                  [&](const UserQuestDTO& quest) { return std::ranges::count(passed, quest.StorageQuestId) != 0; });
}

// What nobody can finish any more is not kept for ever.
void ForgetTrialEvent(Player& player) {
    std::erase_if(player.Get<QuestState>().Quests, [](const UserQuestDTO& quest) {
        const QuestRow row = RowOf(quest.StorageQuestId);
        return row && QuestHelper::IsOfTrialEvent(*row);
    });
}

// In the newcomers' event one can be early, but not paid early.
bool IsDayOpen(Player& player, const QuestGRSI& row) {
    if (!QuestHelper::IsOfTrialEvent(row)) return true;
    // -1 is less than any start of a day, so without a running event not even a day that starts at
    // second 0 is open.
    return TrialTime(player).value_or(-1) >= QuestHelper::SecondsBeforeTrialDay(QuestHelper::TrialDayOf(row));
}

// He asks for what he has: the answer that told him was lost. He hears once more how things stand.
void TellAgain(Player& player, std::int16_t id, const QuestGRSI& row) {
    // A quest that is no longer held, such as a passed tier, has no record to send, so a finished
    // one is made up for the answer without being stored.
    if (!Find(player, id))
        Changed(player, {.Progress = row.ActionCount, .QuestStatus = QuestStatus::Rewarded, .StorageQuestId = id});
    for (const UserQuestDTO& quest : player.Get<QuestState>().Quests)
        Changed(player, quest);
    ItemIdCounts nothing = row.GetScaledRewards(Gyms::HighestTier(player), player.Get<AccountState>().Cohorts);
    // With each count at 0 the wallet is called for the same items as at the first time, but
    // nothing is added to them.
    for (ItemIdCount& item : nothing)
        item.Count = 0;
    Wallet::Give(player, nothing);
    for (const std::int32_t feature : row.Unlocks)
        Features::Unlock(player, feature);
}

void Collect(Player& player, const CollectQuestRewardRequest& request, CollectQuestRewardResponse& response) {
    UserQuestDTO* quest = Find(player, request.StorageQuestId);
    const QuestRow row = RowOf(request.StorageQuestId);
    // Stands before the refusal and before Pay, so a request that is sent twice gets an answer the
    // second time but no second reward.
    if (row && !IsPartOfChapter(*row) && IsRewarded(player, request.StorageQuestId))
        return TellAgain(player, request.StorageQuestId, *row);
    if (!quest || !row || quest->QuestStatus != QuestStatus::Complete || IsPartOfChapter(*row) ||
        !IsDayOpen(player, *row))
        throw Refusal(CustomErrorCode::CollectQuestRewardFailed);
    // Has to be set before BeginNext at the end, which opens a quest only when those before it are
    // Rewarded.
    quest->QuestStatus = QuestStatus::Rewarded;
    Changed(player, *quest);
    Pay(player, *row);
    // Collecting a daily quest is a deed of its own, for the quests that count how many of them
    // were finished.
    if (row->Type == QuestType::Daily) Deeds::Did(player, QuestAction::CompleteDailyQuest);
    for (const std::int32_t feature : row->Unlocks)
        Features::Unlock(player, feature);
    // The end of the deal is worked out once, written into the response and handed to the shop, so
    // both have the same time. An offer of 30 minutes ends 1800 seconds from now.
    for (const std::int32_t offer : row->OTPs)
        if (const auto deal = Storage::GetGrid<MJOTPDealsGSI>()->Get(offer))
            Shop::OpenDeal(player, deal->SpecialDealId,
                           response.TempDeals.Give()[deal->SpecialDealId] =
                               player.Work.Now() + deal->ExpireMinutes * 60);
    // Those of a series stay as they are: what they have opened stays open.
    if (IsChapter(*row))
        for (const std::int16_t id : row->QuestIds)
            if (UserQuestDTO* part = Find(player, id); part && RowOf(id)->Series.empty()) {
                // Only the status changes here; Advance paid this part when it was completed.
                part->QuestStatus = QuestStatus::Rewarded;
                Changed(player, *part);
            }
    // Stands last because it may add and erase quests, after which `quest` may point to something
    // else.
    Quests::BeginNext(player);
}

// His first letter.
void Welcome(Player& player) {
    Letter letter;
    letter.MessageTypeId = static_cast<std::int32_t>(InboxMessageType::Reward);
    letter.TitleKey = letter.ContentKey = "welcome_bonus";
    letter.ContentArguments = {player.Profile().ManagerName};
    Letters::Send(player.Work, player.Id(), letter, {{CurrencyType::Credits, 10}, {CurrencyType::Cash, 2000}});
}

void CompleteOnboarding(Player& player, const CompleteOnboardingRequest&, CompleteOnboardingResponse& response) {
    auto& completed = player.Get<AccountState>().OnboardingCompletedTicks;
    // Whoever asks again gets the time that was stored at first, and neither a second letter nor
    // another start of quests.
    if (completed == 0) {
        const auto last = QuestGSIExt::GetFinalOnboardingQuest(*Storage::GetGrid<QuestGSI>());
        // Must be asked while `completed` is still 0. Once it is set, IsRewarded takes each step
        // of the onboarding that is not held as rewarded.
        if (!IsRewarded(player, static_cast<std::int16_t>(last->InnerKey())))
            throw Refusal(CustomErrorCode::OnboardingNotCompleted);
        // Set before BeginNext, which chooses by it between the steps of the onboarding and all
        // other quests.
        completed = player.Server().Now().Ticks;
        Quests::BeginNext(player);
        Today::Of(player);
        Welcome(player);
    }
    response.OnboardingCompletionTimeUTCTicks = completed;
}

// What he has done in sixty days, and what that has earned him; the newest of it he has not taken yet.
void RememberCareer(Player& player) {
    using enum QuestAction;
    // Replaces the whole list, so it is meant for an account that has just begun. Each entry is an
    // action and its count; the value keeps its default.
    player.Get<QuestState>().Done = {{TrainFighter, 740},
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
                                     {SpendXCashOnCosmetics, 14000}};
    for (const auto& [id, row] : Storage::GetGrid<QuestGSI>()->Values()) {
        if (row->Type != QuestType::Achievement) continue;
        const std::int32_t done = CountAll(player, *row);
        // A tier begins only when those before it are already Rewarded, so the grid has to give
        // them first.
        if (done < row->ActionCount ||
            !std::ranges::all_of(row->QuestIds, [&](std::int16_t before) { return IsRewarded(player, before); }))
            continue;
        Begin(player, id);
        UserQuestDTO& quest = *Find(player, id);
        quest.Progress = row->ActionCount;
        // With an ActionCount of 100, 110 done leaves the tier Complete and waiting to be
        // collected, while 125 or more makes it Rewarded. Only then can the loop go on to the next
        // tier.
        quest.QuestStatus = done < row->ActionCount * 5 / 4 ? QuestStatus::Complete : QuestStatus::Rewarded;
    }
}

// A seasoned player is in the middle of his fourth chapter.
void BeginFourthChapter(Player& player) {
    constexpr std::int32_t chapter = 4;
    for (const auto& [id, row] : Storage::GetGrid<QuestGSI>()->Values()) {
        // The ActionValue of a chapter is its number, so the fifth and later ones are not begun.
        if (!IsChapter(*row) || row->ActionValue > chapter) continue;
        for (const std::int16_t part : row->QuestIds)
            Begin(player, part);
        Begin(player, id);
        // Half of the count, rounded down: 2 of 5, and 0 of 1.
        for (const std::int16_t part : row->QuestIds)
            if (row->ActionValue == chapter) Find(player, part)->Progress = RowOf(part)->ActionCount / 2;
    }
    for (UserQuestDTO& quest : player.Get<QuestState>().Quests) {
        const QuestRow row = RowOf(quest.StorageQuestId);
        // The hundreds of an id are read as its chapter: 312 belongs to chapter 3 and is old, 401
        // is not. The loop also meets the achievements begun before, which stay as they are only
        // with ids from 400 on.
        const bool isOld = quest.StorageQuestId / 100 < chapter;
        // The same end that Collect gives to the parts of a chapter: those of a series stay
        // Complete.
        if (isOld) quest.QuestStatus = row->Series.empty() ? QuestStatus::Rewarded : QuestStatus::Complete;
        if (isOld) quest.Progress = row->ActionCount;
    }
}

}

Possession::Possession(QuestAction action, Function count) {
    // A second registration for the same action replaces the first.
    Possessions()[action] = count;
}

// Gives the lowest ActionValue among the unfinished fights of an open chapter: with 12 and 9 left
// it is 9. It gives 0 when there is none, or when the chapter still has an unfinished part of
// another kind or one that has not begun.
std::int32_t Quests::NextStoryFight(Player& player) {
    const auto isStoryFight = [](const QuestGRSI& row) { return row.Action == QuestAction::DefeatCustomFighterX; };
    for (const std::int16_t chapter : OpenQuests(player)) {
        if (!IsChapter(*RowOf(chapter))) continue;
        std::int32_t next = 0;
        for (const std::int16_t id : RowOf(chapter)->QuestIds) {
            const UserQuestDTO* part = Find(player, id);
            if (part && part->QuestStatus != QuestStatus::InProgress) continue;
            const QuestRow row = RowOf(id);
            if (!part || !isStoryFight(*row)) return 0; // that comes first
            if (next == 0 || row->ActionValue < next) next = row->ActionValue;
        }
        if (next != 0) return next;
    }
    return 0;
}

bool Quests::IsGift(Player& player, QuestAction action, std::int16_t id) {
    // Looks for an open step of the onboarding with this action that points to the id. With an id
    // of 0 the action alone is enough.
    return std::ranges::any_of(OpenQuests(player), [&](std::int16_t quest) {
        const QuestRow row = RowOf(quest);
        return row->Action == action && row->ForceNavigate &&
               (id == 0 || std::ranges::count(row->NavigationValues, id));
    });
}

void Quests::BeginNext(Player& player) {
    const bool isTrialOn = TrialTime(player).has_value();
    if (!isTrialOn) ForgetTrialEvent(player);
    for (const auto& [id, row] : Storage::GetGrid<QuestGSI>()->Values()) {
        const auto isOver = [&](std::int16_t before) { return IsRewarded(player, before); };
        // Find keeps a held quest from beginning twice; isOver does the same for one that is no
        // longer held, such as a passed tier. What begins here is InProgress, so it does not open
        // anything further in the same pass.
        if (!Find(player, id) && BeginsByItself(player, *row, isTrialOn) && !isOver(id) &&
            std::ranges::all_of(Before(*row), isOver))
            Begin(player, id);
    }
    // Comes after the loop, since a tier that has just begun makes the one below it passed.
    // IsRewarded goes on answering true for that one without its entry.
    ForgetPassed(player);
}

void Quests::BeginDay(Player& player, std::int32_t daysAway) {
    constexpr std::int32_t missed = 3;
    for (const auto& [id, row] : Storage::GetGrid<QuestGSI>()->Values()) {
        if (row->Type != QuestType::Daily) continue;
        UserQuestDTO* const held = Find(player, id);
        const bool isGreeting = row->Action == QuestAction::WelcomeBack;
        if (!row->Enabled || (isGreeting && daysAway < missed) ||
            !IsUnlocked(player, QuestHelper::FeatureFor(row->Action))) {
            // A daily quest that is not for today is closed rather than erased, so that
            // yesterday's cannot be finished or collected any more.
            if (held) held->QuestStatus = QuestStatus::Rewarded;
            if (held) Changed(player, *held);
            continue;
        }
        // Yesterday's entry is removed whatever its status, and Begin adds a new one with no
        // progress. `held` must not be used after this.
        if (held)
            std::erase_if(player.Get<QuestState>().Quests,
                          [id](const UserQuestDTO& quest) { return quest.StorageQuestId == id; });
        Begin(player, id);
    }
    // Told only after the loop, because a deed advances only quests that are open, and the
    // greeting has just been begun there.
    if (daysAway >= missed) Deeds::Did(player, QuestAction::WelcomeBack);
}

static const DeedListener quests(&Hear);
static const Adds<RequestEnd> possessions([](Player& player, RequestEnd&) {
    if (player.Id() != 0) CountPossessions(player); // some ask before they have an account
});

static const Adds<AccountStart> firstQuests([](Player& player, AccountStart& start) {
    // These accounts skip the onboarding. The time must be set before BeginNext runs, or the first
    // lessons would begin for them.
    if (start.IsTutorialDone || start.IsSeasoned) {
        player.Get<AccountState>().OnboardingCompletedTicks = player.Server().Now().Ticks;
        player.Get<AccountState>().ClientData = {255};
    }
    if (start.IsSeasoned) {
        RememberCareer(player);
        BeginFourthChapter(player);
    } else {
        Quests::BeginNext(player);
    }
});

// A first step that is over and has led to the next one is nobody's business any more.
static const Adds<LoginBatchResponse> allQuests([](Player& player, LoginBatchResponse& response) {
    Today::Of(player);
    Quests::BeginNext(player); // there may be new ones since he was last here
    response.UserQuests.Give();
    for (const UserQuestDTO& quest : player.Get<QuestState>().Quests) {
        const QuestRow row = RowOf(quest.StorageQuestId);
        const bool isOver = row && row->ForceNavigate && quest.QuestStatus == QuestStatus::Rewarded;
        // A step that is over is still sent when it is the last in the list, since then no quest
        // has been added after it.
        if (!isOver || &quest == &player.Get<QuestState>().Quests.back())
            response.UserQuests.push_back(std::make_shared<UserQuestDTO>(quest));
    }
});

static const Handles collect(Operations::CollectQuestRewardOp, &Collect);
static const Handles visitTrialEvent(Operations::VisitTrialEventOp,
                                     [](Player& player, const VisitTrialEventRequest&, VisitTrialEventResponse&) {
                                         // The visit changes nothing by itself; it only counts as
                                         // a deed for the quests that ask for it.
                                         Deeds::Did(player, QuestAction::VisitTrialEvent);
                                     });
static const Handles completeOnboarding(Operations::CompleteOnboardingOp, &CompleteOnboarding);

}
