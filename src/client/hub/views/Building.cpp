/*
 * Keeps one building of the city in step with the player's progress: its lights and spotlights,
 * and the state, badge and count on its sign. Created subscribes to unlock and quest changes,
 * while Shown and Hidden follow the notifications for the time the building is visible. Refresh
 * works out the whole look again from Places and the player's economy; HandleNews changes just the
 * badge, through the waiting set. A click is passed on through onClick, and the listener decides
 * where it leads.
 */
#include "client/hub/views/Building.h"

#include "base/ui/Widget.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/MessageHub.h"
#include "client/hub/views/Signpost.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/ScreenElementsHelper.h"
#include "client/screens/views/TutorialHighlight.h"
#include "client/widgets/CurrencyTypeIconHelper.h"

namespace tolvex {

DESCRIBE(Building, Component) {
    FIELDS(place, walls, asleep, spotlights, sign, body);
    HANDLERS(OnClickBuilding);
}

namespace {

// The currency used here: the rarer one, if the player has any.
CurrencyType UsedAt(Place place) {
    if (place == Place::FightClub) return CurrencyType::TournamentTicket;
    if (place != Place::DisciplineAcademy) return CurrencyType::None;
    // With 2 legendary and 40 common scrolls the sign counts the 2 legendary ones; with 0
    // legendary it falls back to the 40 common ones.
    const bool hasLegendary = UserController::UserEconomy().DisciplineLegendaryKnowledgeScrolls().Count > 0;
    return hasLegendary ? CurrencyType::DisciplineLegendaryKnowledgeScrolls
                        : CurrencyType::DisciplineCommonKnowledgeScrolls;
}

// The notification types that light the badge of a place. Shown and Hidden both walk this list, so
// it must give the same types for the same place, or a subscription would stay behind. With an
// empty list only Places::IsNew can light the badge.
std::vector<NotificationTypes> NewsAt(Place place) {
    using enum NotificationTypes;
    switch (place) {
    case Place::FightClub:
        return {FightClub};
    case Place::Tournaments:
        return {OfficialTournament, OfficialTournamentRewardAvailable, OfficialTournamentEventHasNewStuff};
    case Place::Teams:
        return {TeamIsUnlocked,          TVTStageReward,
                TVTMilestoneReward,      TVTYourFighterStatusChanged,
                TVTFightNotSeen,         ClaimableTeamChallengeReward,
                TeamChallengeFreeAttempt};
    case Place::Gladiator:
        return {NewGladiatorEventStarted, NewGladiatorFightsAvailable, RecruitGladiatorFighter};
    case Place::Campaign:
        return {Campaign};
    case Place::ProfessionalLeague:
        return {ArenaNextFightStart, GrandChampionAvailableFighterToRegister};
    case Place::DisciplineAcademy:
        return {AnyDisciplineScrollPoints};
    case Place::EventCenter:
        return {GameNewEvents, UncalmiedGameEventMileStone, PrivateTournamentReadyToStart};
    default:
        return {};
    }
}

}

void Building::Shown() {
    // News from the last time may be out of date, so the set starts empty and the requests below
    // fill it again.
    waiting.clear();
    for (const NotificationTypes type : NewsAt(place)) {
        // Subscribes before it asks, so that an answer that comes at once isn't missed.
        NotificationManager::Instance().SubscribeToNotifications(type, {this, &Building::HandleNews});
        NotificationManager::Instance().RequestRefreshNotification(type);
    }
}

void Building::Hidden() {
    // The manager may be gone already, and then there is nothing to unsubscribe from.
    auto* const manager = NotificationManager::TryInstance();
    for (const NotificationTypes type : NewsAt(place))
        if (manager) manager->UnsubscribeToNotifications(type, {this, &Building::HandleNews});
}

// Called for one type at a time. A set, unlike a counter, stays right when a type reports twice:
// new, new, not new leaves nothing waiting.
void Building::HandleNews(NotificationTypes type, bool isNew) {
    if (isNew)
        waiting.insert(type);
    else
        waiting.erase(type);
    ShowNews();
}

void Building::ShowNews() {
    // A new place is marked even without news. News counts only in an unlocked place, so a locked
    // building with a reward inside shows no badge for it.
    sign->ShowNew(Places::IsNew(place) || (Places::IsUnlocked(place) && !waiting.empty()));
}

void Building::Created() {
    if (place == tolvex::Place::None) return; // only a building in a picture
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
    // The construction site counts as locked here whatever Places says, so its state is Shut and
    // it gets no count. ShowAwake below uses the plain unlock state.
    const bool isUnlocked = Places::IsUnlocked(place) && place != tolvex::Place::UnderConstruction;
    const bool isWanted = Places::IsRequiredByChapter(place);
    ShowAwake(Places::IsUnlocked(place));
    spotlights->SetActive(Places::ShouldShowSpotlights(place) || isWanted);
    const std::string guide = !tutorialCharacter.empty() ? tutorialCharacter
                              : isWanted                 ? ManagerJourneyController::CurrentCharacterSprite()
                                                         : "";
    // The construction site has no sign; a touch explains it.
    sign->Object().SetActive(place != tolvex::Place::UnderConstruction);
    // Shut goes before Wanted: a locked building that the chapter needs has a shut sign, though
    // its spotlights are on.
    sign->Show(Places::Title(place), !isUnlocked ? Shut : isWanted ? Wanted : Usual, guide);
    if (!UserController::HasUserData()) return;
    ShowNews();
    // None stands for a locked place and for a place without a currency. Both give a count of 0,
    // which also clears the icon.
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
    // Kept in a field because Refresh runs again on unlock and quest changes and must pass the
    // same portrait each time.
    tutorialCharacter = isShown ? character : "";
    if (!isShown && unlockHighlight) unlockHighlight->Object().Destroy();
    // The map calls this again on each unlock change, so a second highlight isn't made while the
    // first exists.
    if (isShown && !unlockHighlight) unlockHighlight = ScreenElementsHelper::GetWidgetHighlight(*body);
    Refresh();
}

// Changes only the look. The place, the waiting news and the tutorial character stay, so the next
// Refresh brings the building back.
void Building::DisableBuildingForAnimation() {
    ShowAwake(false);
    spotlights->SetActive(false);
    sign->Show(Places::Title(place), Signpost::State::Shut, "");
    sign->ShowNew(false);
    sign->ShowCount("", 0);
}

}
