#pragma once

#include "client/foundation/Singleton.h"
#include "client/quests/NavigationData.h"
#include "client/screens/DialogueData.h"
#include "shared/enums/QuestStatus.h"

#include <optional>
#include <set>

namespace tolvex {

class OnboardingTapHighlight;
class PopupPanel;
class TutorialHighlight;
class VekScreen;
struct UserQuestDTO;

ENUMERATION(NavigationDialogueTrigger, std::int32_t, ScreenOpen = 0, QuestComplete = 1, QuestRewarded = 2);

// What somebody says at a certain point of a first step.
struct NavigationDialogueData {
    std::int32_t QuestID = 0;
    VekScreen_Type ScreenType = Screens::NotReady; // for what is said when a screen opens
    std::int32_t OnboardingTextID = 0;
    DialogueAvatar Avatar = DialogueAvatar::Boss;
    NavigationDialogueTrigger DialogueTrigger = NavigationDialogueTrigger::ScreenOpen;
    tolvex::DialoguePosition DialoguePosition = tolvex::DialoguePosition::Bottom;
    bool ConfirmBtnActive = false; // he is to read before he goes on
    std::string CohortName;        // only those in this test hear it
    bool ShowOnlyOnce = false;
    DESCRIBED(NavigationDialogueData)
};

// Leads the player from the hub to where his next step is done. On each screen one thing is lit, and somebody says why.
class NavigationQuestsManager : public Singleton<NavigationQuestsManager> {
public:
    // Of the first step that he is at, unless a reward waits for him first. False when there is nothing to lead to.
    bool ActivateOnboardingIfNeeded();
    void DeactivateNavigation();

    const NavigationData* CurrentNavigationData() const;
    // Whether the current screen lies on the way.
    bool IsNavigatingOnScreen() const;

    // What is said when a first step is done, and when it has been rewarded.
    void TriggerOnboardingMessaging(std::int16_t questID, QuestStatus status);
    void ShowNavigationMessage(std::int32_t messageID, DialogueAvatar avatar, DialoguePosition position,
                               bool showConfirmBtn, const Delegate<>& onComplete = {});

    void Created() override;
    void Frame() override;

    DESCRIBED(NavigationQuestsManager)

private:
    void Refresh();
    void Lead(VekScreen& screen);
    bool LeadIntoGym(VekScreen& screen);
    void PointAt(SceneObject& inGym, bool isMachine, VekScreen& screen);
    void LightPopup(const PopupPanel* popup); // null: there is none
    void ReturnToHub(const VekScreen& screen);
    void CelebrateEnd(const VekScreen& screen);
    void HandleQuests(const std::vector<UserQuestDTO>& quests);
    void ShowMessages(std::int32_t questID, NavigationDialogueTrigger trigger,
                      VekScreen_Type screen = Screens::NotReady);

    std::vector<NavigationDialogueData> dialogues;
    std::optional<NavigationData> currentQuestNavData;
    std::set<std::int32_t> shownDialogueIDs; // since the program began
    std::pair<std::int32_t, VekScreen_Type> lastSpoken{-1, Screens::NotReady};
    bool hasMoreToSay = false; // lines may wait for their turn
    double untilRefresh = 0;
    double returnsIn = 0; // seconds until a reward that waits takes him to the hub
    bool hasToRead = false;
    bool hasSaidToSpeedUp = false;
    Ref<OnboardingTapHighlight> tapHighlight;
    Ref<SceneObject> toTap; // that it points at
    Ref<TutorialHighlight> popupHighlight;
};

}
