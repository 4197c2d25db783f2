/*
 * Declares the row for a VIP bonus, which a list can fill through RowOf or other code directly
 * through Init.
 */
#pragma once

#include "base/ui/ListRow.h"
#include "client/vip/VIPController.h"

namespace tolvex {

namespace ui {
class Label;
class Sprite;
}

// A VIP bonus.
class VIPPerkItem : public ui::RowOf<VipRewardData> {
public:
    void Init(const VipRewardData& perk) { Fill(perk); }

    DESCRIBED(VIPPerkItem)

protected:
    void Fill(const VipRewardData& perk) override;
    // The reward type serves as the ID, so it tells rows apart as long as a list has one row per
    // type.
    std::int64_t IdOf(const VipRewardData& perk) const override {
        return static_cast<std::int64_t>(perk.row->RewardType);
    }

private:
    Ref<ui::Sprite> icon;
    Ref<ui::Label> value;
    Ref<ui::Label> news; // whether the level brings or improves the bonus
    Ref<ui::Label> nameLabel;
};

}
