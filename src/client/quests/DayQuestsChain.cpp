/*
 * Holds the player's event quests and derives days, opening times and chests from them at each
 * call, so nothing derived can go stale. Quests enter through Hold, and Clear removes them at
 * once. Times are counted from the moment the event was unlocked for the player, so they exist
 * only while Start has a value; HasValidQuestChain is the check to make first. The same questions
 * feed the push notices and the red dot.
 */
#include "client/quests/DayQuestsChain.h"

#include "base/core/Process.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/link/Ask.h"
#include "client/partners/push/ComingNotices.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserOperations.h"
#include "client/player/UserUnlocks.h"
#include "client/quests/Screens.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/ScreensManager.h"
#include "shared/data/Storage.h"
#include "shared/messages/GameEvents.h"
#include "shared/messages/Operations.h"
#include "shared/rules/QuestHelper.h"

#include <algorithm>

namespace tolvex {

namespace {

// One instance for the whole process. As a Trackable it also serves as the owner of callbacks,
// since the static methods have no object of their own.
struct Chain : Trackable {
    UserQuests::Quests quests;
};

UserQuests::Quests& All() {
    return Process::Get<Chain>().quests;
}

std::optional<ServerDateTime> Start() {
    return UserController::HasUserData() ? UserController::UserUnlocks().GetUnlockedTime(Unlocks::TrialEvent)
                                         : std::nullopt;
}

// Requires that Start has a value, because it is read unchecked. EndsAt, OpensAt and IsOpen
// inherit this precondition.
ServerDateTime After(std::int32_t seconds) {
    return ServerDateTime(Start()->DateTime + TimeSpan::FromSeconds(seconds));
}

std::string SeenKey(std::int32_t day) {
    return "questDaySeen_" + std::to_string(day);
}

}

// Keeps one entry per StorageQuestId. A known quest is updated in place, so lists that were handed
// out earlier share the new state.
void DayQuestsChain::Hold(const UserQuestPointer& quest) {
    const auto held = std::ranges::find(All(), quest->StorageQuestId, &UserQuest::StorageQuestId);
    if (held != All().end())
        (*held)->Update(*quest);
    else
        All().push_back(quest);
}

void DayQuestsChain::RefreshStorageData() {
    for (const UserQuestPointer& quest : All())
        quest->RefreshStorageData(UserQuest::FindStorageData(quest->StorageQuestId));
}

// Gives None both when the quest has no row and when the row's category name can't be parsed.
QuestCategory DayQuestsChain::CategoryOf(const UserQuest& quest) {
    const auto& row = quest.StorageData();
    return row ? Enumeration::Parse<QuestCategory>(row->Category).value_or(QuestCategory::None) : QuestCategory::None;
}

void DayQuestsChain::Clear() {
    All().clear();
}

bool DayQuestsChain::HasValidQuestChain() {
    // The order matters: EndsAt reads the value of Start, so Start must be checked before it.
    return !All().empty() && Start() && !EndsAt().TimeHasExpired();
}

ServerDateTime DayQuestsChain::EndsAt() {
    return After(QuestHelper::SecondsOfTrialEvent());
}

std::vector<std::int32_t> DayQuestsChain::GetDayQuestsAllDays() {
    std::vector<std::int32_t> days;
    for (const UserQuestPointer& quest : All())
        days.push_back(QuestHelper::TrialDayOf(*quest->StorageData()));
    // `unique` removes only neighbouring duplicates, so the days must be sorted first: 2, 1, 2
    // becomes 1, 2, 2 and then 1, 2.
    std::ranges::sort(days);
    const auto again = std::ranges::unique(days);
    days.erase(again.begin(), again.end());
    return days;
}

ServerDateTime DayQuestsChain::OpensAt(std::int32_t day) {
    return After(QuestHelper::SecondsBeforeTrialDay(day));
}

bool DayQuestsChain::IsOpen(std::int32_t day) {
    return OpensAt(day).TimeHasExpired();
}

UserQuests::Quests DayQuestsChain::GetUserDayQuests(std::int32_t day) {
    // A copy of the list, so that erasing the other days leaves the held quests alone.
    UserQuests::Quests quests = All();
    std::erase_if(
        quests, [day](const UserQuestPointer& quest) { return QuestHelper::TrialDayOf(*quest->StorageData()) != day; });
    return quests;
}

bool DayQuestsChain::HasNewActivities(std::int32_t day) {
    // Closed days are ruled out first, because their missing key reads as 0, the value for unseen,
    // and would report news too early.
    if (!IsOpen(day)) return false;
    return UserPlayerPrefs::GetInt(SeenKey(day), 0) == 0 ||
           std::ranges::any_of(GetUserDayQuests(day), &UserQuest::IsCompleted);
}

void DayQuestsChain::MarkQuestDayAsSeen(std::int32_t day) {
    UserPlayerPrefs::SetInt(SeenKey(day), 1);
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::IntroEvent);
}

