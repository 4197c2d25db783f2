/*
 * Declares a statistics row that remembers its move group and holds one set of labels and a bar
 * for each fighter.
 */
#pragma once

#include "base/engine/Component.h"
#include "client/fights/BreakdownScore.h"

namespace tolvex {

class ProgressBarTweener;
namespace ui {
class Label;
class Widget;
}

// Both fighters' attempts and successes for one kind of move.
class BreakdownStatItem : public Component {
public:
    void Init(std::uint8_t moveGroupID);
    void Show(const ScoreGroup& left, const ScoreGroup& right);

    std::uint8_t MoveGroupID() const { return moveGroupID; }

    DESCRIBED(BreakdownStatItem)

private:
    // Bundles the references of one side, so that a single static method can fill either half of
    // the row.
    struct Side {
        Ref<ui::Label> attempts, success;
        Ref<ProgressBarTweener> bar;
    };
    static void Show(const Side& side, const ScoreGroup& score);

    Ref<ui::Widget> ground;
    Ref<ui::Label> title, leftAttempts, leftSuccess, rightAttempts, rightSuccess;
    Ref<ProgressBarTweener> leftBar, rightBar;
    std::uint8_t moveGroupID = 0;
};

}
