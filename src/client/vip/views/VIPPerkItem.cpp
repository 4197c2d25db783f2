/*
 * Draws one VIP bonus as a row with its icon, gain and name. The perk's state decides the
 * highlight: a new or improved bonus gets the accent colour and a tag.
 */
#include "client/vip/views/VIPPerkItem.h"

#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/foundation/Constant.h"
#include "texts/Shop.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(VIPPerkItem, ui::ListRow) {
    FIELDS(icon, value, news, nameLabel);
}

void VIPPerkItem::Fill(const VipRewardData& perk) {
    const bool isNews = perk.RewardState != VIPRewardItemState::Neutral;
    const std::string gain = perk.ValueText();
    const VipRewardType type = perk.row->RewardType;
    // Apart from RosterSize, the sprite has the name of the enumerator, so renaming one changes
    // the sprite that is looked up.
    icon->SetSpriteName(type == VipRewardType::RosterSize ? Constant::SpriteName::rosterIncreaseIcon
                                                          : Enumeration::Name(type));
    value->SetText(gain.empty() ? "✓" : gain);
    value->SetColor(ui::Ink::Named(isNews ? "accent" : "text"));
    news->Object().SetActive(isNews);
    // A Neutral perk also gets the text for new ones here, but its tag is hidden by the line
    // above.
    news->SetText(perk.RewardState == VIPRewardItemState::Upgraded ? Game_VIPPerk::Upgrade : Game_VIPPerk::New);
    nameLabel->SetText(perk.Name());
}

}