// Chests

std::vector<MilestoneData> DayQuestsChain::GetAllMilestones() {
    std::vector<MilestoneData> chests;
    if (All().empty()) return chests;
    // The first quest stands for the whole chain. The part of its series before the first
    // underscore selects the chests: "Abc_2" gives "Abc" and matches chest types whose names start
    // with it. Without an underscore, the whole series is used.
    const std::string& series = All().front()->StorageData()->Series;
    const std::string name = series.substr(0, series.find('_'));
    for (const auto& [type, chest] : Storage::GetGrid<ChestGSI>()->Values())
        if (Enumeration::Name(type).starts_with(name)) chests.push_back(MilestoneData::Of(type, *chest));
    return chests;
}

bool DayQuestsChain::IsOpened(const MilestoneData& chest) {
    return std::ranges::count(UserController::UserBonuses().OpenedChests(), static_cast<ChestType>(chest.ID)) != 0;
}

bool DayQuestsChain::IsClaimable(const MilestoneData& chest) {
    // Reaching the threshold exactly is enough: 30 star coins open a chest that requires 30.
    return !IsOpened(chest) && UserController::UserEconomy().StarCoins().Count >= chest.RequiredTreshold;
}

// `done` receives true after a success, and false after the error popup has been requested.
void DayQuestsChain::ClaimMilestone(std::int32_t chest, const Delegate<bool>& done) {
    const auto type = static_cast<ChestType>(chest);
    const auto failed = [done](std::int16_t code) {
        OperationErrorHandler::SimpleMessageShowPopup(code);
        done(false);
    };
    UserOperations::ClaimSpecialDealChest(type, Storage::GetGrid<ChestGSI>()->Get(type),
                                          {&Process::Get<Chain>(), [done] { done(true); }},
                                          {&Process::Get<Chain>(), failed});
}

TAKE_PART(ListComingNotices, NoticeOrder::Any, [](std::vector<ComingNotice>& notices) {
    // Must come before OpensAt, which needs the unlock time. After that, each day gets a notice at
    // its opening time, including days that are already open.
    if (!DayQuestsChain::HasValidQuestChain()) return;
    for (const std::int32_t day : DayQuestsChain::GetDayQuestsAllDays())
        notices.push_back({DayQuestsChain::OpensAt(day).DateTime, PushMessage::SevenDayQuestReminder, {}});
});

// An unseen open day, a completed quest in an open day or a claimable chest is enough for the dot.
// The check of the chain comes first, because the questions about days need an unlock time.
static const RedDotRule introEvent(NotificationTypes::IntroEvent, [] {
    return DayQuestsChain::HasValidQuestChain() &&
           (std::ranges::any_of(DayQuestsChain::GetDayQuestsAllDays(), &DayQuestsChain::HasNewActivities) ||
            std::ranges::any_of(DayQuestsChain::GetAllMilestones(), &DayQuestsChain::IsClaimable));
});

// A story quest requires this visit. It also counts after the event has ended, so that the story can go on.
void DayQuestsChain::VisitTrialEvent(const Completion<>& done) {
    Ask(Operations::VisitTrialEventOp, {},
        {.answered = {&Process::Get<Chain>(), [done](const VisitTrialEventResponse&) {
                          // Checked when the answer arrives, since the event may have ended in the
                          // meantime. The visit has then been reported, but no screen opens.
                          if (DayQuestsChain::HasValidQuestChain())
                              ScreensManager::Instance().Open(Screens::IntroEventScreen);
                      }}});
}
}
