#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListRow.h"
#include "client/fighters/widgets/StatisticsProgressBar.h"
#include "shared/rules/StatisticsValues.h"

namespace tolvex {

struct FighterStat {
    std::uint8_t Id = 0; // row ID in the table
    StatisticsValues values;
};

// A line of a fighter's statistics: attempts and successes.
class FighterStatItem : public ui::RowOf<FighterStat> {
public:
    DESCRIBED(FighterStatItem)

protected:
    void Fill(const FighterStat& stat) override;

private:
    Ref<ui::Label> name;
    Ref<ui::Label> attempts;
    Ref<ui::Label> share;
    Ref<StatisticsProgressBar> bar;
};

}
