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

// A member's contribution to a team event, and the resulting rank.
struct TeamMemberEventContribution {
    Record<TeamMemberEventContributionDTO> Data;
    std::int32_t Rank = 0; // equal contributions share a rank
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

// Each member's contribution to one of the team's events.
class TeamContribuationPopup : public PopupOf<std::shared_ptr<GameEventData>> {
public:
    void Refresh() override;

    DESCRIBED(TeamContribuationPopup)

private:
    void ShowRest(double ofMembers);

    Ref<ui::Label> eventNameLabel, noParticipantsLabel;
    Ref<SceneObject> rest;
    Ref<ui::Label> restName, restPoints;
    Ref<ui::ListView> grid;
};

}
