#pragma once

#include "base/ui/ListRow.h"
#include "client/events/GameEventController.h"
#include "client/screens/views/PopupPanel.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class MilestoneHandler;
class RealtimeTimer;
enum class MilestoneStatus : std::int32_t;
namespace ui {
class Label;
class ListView;
class Picture;
}

// A bonus that is active during an event.
class GameEventPerkElement : public ui::RowOf<GameEventPerksGRSI> {
public:
    DESCRIBED(GameEventPerkElement)

protected:
    void Fill(const GameEventPerksGRSI& perkData) override;

private:
    Ref<ui::Label> amountLabel;
    Ref<ui::Label> nameLabel;
};

// An action that earns points.
struct PointsOfDeed {
    std::string name;
    std::int32_t points = 0;
};

class GameEventPointsBreakdownElement : public ui::RowOf<PointsOfDeed> {
public:
    DESCRIBED(GameEventPointsBreakdownElement)

protected:
    void Fill(const PointsOfDeed& deed) override;

private:
    Ref<ui::Label> statNameLabel;
    Ref<ui::Label> statScoreLabel;
};

// The full page of an event: the description, the actions that earn points, the chests for them, and buttons for the
// ranking and the fights. Updates when the event begins or ends.
class GameEventDetails : public ScreenOf<GameEventController::Pointer> {
public:
    void Init() override;
    void ReturnTo() override;
    void RefreshScreen() override;

    void OnGoToEvent();
    void OnLeaderboard();
    void OnTeamContribuation();

    DESCRIBED(GameEventDetails)

private:
    void OnGameEventsUpdated(const GameEventController::Events&) { UpdateView(); }
    void UpdateView();
    void SetupMilestonesHandler();
    void SetupPointsBreakdown();
    void SetupTimer();
    MilestoneStatus StatusOf(const MilestoneData& milestone) const;
    void ClaimMilestone(std::int32_t milestone);

    Ref<ui::Picture> backgroundPoster;
    Ref<ui::Label> eventNameLabel;
    Ref<ui::Label> eventDescriptionLabel;
    Ref<RealtimeTimer> countdownTimer;
    Ref<ui::ListView> perks;
    Ref<SceneObject> breakdownModule;
    Ref<ui::ListView> breakdownGrid;
    Ref<SceneObject> milestones;
    Ref<MilestoneHandler> milestoneHandler;
    Ref<ui::Label> currentPointsLabel;
    Ref<ui::Label> noteModule; // for members who can't collect the team's chests
    Ref<SceneObject> leaderBoardButton;
    Ref<SceneObject> teamContributionButton;
    Ref<SceneObject> goToEventButton;

    std::vector<std::int32_t> shownMilestones;
};

// An event without tasks that only gives a bonus.
class MinorGameEventDetails : public PopupOf<GameEventController::Pointer> {
public:
    void Refresh() override;

    DESCRIBED(MinorGameEventDetails)

private:
    Ref<ui::Picture> posterGraphic;
    Ref<ui::Label> eventNameLabel;
    Ref<ui::Label> eventDescriptionLabel;
    Ref<ui::ListView> perks;
    Ref<RealtimeTimer> timer;
};

}
