#pragma once

#include "client/player/UserQuest.h"
#include "shared/tables/QuestGSI.h"

#include <vector>

namespace tolvex {

struct CompleteOnboardingResponse;

// The tutorial quests of a new player, one after the other. The server sends only the current one, not the completed
// ones.
class OnboardingQuests {
public:
    // Also false before the login.
    static bool IsLastOnboardingCompleted();

    // The quest ids in order.
    static const std::vector<std::int16_t>& GetSortedOnBoardingSteps();
    static bool IsAnOnboardingQuest(std::int16_t id);
    static std::int16_t LastOnboardingStorageQuestID();
    // Also true while its reward is unclaimed.
    static bool IsAtLastStep();

    // Null when there is none, or when its reward can be claimed.
    static UserQuestPointer GetOnboardingQuestDataInProgress();
    // True for actions that an unfinished step asks for. They are free, even before the step starts. `id` is 0 for
    // actions without an item.
    static bool IsGift(QuestAction action, std::int16_t id);
    // Also works for quests outside the tutorial.
    static bool IsOnboardingQuestCompleted(std::int16_t id);

    // Tells the server when the last quest has been rewarded, and retries until it succeeds.
    static void SendCompletionIfDue();
    // The tutorial is over, either completed or skipped.
    static void HandleCompleted(const CompleteOnboardingResponse& response);
};

}
