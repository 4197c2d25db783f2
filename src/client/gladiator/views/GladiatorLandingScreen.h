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

// The main screen for gladiators: registration before a season, the gladiator and today's fights during it, and the
// rewards after it.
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
    void UpdateScreen(); // reloads the status from the server
    void ShowStatus();
    void ShowGladiator(const GladiatorFighter& gladiator);
    void ShowSeason();
    void OfferReward();
    void ClaimEventRewards();
    void RetireAll();
    void ShowUnlockTutorial();
    void FinishTutorial();
    const GladiatorFighter* Gladiator() const; // null before the gladiator is created, and after the season

    Ref<FighterFigure> figure;
    Ref<SceneObject> prize; // shown while there is no gladiator
    Ref<SceneObject> facts;
    Ref<ui::Label> fighterName, rank, wins, losses;
    Ref<ui::Label> eventStatusLabel, registrationStatus, disclaimer;
    Ref<RealtimeTimer> timer;
    Ref<SceneObject> fights;
    Ref<ui::Label> remainingFights;
    Ref<RealtimeTimer> resetFightsTimer;
    Ref<MultiCurrencyDisplay> userCurrency;
    Ref<SceneObject> leaderboardButton;
    Ref<ui::Button> registrationButton, unregistrationButton, recruitBtn, detailsBtn, fightBtn;
    Ref<SceneObject> light; // the tutorial's highlight
    bool hasOfferedReward = false;
};

}
