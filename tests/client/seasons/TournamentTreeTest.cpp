/*
 * Tests the tree of tournament matches and the elements it consists of. Matchup turns a short
 * description into a match, and Shown reads the labels of an element back as one string, so that a
 * test can compare what the player sees. Some tests fill a single element, others build the whole
 * tree and hand it a list of matches. Build has to come before the tree is filled, searched or
 * scaled.
 */
#include "base/core/CustomDate.h"
#include "base/core/Files.h"
#include "base/ui/Button.h"
#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/UIRoot.h"
#include "base/ui/Widget.h"
#include "client/foundation/FrameHookService.h"
#include "client/foundation/Service.h"
#include "client/seasons/views/TVTTournamentTree.h"
#include "client/widgets/WidgetsFixture.h"
#include "shared/data/Storage.h"
#include "shared/messages/Teams.h"

#include <cmath>
#include <map>
#include <set>

namespace tolvex {
namespace {

using State = TournamentBracketElementState;

struct TournamentTreeTest : WidgetsTest {
    TournamentTreeTest() {
        Service::RegisterService<IFrameHookService>().ServiceClass<FrameHookService>().Register();
        Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1);
    }

    static constexpr std::int32_t hour = 3600;
    // Team turns this into an empty record, which is how a match with an open side looks. As a
    // winner it means that none has been reported.
    static constexpr std::int32_t noTeam = 0;

