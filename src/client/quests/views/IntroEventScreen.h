#pragma once

#include "base/ui/ListRow.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class MilestoneHandler;
class RealtimeTimer;
class TabElement;
class TabsPanel;
namespace ui {
class Label;
class ListView;
}

// One of a newcomer's first days.
struct TrialDay {
    std::int32_t Id = 0; // from 1 on
    bool isOpen = false;
    bool isNew = false; // something waits there
    std::int32_t done = 0;
    std::int32_t tasks = 0;
};
class QuestDayButton : public ui::RowOf<TrialDay> {
public:
    DESCRIBED(QuestDayButton)

protected:
    void Fill(const TrialDay& entry) override;

private:
    Ref<ui::Label> title;
    Ref<ui::Label> count;
    Ref<SceneObject> lockObj;
    Ref<SceneObject> dot;
};

// A newcomer's first days: the tasks of each, and the chests that their star coins open.
class IntroEventScreen : public VekScreen {
public:
    void Init() override;
    void Shown() override;
    void RefreshScreen() override;
    void OnAgeTestIncrease();

    DESCRIBED(IntroEventScreen)

private:
    void UpdateDayData();
    void ChooseDay(ui::ListRow& row);
    void ChooseCategory(TabElement& tab);
    void ShowQuests();
    void HandlePressed(ui::ListRow& row);
    void ClaimMilestone(std::int32_t chest);

    Ref<ui::ListView> days;
    Ref<TabsPanel> categories; // the first one stands for all
    Ref<ui::ListView> quests;
    Ref<SceneObject> dayLocked;
    Ref<RealtimeTimer> dayLockedTimer;
    Ref<RealtimeTimer> chainTimeLeft;
    Ref<MilestoneHandler> milestoneHandler;
    Ref<ui::Label> activityPoints;
    Ref<SceneObject> testAger; // only for those who may
    std::int32_t activeDay = 1;
};

}
