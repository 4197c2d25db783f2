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
    bool isNew = false; // or something waits in it
};

// An event as it hangs in the event centre: what it is about, and how long it is still on.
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
    Ref<SceneObject> expired; // dims it
    Ref<SceneObject> teamEventPoster;
    Ref<RedDotComponent> notification;
};

// All events that are on, have just ended or will soon begin.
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

    std::set<GameEventController::Pointer> newEvents; // until the player opens them or leaves
    GameEventController::Pointer opened;              // last
    Ref<ui::ListView> posterGrid;
};

}
