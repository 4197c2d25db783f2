/*
 * Finds the children "icon" and "label" by name, and touches neither until the removal of
 * advertisements is bought.
 */
#include "client/partners/ads/views/VideoButton.h"

#include "client/shop/IAPController.h"

namespace tolvex {

DESCRIBE(VideoButton, Component) {
    FIELDS(text);
}

void VideoButton::Refresh() {
    if (!IAPController::IsRemovedAdsPackageUnlocked()) return;
    Object().Find("icon")->SetActive(false);
    if (text.IsTerm()) Object().Find("label")->GetComponent<ui::Label>()->SetTerm(text.text);
}

}
