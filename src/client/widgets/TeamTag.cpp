#include "client/widgets/TeamTag.h"

#include "base/ui/Label.h"
#include "base/ui/TouchArea.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/social/teams/Screens.h"

namespace tolvex {

DESCRIBE(TeamTag, Component) {
    FIELDS(tagLabel, isTappable);
    HANDLERS(OnTap);
}
DESCRIBE(NameWithTeamTag, TeamTag) {
    FIELDS(nameLabel);
}

void TeamTag::Init(std::optional<std::int64_t> team, const std::string& teamTag) {
    teamID = team.value_or(0) == 0 ? std::nullopt : team;
    tagLabel->SetText(teamID ? ui::Markup::Escape("[" + teamTag + "]") : "");
    tagLabel->Object().SetActive(teamID.has_value());
    // If the tag isn't tappable, taps reach the element behind it, such as its row.
    tagLabel->Object().GetOrAddComponent<ui::TouchArea>()->SetEnabled(isTappable);
}

void TeamTag::SetChampionTag(bool champion) {
    tagLabel->SetColor(ui::Ink::Named(champion ? "accent" : "info"));
}

void TeamTag::OnTap() {
    if (!teamID) return;
    PopupSystem::Instance().HideAll({.loginTypeStays = true}); // popups would cover the team's page
    ScreensManager::Instance().Open(Screens::Teams_TeamInfoScreen, *teamID);
}

void NameWithTeamTag::Init(const std::string& name, std::optional<std::int64_t> team, const std::string& teamTag) {
    nameLabel->SetText(ui::Markup::Escape(name));
    TeamTag::Init(team, teamTag);
}

}
