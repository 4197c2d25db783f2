#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Sprite.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "client/widgets/TierStars.h"

namespace tolvex {

// All gyms, from the smallest to the largest.
class Shop_Gyms : public VekScreen {
public:
    void Init() override;
    void RefreshScreen() override;
    void OnTapPrestigeInfo();

    DESCRIBED(Shop_Gyms)

private:
    void OnGymPressed(ui::ListRow& row);

    Ref<ui::Label> popularityCount;
    Ref<ui::ListView> gyms;
};

// A gym with its price or its missing requirements.
class FacilityDataElement : public ui::RowOf<std::uint8_t> {
public:
    DESCRIBED(FacilityDataElement)

protected:
    void Fill(const std::uint8_t& gym) override;
    std::int64_t IdOf(const std::uint8_t& gym) const override { return gym; }

private:
    Ref<ui::Sprite> prerenderSprite;
    Ref<ui::Label> gymName;
    Ref<TierStars> tier;
    Ref<ui::Label> ownedActiveLabel;
    Ref<ui::Label> requirements;
    Ref<SceneObject> lockedPart;
    Ref<SceneObject> isNew; // available and better than all owned gyms
    Ref<MultiCurrencyDisplay> priceDisplay;
};

}
