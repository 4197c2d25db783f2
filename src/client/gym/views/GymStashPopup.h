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

// The gym's income so far, and the content of a full stash. The subject tells whether the player opened it with a
// button instead of the sign.
class GymStashPopup : public PopupOf<bool> {
public:
    // For the sign. Collects without the popup for a day if the player has chosen that. The callback receives the
    // collected amounts; nothing if the player didn't collect.
    static void ShowGymStashPopup(const Delegate<const ItemIdCounts&>& done);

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
    Ref<ui::Label> backAfter;
    Ref<SceneObject> snooze;
    Ref<ui::Toggle> noMoreCheck;
    Ref<ui::Button> collect;
    Ref<ui::Button> boost; // collects the same plus extra cash, after a video
    Ref<ui::Label> boostedAmount;
    Ref<ui::Button> options;
    Ref<TutorialHighlight> optionsHighlight;
};

}
