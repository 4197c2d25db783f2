#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListRow.h"
#include "client/fighters/widgets/StatisticsProgressBar.h"
#include "shared/rules/StatisticsValues.h"

namespace tolvex {

struct FighterStat {
    std::uint8_t Id = 0; // of its row in the table
    StatisticsValues values;
};

// A line of a fighter's record: how often he tried something, and how often it worked.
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
