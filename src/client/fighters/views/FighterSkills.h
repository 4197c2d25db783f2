#pragma once

#include "base/ui/Button.h"
#include "base/ui/ListView.h"
#include "client/appearance/FighterFigure.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fighters/widgets/DistributionPoolLabel.h"
#include "client/fighters/widgets/MovePreviewControlSkills.h"
#include "client/fighters/widgets/SkillRow.h"
#include "client/screens/views/IUnfinishedPage.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/LevelBar.h"
#include "client/widgets/RealtimeTimer.h"

namespace tolvex {

// A fighter's skills. Their manager assigns and resets points here.
class FighterSkills : public ScreenOf<FighterVisit>, public IUnfinishedPage {
public:
    void Open() override;
    void RefreshScreen() override;
    void Hidden() override;
    bool FeedMessageAllowed(EFeedEventType type) const override;
    // Asks before unconfirmed points are lost.
    bool IsUnfinished() override { return points.IsChanged(); }
    void AskToLeave(const Delegate<>& go) override;

    void RandomizedPressed();
    void AcceptPressed();
    void ResetAllSkillpointsPressed();
    void ClearSkillPressed(); // shows which skills can be cleared; the next tap on one clears it
    void TrainPressed();
    void FightSkillHelpPressed() { HelpPressed(false); }
    void BaseStatHelpPressed() { HelpPressed(true); }

    DESCRIBED(FighterSkills)

private:
    const FighterPointer& Fighter() const { return Subject().fighter; }
    bool IsOwn() const { return Subject().IsOwn() && Fighter()->IsInMyGym(); }
    void FollowFighter(const FighterInfo& fighter);
    void LoadSkills(const Delegate<>& then);
    void ReadSkills();
    void ShowSkills();
    void ShowFigure();
    void Give(AllSkillsEnum skill, std::int32_t points);
    void SkillPressed(ui::ListRow& row);
    void HelpPressed(bool isAboutBaseStats);
    void ChooseToClear(bool canChoose);
    void AskToClear(AllSkillsEnum skill);
    void ConfirmClearing(AllSkillsEnum skill);
    void Reset(std::optional<AllSkillsEnum> skill);
    bool IsFreeForChanges();
    bool MayHandOut();
    bool HasFreeReset() const;
    static bool CanBeCleared(const SkillData& skill);
    bool IsLocked(AllSkillsEnum skill) const; // base stats are hidden until the player has unlocked them

    DistributionData points;
    bool isClearing = false;
    Ref<FighterFigure> figure;
    Ref<MovePreviewControlSkills> preview; // replaces the figure while points are assigned
    Ref<ui::Label> fighterName;
    Ref<LevelBar> level;
    Ref<ui::Label> total;
    Ref<SceneObject> closedStats;
    Ref<ui::Label> baseStatsLock; // tells when the base stats open
    Ref<SceneObject> baseStatHelp;
    Ref<SceneObject> equipmentLimits; // explains why some skills can't get more points
    Ref<ui::ListView> skills;
    Ref<SceneObject> handOut; // visible while there are points to assign
    Ref<DistributionPoolLabel> pointsLeft;
    Ref<SceneObject> random;
    Ref<SceneObject> confirm; // replaces `clear` and `train` once points are assigned
    Ref<ui::Button> clear;
    Ref<SceneObject> train;
    Ref<SceneObject> freeReset;
    Ref<RealtimeTimer> freeResetTime;
    Ref<ui::Label> hint;
};

}
