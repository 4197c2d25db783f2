#pragma once

#include "base/ui/ListView.h"
#include "client/appearance/FighterFigure.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fighters/widgets/SkillRow.h"
#include "client/screens/views/IUnfinishedPage.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/LevelBar.h"
#include "client/widgets/RealtimeTimer.h"

namespace tolvex {

// What a fighter can do. His manager hands out points here, and takes them back.
class FighterSkills : public ScreenOf<FighterVisit>, public IUnfinishedPage {
public:
    void Open() override;
    void RefreshScreen() override;
    void Hidden() override;
    bool FeedMessageAllowed(EFeedEventType type) const override;
    // Points that were given but not confirmed are not lost without a word.
    bool IsUnfinished() override { return points.IsChanged(); }
    void AskToLeave(const Delegate<>& go) override;

    void RandomizedPressed();
    void AcceptPressed();
    void ResetAllSkillpointsPressed();
    void ClearSkillPressed(); // shows what can be cleared; the next tap on a skill does it
    void TrainPressed();

    DESCRIBED(FighterSkills)

private:
    const FighterPointer& Fighter() const { return Subject().fighter; }
    bool IsOwn() const { return Subject().IsOwn() && Fighter()->IsInMyGym(); }
    void FollowFighter(const FighterInfo& fighter);
    void ReadSkills();
    void ShowSkills();
    void Give(AllSkillsEnum skill, std::int32_t points);
    void SkillPressed(ui::ListRow& row);
    void AskToClear(AllSkillsEnum skill);
    void ConfirmClearing(AllSkillsEnum skill);
    void Reset(std::optional<AllSkillsEnum> skill);
    bool IsFreeForChanges();
    bool MayHandOut();
    bool HasFreeReset() const;
    static bool CanBeCleared(const SkillData& skill);
    bool IsLocked(AllSkillsEnum skill) const; // base stats are shown to players with a better gym

    DistributionData points;
    bool isClearing = false;
    Ref<FighterFigure> figure;
    Ref<ui::Label> fighterName;
    Ref<LevelBar> level;
    Ref<ui::Label> total;
    Ref<SceneObject> equipmentLimits; // tells why some skills take no more points
    Ref<ui::ListView> skills;
    Ref<SceneObject> handOut; // while there are points to give
    Ref<ui::Label> pointsLeft;
    Ref<SceneObject> random;
    Ref<SceneObject> confirm; // in place of `clear` and `train` once some are given
    Ref<SceneObject> clear;
    Ref<SceneObject> train;
    Ref<SceneObject> freeReset;
    Ref<RealtimeTimer> freeResetTime;
    Ref<ui::Label> hint;
};

}
