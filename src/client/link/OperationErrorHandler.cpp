/*
 * Turns error codes into texts and popups for the player. `SimpleMessageShowPopup` gets its text
 * from `GetErrorMessage`; for missing funds it builds the popup with `OfferShop`, whose confirm
 * button leads through `ShopOffer` to the shop. Other codes get a plain message with an okay
 * button.
 */
#include "client/link/OperationErrorHandler.h"

#include "base/core/Texts.h"
#include "client/foundation/PopupHooks.h"
#include "texts/Common.h"
#include "texts/Startup.h"

namespace tolvex {

namespace {

using namespace ScriptLocalization;

struct ShopOffer {
    void GoShop() {
        okCallback(); // may leave a screen, which must not be the shop
        OpenShopForFunds(ShopEntrance::Bank);
    }
    Delegate<> okCallback;
};

MessagePopupConfiguration OfferShop(std::string text, const Delegate<>& okCallback, const ItemIdCounts& cost) {
    MessagePopupConfiguration popup;
    popup.Text = std::move(text);
    if (!cost.empty()) popup.Cost = cost;
    popup.OnConfirmText = Game_Common::Store;
    // Shared, as the offer must outlive this function until the player chooses. The caller's
    // callback runs on either way: before the shop opens, or with okay.
    popup.OnConfirmCallback = {std::make_shared<ShopOffer>(okCallback), &ShopOffer::GoShop};
    popup.OnOkayCallback = okCallback;
    popup.OnCancelText = Game_Common::Cancel;
    popup.ForceShowCancelButton = true;
    return popup;
}

}

void OperationErrorHandler::SimpleMessageShowPopup(std::int16_t errorCode, const Delegate<>& okCallback,
                                                   const ItemIdCounts& cost) {
    std::string text = GetErrorMessage(errorCode);
    if (static_cast<CustomErrorCode>(errorCode) == CustomErrorCode::InsufficientFunds)
        return ShowConfigurableMessagePopup(OfferShop(std::move(text), okCallback, cost));

    MessagePopupConfiguration popup;
    popup.Text = std::move(text);
    popup.OnOkayCallback = okCallback;
    popup.ForceShowOkayButton = true;
    ShowConfigurableMessagePopup(popup);
}

std::string OperationErrorHandler::GetErrorMessage(std::int16_t code) {
    const std::string name = Enumeration::Name(static_cast<CustomErrorCode>(code));
    // Looks for a text such as "ErrorMessages/InsufficientFunds". If it is missing or empty, a
    // general message with the code's name takes its place.
    const auto text = Texts::Find("ErrorMessages/" + name);
    return text && !text->empty() ? *text : Game_Connection::operationFailCodeMessage(name);
}

std::string OperationErrorHandler::GetErrorMessage(std::int16_t code, CustomErrorCode refusal,
                                                   const LocalizedTerm& refused) {
    return static_cast<CustomErrorCode>(code) == refusal ? refused.Text() : GetErrorMessage(code);
}

}
