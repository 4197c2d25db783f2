/*
 * Declares the rows that lists of teams, team members, standings and team rankings are made of.
 * Each class names its data type through RowOf and is handed one entry at a time in Fill; where
 * the row needs an identity, IdOf takes it from the entry. TopTeamsHighScoreScreen reads that ID
 * back when a row is tapped, to open the team's page.
 */
#pragma once

#include "base/ui/ListRow.h"
#include "client/player/TeamData.h"
#include "client/social/widgets/TopTeamHighscore.h"
#include "shared/messages/Friends.h"
#include "shared/messages/Highscores.h"

#include <optional>
#include <vector>

namespace tolvex {

class AvatarDisplay;
class NameWithTeamTag;
class OnlineStatusDisplay;
class SingleCurrencyDisplay;
class TeamBadge;
namespace ui {
class Label;
class Sprite;
}

// A team in a list.
class TeamDataElement : public ui::RowOf<TeamData> {
public:
    DESCRIBED(TeamDataElement)

protected:
    void Fill(const TeamData& team) override;
    std::int64_t IdOf(const TeamData& team) const override { return team.TeamId(); }
    void ShowChosen(bool isChosen) override;

private:
    Ref<NameWithTeamTag> teamName;
    Ref<ui::Label> teamCount;
    Ref<ui::Label> teamRank;
    Ref<ui::Sprite> teamFlag;
    Ref<TeamBadge> badge;
    Color color;
    bool isChampion = false;
};

// A team member, or an applicant.
class TeamMemberInfoElement : public ui::RowOf<TeamMemberData> {
public:
    DESCRIBED(TeamMemberInfoElement)

protected:
    void Fill(const TeamMemberData& member) override;
    std::int64_t IdOf(const TeamMemberData& member) const override { return member.UserId(); }
    void ShowChosen(bool isChosen) override;

private:
    Ref<AvatarDisplay> teamMemberAvatar;
    Ref<ui::Label> teamMemberName;
    Ref<ui::Label> teamMemberGymName;
    Ref<SceneObject> leaderIcon;
    Ref<SceneObject> veteranIcon;
    Ref<SingleCurrencyDisplay> teamMemberPoints;
    Ref<OnlineStatusDisplay> onlineStatusDisplay;
};

// The category of a ranking, and the team's place in it.
struct TeamStanding {
    HighscoreType type{};
    TeamData::Place place;
};

// One accolade of a team: an icon for the category, with the rank and the score. It gives no ID of
// its own, unlike the other rows here.
class TeamInfoAccolade : public ui::RowOf<TeamStanding> {
public:
    // Static, so that the category menu of TopTeamsHighScoreScreen can show the same icons without
    // a row.
    static std::string SpriteOf(HighscoreType type);

    DESCRIBED(TeamInfoAccolade)

protected:
    void Fill(const TeamStanding& standing) override;

private:
    Ref<ui::Sprite> accoladeIcon;
    Ref<ui::Label> rankLabel;
    Ref<ui::Label> scoreLabel;
};

class HighScoreTeamFiller : public ui::RowOf<TopTeamHighscoreWrapper> {
public:
    DESCRIBED(HighScoreTeamFiller)

protected:
    void Fill(const TopTeamHighscoreWrapper& team) override;
    // Data must hold a record here, because its ID is read at once.
    std::int64_t IdOf(const TopTeamHighscoreWrapper& team) const override { return team.Data->Id; }

private:
    Ref<ui::Label> rank;
    Ref<ui::Label> world;
    Ref<ui::Sprite> flag;
    Ref<TeamBadge> badge;
    Ref<NameWithTeamTag> teamName;
    Ref<ui::Label> valueLabel;
    Ref<ui::Sprite> comparisonIcon;
    Ref<SceneObject> background;
};

}
