/*
 * Works out the order of the tutorial quests from the quest table, tells which step is open or
 * done and which free gifts are still to come, and reports the end of the tutorial to the server.
 * The questions about steps rest on one sorted chain, which is kept with the loaded storage. The
 * completion time in the user's data overrides the state of single quests: once the server's
 * answer sets it, the tutorial stops running for the rest of the client.
 */
#include "client/quests/OnboardingQuests.h"

#include "base/core/Process.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"
#include "client/gym/Gym.h"
#include "client/link/Ask.h"
#include "client/partners/VekAnalytics.h"
#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "client/player/UserGymData.h"
#include "client/quests/AchievementManager.h"
#include "client/quests/FeaturesTutorialController.h"
#include "client/quests/QuestHooks.h"
#include "client/screens/PopupSystem.h"
#include "shared/data/Storage.h"
#include "shared/data/StorageImplementation.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "texts/Startup.h"

#include <algorithm>

namespace tolvex {

namespace {

// Sorts the quests: each one contains the id of the previous one.
struct OnboardingChain {
    std::vector<std::int16_t> steps;

    // Follows the links from the quest that names no predecessor. If 7 names none, 9 names 7 and 4
    // names 9, the result is 7, 9, 4. Only the first entry of QuestIds counts, and of two quests
    // with the same predecessor only the first one found joins the chain.
    void Read() {
        const auto quests = Storage::GetGrid<QuestGSI>();
        const auto after = [&](std::int16_t before) -> std::int16_t {
            for (const auto& [id, row] : quests->Values()) {
                const std::int16_t named = row->QuestIds.empty() ? std::int16_t{0} : row->QuestIds.front();
                // Skipping ids that are already in the chain ends the loop even if the links form
                // a circle.
                if (row->ForceNavigate && named == before && !std::ranges::count(steps, id)) return id;
            }
            return 0;
        };
        for (std::int16_t next = after(0); next != 0; next = after(next))
            steps.push_back(next);
    }
};

// Each gift is given only once.
bool Owns(QuestAction action, std::int16_t id) {
    const Gym* const gym = Gym::Current();
    // Id 0 stands for any gift in IsGift, so it can't be owned.
    if (!gym || id == 0) return false;
    if (action == QuestAction::RecruitFreeTrainer) return gym->HiredTrainers().Contains(id);
    return std::ranges::any_of(gym->Items(), [id](const auto& item) { return item.second->ID() == id; });
}

// The lesson about base stats gives a trainer and a machine, once each. Both are free even before it. Players can't
// dismiss the trainer, but they can sell the machine, so the server tells whether they have had it.
bool IsGiftOfLesson(QuestAction action, std::int16_t id) {
    // The trainer stops being a gift once hired. For the machine, owning it proves nothing, so
    // FreeItem is asked instead.
    if (action == QuestAction::RecruitFreeTrainer)
        return id == FeaturesTutorialController::GivenTrainer && !Owns(action, id);
    return action == QuestAction::BuyFreeItem && id != 0 && Gym::Current() && Gym::Current()->FreeItem() == id;
}

// Kept in Process and not in a local variable, because the callbacks use it after
// SendCompletionIfDue has returned.
struct CompletionSending : Trackable {
    bool isSending = false;
};

}

bool OnboardingQuests::IsLastOnboardingCompleted() {
    const UserInfo* user = UserController::User();
    // Also false when there is no user, so callers that need a running tutorial must check for
    // user data themselves.
    return user && user->OnboardCompletionTime;
}

const std::vector<std::int16_t>& OnboardingQuests::GetSortedOnBoardingSteps() {
    static const std::vector<std::int16_t> none;
    if (!Storage::IsLoaded()) return none;
    auto& chain = Storage::Implementation()->Derived<OnboardingChain>();
    // An empty chain is read again on the next call. Before the storage has loaded, callers get an
    // empty list and no quest counts as a tutorial quest.
    if (chain.steps.empty()) chain.Read();
    return chain.steps;
}

bool OnboardingQuests::IsAnOnboardingQuest(std::int16_t id) {
    return std::ranges::count(GetSortedOnBoardingSteps(), id) != 0;
}

std::int16_t OnboardingQuests::LastOnboardingStorageQuestID() {
    const auto& steps = GetSortedOnBoardingSteps();
    // Callers look up the result without checking it, so an empty chain gives -1 rather than a
    // failure.
    return steps.empty() ? std::int16_t{-1} : steps.back();
}

bool OnboardingQuests::IsAtLastStep() {
    if (IsLastOnboardingCompleted() || !UserController::HasUserData()) return false;
    const auto last = UserController::UserQuests().GetUserQuest(LastOnboardingStorageQuestID());
    // False as well if the player doesn't hold the last quest yet.
    return last && !last->IsRewarded();
}

UserQuestPointer OnboardingQuests::GetOnboardingQuestDataInProgress() {
    if (!UserController::HasUserData()) return nullptr;
    for (const UserQuestPointer& quest : UserController::UserQuests().GetQuests(QuestType::OneTime))
        if (quest->IsInProgress() && IsAnOnboardingQuest(quest->StorageQuestId)) return quest;
    return nullptr;
}

bool OnboardingQuests::IsGift(QuestAction action, std::int16_t id) {
    return std::ranges::any_of(GetSortedOnBoardingSteps(), [&](std::int16_t step) {
        const auto row = Storage::GetGrid<QuestGSI>()->Get(step);
        // With id 0 this asks whether any gift of this kind is left. Otherwise the step must list
        // the id, still be open, and the gym must not have the gift: a trainer hired a moment ago
        // stops being free before the step is marked as completed.
        return row && row->Action == action && (id == 0 || std::ranges::count(row->NavigationValues, id)) &&
               !IsOnboardingQuestCompleted(step) && !Owns(action, id);
    });
}

// If a later step has started, this one is completed.
bool OnboardingQuests::IsOnboardingQuestCompleted(std::int16_t id) {
    const auto& steps = GetSortedOnBoardingSteps();
    const auto asked = std::ranges::find(steps, id);
    // Unknown quests and missing user data count as completed, so nothing waits for a step that
    // can't be reached.
    if (IsLastOnboardingCompleted() || asked == steps.end() || !UserController::HasUserData()) return true;
    const UserQuests& quests = UserController::UserQuests();
    if (const auto quest = quests.GetUserQuest(id)) return !quest->IsInProgress();
    const auto isHeld = [&](std::int16_t step) { return quests.GetUserQuest(step) != nullptr; };
    // With the chain 7, 9, 4 and only 9 held, 7 is completed because a later step exists, while 4
    // is open because an earlier one does. If no step is held at all, they all count as completed.
    return std::any_of(asked, steps.end(), isHeld) || std::none_of(steps.begin(), asked, isHeld);
}

void OnboardingQuests::SendCompletionIfDue() {
    auto& state = Process::Get<CompletionSending>();
    // Can be called repeatedly: it does nothing while a request is under way or after the end has
    // been recorded.
    if (IsLastOnboardingCompleted() || state.isSending || !UserController::HasUserData()) return;
    const auto last = UserController::UserQuests().GetUserQuest(LastOnboardingStorageQuestID());
    if (!last || !last->IsRewarded()) return;
    state.isSending = true;
    UserController::User()->OnboardingCompletedInCurrentSession = true; // also if the response is lost
    const auto completed = [&state](const CompleteOnboardingResponse& response) {
        state.isSending = false;
        HandleCompleted(response);
    };
    const auto failed = [&state](std::int16_t code) {
        // Must be cleared before the next try, which would otherwise stop at the check above. That
        // try tests all the conditions again.
        state.isSending = false;
        PopupSystem::Instance().ShowMessagePopup(ScriptLocalization::ErrorMessages_Popup::FailedToCompleteOnboarding(
            std::to_string(UserController::User()->Id), std::to_string(code)));
        // The game shows the player no next step until the server has recorded the end of the tutorial.
        constexpr float secondsUntilNextTry = 10;
        Service::Get<IFrameHookService>().DelayInvoke(secondsUntilNextTry, &OnboardingQuests::SendCompletionIfDue);
    };
    Ask(Operations::CompleteOnboardingOp, {},
        {.answered = {&state, completed},
         .failed = {&state, failed},
         .failure = Failure::IsSilent,
         .during = InBackground});
}

void OnboardingQuests::HandleCompleted(const CompleteOnboardingResponse& response) {
    // From here on IsOnboardingRunning is false, so the navigation turns from leading the player
    // to celebrating the end.
    UserController::User()->OnboardCompletionTime = response.OnboardingCompletionTime();
    UserController::UserBonuses().GetClaimedDailyWebRewards();
    ResetOfferTimes();
    VekAnalytics::SendOnboardingCompletion(UserController::UserGymData()->HighestGymTier());
}

// Without the check for user data, a player who isn't loaded yet would seem to be in the tutorial.
FILL_HOOK(IsOnboardingRunning,
          [] { return UserController::HasUserData() && !OnboardingQuests::IsLastOnboardingCompleted(); });
FILL_HOOK(IsGiftOfFirstSteps, [](QuestAction action, std::int16_t id) {
    return OnboardingQuests::IsGift(action, id) || IsGiftOfLesson(action, id);
});
// An id outside the chain is never open.
FILL_HOOK(IsOnboardingQuestOpen, [](std::int16_t id) { return !OnboardingQuests::IsOnboardingQuestCompleted(id); });

}
