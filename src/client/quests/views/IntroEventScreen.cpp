/*
 * Shows an event made of days, whose tasks can be filtered by category, and chests that open with
 * star coins. The state is activeDay and the selected tab: ChooseDay and ChooseCategory change
 * them, and ShowQuests reads both. UpdateDayData redraws the days, timers, coins and bar from
 * DayQuestsChain, and calls ShowQuests if the active day is open. It runs on a refresh, on a
 * QuestsUpdatedGM, on the choice of another day and when nextDay fires. Without a valid quest
 * chain, Init goes back to the main screen and UpdateDayData does nothing.
 */
#include "client/quests/views/IntroEventScreen.h"

#include "base/core/Log.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "client/devtools/AccountAging.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/AdminTools.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/quests/DayQuestsChain.h"
#include "client/quests/views/QuestRow.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/widgets/MilestoneHandler.h"
#include "client/widgets/RealtimeTimer.h"
#include "client/widgets/TabElement.h"
#include "client/widgets/TabsPanel.h"
#include "texts/Common.h"
#include "texts/Fighters.h"
#include "texts/Quests.h"
#include "texts/Shop.h"
#include "texts/Startup.h"

#include <algorithm>
#include <array>

namespace tolvex {

using namespace ScriptLocalization;
using Formatter = GlobalizationServiceFormatter;

DESCRIBE(QuestDayButton, ui::ListRow) {
    FIELDS(title, count, lockObj, dot);
}
DESCRIBE(IntroEventScreen, VekScreen) {
    FIELDS(days, categories, quests, dayLocked, dayLockedTimer, chainTimeLeft, milestoneHandler, activityPoints,
           testAger);
    HANDLERS(OnAgeTestIncrease);
}

namespace {

// The order is that of the tabs. Tab 0 shows all categories, so Categories[i] belongs to tab i +
// 1, both in the titles of Init and in ShowQuests.
constexpr std::array Categories{QuestCategory::Activity, QuestCategory::Business, QuestCategory::Manager,
                                QuestCategory::Progress};

std::int32_t StarCoins() {
    return UserController::UserEconomy().StarCoins().Count;
}

MilestoneStatus StatusOfChest(const MilestoneData& chest) {
    if (DayQuestsChain::IsOpened(chest)) return MilestoneStatus::OPENED;
    return DayQuestsChain::IsClaimable(chest) ? MilestoneStatus::UNLOCKED : MilestoneStatus::LOCKED;
}

// The first day with a reward to claim, or else the newest one.
std::int32_t DayToOpen() {
    // Also the result when no day is open yet.
    std::int32_t newest = 1;
    for (const std::int32_t day : DayQuestsChain::GetDayQuestsAllDays()) {
        if (!DayQuestsChain::IsOpen(day)) continue;
        // With days 1 to 3 open and a completed, unclaimed task on day 2, this returns 2. Without
        // such a task the result is 3.
        if (std::ranges::any_of(DayQuestsChain::GetUserDayQuests(day), &UserQuest::IsCompleted)) return day;
        newest = std::max(newest, day);
    }
    return newest;
}

// The share of the last chest's threshold that is reached: 45 coins of 150 give 0.3. The lower
// limit of 1 prevents a division by zero, but the list itself must not be empty.
float Progress(const std::vector<MilestoneData>& chests) {
    return static_cast<float>(StarCoins()) / static_cast<float>(std::max(chests.back().RequiredTreshold, 1));
}

}

void QuestDayButton::Fill(const TrialDay& day) {
    title->SetText(Screens_IntroEvent::DayButtonText(Formatter::NumberToString(day.Id)));
    count->SetText(
        Game_Common::Unit1OutOfUnit2(Formatter::NumberToString(day.done), Formatter::NumberToString(day.tasks)));
    count->Object().SetActive(day.isOpen);
    lockObj->SetActive(!day.isOpen);
    dot->SetActive(day.isNew);
}

void IntroEventScreen::Init() {
    VekScreen::Init();
    // Leaves before the handlers are attached and before the chests are read, as both need a
    // chain.
    if (!DayQuestsChain::HasValidQuestChain()) {
        Log::e("Couldn't find valid quest chain");
        return ScreensManager::Instance().OpenMainScreen();
    }
    testAger->SetActive(AdminTools::AdminToolsAllowed(AdminTools::AdminToolsType::Aging));
    // Set once here, so later refreshes keep the day that the player has chosen.
    activeDay = DayToOpen();
    days->OnPressed += {this, &IntroEventScreen::ChooseDay};
    quests->OnPressed += {this, &IntroEventScreen::HandlePressed};
    std::vector<std::string> titles{Screens_FighterHistory::None};
    for (const QuestCategory category : Categories)
        titles.push_back(Util::GetLocalizedString(category));
    categories->InitWithTitles(titles, {this, &IntroEventScreen::ChooseCategory}, 0);
    const auto chests = DayQuestsChain::GetAllMilestones();
    milestoneHandler->Init({.marks = chests,
                            .maxProgress = chests.back().RequiredTreshold,
                            .statusOf = &StatusOfChest,
                            .claim = {this, &IntroEventScreen::ClaimMilestone}},
                           Progress(chests));
}

void IntroEventScreen::OnAgeTestIncrease() {
    AccountAging::LetADayPass();
}

void IntroEventScreen::Shown() {
    Subscribe<QuestsUpdatedGM>({this, [this](const QuestsUpdatedGM&) { UpdateDayData(); }});
}

void IntroEventScreen::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_IntroEvent::Title, Balance::IsShown);
    UpdateDayData();
}

