/*
 * Opens the search window with the real search over regions, types into it and picks the only
 * match. The engine finds the data, the show function turns each hit into a visible name and a
 * value, and the selection callback receives that value.
 */
#include "client/widgets/SearchWindow.h"

#include "base/engine/Application.h"
#include "base/ui/ListView.h"
#include "base/ui/TextInput.h"
#include "client/language/RegionSearchProcessor.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/WidgetsFixture.h"

namespace tolvex {
namespace {

struct SearchWindowTest : WidgetsTest, Trackable {
    // Ends the callbacks bound to this fixture before its base classes are torn down.
    ~SearchWindowTest() override { EndLife(); }
};

TEST_F(SearchWindowTest, ReturnsTheResultFoundByTyping) {
    Application::Get().SetScreen({1920, 1080});
    const auto engine = std::make_shared<SearchEngine>();
    engine->dataSource = std::make_shared<RegionSearchProcessor>();
    const auto show = [](const ISearchResultData& found) -> std::optional<UISearchResultData> {
        // A cast to a reference throws if the result has another type, so a wrong data source
        // can't go unnoticed.
        const Culture& culture = *dynamic_cast<const RegionSearchData&>(found).cultureInfo;
        return UISearchResultData{culture.NativeName(), culture.Name()};
    };
    std::string chosen;
    PopupSystem::Instance().Show(
        "SearchWindow",
        SearchWindowSetup{.engine = engine,
                          .processSearchResult = show,
                          .onResultSelected = {this, [&](const std::string& value) { chosen = value; }}});
    const SceneObject& window = PopupSystem::Instance().CurrentShowingPopup()->Object();
    auto& results = *window.GetComponentInChildren<ui::ListView>();
    world.Run(0.2);
    const int all = results.Count();
    EXPECT_GT(all, 100);
    // The capital Ê and the open bracket check that case is ignored beyond ASCII and that
    // punctuation is taken literally.
    window.GetComponentInChildren<ui::TextInput>()->SetValue("portuguÊs (bra");
    world.Run(0.2);
    ASSERT_EQ(results.Count(), 1);
    results.RowAt(0)->Press();
    EXPECT_EQ(chosen, "pt-BR");
    EXPECT_FALSE(PopupSystem::Instance().IsShowingPopup());
}

}
}
