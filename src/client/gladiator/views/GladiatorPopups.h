#pragma once

#include "base/ui/Label.h"
#include "base/ui/MultiTweener.h"
#include "client/appearance/FighterFigure.h"
#include "client/gladiator/GladiatorController.h"
#include "client/screens/Screen.h"
#include "client/screens/views/PopupPanel.h"
#include "client/widgets/RealtimeTimer.h"

namespace tolvex {

// Where serum comes from, for who lacks some.
class GetGladiatorSerumPopup : public PopupPanel {
public:
    void Refresh() override;

    void OnGoToDailyTasks();
    void OnGoToGameEvents();
    void OnGoToFightClub();

    DESCRIBED(GetGladiatorSerumPopup)

private:
    static void GoTo(VekScreen_Type screen);

    Ref<SceneObject> fightClubSection;
};

// What the last season has earned, and by whom. Who opens it sends the claim.
class GladiatorEventRewardPopup : public PopupOf<Delegate<>> {
public:
    void Refresh() override;
    void Hide() override;

    void ClaimRewards();

    DESCRIBED(GladiatorEventRewardPopup)

private:
    Ref<FighterFigure> figure;
    Ref<ui::Label> fighterName, rank, stats, reward;
    Ref<RealtimeTimer> timer;
};

// Those who leave after a season, one after another.
class RetiringGladiatorsAnimationPopup : public PopupOf<std::vector<GladiatorFighter>> {
public:
    void Refresh() override;
    void Hide() override;

    void ShowNext(); // not before one has had the time to look at him

    DESCRIBED(RetiringGladiatorsAnimationPopup)

private:
    void Present(const GladiatorFighter& gladiator);

    float minimumViewTimePerFighter = 2;
    std::size_t next = 0;
    double shownSince = 0;
    Ref<ui::MultiTweener> fighterTweeners;
    Ref<FighterFigure> figure;
    Ref<ui::Label> nameLabel, recordLabel, rankLabel;
};

}
