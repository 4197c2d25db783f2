/*
 * Fills the list rows for teams, members, accolades and highscores. In each of them Fill copies a
 * record into the labels and icons. Rows that can be selected also have ShowChosen, which changes
 * nothing but colours and may use values that Fill stored. The highscore row sets its colours in
 * Fill instead, because its highlight depends on whether the entry is the player's own team. InkOn
 * and ShowFlag keep the highlight colours and the handling of missing flags the same across the
 * rows.
 */
#include "client/social/teams/views/TeamRows.h"

#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserTeam.h"
#include "client/widgets/AvatarDisplay.h"
#include "client/widgets/CurrencyCountDisplay.h"
#include "client/widgets/OnlineStatusDisplay.h"
#include "client/widgets/SingleCurrencyDisplay.h"
#include "client/widgets/TeamBadge.h"
#include "client/widgets/TeamTag.h"
#include "texts/Common.h"
#include "texts/Teams.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(TeamDataElement, ui::ListRow) {
    FIELDS(teamName, teamCount, teamRank, teamFlag, badge);
}
DESCRIBE(TeamMemberInfoElement, ui::ListRow) {
    FIELDS(teamMemberAvatar, teamMemberName, teamMemberGymName, leaderIcon, veteranIcon, teamMemberPoints,
           onlineStatusDisplay);
}
DESCRIBE(TeamInfoAccolade, ui::ListRow) {
    FIELDS(accoladeIcon, rankLabel, scoreLabel);
}
DESCRIBE(HighScoreTeamFiller, ui::ListRow) {
    FIELDS(rank, flag, world, badge, teamName, valueLabel, comparisonIcon, background);
}

namespace {

// On a highlighted row all texts share one ink, whatever their usual one is. InkOn(false,
// "secondary") gives "secondary", InkOn(true, "secondary") gives "onAccent".
Color InkOn(bool isLight, const char* usual) {
    return ui::Ink::Named(isLight ? "onAccent" : usual);
}

// A team may have no flag.
void ShowFlag(ui::Sprite& flag, std::int32_t country) {
    // Hiding is what matters for 0. The sprite name is set in either case, so a row that shows a
    // flag again gets the right one.
    flag.Object().SetActive(country != 0);
    flag.SetSpriteName(Util::FlagSpriteName(static_cast<std::uint8_t>(country)));
}

}

void TeamDataElement::Fill(const TeamData& team) {
    teamName->Init(team.Name(), team.TeamId(), team.Tag());
    // This and the colour below are kept for ShowChosen, which is told only whether the row is
    // chosen.
    isChampion = team.WrappedDTO()->TvtChampion;
    color = team.GetTeamColorWithBrightnessLimit(0.85F);
    teamCount->SetText(
        Screens_JoinTeam::MemberCount(GlobalizationServiceFormatter::NumberToString(team.GetMembers().size())));
    teamRank->SetText(Screens_JoinTeam::TeamRank(team.GetRankString()));
    ShowFlag(*teamFlag, team.WrappedDTO()->Flag);
    badge->Init(team);
}

// Sets the colours for both states, so a row that loses the selection gets its usual ones back. It
// depends on isChampion and color and so has to follow Fill.
void TeamDataElement::ShowChosen(bool isChosen) {
    // The usual colour here is the team's own and not a named ink, so InkOn cannot choose it.
    teamName->NameLabel().SetColor(isChosen ? ui::Ink::Named("onAccent") : color);
    teamName->TagLabel().SetColor(InkOn(isChosen, isChampion ? "accent" : "info"));
    teamCount->SetColor(InkOn(isChosen, "secondary"));
    teamRank->SetColor(InkOn(isChosen, "secondary"));
}

