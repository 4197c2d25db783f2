#pragma once

#include "base/ui/ListView.h"
#include "client/screens/views/PopupPanel.h"
#include "client/shop/IAPController.h"

namespace tolvex {

class OffersHandler;
namespace ui {
class Label;
}

// The offers of one kind: green when one could appear now.
class OfferHandlerItem : public ui::RowOf<const OffersHandler*> {
public:
    void Fill(const OffersHandler* const& handler) override;

    // "1 h, 2 m, 5 s"
    static std::string GetTimeString(double totalSeconds);

    DESCRIBED(OfferHandlerItem)

private:
    Ref<ui::Label> offerType;
    Ref<ui::Label> showingAt;
    Ref<ui::Label> count;
};

// Shows developers which offer is next, and what blocks it; a tap on a kind shows all details.
class OffersCoolDownInfoPopup : public PopupPanel {
public:
    void Refresh() override;
    void ShowAll();
    // Shows the next offer immediately.
    void ShowNextPressed();

    void Started() override;
    void Shown() override;

    DESCRIBED(OffersCoolDownInfoPopup)

private:
    void HandleChosen(ui::ListRow& row);
    Routine KeepUpToDate();
    void UpdateValues();

    Ref<ui::Label> state;
    Ref<SceneObject> generalData;
    Ref<ui::ListView> offersGrid;
    Ref<SceneObject> details;
    Ref<ui::Label> offerDataItem;
    const OffersHandler* shown = nullptr;
    IAPController::List pool; // the offers of the selected kind; some kinds shuffle theirs on each call
    IAPPointer next;
};

// The button for this popup, only for developers.
class OffersInfoButton : public Component {
public:
    void OnClick();
    void Started() override;

    DESCRIBED(OffersInfoButton)
};

}
