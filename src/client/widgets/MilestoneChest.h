#pragma once

#include "base/core/Delegate.h"
#include "base/engine/Component.h"
#include "client/player/MilestoneData.h"

namespace tolvex {

namespace ui {
class Label;
class Pulse;
class Sprite;
class Tween;
}

ENUMERATION(MilestoneStatus, std::int32_t, UNINITIALIZED = 0, LOCKED = 1, UNLOCKED = 2, LOCKEDDUETOTEAMCHANGED = 3,
            OPENED = 4);

// A chest on a progress bar.
class MilestoneChest : public Component {
public:
    // The bar's owner knows the player's progress and which chests are claimed.
    using StatusOf = Question<MilestoneStatus, const MilestoneData&>;

    void Setup(const MilestoneData& milestone, bool golden, const StatusOf& statusOf,
               const Delegate<MilestoneChest&>& onClick);
    void RefreshStatus();

    const MilestoneData& Data() const { return data; }
    MilestoneStatus CurrentStatus() const { return status; }
    bool IsGoldenChest() const { return isGolden; }
    static const char* PictureOf(MilestoneStatus status, bool golden);

    void OnClickChest() { onClickCallback(*this); }

    DESCRIBED(MilestoneChest)

private:
    MilestoneData data;
    MilestoneStatus status = MilestoneStatus::UNINITIALIZED;
    bool isGolden = false;
    StatusOf statusOf;
    Delegate<MilestoneChest&> onClickCallback;
    Ref<ui::Sprite> chestIcon;
    Ref<ui::Label> stepLabel;
    Ref<SceneObject> redFlag; // visible while the chest can be opened
    Ref<ui::Pulse> chestBobber;
    Ref<ui::Tween> popFX; // plays when the milestone is reached
};

}