void TeamMemberInfoElement::Fill(const TeamMemberData& member) {
    const TeamMemberDTO& record = *member.WrappedDTO();
    const auto level = member.MemberLevel();
    teamMemberAvatar->SetTexture(member.AvatarID());
    teamMemberName->SetText(ui::Markup::Escape(record.ManagerName));
    teamMemberGymName->SetText(ui::Markup::Escape(record.GymName));
    leaderIcon->SetActive(level == TeamMembershipLevel::Leader);
    veteranIcon->SetActive(level == TeamMembershipLevel::Veteran);
    teamMemberPoints->Init(CurrencyData(CurrencyType::Trophies, record.ManagerPoints));
    // The same row serves members and applicants, and an applicant's online status is not shown.
    if (level == TeamMembershipLevel::Pending)
        onlineStatusDisplay->HideOnlineStatus();
    else
        onlineStatusDisplay->ShowOnlineStatus(record.OnlineSinceDate);
}

void TeamMemberInfoElement::ShowChosen(bool isChosen) {
    teamMemberName->SetColor(InkOn(isChosen, "text"));
    teamMemberGymName->SetColor(InkOn(isChosen, "secondary"));
    // Both ends of the gradient get the same ink, which gives an even colour.
    teamMemberPoints->DisplayItem().SetGradientColor(InkOn(isChosen, "text"), InkOn(isChosen, "text"));
    onlineStatusDisplay->StandOnLight(isChosen);
}

// Chooses the icon for a kind of ranking. Kinds without a case of their own get "Trophies", so a
// new kind shows that icon until it is added here. The highscore rows use this choice too.
std::string TeamInfoAccolade::SpriteOf(HighscoreType type) {
    using enum HighscoreType;
    switch (type) {
    case TopTeamFightclub:
        return "Medal";
    case TopTeamOfficialTournament:
        return "Podium";
    case TopTeamGranChampion:
        return "Crown";
    case TopTeamVsTeam:
        return "Team";
    default:
        return "Trophies";
    }
}

void TeamInfoAccolade::Fill(const TeamStanding& standing) {
    accoladeIcon->SetSpriteName(SpriteOf(standing.type));
    rankLabel->SetText(
        Game_Common::RankPositionHash(GlobalizationServiceFormatter::NumberToString(standing.place.rank)));
    scoreLabel->SetText(GlobalizationServiceFormatter::NumberToString(standing.place.score));
}

void HighScoreTeamFiller::Fill(const TopTeamHighscoreWrapper& team) {
    const TeamHighscoreDTO& entry = *team.Data;
    // Decides the whole highlight of the row: the background and the ink of the texts on it must
    // change together to stay readable.
    const bool isOwn = UserController::UserTeam().IsUserTeam(entry.Id);
    rank->SetText(GlobalizationServiceFormatter::NumberToString(entry.Rank));
    ShowFlag(*flag, entry.TeamFlag);
    badge->Init(entry.TeamBadgeIcon, entry.TeamBadgeBackground, entry.TeamBadgeColor);
    teamName->Init(Util::UppercaseFirst(entry.TeamName), entry.Id, entry.TeamTag);
    world->SetText(ui::Markup::Escape(entry.World));
    world->SetColor(InkOn(isOwn, "secondary"));
    // Comes before the tag is coloured below, so that the highlight ink has the last word on the
    // player's own row.
    teamName->SetChampionTag(entry.TvtChampion);
    valueLabel->SetText(GlobalizationServiceFormatter::NumberToString(entry.Score));
    comparisonIcon->Object().SetActive(team.ComparisonType.has_value());
    // The type is optional and is read only when present. Without one the icon was hidden just
    // above.
    if (team.ComparisonType) comparisonIcon->SetSpriteName(TeamInfoAccolade::SpriteOf(*team.ComparisonType));
    background->SetActive(isOwn);
    rank->SetColor(InkOn(isOwn, "secondary"));
    teamName->NameLabel().SetColor(InkOn(isOwn, "text"));
    // The tag is recoloured only on the player's own row. On other rows it keeps the colour that
    // Init and SetChampionTag left, so that a champion's tag is not overwritten.
    if (isOwn) teamName->TagLabel().SetColor(InkOn(true, "info"));
    valueLabel->SetColor(InkOn(isOwn, "text"));
    comparisonIcon->SetColor(InkOn(isOwn, "text"));
}

}
