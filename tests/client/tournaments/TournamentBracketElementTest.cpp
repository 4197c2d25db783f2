/*
 * Feeds one bracket element with several pairings and checks in its small and its expanded form
 * which frame, live mark and versus sign are visible.
 */
#include "client/tournaments/widgets/TournamentBracketElement.h"
#include "base/core/CustomDate.h"
#include "client/widgets/WidgetsFixture.h"

namespace tolvex {
namespace {

struct TournamentBracketElementTest : WidgetsTest {
    // A missing element and one below an inactive parent both count as not shown.
    bool IsShown(const TournamentBracketElement& element, const std::string& name) const {
        const SceneObject* const found = element.Object().FindDeepChild(name);
        return found && found->ActiveInHierarchy();
    }
};

TEST_F(TournamentBracketElementTest, MarksTodaysFightsInBothSizes) {
    // The fights began a minute ago or start in three days. The last one has begun but lacks a
    // second fighter, so nothing may light up.
    const struct {
        std::int32_t startsIn;
        bool hasSecond, glows, isLive;
    } cases[] = {{-60, true, true, true}, {3 * 86400, true, false, false}, {-60, false, false, false}};
    // One element serves all cases, so each update must also undo the marks of the case before.
    auto& element = Make<TournamentBracketElement>("GUI/Widgets/TournamentBracketElement");
    for (const auto& one : cases) {
        const auto bracket = std::make_shared<TournamentBracketDTO>();
        bracket->FirstFighterId = 1;
        if (one.hasSecond) bracket->SecondFighterId = 2;
        bracket->NextRound = CustomDate::ToCustomDate(CustomDate::ServerNow()) + one.startsIn;
        element.UpdateData(bracket);
        for (const bool isExpanded : {false, true}) {
            element.ToggleExpanded(isExpanded);
            EXPECT_EQ(IsShown(element, isExpanded ? "nearFrame" : "frame"), one.glows) << one.startsIn;
            EXPECT_EQ(IsShown(element, isExpanded ? "nearLive" : "live"), one.isLive) << one.startsIn;
            EXPECT_EQ(IsShown(element, "versus"), isExpanded && one.hasSecond);
        }
    }
}

}
}
