/*
 * Fills one line of a fighter's statistics from a table name and the fighter's counts, using a
 * single success share for both the percentage text and the animated bar.
 */
#include "client/fighters/views/FighterStatItem.h"

#include "client/language/GlobalizationServiceFormatter.h"
#include "shared/data/Storage.h"
#include "shared/tables/FighterStatisticGSI.h"
#include "texts/Common.h"

namespace tolvex {

DESCRIBE(FighterStatItem, ui::ListRow) {
    FIELDS(name, attempts, share, bar);
}

void FighterStatItem::Fill(const FighterStat& stat) {
    const auto row = Storage::GetGrid<FighterStatisticGSI>()->Get(stat.Id);
    // An ID without a table row leaves the name blank, while the numbers are still shown.
    name->SetText(row ? row->Name() : "");
    attempts->SetText(
        ScriptLocalization::Game_Common::XUnits(GlobalizationServiceFormatter::NumberToString(stat.values.Attempts)));
    const float part = stat.values.GetSuccessesPercentage();
    share->SetText(GlobalizationServiceFormatter::PercentToString(part));
    bar->StartAnimation(part);
}

}
