#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/Toggle.h"
#include "client/screens/views/PopupPanel.h"
#include "client/screens/views/TutorialHighlight.h"
#include "client/widgets/RealtimeTimer.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// What the gym has earned meanwhile, and what a full stash holds. About whether the player came from a button and not from
// the sign over his gym.
class GymStashPopup : public PopupOf<bool> {
public:
    // From the sign, for a day after he has asked for it, the stash is emptied without a question. Hears what was paid:
    // nothing when he leaves it there.
    static void ShowGymStashPopup(bool initFromUI, const Delegate<const ItemIdCounts&>& done);

    void Refresh() override;
    void CloseOnBackButton() override;
    void OnCollect() { Collect(false); }
    void OnBoost();
    void Options();

    void Started() override;
    void Hidden() override;

    DESCRIBED(GymStashPopup)

private:
    void ShowValues();
    void Collect(bool isBoosted);

    Delegate<const ItemIdCounts&> done;
    Ref<ui::Sprite> stash;
    Ref<ui::ListView> currencies;
    Ref<ui::Label> stashFillPercentageLabel;
    Ref<ui::ProgressBar> fill;
    Ref<RealtimeTimer> fullInTimer;
    Ref<SceneObject> snooze;
    Ref<ui::Toggle> noMoreCheck;
    Ref<ui::Button> collect;
    Ref<ui::Button> boost; // the same and more cash, for whoever watches a video first
    Ref<ui::Label> boostedAmount;
    Ref<ui::Button> options;
    Ref<TutorialHighlight> optionsHighlight;
};

}
