#include "client/hub/views/Building.h"

#include "base/ui/Widget.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/MessageHub.h"
#include "client/hub/views/Signpost.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/screens/ScreenElementsHelper.h"
#include "client/screens/views/TutorialHighlight.h"
#include "client/widgets/CurrencyTypeIconHelper.h"

namespace tolvex {

DESCRIBE(Building) {
    d.Base<Component>()
        .Field("place", &Building::place)
        .Field("walls", &Building::walls)
        .Field("asleep", &Building::asleep)
        .Field("spotlights", &Building::spotlights)
        .Field("sign", &Building::sign)
        .Field("body", &Building::body)
        .Handler("OnClickBuilding", &Building::OnClickBuilding);
}

namespace {

// What is used up there; of the rarer one first.
CurrencyType UsedAt(Place place) {
    if (place == Place::FightClub) return CurrencyType::TournamentTicket;
    if (place != Place::DisciplineAcademy) return CurrencyType::None;
    const bool hasLegendary = UserController::UserEconomy().DisciplineLegendaryKnowledgeScrolls().Count > 0;
    return hasLegendary ? CurrencyType::DisciplineLegendaryKnowledgeScrolls
                        : CurrencyType::DisciplineCommonKnowledgeScrolls;
}

}

void Building::Created() {
    if (place == tolvex::Place::None) return; // a house of a picture
    const Delegate<> refresh(this, &Building::Refresh);
    UserController::OnUserUnlocksUpdated() += refresh;
    MessageHub::Instance().Subscribe<QuestsUpdatedGM>({this, [this](const QuestsUpdatedGM&) { Refresh(); }});
    Refresh();
}

void Building::ShowAwake(bool isAwake) {
    walls->SetActive(isAwake);
    asleep->SetActive(!isAwake);
}

void Building::Refresh() {
    using enum Signpost::State;
    const bool isUnlocked = Places::IsUnlocked(place) && place != tolvex::Place::UnderConstruction;
    const bool isWanted = Places::IsRequiredByChapter(place);
    ShowAwake(Places::IsUnlocked(place));
    spotlights->SetActive(Places::ShouldShowSpotlights(place) || isWanted);
    const std::string guide = !tutorialCharacter.empty() ? tutorialCharacter
                              : isWanted                 ? ManagerJourneyController::CurrentCharacterSprite()
                                                         : "";
    sign->Show(Places::Title(place), !isUnlocked ? Shut : isWanted ? Wanted : Usual, guide);
    if (!UserController::HasUserData()) return;
    sign->ShowNew(Places::IsNew(place));
    const CurrencyType used = isUnlocked ? UsedAt(place) : CurrencyType::None;
    const std::int32_t count =
        used == CurrencyType::None ? 0 : UserController::UserEconomy().GetCurrencyItem(used).Count;
    sign->ShowCount(count > 0 ? CurrencyTypeIconHelper::GetSpriteName(used) : "", count);
}

void Building::OnClickBuilding() {
    if (unlockHighlight) unlockHighlight->Object().Destroy();
    onClick(*this);
}

void Building::ShowUnlockGraphics(bool isShown, const std::string& character) {
    tutorialCharacter = isShown ? character : "";
    if (!isShown && unlockHighlight) unlockHighlight->Object().Destroy();
    if (isShown && !unlockHighlight)
        unlockHighlight = ScreenElementsHelper::GetWidgetHighlight(*body, 0, 0, true, HighlightColor::Blue);
    Refresh();
}

void Building::DisableBuildingForAnimation() {
    ShowAwake(false);
    spotlights->SetActive(false);
    sign->Show(Places::Title(place), Signpost::State::Shut, "");
    sign->ShowNew(false);
    sign->ShowCount("", 0);
}

}
