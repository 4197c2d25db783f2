/*
 * Declares the popup for the bonuses from watching videos and the element that shows one of them.
 * UpdatePerk takes a perk's row and the number of videos watched, and StateOf turns such a pair
 * into a State, the form that Show and Grow work with.
 */
#pragma once

#include "base/engine/Template.h"
#include "client/partners/AdPerksChanged.h"
#include "client/screens/views/PopupPanel.h"
#include "shared/tables/AdPerksGSI.h"

namespace tolvex {

class ProgressBarTweener;
class RealtimeTimer;
class TierStars;
namespace ui {
class Label;
class Sprite;
}

// The bonus from watching one kind of video, and the number of videos to the next level. Animates the videos watched
// since the last visit.
class AdPerkElement : public Component {
public:
    void UpdatePerk(std::int32_t perkId, const AdPerkGRSI& perk, std::int32_t watched);
    void Created() override;
    void WatchPressed();

    DESCRIBED(AdPerkElement)

private:
    struct State {
        int level = 0;
        int highest = 0;
        std::int32_t watched = 0; // since the current level
        std::int32_t needed = 0;  // for the next level
        bool IsFull() const { return level >= highest; }
        // The full case comes first, so needed isn't used as a divisor at the highest level. With
        // 3 of 4 videos watched the result is 0.75.
        float Part() const { return IsFull() ? 1 : static_cast<float>(watched) / static_cast<float>(needed); }
    };
    static State StateOf(const AdPerkGRSI& perk, std::int32_t watched);
    void Show(const State& now);
    // Takes the state by value, because a reference could outlive the caller's object while the
    // routine runs.
    Routine Grow(State now);
    void WriteProgress(float part);

    std::int32_t id = 0;
    // Has no value in a new element, which differs from a state at level 0 with nothing watched.
    std::optional<State> shown;
    RoutineHandle growing;
    Ref<ui::Sprite> icon;
    Ref<ui::Label> nameLabel;
    Ref<ui::Label> description;
    Ref<ui::Label> effect;
    Ref<TierStars> stars;
    Ref<ui::Label> progress;
    Ref<ProgressBarTweener> bar;
    Ref<SceneObject> watch;
    Ref<SceneObject> maxedOutIndicator;
};

class AdPerksPopup : public PopupPanel {
public:
    void Refresh() override;
    void Shown() override;
    void Hidden() override;

    DESCRIBED(AdPerksPopup)

private:
    // The message's content isn't used: a change leads to a full Refresh.
    void HandleChange(const AdPerksChanged&) { Refresh(); }

    MessageHub::Token subscription;
    Ref<SceneObject> perks;
    TemplateOf<AdPerkElement> perkTemplate;
    std::vector<Ref<AdPerkElement>> elements;
    Ref<RealtimeTimer> perkExpirationTimer;
};

}
