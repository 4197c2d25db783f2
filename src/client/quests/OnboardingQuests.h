#pragma once

#include "client/player/UserQuest.h"
#include "shared/tables/QuestGSI.h"

#include <vector>

namespace tolvex {

struct CompleteOnboardingResponse;

// A new player's first steps, one quest after the other. The server sends the one that he is at, and no longer those that
// lie behind him.
class OnboardingQuests {
public:
    // False as well while nobody has logged in.
    static bool IsLastOnboardingCompleted();

    // The ids, in the order of the steps.
    static const std::vector<std::int16_t>& GetSortedOnBoardingSteps();
    static bool IsAnOnboardingQuest(std::int16_t id);
    static std::int16_t LastOnboardingStorageQuestID();
    // Also while its reward waits.
    static bool IsAtLastStep();

    // Null when there is none, or when its reward waits.
    static UserQuestPointer GetOnboardingQuestDataInProgress();
    // What a step that is not done yet asks for costs nothing, also before its turn. `id` is 0 for what has none.
    static bool IsGift(QuestAction action, std::int16_t id);
    // Also for what is no first step.
    static bool IsOnboardingQuestCompleted(std::int16_t id);

    // Tells the server when the last step has been rewarded, and again as long as it has not understood.
    static void SendCompletionIfDue();
    // The first steps are behind him, whether he took them or left them out.
    static void HandleCompleted(const CompleteOnboardingResponse& response);
};

}
