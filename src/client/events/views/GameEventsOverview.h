#pragma once

#include "base/ui/ListRow.h"
#include "client/events/GameEventController.h"
#include "client/screens/views/VekScreen.h"

#include <set>

namespace tolvex {

class RedDotComponent;
namespace ui {
class Label;
class ListView;
class Picture;
}

struct PosterOfEvent {
    GameEventController::Pointer event;
    bool isNew = false; // or has a reward to claim
};

// The poster of an event in the event center, with the time left.
class GameEventPosterElement : public ui::RowOf<PosterOfEvent> {
public:
    void Frame() override;

    DESCRIBED(GameEventPosterElement)

protected:
    void Fill(const PosterOfEvent& entry) override;
    std::int64_t IdOf(const PosterOfEvent& entry) const override { return entry.event->GameEventId(); }

private:
    void UpdateTimeLabel();

    GameEventController::Pointer gameEventInstance;
    float sinceLabel = 0;

    Ref<ui::Picture> posterGraphic;
    Ref<ui::Label> eventNameLabel;
    Ref<ui::Label> eventNameSuffixLabel;
    Ref<ui::Label> shortDescriptionLabel;
    Ref<ui::Label> timeLeftLabel;
    Ref<SceneObject> time;
    Ref<SceneObject> expired; // dims the poster
    Ref<SceneObject> teamEventPoster;
    Ref<RedDotComponent> notification;
};

// All events that are running, have just ended or will begin soon.
class GameEventsOverview : public VekScreen {
public:
    const std::vector<QuestAction>& ActionsToTriggerChapterQuestBanner() const override;
    void Init() override;
    void ReturnTo() override;
    void RefreshScreen() override;

    DESCRIBED(GameEventsOverview)

private:
    void UpdateEventElements(const GameEventController::Events& gameEvents);
    void OnPosterTapped(ui::ListRow& poster);
    bool IsNew(const GameEventController::Pointer& event);

    std::set<GameEventController::Pointer> newEvents; // until the player opens them or leaves the screen
    GameEventController::Pointer opened;              // the last opened event
    Ref<ui::ListView> posterGrid;
};

}
