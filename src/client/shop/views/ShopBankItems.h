/*
 * Declares the screen that sells credits and cash, and the information screens for a single item.
 * A CashPack travels by value from the list element to its information screen, carrying the table
 * row and its key.
 */
#pragma once

#include "base/engine/Template.h"
#include "client/shop/views/IAPStoreScreen.h"
#include "shared/tables/BankItemGSI.h"

namespace tolvex {

// Cash that can be bought with credits.
struct CashPack {
    std::uint8_t storageID = 0;
    // Must be set before Cash or Price is called, as both dereference it.
    RowPointer<BankItemGRSI> row;

    // The id is promoted to int, so 3 gives "SmallSelect_Cash3" and not a character.
    std::string PictureName() const { return "SmallSelect_Cash" + std::to_string(storageID); }
    std::int32_t Cash() const; // the amount for this player
    // Only the first price entry counts, and an empty list means 0.
    std::int32_t Price() const { return row->Price.empty() ? 0 : row->Price.front().Count; }
};

class BankItem_Cash : public Component {
public:
    void Init(const CashPack& pack);
    void Buy();

    DESCRIBED(BankItem_Cash)

private:
    CashPack shown;
    Ref<ui::Label> nameLabel;
    Ref<ui::Sprite> portraitSprite;
    Ref<ui::Label> whatYouGetLabel;
    Ref<ui::Label> whatYouPayLabel;
};

// Sells credits for money, and cash for credits.
class ShopBankItems : public IAPStoreScreen {
public:
    DESCRIBED(ShopBankItems)

protected:
    void Populate() override;
    void OnElementTapped(const IAPPointer& iap) override;

private:
    Ref<SceneObject> cashItems;
    TemplateOf<BankItem_Cash> cashItemTemplate;
    // Once filled, it keeps Populate from making the cash elements again.
    std::vector<Ref<BankItem_Cash>> cashElements;
};

// A single pack of credits, shown in large.
class BankInfo_Credits : public ScreenOf<IAPPointer, IAPStoreScreen> {
public:
    void RefreshScreen() override;

    DESCRIBED(BankInfo_Credits)

protected:
    void Populate() override;
    // The contents are already on the screen, so a tap buys directly.
    void OnElementTapped(const IAPPointer& iap) override { BuyAtOnce(iap); }

private:
    Ref<IAPStoreElement> product;
};

// OnBuy, Pay and HandleBought each read the pack from the subject, so it must stay the same until
// the purchase is settled.
class BankInfo_Cash : public ScreenOf<CashPack> {
public:
    void RefreshScreen() override;
    void OnBuy();

    DESCRIBED(BankInfo_Cash)

private:
    void Pay();
    void HandleBought();

    Ref<ui::Label> ItemName;
    Ref<ui::Label> WhatYouGet;
    Ref<ui::Label> ItemCost;
    Ref<ui::Sprite> portrait;
};

}
