#pragma once

#include "base/engine/Template.h"
#include "client/screens/views/PopupPanel.h"
#include "client/shop/KeyPackBreakdownController.h"

namespace tolvex {

namespace ui {
class Label;
class Sprite;
}

ENUMERATION(VaultWay, std::int32_t, End = 0, Right = 1, Down = 2, Up = 3);

// A step of the path through the vault.
class VaultRaidElementView : public Component {
public:
    struct Step {
        PurchasePathNodeEntry node;
        PurchasePathNodeType type{}; // what this player must do for it
        NodeState state{};
        std::string price; // the pack's price
        std::string purchaseIcon;
        VaultWay way{}; // direction to the next step
    };
    void Init(const Step& shown, const Delegate<const Step&>& onPressed, const Delegate<const Step&>& onLookedAt);
    void OnClaimClicked() { onClaimClicked(step); }
    void OnPreviewClicked() { onPreviewClicked(step); }

    DESCRIBED(VaultRaidElementView)

private:
    std::string GetNodeTypeLabel() const;
    std::string GetButtonLabel() const;

    Step step;
    Delegate<const Step&> onClaimClicked;
    Delegate<const Step&> onPreviewClicked;
    Ref<ui::Sprite> picture;
    Ref<ui::Label> amount;
    Ref<SceneObject> light; // highlights the next step
    Ref<ui::Sprite> rarity;
    std::vector<Ref<SceneObject>> arrows; // right, down and up
    Ref<SceneObject> claimButton;
    Ref<ui::Label> claimButtonLabel;
    Ref<SceneObject> claimedRoot;
    Ref<SceneObject> lockedRoot;
    Ref<ui::Label> typeLabel;       // for a locked step
    Ref<SceneObject> previewButton; // shows the pack's contents
};

// The path through a pack of the vault: gifts, videos, and the purchase that gives the rest. The path winds through two
// rows: down, right, up, right again.
class VaultRaidPopup : public PopupOf<std::int32_t> {
public:
    void Refresh() override;
    void Shown() override;
    void Hidden() override;

    DESCRIBED(VaultRaidPopup)

private:
    static bool IsInUpperRow(std::size_t index) { return index % 4 == 0 || index % 4 == 3; }
    static VaultWay WayFrom(std::size_t index, std::size_t count);
    void HandleStep(const VaultRaidElementView::Step& step);
    void ClaimNode(std::int32_t nodeId);
    void WatchAdThenClaim(std::int32_t nodeId);
    IAPPointer Pack() const; // null for a pack that is no longer sold
    void BuyPack();
    void ShowPurchasePreview(const VaultRaidElementView::Step& step);

    Ref<ui::Label> titleLabel;
    Ref<ui::Label> whenUseful;
    Ref<SceneObject> upperRow;
    Ref<SceneObject> lowerRow;
    TemplateOf<VaultRaidElementView> elementTemplate;
    std::vector<Ref<VaultRaidElementView>> spawnedElements;
};

}
