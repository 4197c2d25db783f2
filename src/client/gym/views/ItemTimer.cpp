/*
 * Shows a countdown and a bar for an item in use. Both Init methods reduce their subject to a
 * start and an end for Count, and Frame then moves the bar by server time.
 */
#include "client/gym/views/ItemTimer.h"

#include "base/core/CustomDate.h"
#include "client/fighters/widgets/SkillsProgressBar.h"
#include "client/gym/Gym.h"

namespace tolvex {

DESCRIBE(ItemTimer, Component) {
    FIELDS(portrait, icon, leftTime, timeProgressBar);
}

void ItemTimer::Init(const TrainingDTO& training) {
    const FighterPointer fighter = Gym::Current()->GetFighter(training.FighterId);
    portrait->Object().SetActive(fighter != nullptr);
    if (fighter) portrait->Show(AppearanceData(fighter->ID(), *fighter->fighterSimpleDTO()->Info));
    icon->SetSpriteName("skills_icon_" + std::to_string(training.SKillId));
    SkillsProgressBar::ShowKind(*timeProgressBar, static_cast<AllSkillsEnum>(training.SKillId));
    Count(training.Created, training.FinishesAt);
}

void ItemTimer::Init(const GymBoughtItem& upgraded) {
    portrait->Object().SetActive(false);
    // The start of an upgrade is derived from its end: ready at 1000 after 300 seconds gives 700.
    const std::int32_t ready = upgraded.ReadyDate().value_or(0);
    Count(ready - upgraded.UpgradeTimeForThisTier(), ready);
}

void ItemTimer::Count(std::int32_t from, std::int32_t to) {
    timeStart = CustomDate::ToDateTime(from);
    timeEnd = CustomDate::ToDateTime(to);
    leftTime->StartupNewCountdown(timeEnd);
}

void ItemTimer::Frame() {
    const double whole = (timeEnd - timeStart).TotalSeconds();
    const double gone = (CustomDate::ServerNow() - timeStart).TotalSeconds();
    // 30 of 120 seconds gives 0.25; a span without length counts as finished.
    timeProgressBar->SetValue(whole > 0 ? static_cast<float>(gone / whole) : 1);
}

}
