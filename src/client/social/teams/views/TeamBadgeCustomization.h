#pragma once

#include "base/ui/ListRow.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

class AdvancedColorSlider;
class TeamBadge;
namespace ui {
class ListView;
class Sprite;
}

// The parts of a team's badge while it is being edited.
struct TeamBadgeCustomizationSession {
    std::int32_t SelectedIconID = 1;
    std::int32_t SelectedFrameID = 1;
    std::int32_t SelectedColorCode = -1; // 0xAARRGGBB
    Delegate<const TeamBadgeCustomizationSession&> onSave;
};

class TeamBadgeCustomization : public PopupOf<TeamBadgeCustomizationSession> {
public:
    void Refresh() override;
    void OnSave();

    DESCRIBED(TeamBadgeCustomization)

private:
    void ShowPreview();
    void HandleColor(Color color);

    TeamBadgeCustomizationSession session;
    Ref<TeamBadge> previewBadge;
    Ref<ui::ListView> icons;
    Ref<ui::ListView> frames;
    Ref<AdvancedColorSlider> colorSliders;
};

// One of the icons, frames or flags to choose from.
struct TeamSign {
    std::int32_t Id = 0;
    std::string sprite;
};
class TeamSignItem : public ui::RowOf<TeamSign> {
public:
    DESCRIBED(TeamSignItem)

protected:
    void Fill(const TeamSign& sign) override;

private:
    Ref<ui::Sprite> picture;
};

struct FlagChoice {
    std::int32_t flag = 0;
    Delegate<std::int32_t> onSave;
};
// The flags of all countries, and an option for no flag.
class TeamFlagSelection : public PopupOf<FlagChoice> {
public:
    void Refresh() override;

    DESCRIBED(TeamFlagSelection)

private:
    void Choose(ui::ListRow& row);

    Ref<ui::ListView> flagGrid;
};

}
