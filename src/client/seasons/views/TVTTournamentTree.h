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

// Two teams in the tree of the season's tournament.
class TVTBracketElement : public TournamentBracketElementBase {
public:
    // Null where the season has no match.
    void UpdateElement(const MatchupPointer& matchup);
    const MatchupPointer& Matchup() const { return matchupData; }
    // Who meets is known, or that nobody comes.
    bool HasDetails() const;
    void SetDetailsLoadingWheel(bool isLoading);

    TournamentBracketElementState CurrentState() const override;
    void ToggleExpanded(bool expanded) override;
    std::vector<std::int64_t> Participants() const;
    std::optional<std::int64_t> Winner() const override;
    std::vector<std::int64_t> Followed() const override; // both, as long as nobody has won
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

// The final: large badges, and the winner's in the light of his team.
class TVTFinalBracketElement : public TVTBracketElement {
public:
    DESCRIBED(TVTFinalBracketElement)

protected:
    void ShowTeam(bool isRed, const Team& team, std::optional<bool> hasWon) override;

private:
    Ref<ui::Widget> redLight, blueLight;
};

// The tournament that ends the season, from both sides to the final.
class TVTTournamentTree : public TournamentGridBuilder {
public:
    Delegate<TVTBracketElement&> onDetails;

    // As many rounds as the season has.
    void Build();
    void FillBrackets(const std::vector<MatchupPointer>& matchups);
    void HighlightRound(std::optional<TournamentStage> round);
    bool IsThere(std::int64_t team) const;
    // The latest match of this team, or else the latest that is on.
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
