#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "client/appearance/FighterFigure.h"
#include "client/gladiator/GladiatorController.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "client/widgets/RealtimeTimer.h"

namespace tolvex {

class TutorialHighlight;

// The home of the gladiators: before a season the player signs up; while it is on, his own stands here with his fights of the
// day; after it he takes what it has earned.
class GladiatorLandingScreen : public VekScreen {
public:
    void Init() override;
    void RefreshScreen() override;
    void Hidden() override;

    void RegisterOrUnregisterToEvent();
    void RecruitFighter();
    void StartFight();
    void OpenFighterDetails();
    void OnStoreClicked();
    void OnHistoryClicked();
    void OnLeaderboardClicked();
    void ShowPrizes();

    DESCRIBED(GladiatorLandingScreen)

private:
    void UpdateScreen(); // asks the server again
    void ShowStatus();
    void ShowGladiator(const GladiatorFighter& gladiator);
    void ShowSeason();
    void OfferReward();
    void ClaimEventRewards();
    void RetireAll();
    void ShowUnlockTutorial();
    void FinishTutorial();
    const GladiatorFighter* Gladiator() const; // null before he is built, and after he has retired

    Ref<FighterFigure> figure;
    Ref<SceneObject> prize; // stands in the light while nobody else does
    Ref<SceneObject> facts;
    Ref<ui::Label> fighterName, rank, wins, losses;
    Ref<ui::Label> eventStatusLabel, registrationStatus, disclaimer;
    Ref<RealtimeTimer> timer;
    Ref<SceneObject> fights;
    Ref<ui::Label> remainingFights;
    Ref<RealtimeTimer> resetFightsTimer;
    Ref<MultiCurrencyDisplay> userCurrency;
    Ref<ui::Button> registrationButton, unregistrationButton, recruitBtn, detailsBtn, fightBtn;
    Ref<SceneObject> light; // on what the guide speaks of
    bool hasOfferedReward = false;
};

}
