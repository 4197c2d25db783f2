/*
 * Lets the player choose a badge or a flag for a team in popups that report the choice through
 * onSave and don't store it in the team themselves. The badge popup edits its own copy of the
 * session, redraws the preview after a change and reports in OnSave. The flag popup reports as
 * soon as another flag is pressed.
 */
#include "client/social/teams/views/TeamBadgeCustomization.h"

#include "base/ui/ListView.h"
#include "base/ui/Sprite.h"
#include "client/player/DisplayTexts.h"
#include "client/widgets/AdvancedColorSlider.h"
#include "client/widgets/TeamBadge.h"
#include "shared/data/Storage.h"
#include "shared/messages/Teams.h"
#include "shared/tables/NationalityGSI.h"

namespace tolvex {

DESCRIBE(TeamBadgeCustomization, PopupPanel) {
    FIELDS(previewBadge, icons, frames, colorSliders);
    HANDLERS(OnSave);
}
DESCRIBE(TeamSignItem, ui::ListRow) {
    FIELDS(picture);
}
DESCRIBE(TeamFlagSelection, PopupPanel) {
    FIELDS(flagGrid);
}

namespace {

std::vector<TeamSign> Signs(const char* prefix, std::int32_t count) {
    std::vector<TeamSign> signs;
    // Starts at 1: a count of 2 gives the IDs 1 and 2, whose sprite names are the prefix followed
    // by the ID.
    for (std::int32_t id = 1; id <= count; ++id)
        signs.push_back({id, prefix + std::to_string(id)});
    return signs;
}

}

void TeamSignItem::Fill(const TeamSign& sign) {
    picture->Object().SetActive(!sign.sprite.empty());
    picture->SetSpriteName(sign.sprite);
}

void TeamBadgeCustomization::Refresh() {
    session = Subject();
    const auto fill = [this](ui::ListView& list, std::vector<TeamSign> signs, std::int32_t& chosen) {
        list.Show(std::move(signs));
        list.Choose(chosen);
        // Refresh can run again for the same list, and without clearing, a press would be handled
        // twice. The handler's reference to chosen stays valid because it points into the session
        // member.
        list.OnPressed.Clear();
        list.OnPressed += {this, [this, &list, &chosen](ui::ListRow& row) {
                               chosen = static_cast<std::int32_t>(row.Id());
                               list.Choose(chosen);
                               ShowPreview();
                           }};
    };
    fill(*icons, Signs("TeamLogos_Foreground_", teamBadgeIcons), session.SelectedIconID);
    fill(*frames, Signs("TeamLogos_Background_", teamBadgeFrames), session.SelectedFrameID);
    colorSliders->Init(Util::IntToColor(session.SelectedColorCode), {this, &TeamBadgeCustomization::HandleColor});
    ShowPreview();
}

void TeamBadgeCustomization::HandleColor(Color color) {
    // Full alpha, so black is stored as 0xFF000000.
    session.SelectedColorCode = Util::ColorToInt(color.WithAlpha(1));
    ShowPreview();
}

void TeamBadgeCustomization::ShowPreview() {
    previewBadge->Init(session.SelectedIconID, session.SelectedFrameID, session.SelectedColorCode);
}

void TeamBadgeCustomization::OnSave() {
    session.onSave(session);
    Hide();
}

void TeamFlagSelection::Refresh() {
    // The ID 0 stands for no flag, and CreateTeamScreen hides its flag for it.
    std::vector<TeamSign> flags{{0, "Cross"}};
    for (const auto& [id, country] : Storage::GetGrid<NationalityGSI>()->Values())
        if (country->AvailableForTeams) flags.push_back({id, Util::FlagSpriteName(id)});
    flagGrid->Show(std::move(flags));
    flagGrid->Choose(Subject().flag);
    flagGrid->OnPressed.Clear();
    flagGrid->OnPressed += {this, &TeamFlagSelection::Choose};
}

void TeamFlagSelection::Choose(ui::ListRow& row) {
    const std::int32_t flag = flagGrid->EntryAt<TeamSign>(row.Index()).Id;
    // Pressing the current flag leaves the popup open.
    if (flag == Subject().flag) return;
    Subject().onSave(flag);
    Hide();
}

}
