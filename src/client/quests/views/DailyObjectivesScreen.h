/*
 * Declares a screen that redraws itself in three parts, so that a quest update can renew the tasks
 * and the timer without rebuilding the chests.
 */
#pragma once

#include "client/screens/views/VekScreen.h"

namespace tolvex {

class MilestoneHandler;
class RealtimeTimer;
namespace ui {
class Label;
class ListRow;
class ListView;
}

// The daily tasks, the chests for their points, and the time left.
class DailyObjectivesScreen : public VekScreen {
public:
    void Init() override;
    void Shown() override;
    void RefreshScreen() override;

    DESCRIBED(DailyObjectivesScreen)

private:
    void ResetObjectives();
    void ResetMilestones();
    void ResetTimer();
    void HandlePressed(ui::ListRow& row);
    void ClaimMilestone(std::int32_t chest);

    Ref<ui::ListView> objectives;
    Ref<MilestoneHandler> milestoneHandler;
    // The current total, set together with the bar in ResetObjectives.
    Ref<ui::Label> points;
    Ref<RealtimeTimer> timer;
};

}
