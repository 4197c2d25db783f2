#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "client/appearance/CustomizationSession.h"
#include "client/appearance/widgets/AssetPicture.h"
#include "client/screens/views/PopupPanel.h"
#include "client/widgets/MultiCurrencyDisplay.h"

namespace tolvex {

struct Checkout {
    std::shared_ptr<CustomizationSession> session;
    Delegate<> onBuy;
};

// One change and its price.
struct CheckoutLine {
    std::optional<AssetEntryType> type; // nothing: name and home
    std::int32_t assetId = 0;           // the asset that is worn now
    ItemIdCounts price;
    std::string wearer;
    std::string heading; // above the first change that needs no purchase
};

class CheckoutItem : public ui::RowOf<CheckoutLine> {
public:
    DESCRIBED(CheckoutItem)

protected:
    void Fill(const CheckoutLine& line) override;

private:
    Ref<AssetPicture> picture;
    Ref<ui::Label> heading;
    Ref<ui::Label> what;
    Ref<MultiCurrencyDisplay> price;
};

// Lists the price of all changes to a look. Each change can be reverted here.
class CheckoutPanel : public PopupOf<Checkout> {
public:
    void Refresh() override;
    void OnBuy();

    DESCRIBED(CheckoutPanel)

private:
    void ItemRemoved(ui::ListRow& row);

    Ref<ui::Label> title;
    Ref<ui::Label> info;
    Ref<ui::ListView> lines;
    Ref<MultiCurrencyDisplay> total;
    Ref<ui::Button> buy;
};

}
