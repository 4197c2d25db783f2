#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Sprite.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/MultiCurrencyDisplay.h"

namespace tolvex {

// All gyms, from the cellar to the palace.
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

// One of them, with its price, or what is missing for it.
class FacilityDataElement : public ui::RowOf<std::uint8_t> {
public:
    DESCRIBED(FacilityDataElement)

protected:
    void Fill(const std::uint8_t& gym) override;
    std::int64_t IdOf(const std::uint8_t& gym) const override { return gym; }

private:
    Ref<ui::Sprite> prerenderSprite;
    Ref<ui::Label> gymName;
    Ref<ui::Label> tier;
    Ref<ui::Label> ownedActiveLabel;
    Ref<ui::Label> requirements;
    Ref<SceneObject> lockedPart;
    Ref<SceneObject> isNew; // he can have it, and it is better than all his others
    Ref<MultiCurrencyDisplay> priceDisplay;
};

}