void IntroEventScreen::UpdateDayData() {
    if (!IsInited() || !DayQuestsChain::HasValidQuestChain()) return;
    // Comes before the loop, so that the dot of the active day is judged after the day has been
    // marked. A locked day isn't marked, even while it is selected.
    if (DayQuestsChain::IsOpen(activeDay)) DayQuestsChain::MarkQuestDayAsSeen(activeDay);
    std::vector<TrialDay> all;
    // If the last locked day has opened since, the loop starts no new timer, and the old one must
    // not go on.
    nextDay.StopTimer();
    for (const std::int32_t day : DayQuestsChain::GetDayQuestsAllDays()) {
        // Picks the locked day that follows an open one. With days 1 and 2 open and 3 and 4
        // locked, the timer is set for day 3; day 4 finds a locked day before it and is passed
        // over. When the timer fires, this method runs again and finds the next one.
        if (!DayQuestsChain::IsOpen(day) && (all.empty() || all.back().isOpen)) // it opens while the screen is visible
            nextDay.Start(DayQuestsChain::OpensAt(day).DateTime, {this, &IntroEventScreen::UpdateDayData});
        const auto tasks = DayQuestsChain::GetUserDayQuests(day);
        // A task counts as done when its reward has been taken. Of 5 tasks with 3 rewarded and 1
        // completed, the button shows 3 out of 5.
        all.push_back({.Id = day,
                       .isOpen = DayQuestsChain::IsOpen(day),
                       .isNew = DayQuestsChain::HasNewActivities(day),
                       .done = static_cast<std::int32_t>(std::ranges::count_if(tasks, &UserQuest::IsRewarded)),
                       .tasks = static_cast<std::int32_t>(tasks.size())});
    }
    days->Show(std::move(all));
    days->Choose(activeDay);

    const bool isOpen = DayQuestsChain::IsOpen(activeDay);
    dayLocked->SetActive(!isOpen);
    quests->Object().SetActive(isOpen);
    categories->Object().SetActive(isOpen);
    if (isOpen)
        ShowQuests();
    else
        dayLockedTimer->StartupNewCountdown(DayQuestsChain::OpensAt(activeDay), Screens_Shop::DealUnlocksIn);
    // Runs when the event ends while the screen is in use: the main screen is opened first, and
    // then the message.
    const auto end = [] {
        ScreensManager::Instance().OpenMainScreen();
        PopupSystem::Instance().ShowMessagePopup(DeepLink::EventEnded);
    };
    chainTimeLeft->StartupNewCountdown(DayQuestsChain::EndsAt(), Screens_IAPStore::EndsIn, {{0, {this, end}}});
    activityPoints->SetText(Formatter::NumberToString(StarCoins()));
    milestoneHandler->RefreshBar(Progress(DayQuestsChain::GetAllMilestones()));
}

void IntroEventScreen::ChooseDay(ui::ListRow& row) {
    const std::int32_t day = days->EntryAt<TrialDay>(row.Index()).Id;
    // The exchange stores the new day and returns the old one, so pressing the current day again
    // ends here and keeps the selected tab.
    if (day == std::exchange(activeDay, day)) return;
    quests->Clear();
    // Must precede UpdateDayData, because ShowQuests filters by the tab that is selected at that
    // time.
    categories->SetSelectedTab(categories->GetTabByID(0));
    UpdateDayData();
}

void IntroEventScreen::ChooseCategory(TabElement& tab) {
    categories->SetSelectedTab(&tab);
    quests->Clear();
    ShowQuests();
}

void IntroEventScreen::ShowQuests() {
    auto shown = DayQuestsChain::GetUserDayQuests(activeDay);
    for (std::size_t i = 0; i < Categories.size(); ++i) {
        TabElement& tab = *categories->GetTabByID(static_cast<int>(i) + 1);
        const auto isOther = [&](const UserQuestPointer& quest) {
            return DayQuestsChain::CategoryOf(*quest) != Categories[i];
        };
        // Asks for the full list again, because shown may already be filtered. With tab 1
        // selected, the first pass removes the other categories from shown, and the later tabs
        // would lose their dots.
        const bool hasReward =
            std::ranges::any_of(DayQuestsChain::GetUserDayQuests(activeDay),
                                [&](const UserQuestPointer& quest) { return !isOther(quest) && quest->IsCompleted(); });
        tab.ToggleRedDot(hasReward);
        // Tab 0 never matches here, so nothing is removed for it.
        if (categories->CurrentSelectedTab() == &tab) std::erase_if(shown, isOther);
    }
    quests->Show(std::move(shown));
}

void IntroEventScreen::HandlePressed(ui::ListRow& row) {
    QuestRow::Follow(quests->EntryAt<UserQuest>(row.Index()));
}

void IntroEventScreen::ClaimMilestone(std::int32_t chest) {
    DayQuestsChain::ClaimMilestone(chest, {milestoneHandler.Get(), &MilestoneHandler::ProceedWithMilestoneClaimResult});
}

}
