#pragma once

#include "base/ui/ListRow.h"
#include "client/foundation/CountDownTimer.h"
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

// A day of the newcomer event.
struct TrialDay {
    std::int32_t Id = 0; // starts at 1
    bool isOpen = false;
    bool isNew = false; // has new tasks or rewards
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

// The newcomer event: the tasks of each day, and the chests for their star coins.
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
    Ref<TabsPanel> categories; // the first one shows all categories
    Ref<ui::ListView> quests;
    Ref<SceneObject> dayLocked;
    Ref<RealtimeTimer> dayLockedTimer;
    Ref<RealtimeTimer> chainTimeLeft;
    Ref<MilestoneHandler> milestoneHandler;
    Ref<ui::Label> activityPoints;
    Ref<SceneObject> testAger; // only for developers
    std::int32_t activeDay = 1;
    CountDownTimer nextDay;
};

}
