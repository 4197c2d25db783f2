#include "client/widgets/StatItem.h"

#include "base/ui/Label.h"
#include "base/ui/MultiTweener.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "texts/Common.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(StatItem) {
    d.Base<Component>()
        .Field("statTitle", &StatItem::statTitle)
        .Field("statNumbers", &StatItem::statNumbers)
        .Field("addedValue", &StatItem::addedValue)
        .OptionalField("multiTweener", &StatItem::multiTweener);
}

void StatItem::InitStat(const std::string& title, double percent, double increase) {
    const auto number = [](double of) { return GlobalizationServiceFormatter::NumberToString(of, 2, false); };
    statTitle->SetText(title);
    statNumbers->SetText(Game_Common::Percentage(number(percent)));
    addedValue->SetText(Game_Common::PercentIncrease(number(increase)));
    addedValue->Object().SetActive(increase != 0);
    if (!multiTweener) return;
    multiTweener->ResetAll();
    multiTweener->TweenAllForward();
}

}