    static Record<TeamDTO> Team(std::int64_t id) {
        if (id == noTeam) return {};
        auto team = std::make_shared<TeamDTO>();
        team->TeamId = id;
        team->Name = "Team " + std::to_string(id);
        return team;
    }
    // Times are in seconds: startsIn counts from now and is negative for a match that has begun,
    // and lasts is its length.
    struct Match {
        std::int32_t seed;
        std::int64_t red, blue;
        std::int32_t startsIn;
        double lasts = 0;
        std::int64_t winner = noTeam;
        bool isWaiting = false;
    };
    static MatchupPointer Matchup(const Match& match) {
        TeamVsTeamBracketDTO record;
        record.Id = 1000 + match.seed;
        record.Seed = match.seed;
        record.RedTeam = Team(match.red);
        record.BlueTeam = Team(match.blue);
        record.FightDate = CustomDate::ToCustomDate(CustomDate::ServerNow()) + match.startsIn;
        record.BracketDuration = match.lasts;
        // The winner is set only if there is one, so a match without a result keeps the field as
        // the record creates it.
        if (match.winner != noTeam) record.WinnerId = match.winner;
        record.IsWaiting = match.isWaiting;
        return std::make_shared<TVTMatchup>(record);
    }
    // Joins the two team names and the status with bars, as in "Team 1|Waiting|". A label that
    // can't be found reads as empty text, just like an empty label.
    static std::string Shown(const TVTBracketElement& element) {
        const auto text = [&](std::string_view name) -> std::string {
            for (const ui::Label* label : element.Object().GetComponentsInChildren<ui::Label>())
                if (label->Object().Name() == name) return label->Text();
            return "";
        };
        return text("redTeamNameDisplay") + "|" + text("blueTeamNameDisplay") + "|" + text("statusLabel");
    }
};

TEST_F(TournamentTreeTest, ShowsWhatIsKnownOfEachMatch) {
    // The third match has a winner already but runs for another hour, so it stays Live. The fourth
    // ended long ago and is Dated. A match with one team and no waiting is Dated even before its
    // start, because the free pass decides it.
    const struct {
        Match match;
        State state;
        std::string shown;
    } cases[] = {
        {{57, 1, 2, hour}, State::Filled, "Team 1|Team 2|"},
        {{57, 1, 2, -hour}, State::Live, "Team 1|Team 2|"},
        {{57, 1, 2, -hour, 2 * hour, 1}, State::Live, "Team 1|Team 2|"},
        {{57, 1, 2, -hour, 60, 2}, State::Dated, "Team 1|Team 2|"},
        {{57, 1, noTeam, hour, 0, noTeam, true}, State::Filling, "Team 1|Waiting|"},
        {{57, noTeam, 2, hour}, State::Dated, "No opponent|Team 2|"},
        {{57, noTeam, noTeam, hour, 0, noTeam, true}, State::Empty, "||Not decided yet"},
    };
    auto& element = Make<TVTBracketElement>("GUI/Widgets/TVTBracketElement");
    EXPECT_EQ(element.CurrentState(), State::Dead) << "this season has no such match";
    for (const auto& one : cases) {
        // The same element takes all cases in turn, so each update must also clear what the case
        // before has left, such as the name "Waiting".
        element.UpdateElement(Matchup(one.match));
        EXPECT_EQ(element.CurrentState(), one.state) << one.shown;
        EXPECT_EQ(Shown(element), one.shown);
        EXPECT_EQ(element.Winner().has_value(), one.state == State::Dated) << "the winner is still hidden";
        EXPECT_EQ(element.HasDetails(), one.state != State::Filling && one.state != State::Empty)
            << "a match needs both teams, or a free pass";
    }
}

TEST_F(TournamentTreeTest, TheArrowBesideASelectedMatchOpensIt) {
    for (const char* const match : {"GUI/Widgets/TVTBracketElement", "GUI/Widgets/TVTFinalBracketElement"}) {
        auto& element = Make<TVTBracketElement>(match);
        // The arrow belongs to a selected match, so the element is filled and expanded before the
        // button is looked up.
        element.UpdateElement(Matchup({1, 3, 9, hour}));
        element.ToggleExpanded(true);
        int taps = 0;
        element.onTap = {&element, [&](TournamentBracketElementBase&) { ++taps; }};
        auto* const arrow = element.Object().FindDeepChild("detailsButton")->GetComponent<ui::Button>();
        ASSERT_TRUE(arrow) << match;
        arrow->OnClick();
        // Exactly one tap must arrive; a click handled by both the arrow and the element would
        // count twice.
        EXPECT_EQ(taps, 1) << match;
    }
}

// Sixteen teams need four rounds. The final always has the last seed.
TEST_F(TournamentTreeTest, PutsTheMatchesInTheirPlaces) {
    auto& tree = Make<TVTTournamentTree>("GUI/Widgets/TVTTournamentTree");
    tree.Build();
    // The first round has eight matches, then come four, two and one, together 15. They take the
    // seeds 49 to 63, which become places 1 to 15: 63 goes to 15, 62 to 14 and 49 to 1. The seed 0
    // lies before them and gets no place, and the list needs no order.
    tree.FillBrackets({Matchup({63, 3, 9, -hour, 60, 9}), Matchup({62, 9, 4, -hour, 60, 9}), Matchup({49, 1, 2, hour}),
                       Matchup({0, 7, 8, hour})});
    std::map<std::int32_t, std::string> filled;
    for (const auto* element : tree.Object().GetComponentsInChildren<TVTBracketElement>())
        if (element->CurrentState() != State::Dead) filled[element->BracketSeed] = Shown(*element);
    const std::map<std::int32_t, std::string> expected{
        {1, "Team 1|Team 2|"}, {14, "Team 9|Team 4|"}, {15, "Team 3|Team 9|"}};
    EXPECT_EQ(filled, expected);
    // The 4 plays in the match with seed 62. The 7 occurs only in the match with seed 0, which the
    // tree leaves out.
    EXPECT_TRUE(tree.IsThere(4));
    EXPECT_FALSE(tree.IsThere(7)) << "match 7 belongs to the qualification";
}

TEST_F(TournamentTreeTest, HighlightsHowBothTeamsCameToTheNextMatch) {
    auto& tree = Make<TVTTournamentTree>("GUI/Widgets/TVTTournamentTree");
    tree.Build();
    // Seeds 49 and 50 are places 1 and 2, whose winners 1 and 4 meet in seed 57, place 9. Seed 51
    // is finished too, but it leads to another match.
    tree.FillBrackets({Matchup({49, 1, 2, -hour, 60, 1}), Matchup({50, 3, 4, -hour, 60, 4}),
                       Matchup({51, 5, 6, -hour, 60, 5}), Matchup({57, 1, 4, hour})});
    tree.Find(1);
    std::vector<std::size_t> highlighted;
    const auto links = tree.Object().GetComponentsInChildren<TournamentBracketLink>();
    for (std::size_t i = 0; i < links.size(); ++i)
        if (links[i]->Object().Find("out")->GetComponent<ui::Widget>()->Color() == ui::Ink::Named("accent"))
            highlighted.push_back(i);
    // These are the links from places 1 and 2. The third link must stay plain although its match
    // has a winner.
    EXPECT_EQ(highlighted, (std::vector<std::size_t>{0, 1}));
}

TEST_F(TournamentTreeTest, ZoomsAroundTheFingersAndSeparatesTheLinks) {
    // The tree needs a real root here, because the positions are compared in the root's
    // coordinates and depend on its size.
    auto* const root = SceneObject::Make("root")->AddComponent<ui::UIRoot>();
    auto& tree = *TemplateOf<TVTTournamentTree>("GUI/Widgets/TVTTournamentTree").Make(&root->Object());
    tree.GetComponent<ui::Widget>()->SetSize({1440, 800});
    tree.Build();
    // Lets the layout settle before positions are taken.
    world.Run(0.1);
    const auto matches = tree.Object().GetComponentsInChildren<TVTBracketElement>();
    const SceneObject& touched = matches[5]->Object();
    const Vector2 place = root->Object().ToLocal(touched.Position()).XY();
    const Vector2 screen{root->ActiveWidth(), static_cast<float>(root->ActiveHeight())};
    // The place is measured once before the loop, so a drift that adds up over the three zooms
    // would show as well.
    for (const float zoom : {0.4F, 0.F, 1.F}) {
        // The centre of the zoom is given as a share of half the screen, from -1 to 1. On a width
        // of 1440, a place at x = 360 becomes 2 * 360 / 1440 = 0.5.
        tree.SetScale(zoom, {2 * place.x / screen.x, 2 * place.y / screen.y});
        EXPECT_LT((root->Object().ToLocal(touched.Position()).XY() - place).Length(), 0.5F) << zoom;
    }

    // Rounded to whole units, ends that fall on the same spot become one entry of the set.
    std::set<std::pair<long, long>> ends;
    for (const auto* link : tree.Object().GetComponentsInChildren<TournamentBracketLink>()) {
        const Vector3 end = root->Object().ToLocal(link->Object().Find("in")->Position());
        ends.emplace(std::lrint(end.x), std::lrint(end.y));
    }
    // Each of the 15 matches except the final has one link to its next match, which makes 14.
    EXPECT_EQ(ends.size(), 14U) << "links must not cover each other";
}

}
}
