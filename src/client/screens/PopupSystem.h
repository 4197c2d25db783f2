#pragma once

#include "client/foundation/Singleton.h"
#include "client/screens/Balance.h"
#include "client/screens/PopupsCollection.h"
#include "client/screens/Screen.h"
#include "client/screens/views/LoadingPopup.h"
#include "client/screens/views/MessagePopup.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

class CurrencyData;

struct HidingOptions {
    bool loginTypeStays = false; // otherwise, the choice of the login is shown again
    bool destroyPanels = false;
};
struct ConfirmationOptions {
    // Whether to highlight the button. By default, it is highlighted while the player is guided on this screen.
    std::optional<bool> highLightConfirmation;
    bool yesNo = false; // the buttons say "Yes" and "No" instead of "OK" and "Cancel"
};
struct CostConfirmationOptions {
    bool yesNo = false;
    std::string subText;
};

// Opens every popup of the game and knows which are open. A popup without a template tells the player that this is not
// open yet, and gives null.
//   PopupSystem::Instance().Show(Popups::CurrencyInfoPopup, CurrencyType::Cash);
//   PopupSystem::Instance().ShowConfirmationPopup(text, {this, &FighterScreen::Release});
class PopupSystem : public Singleton<PopupSystem> {
public:
    // Creates the user interface if necessary.
    static PopupSystem& Instance();

    Event<PopupPanel&> OnPopupOpened;
    Event<PopupPanel&> OnPopupClosed; // raised when the last one closes

    PopupsCollection& popupsCollection();
    tolvex::LoadingPopup* LoadingPopup();
    void OnShowPopup(PopupPanel& popup);
    void OnHidePopup(PopupPanel& popup);

    int currentPopupsCount() const;
    bool IsShowingPopup() const { return currentPopupsCount() > 0; }
    // The topmost popup, which the back key closes.
    PopupPanel* CurrentShowingPopup() const;
    bool IsShowingOverlayBlockingPopup() const;
    MessagePopup* CurrentOpenPopup();
    // The player can't go back while this is true.
    bool IsBlockingPopupActive() const { return loadingPopup && loadingPopup->IsActive(); }
    bool ConnectionLostShown() const { return connectionLostShown; }

    // `onClose` runs when the popup closes.
    template<class About>
        requires(!std::is_void_v<About>)
    PopupPanel* Show(const Popup<About>& popup, std::type_identity_t<About> subject, const Delegate<>& onClose = {}) {
        return Show(std::string(popup.name), Subject(std::move(subject)), onClose);
    }
    template<class About>
        requires MayLackSubject<About>
    PopupPanel* Show(const Popup<About>& popup, const Delegate<>& onClose = {}) {
        return Show(std::string(popup.name), Subject(), onClose);
    }
    // For popups that are named in data.
    PopupPanel* Show(const std::string& popupName, const Subject& subject = {}, const Delegate<>& onClose = {});
    PopupPanel* ShowPopup(const std::string& popupName) { return Show(popupName); }
    template<std::derived_from<PopupPanel> T>
    T* ShowPopup() {
        return dynamic_cast<T*>(ShowPopup(TypeName<T>()));
    }
    // Loads a popup without showing it, so that the caller can fill it first. Tells the player if it doesn't exist.
    template<std::derived_from<PopupPanel> T>
    T* PreparePopup() {
        return dynamic_cast<T*>(FindOrExcuse(TypeName<T>()));
    }
    // Returns only a popup that is already loaded.
    template<std::derived_from<PopupPanel> T>
    T* GetPopup() {
        return popupsCollection().GetPopup<T>(false);
    }
    template<std::derived_from<PopupPanel> T>
    void HidePopup() {
        popupsCollection().HidePopup(TypeName<T>(), false);
    }
    // The same where the popup's class isn't known.
    template<class About>
    PopupPanel* GetPopup(const Popup<About>& popup) {
        return popupsCollection().GetPopup(popup.name, false);
    }
    template<class About>
    void HidePopup(const Popup<About>& popup) {
        popupsCollection().HidePopup(popup.name, false);
    }

    // Whether to highlight a button. By default, it is highlighted while the player is guided on this screen.
    using Highlight = std::optional<bool>;
    void ShowMessagePopup(const std::string& text, const Delegate<>& onOkay = {}, Highlight highLightOkayButton = {});
    void ShowConfirmationPopup(const std::string& text, const Delegate<>& onConfirm, const Delegate<>& onCancel = {},
                               ConfirmationOptions options = {});
    // Compares the amount with the player's balance. Hide it for refunds and for tickets of a fighter.
    void ShowConfirmationPopupWithCost(const std::string& text, const Delegate<>& onConfirm, const Delegate<>& onCancel,
                                       const ItemIdCount& cost, Balance balance = Balance::IsShown,
                                       const CostConfirmationOptions& options = {});
    void ShowConfirmationPopupWithCost(const std::string& text, const Delegate<>& onConfirm, const Delegate<>& onCancel,
                                       const ItemIdCounts& cost, Balance balance = Balance::IsShown);
    // The price changes while the question is open, because it depends on the time left.
    void ShowConfirmationPopupWithCost(const std::string& text, const Delegate<>& onConfirm, const Delegate<>& onCancel,
                                       const std::function<ItemIdCounts()>& currentCost);
    void ShowConfigurableMessagePopup(const MessagePopupConfiguration& configuration);
    void ShowReedemCodeRewardPopup(const std::string& body, const ItemIdCounts& rewards);

    // These cover everything, and the back key doesn't close them.
    enum class AfterPress : bool { Closes, Stays };
    void ShowBlockingGamePopup(const std::string& text);
    void ShowBlockingGamePopup(const std::string& text, const std::string& buttonText, const Delegate<>& onButton,
                               AfterPress afterPress = AfterPress::Closes);
    void ShowMaxFightClubWarning(const Delegate<>& onConfirm, const Delegate<>& onCancel);
    void ShowConnectionLostPopup(const std::string& text, const Delegate<>& onConfirm);
    void HideMessagePopup();
    void HideBlockingGamePopup();
    void HideConnectionLostPopup();

    // For buttons whose feature isn't available yet.
    void ShowNotOpenYet();
    // For templates that can't be read, for example because the program was updated while it runs.
    void ShowFilesMissing();

    // Covers everything except messages with the sign that the player has to wait, until the last copy of the result is
    // destroyed. Give it to a request as `during`, or capture it in callbacks. With `givenUp`, the player can stop
    // waiting; the request continues.
    using LoadingCover = LoadingPopup::Cover;
    [[nodiscard]] LoadingCover CoverWithLoading(const std::string& loadingText = {}, const Delegate<>& givenUp = {});

    // Call before the scene changes.
    void HideAll(HidingOptions options = {});

    void Started() override;

    DESCRIBED(PopupSystem)

private:
    PopupPanel* FindOrExcuse(const std::string& popupName);
    MessagePopup* ShowOn(MessagePopup::PanelType panel, const MessagePopupConfiguration& configuration);
    MessagePopup* ShowMessage(const MessagePopupConfiguration& configuration);
    void ShowPrice(const MessagePopupConfiguration& configuration, Balance balance = Balance::IsShown);
    void HideMessage(MessagePopup::PanelType panel);
    void KeepLayer();

    std::unique_ptr<PopupsCollection> popupsCollectionCache;
    std::vector<Ref<PopupPanel>> openPopups; // in the order of opening
    bool someoneNotified = false;            // about any of the popups that were open together
    Ref<tolvex::LoadingPopup> loadingPopup;
    bool connectionLostShown = false;
};

}
