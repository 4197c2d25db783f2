/*
 * Checks small widgets that describe players: a name with a team tag, stars for a tier, and the
 * time since somebody was online. Each test feeds one widget several values in turn and compares
 * what it shows, so a widget must also clear what the previous value left behind. The fixture
 * loads the storage data first.
 */
#include "base/core/CustomDate.h"
#include "base/core/Files.h"
#include "base/ui/Sprite.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/GenericRewardPopup.h"
#include "client/widgets/OnlineStatusDisplay.h"
#include "client/widgets/TeamTag.h"
#include "client/widgets/TierStars.h"
#include "client/widgets/WidgetsFixture.h"
#include "shared/data/Storage.h"

namespace tolvex {
namespace {

struct PeopleTest : WidgetsTest {
    PeopleTest() { Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1); }
};

// In a popup, such as a ranking, the team's page would otherwise open below it.
TEST_F(PeopleTest, ATagClosesPopupsThatWouldCoverItsTeam) {
    auto& tag = Make<NameWithTeamTag>("GUI/Widgets/NameWithTeamTag");
    const PopupPanel* const popup =
        PopupSystem::Instance().Show(Popups::GenericRewardPopup, ReceivedReward{{{CurrencyType::Cash, 100}}});
    // The name begins with colour markup on purpose: it has to appear as plain characters.
    tag.Init("[FF0000]Ivo", 12, "NSH");
    const auto read = [&](ui::Label& label) {
        label.Printed();
        return label.PlainText();
    };
    EXPECT_TRUE(read(tag.NameLabel()).ends_with("FF0000]Ivo")); // players can't colour their own names
    EXPECT_TRUE(read(*tag.Object().Find("tagLabel")->GetComponent<ui::Label>()).ends_with("NSH]"));
    tag.OnTap();
    EXPECT_FALSE(popup->IsActive());

    // Without a team the same widget must hide the tag that it showed before.
    tag.Init("Mara");
    EXPECT_FALSE(tag.Object().Find("tagLabel")->ActiveSelf());
}

TEST_F(PeopleTest, StarsShowTheTier) {
    auto& stars = Make<TierStars>("GUI/Widgets/TierStars");
    const auto shown = [&] {
        std::string text;
        // One character for each sprite: a dot for an empty star, an asterisk for a full one and a
        // hash for any other picture.
        for (const ui::Sprite* star : stars.Object().GetComponentsInChildren<ui::Sprite>())
            text += star->GetSpriteName() == "star_empty"              ? '.'
                    : star->GetSpriteName() == "StarFull_Icon_Outline" ? '*'
                                                                       : '#';
        return text;
    };
    // Up to five, a tier has that many ordinary stars. Above that the other picture counts from
    // one again: 6 - 5 = 1 and 11 - 5 = 6. The order also makes the row shrink to nothing and grow
    // again.
    const std::pair<int, std::string> tiers[] = {{3, "***"}, {0, ""}, {5, "*****"}, {6, "#"}, {11, "######"}};
    for (const auto& [tier, expected] : tiers) {
        stars.Set(tier);
        EXPECT_EQ(shown(), expected) << tier;
    }
    stars.ShowWithMax(2, 4);
    EXPECT_EQ(shown(), "**..");
}

TEST_F(PeopleTest, ShowsHowLongSomebodyHasBeenAway) {
    auto& status = Make<OnlineStatusDisplay>("GUI/Widgets/OnlineStatusDisplay");
    // Units are rounded down: 119 minutes are 1 h and 25 hours are 1 d.
    const std::pair<int, std::string> away[] = {
        {0, "Online"}, {59, "Seen 59 min ago"}, {119, "Seen 1 h ago"}, {25 * 60, "Seen 1 d ago"}};
    for (const auto& [minutes, expected] : away) {
        status.ShowOnlineStatus(CustomDate::ToCustomDate(CustomDate::ServerNow() - TimeSpan::FromMinutes(minutes)));
        EXPECT_EQ(status.GetComponent<ui::Label>()->Text(), expected);
    }
}

}
}
