/*
 * Fills a list row from a friend relation and recolours it when it is chosen. Parts that do not
 * apply to an ignored user are hidden, and ShowTeam is static so that the same team display can be
 * used outside a row.
 */
#include "client/social/friends/widgets/FriendItem.h"

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/player/DisplayTexts.h"
#include "client/widgets/AvatarDisplay.h"
#include "client/widgets/OnlineStatusDisplay.h"
#include "client/widgets/SingleCurrencyDisplay.h"
#include "client/widgets/TeamTag.h"
#include "texts/Social.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(FriendItem, ui::ListRow) {
    FIELDS(managerName, team, avatar, flag, trophies, onlineStatus);
}

// For ignored users little more than the name is known. For users with only a friend request, the online status is
// hidden.
void FriendItem::Fill(const FriendRelationDTO& relation) {
    // A relation without Info still gets a row, built from its name alone.
    const FriendDTO info = relation.Info ? *relation.Info : FriendDTO{.ManagerName = relation.Name, .Country = -1};
    const bool isKnown = !info.IsIgnoredUser();
    managerName->SetText(ui::Markup::Escape(Util::UppercaseFirst(info.ManagerName)));
    avatar->SetTexture(info.SelectedAvatarId);
    ShowTeam(*team, info);
    flag->Object().SetActive(isKnown);
    // The cast would turn a country of -1 into 255, so the sprite is named only for known users.
    if (isKnown) flag->SetSpriteName(Util::FlagSpriteName(static_cast<std::uint8_t>(info.Country)));
    trophies->Object().SetActive(isKnown);
    trophies->Init(CurrencyData(CurrencyType::Trophies, info.ManagerScore));
    if (isKnown && relation.Status == FriendStatusType::Accepted)
        onlineStatus->ShowOnlineStatus(info.LastSeen);
    else
        onlineStatus->HideOnlineStatus();
}

void FriendItem::ShowTeam(NameWithTeamTag& team, const FriendDTO& info) {
    team.Object().SetActive(!info.IsIgnoredUser());
    // A team ID of 0 means no team, and a text saying so replaces the name.
    team.Init(info.TeamId == 0 ? Screens_Friends::NoTeam : Util::UppercaseFirst(info.TeamName), info.TeamId,
              info.TeamTag);
}

void FriendItem::ShowChosen(bool isChosen) {
    const auto ink = [&](const char* usual) { return ui::Ink::Named(isChosen ? "onAccent" : usual); };
    managerName->SetColor(ink("text"));
    team->NameLabel().SetColor(ink("secondary"));
    team->TagLabel().SetColor(ink("info"));
    // Fill deactivates the trophies of ignored users, so the search for the label has to include
    // inactive objects.
    trophies->Object().GetComponentInChildren<ui::Label>(Inactive::Include)->SetColor(ink("text"));
    onlineStatus->StandOnLight(isChosen);
}

}
