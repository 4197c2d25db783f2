#pragma once

#include "base/engine/Template.h"
#include "client/player/CurrencyDataCollection.h"
#include "client/widgets/PackageContentListItem.h"

namespace tolvex {

ENUMERATION(ExtraContentBonusChanceSource, std::int32_t, None = 0, ManagerPerks = 1);

// All that a bundle holds: things to wear and to place first, then currencies. Its template says how it is laid out.
class BundleContentDisplay : public Component {
public:
    void ShowContent(const std::vector<std::int32_t>& assetIDs, const CurrencyDataCollection& currencies,
                     ExtraContentBonusChanceSource bonusChance = ExtraContentBonusChanceSource::None);
    // More of what is shown.
    void ApplyBonuses(const CurrencyDataCollection& additionalBonusRewards);
    // Lets it appear one by one.
    void Pop(const Delegate<>& whenDone = {});
    bool IsDoingPoppingAnimation() const { return popping.IsRunning(); }

    DESCRIBED(BundleContentDisplay)

private:
    PackageContentListItem& Add();
    Routine PopAll(Delegate<> whenDone);

    TemplateOf<PackageContentListItem> itemElementTemplate;
    bool itemsShouldStartVisible = true;
    float popFrequency = 0.2F;
    float popBonusFrequency = 1.5F;
    std::vector<Ref<PackageContentListItem>> elements;
    RoutineHandle popping;
};

}
