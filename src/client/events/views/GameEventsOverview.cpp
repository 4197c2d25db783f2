/*
 * Lists the events as posters and keeps their remaining time up to date. The screen fills the list
 * from the controller on Init, on every update of the events and on return from an opened event;
 * each time it filters, marks and sorts them anew. It remembers new events itself, because showing
 * them already marks them as seen in the controller. Each poster refreshes its own time about once
 * a second, but its place in the list changes only when the screen fills the list again.
 */
#include "client/events/views/GameEventsOverview.h"

#include "base/engine/World.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Picture.h"
#include "client/events/GameEventWays.h"
#include "client/foundation/FirstSteps.h"
#include "client/player/DisplayTexts.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/views/RedDotComponent.h"
#include "texts/Common.h"
#include "texts/Events.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(GameEventPosterElement, ui::ListRow) {
    FIELDS(posterGraphic, eventNameLabel, eventNameSuffixLabel, shortDescriptionLabel, time, timeLeftLabel, expired,
           teamEventPoster, notification);
}
DESCRIBE(GameEventsOverview, VekScreen) {
    FIELDS(posterGrid);
}

namespace {

std::string TimeText(const GameEventData& event) {
    using namespace Screens_EventsCenter_GameEventPosterElement;
    const TimeSpan left = event.GetMesureEventTime() - CustomDate::ServerNow();
    // Shows at least one second, so a countdown that has run out before the timing changes doesn't
    // show zero or a negative time.
    const auto span = [](TimeSpan time) {
        return Util::RoundTimeSpanToClosestTimeUnit(std::max(time, TimeSpan::FromSeconds(1)));
    };
    switch (event.GetGameEventTiming()) {
    case GameEventTiming::Active:
        return EndsIn(span(left));
    case GameEventTiming::Upcoming:
        return StartsIn(span(left));
    case GameEventTiming::Expired: {
        // The time since the end is shown only during the first half of the period in which the
        // event stays listed. With 2 hours passed and 5 left it says how long the event has been
        // over; with 4 passed and 3 left it just says that it has expired.
        const TimeSpan passed{-left.Ticks};
        const TimeSpan untilRemoved = event.ViewEndDate() - CustomDate::ServerNow();
        return passed <= untilRemoved ? OverFor(span(passed)) : std::string(Expired);
    }
    default:
        return Expired;
    }
}

// Running events first, then announced ones.
int OrderOf(const GameEventData& event) {
    const GameEventTiming timing = event.GetGameEventTiming();
    // Events that are over, or have another timing, come last.
    return timing == GameEventTiming::Active ? 0 : timing == GameEventTiming::Upcoming ? 1 : 2;
}

// With a reward, or with the start of their own tournament, which is full.
bool WaitsForPlayer(const GameEventData& event) {
    // The rule isn't told which event is meant, so its answer is the same for every private
    // tournament.
    return event.EventType() == GameEventType::PrivateTournament
               ? RedDotRule::Find(NotificationTypes::PrivateTournamentReadyToStart)()
               : GameEventController::HasReward(event);
}

}

void GameEventPosterElement::Fill(const PosterOfEvent& entry) {
    gameEventInstance = entry.event;
    const GameEventGRSI& row = gameEventInstance->gameEventStorageData();
    eventNameLabel->SetText(row.Name());
    eventNameSuffixLabel->SetText(gameEventInstance->EventSuffix());
    shortDescriptionLabel->SetText(row.ShortDescription());
    teamEventPoster->SetActive(gameEventInstance->EventScope() == GameEventScope::Team);
    notification->RefreshNotificationShowState(entry.isNew);
    // Removes the picture of the event that this element showed before, which would otherwise stay
    // until the new one is loaded.
    posterGraphic->SetTexture(nullptr);
    // The element may show another event when the picture is loaded.
    const auto show = [this, asked = gameEventInstance](const std::shared_ptr<Texture>& poster) {
        if (asked == gameEventInstance) posterGraphic->SetTexture(poster);
    };
    gameEventInstance->LoadEventPoster({this, show});
    UpdateTimeLabel();
}

void GameEventPosterElement::Frame() {
    sinceLabel += World::Current().GetTime().Delta();
    // UpdateTimeLabel sets the counter back to 0, so with frames of 0.3 seconds the text changes
    // every fourth frame, after 1.2 seconds.
    if (sinceLabel >= 1) UpdateTimeLabel();
}

void GameEventPosterElement::UpdateTimeLabel() {
    sinceLabel = 0;
    // Frame can run before the element has been filled.
    if (!gameEventInstance) return;
    time->SetActive(gameEventInstance->EventType() != GameEventType::PrivateTournament); // these always run
    timeLeftLabel->SetText(TimeText(*gameEventInstance));
    expired->SetActive(gameEventInstance->GetGameEventTiming() == GameEventTiming::Expired);
}

const std::vector<QuestAction>& GameEventsOverview::ActionsToTriggerChapterQuestBanner() const {
    // Static because the method returns a reference, which must stay valid after the call.
    static const std::vector actions{QuestAction::JoinOfficialTournament};
    return actions;
}

void GameEventsOverview::Init() {
    VekScreen::Init();
    posterGrid->OnPressed += {this, &GameEventsOverview::OnPosterTapped};
    GameEventController& events = GameEventController::Instance();
    events.OnGameEventsUpdated += {this, &GameEventsOverview::UpdateEventElements};
    // Shows the events that are already known, so the list isn't empty during the request below.
    UpdateEventElements(events.Available());
    // The server doesn't send a message when an event is announced.
    events.GetCurrentGameEvents({}, true);
}

// The player may have claimed rewards there, and the event may have begun in the meantime.
void GameEventsOverview::ReturnTo() {
    // The tap has removed it already, but an update while the event was open may have added it
    // again.
    newEvents.erase(opened);
    VekScreen::ReturnTo();
    UpdateEventElements(GameEventController::Instance().Available());
}

void GameEventsOverview::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_EventsCenter::Title, Balance::IsShown);
}

void GameEventsOverview::UpdateEventElements(const GameEventController::Events& gameEvents) {
    std::vector<PosterOfEvent> posters;
    // IsNew also records the event, so it is asked before WaitsForPlayer. The other way round, an
    // event with a reward would not be recorded and would lose its dot once the reward is claimed.
    for (const auto& event : gameEvents)
        if (event->ShouldShowInOverview())
            posters.push_back({event, !IsOnboardingRunning() && (IsNew(event) || WaitsForPlayer(*event))});
    // Stable, so events with the same timing keep the controller's order.
    std::ranges::stable_sort(posters, {}, [](const PosterOfEvent& poster) { return OrderOf(*poster.event); });
    posterGrid->Show(std::move(posters));
    // Only after the loop, which still needs to know what is new. The notification is refreshed
    // last so that it sees the new state.
    GameEventController::Instance().MarkAllEventsAsSeen();
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::GameNewEvents);
}

bool GameEventsOverview::IsNew(const GameEventController::Pointer& event) {
    // Once recorded, an event stays new here even when the controller counts it as seen.
    if (GameEventController::Instance().IsNew(*event)) newEvents.insert(event);
    return newEvents.contains(event);
}

void GameEventsOverview::OnPosterTapped(ui::ListRow& poster) {
    // Remembered for ReturnTo, so it is set before the event opens.
    opened = posterGrid->EntryAt<PosterOfEvent>(poster.Index()).event;
    newEvents.erase(opened);
    GameEventWays::Open(opened);
}

}
