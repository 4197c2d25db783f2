#pragma once

#include "base/ui/ListView.h"
#include "client/screens/views/PopupPanel.h"
#include "client/shop/IAPController.h"

namespace tolvex {

class OffersHandler;
namespace ui {
class Label;
}

// The offers of a kind: green when one would come now.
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

// Tells developers what would be offered next, and what stands in its way; a kind that is pressed tells everything.
class OffersCoolDownInfoPopup : public PopupPanel {
public:
    void Refresh() override;
    void ShowAll();
    // The next one comes at once.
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
    IAPController::List pool; // of that one; some shuffle theirs each time they are asked
    IAPPointer next;
};

// The way to it, for those who may.
class OffersInfoButton : public Component {
public:
    void OnClick();
    void Started() override;

    DESCRIBED(OffersInfoButton)
};

}
