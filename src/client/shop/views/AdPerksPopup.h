#pragma once

#include "base/engine/Template.h"
#include "client/partners/AdPerkHooks.h"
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

// What one kind of video makes better, and how many more it takes to the next level. What has been watched since it was
// last seen is added before the player's eyes.
class AdPerkElement : public Component {
public:
    void UpdatePerk(std::int32_t perkId, const AdPerkGRSI& perk, std::int32_t watched);
    void Created() override;
    void WatchPressed() { WatchAdForPerk(id); }

    DESCRIBED(AdPerkElement)

private:
    struct State {
        int level = 0;
        int highest = 0;
        std::int32_t watched = 0; // since that level
        std::int32_t needed = 0;  // to the next one
        bool IsFull() const { return level >= highest; }
        float Part() const { return IsFull() ? 1 : static_cast<float>(watched) / static_cast<float>(needed); }
    };
    static State StateOf(const AdPerkGRSI& perk, std::int32_t watched);
    void Show(const State& now);
    Routine Grow(State now);
    void WriteProgress(float part);

    std::int32_t id = 0;
    std::optional<State> shown;
    RoutineHandle growing;
    Ref<ui::Sprite> icon;
    Ref<ui::Label> nameLabel;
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
    void HandleChange(const AdPerksChanged&) { Refresh(); }

    MessageHub::Token subscription;
    Ref<SceneObject> perks;
    TemplateOf<AdPerkElement> perkTemplate;
    std::vector<Ref<AdPerkElement>> elements;
    Ref<RealtimeTimer> perkExpirationTimer;
};

}
