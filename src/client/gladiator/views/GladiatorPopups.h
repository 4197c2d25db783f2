#pragma once

#include "base/ui/Label.h"
#include "base/ui/MultiTweener.h"
#include "client/appearance/FighterFigure.h"
#include "client/gladiator/GladiatorController.h"
#include "client/screens/Screen.h"
#include "client/screens/views/PopupPanel.h"
#include "client/widgets/RealtimeTimer.h"

namespace tolvex {

// Shows players without enough serum where to get it.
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

// The rewards of the last season, and the gladiators who earned them. The caller sends the claim.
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

// Shows the gladiators who retire after a season one by one.
class RetiringGladiatorsAnimationPopup : public PopupOf<std::vector<GladiatorFighter>> {
public:
    void Refresh() override;
    void Hide() override;

    void ShowNext(); // ignored until the current one was visible for a minimum time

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
