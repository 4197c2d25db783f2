/*
 * Fills one card with a person's avatar, names, flag, trophies and online status. Show can be
 * called again for another person, because each call sets or hides every part.
 */
#include "client/social/widgets/PersonInLight.h"

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/player/DisplayTexts.h"
#include "client/widgets/AvatarDisplay.h"
#include "client/widgets/OnlineStatusDisplay.h"
#include "client/widgets/SingleCurrencyDisplay.h"
#include "client/widgets/TeamTag.h"

namespace tolvex {

DESCRIBE(PersonInLight, Component) {
    FIELDS(avatar, personName, personGym, personTeam, personFlag, personTrophies, personStatus);
}

void PersonInLight::Show(const FriendDTO& person, bool showsLastVisit) {
    Object().SetActive(true);
    avatar->SetTexture(person.SelectedAvatarId, false);
    personName->SetText(ui::Markup::Escape(Util::UppercaseFirst(person.ManagerName)));
    const std::string& team = person.TeamName;
    personTeam->Object().SetActive(!team.empty());
    personTeam->Init(Util::UppercaseFirst(team), person.TeamId, person.TeamTag);
    // One visible label carries the team's ID and tag: the team's name if there is one, otherwise
    // the gym's.
    if (team.empty())
        personGym->Init(Util::UppercaseFirst(person.GymName), person.TeamId, person.TeamTag);
    else
        personGym->Init(Util::UppercaseFirst(person.GymName));
    // Country 0 stands for unknown, and it hides the trophies as well as the flag, whatever the
    // score is.
    const bool isKnown = person.Country > 0;
    personFlag->Object().SetActive(isKnown);
    if (isKnown) personFlag->SetSpriteName(Util::FlagSpriteName(static_cast<std::uint8_t>(person.Country)));
    personTrophies->Object().SetActive(isKnown);
    personTrophies->Init(CurrencyData(CurrencyType::Trophies, person.ManagerScore));
    if (showsLastVisit && person.LastSeen != 0)
        personStatus->ShowOnlineStatus(person.LastSeen);
    else
        personStatus->HideOnlineStatus();
}

}
