#pragma once

#include "base/engine/Component.h"
#include "client/player/UserBonuses.h"

namespace tolvex {

class UserData;

// A button for a temporary offer. If there are several of this kind, it shows the one that ends first.
class MainScreenOfferButton : public Component {
public:
    void Refresh();
    IapType Offer() const { return offer; }
    // 0 without an offer.
    std::int32_t ShownIap() const { return shownIap; }
    void OnClick();

    void Created() override;

    DESCRIBED(MainScreenOfferButton)

private:
    void HandleUser(UserData&);
    void HandleDeals(const UserBonuses::Deals&) { Refresh(); }
    void ShowProduct();
    void Hide();

    IapType offer = IapType::DiscountDeal;
    std::int32_t shownIap = 0;
};

}
