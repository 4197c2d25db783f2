#pragma once

#include "base/ui/ListRow.h"
#include "client/events/GameEventData.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

class AvatarDisplay;
namespace ui {
class Label;
class ListView;
class Sprite;
}

// What a member has done for his team in an event, and his place by it.
struct TeamMemberEventContribution {
    Record<TeamMemberEventContributionDTO> Data;
    std::int32_t Rank = 0; // the same for equals
};

class TeamContribuationElement : public ui::RowOf<TeamMemberEventContribution> {
public:
    void OnInfoPressed();

    DESCRIBED(TeamContribuationElement)

protected:
    void Fill(const TeamMemberEventContribution& line) override;
    std::int64_t IdOf(const TeamMemberEventContribution& line) const override { return line.Data->UserId; }

private:
    Ref<ui::Label> rank, managerName, gymName, worldLabel, pointsLabel;
    Ref<ui::Sprite> role;
    Ref<AvatarDisplay> teamMemberAvatar;
    Ref<SceneObject> background;
};

// Who has done how much for the team in one of its events.
class TeamContribuationPopup : public PopupOf<std::shared_ptr<GameEventData>> {
public:
    void Refresh() override;

    DESCRIBED(TeamContribuationPopup)

private:
    Ref<ui::Label> eventNameLabel, noParticipantsLabel;
    Ref<ui::ListView> grid;
};

}
