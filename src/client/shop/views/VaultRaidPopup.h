#pragma once

#include "base/engine/Template.h"
#include "client/screens/views/PopupPanel.h"
#include "client/shop/KeyPackBreakdownController.h"

namespace tolvex {

namespace ui {
class Label;
class Sprite;
}

// A step of the way into the vault.
class VaultRaidElementView : public Component {
public:
    struct Step {
        PurchasePathNodeEntry node;
        NodeState state{};
        std::string price; // of the pack
        std::string purchaseIcon;
    };
    void Init(const Step& shown, const Delegate<const Step&>& onPressed);
    void OnClaimClicked() { onClaimClicked(step); }

    DESCRIBED(VaultRaidElementView)

private:
    std::string GetButtonLabel() const;

    Step step;
    Delegate<const Step&> onClaimClicked;
    Ref<ui::Sprite> picture;
    Ref<ui::Label> amount;
    Ref<SceneObject> light; // on what comes next
    Ref<SceneObject> claimButton;
    Ref<ui::Label> claimButtonLabel;
    Ref<SceneObject> claimedRoot;
    Ref<SceneObject> lockedRoot;
};

// A pack of the vault, step by step: gifts, videos and the purchase that gives the rest.
class VaultRaidPopup : public PopupOf<std::int32_t> {
public:
    void Refresh() override;
    void Shown() override;
    void Hidden() override;

    DESCRIBED(VaultRaidPopup)

private:
    void HandleStep(const VaultRaidElementView::Step& step);
    void ClaimNode(std::int32_t nodeId);
    void WatchAdThenClaim(std::int32_t nodeId);
    void ShowPurchasePreview(const ItemIdCounts& rewards);

    Ref<ui::Label> titleLabel;
    Ref<SceneObject> elementsRoot;
    TemplateOf<VaultRaidElementView> elementTemplate;
    std::vector<Ref<VaultRaidElementView>> spawnedElements;
};

}
