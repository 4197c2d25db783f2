#pragma once

#include "client/seasons/TVTMatchup.h"
#include "client/tournaments/widgets/TournamentGridBuilder.h"
#include "shared/enums/TournamentStage.h"

namespace tolvex {

class TVTTeamNameDisplay;
class TeamBadge;
namespace ui {
class Widget;
}

// A match in the tree of the season's tournament.
class TVTBracketElement : public TournamentBracketElementBase {
public:
    // Null when the season has no such match.
    void UpdateElement(const MatchupPointer& matchup);
    const MatchupPointer& Matchup() const { return matchupData; }
    // The opponents are known, or it is certain that nobody comes.
    bool HasDetails() const;
    void SetDetailsLoadingWheel(bool isLoading);

    TournamentBracketElementState CurrentState() const override;
    void ToggleExpanded(bool expanded) override;
    std::vector<std::int64_t> Participants() const;
    std::optional<std::int64_t> Winner() const override;
    std::vector<std::int64_t> Followed() const override; // both teams, while there is no winner
    bool IsPlayers(std::int64_t participant) const override;

    DESCRIBED(TVTBracketElement)

protected:
    using Team = std::shared_ptr<TeamData>;
    virtual void ShowTeam(bool isRed, const Team& team, std::optional<bool> hasWon);

    Ref<TeamBadge> redTeamBadge, blueTeamBadge;

private:
    bool MayStillCome() const;

    MatchupPointer matchupData;
    Ref<TVTTeamNameDisplay> redTeamNameDisplay, blueTeamNameDisplay;
    Ref<SceneObject> teams;
    Ref<ui::Label> statusLabel;
    Ref<SceneObject> expandedIndicator, detailsButton, detailsLoadingWheel, liveIndicator;
};

// The final: large badges, with the winner's badge lit in the team's colour.
class TVTFinalBracketElement : public TVTBracketElement {
public:
    DESCRIBED(TVTFinalBracketElement)

protected:
    void ShowTeam(bool isRed, const Team& team, std::optional<bool> hasWon) override;

private:
    Ref<ui::Widget> redLight, blueLight;
    Ref<SceneObject> redBeam, blueBeam; // once both teams are known
};

// The tree of the tournament that ends the season, with the final in the middle.
class TVTTournamentTree : public TournamentGridBuilder {
public:
    Delegate<TVTBracketElement&> onDetails;

    // Builds as many rounds as the season has.
    void Build();
    void FillBrackets(const std::vector<MatchupPointer>& matchups);
    void HighlightRound(std::optional<TournamentStage> round);
    bool IsThere(std::int64_t team) const;
    // Selects the team's latest match, or else the latest running match.
    void Find(std::optional<std::int64_t> team);

    DESCRIBED(TVTTournamentTree)

protected:
    void OpenDetails(TournamentBracketElementBase& element) override;

private:
    static TVTBracketElement& MatchAt(const Node& node);
    void HandleMatchup(const TVTMatchup&) { Refresh(); }
    void Refresh();

    std::int32_t rounds = 0;
};

}
