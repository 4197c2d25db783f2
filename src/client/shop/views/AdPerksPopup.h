#pragma once

#include "base/engine/Template.h"
#include "client/partners/AdPerkHooks.h"
#include "client/screens/views/PopupPanel.h"
#include "shared/tables/AdPerksGSI.h"

namespace tolvex {

class RealtimeTimer;
namespace ui {
class Label;
class ProgressBar;
class Sprite;
}

// What one kind of video makes better, and how many more it takes to the next level.
class AdPerkElement : public Component {
public:
    void UpdatePerk(std::int32_t perkId, const AdPerkGRSI& perk, std::int32_t watched);
    void WatchPressed() { WatchAdForPerk(id); }

    DESCRIBED(AdPerkElement)

private:
    std::int32_t id = 0;
    Ref<ui::Sprite> icon;
    Ref<ui::Label> nameLabel;
    Ref<ui::Label> effect;
    Ref<ui::Label> progress;
    Ref<ui::ProgressBar> bar;
    Ref<SceneObject> watch;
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
