#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "client/recruiting/IRecruitableFighterService.h"
#include "client/screens/views/PopupPanel.h"
#include "client/widgets/SingleCurrencyDisplay.h"

namespace tolvex {

// Offers new recruits for credits or for watching an ad. The subject is the callback that receives them.
class RefreshRecruitPopup : public PopupOf<Delegate<const IRecruitableFighterService::Candidates&>> {
public:
    void Refresh() override;
    void OnCreditTap();
    void OnAdTap();

    DESCRIBED(RefreshRecruitPopup)

private:
    Ref<ui::Label> price;
    Ref<ui::Label> adsLeft;
    Ref<ui::Button> ad;
};

}
