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

// What today asks for, the chests that its points open, and how long it lasts.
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
    Ref<ui::Label> points;
    Ref<RealtimeTimer> timer;
};

}
