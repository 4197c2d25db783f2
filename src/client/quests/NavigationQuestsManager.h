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

// A message at a certain point of a tutorial quest.
struct NavigationDialogueData {
    std::int32_t QuestID = 0;
    VekScreen_Type ScreenType = Screens::NotReady; // set for messages that appear when a screen opens
    std::int32_t OnboardingTextID = 0;
    DialogueAvatar Avatar = DialogueAvatar::Boss;
    NavigationDialogueTrigger DialogueTrigger = NavigationDialogueTrigger::ScreenOpen;
    tolvex::DialoguePosition DialoguePosition = tolvex::DialoguePosition::Bottom;
    bool ConfirmBtnActive = false; // the player has to confirm the message
    std::string CohortName;        // shown only to this test group
    bool ShowOnlyOnce = false;
    DESCRIBED(NavigationDialogueData)
};

// Guides the player from the hub to the next tutorial step. Each screen highlights one thing and explains it.
class NavigationQuestsManager : public Singleton<NavigationQuestsManager> {
public:
    // Starts the navigation for the current tutorial quest, unless a reward has to be claimed first. False when there
    // is no destination.
    bool ActivateOnboardingIfNeeded();
    void DeactivateNavigation();

    const NavigationData* CurrentNavigationData() const;
    // Whether the current screen is on the path.
    bool IsNavigatingOnScreen() const;

    // Shows the messages for a completed or rewarded tutorial quest.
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
    void AskToTapFighter();
    void LightPopup(const PopupPanel* popup); // null: no popup is open
    void ReturnToHub(const VekScreen& screen);
    void CelebrateEnd(const VekScreen& screen);
    void HandleQuests(const std::vector<UserQuestDTO>& quests);
    void ShowMessages(std::int32_t questID, NavigationDialogueTrigger trigger,
                      VekScreen_Type screen = Screens::NotReady);

    std::vector<NavigationDialogueData> dialogues;
    std::optional<NavigationData> currentQuestNavData;
    std::set<std::int32_t> shownDialogueIDs; // since the program started
    std::pair<std::int32_t, VekScreen_Type> lastSpoken{-1, Screens::NotReady};
    bool hasMoreToSay = false; // messages may be waiting
    double untilRefresh = 0;
    double returnsIn = 0;    // seconds until the player is returned to the hub to claim a reward
    double lookedAround = 0; // seconds at the hub without a tap on the fighter
    bool hasToRead = false;
    bool hasSaidToSpeedUp = false;
    bool isSayingToSpeedUp = false;
    Ref<OnboardingTapHighlight> tapHighlight;
    Ref<SceneObject> toTap; // the object to tap
    Ref<TutorialHighlight> popupHighlight;
};

}
