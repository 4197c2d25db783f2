/*
 * Tests the search engine with the list of regions as its data. The fixture connects a data source
 * and counts successes and failures, and each test sends requests and inspects the resulting page.
 * A request may carry a query, a window of rows, both or neither.
 */
#include "client/language/RegionSearchProcessor.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

class SearchEngineTest : public testing::Test {
protected:
    SearchEngineTest() {
        engine.dataSource = std::make_shared<RegionSearchProcessor>();
        engine.resultsUpdated += {&engine, [this] { ++updates; }};
        engine.searchFailed += {&engine, [this] { ++failures; }};
    }

    // The reference belongs to the engine's current results, so read it before the next search
    // replaces them.
    const SearchResultDataSet& Search(const SearchRequest& request) {
        engine.PerformSearch(request);
        return *engine.Results();
    }
    static std::string NameAt(const SearchResultDataSet& page, std::size_t row) {
        return dynamic_cast<const RegionSearchData&>(*page.dataRows.at(row).data).cultureInfo->NativeName();
    }

    SearchEngine engine;
    int updates = 0;
    int failures = 0;
};

TEST_F(SearchEngineTest, FindsRegionsDespiteCaseAndAccents) {
    const int all = *Search({}).totalValues;
    EXPECT_GT(all, 300);
    EXPECT_EQ(engine.Results()->lastId, all);
    EXPECT_EQ(Search({.query = "  "}).totalValues, all);

    // The second query writes its accents as separate combining characters, which must match the
    // composed letters in the names.
    for (const char* query : {"ESPAÑOL (MÉXICO)", "espan\u0303ol (me\u0301xico)"}) {
        const auto& page = Search({.query = query});
        ASSERT_EQ(page.dataRows.size(), 1U) << query;
        EXPECT_EQ(NameAt(page, 0), "español (México)");
        EXPECT_EQ(page.query, query);
    }
    EXPECT_EQ(NameAt(Search({.query = "TÜRKİYE"}), 0), "Türkçe (Türkiye)");
    EXPECT_EQ(Search({.query = "日本語"}).totalValues, 1);
    EXPECT_EQ(Search({.query = "nowhere at all"}).totalValues, 0);
}

TEST_F(SearchEngineTest, LimitsPagesToTheResults) {
    const int all = *Search({}).totalValues;
    const int german = *Search({.query = "deutsch"}).totalValues;
    ASSERT_GE(german, 4);
    struct Case {
        SearchRequest request;
        int firstId, lastId, rows;
    };
    // Windows include both ends and are cut to the rows that exist: {-3, 1} becomes 0 to 1, two
    // rows. Without a query, a window starting past the end is empty and reports -1. With one, it
    // moves to the last match, and a reversed window such as {3, 1} keeps its first row.
    const Case cases[] = {
        {{.window = {{-3, 1}}}, 0, 1, 2},
        {{.window = {{all, all + 5}}}, -1, -1, 0},
        {{.window = {{all - 2, all + 5}}}, all - 2, all - 1, 2},
        {{.window = {{3, 1}}, .query = "deutsch"}, 3, 3, 1},
        {{.window = {{-5, -1}}, .query = "deutsch"}, 0, 0, 1},
        {{.window = {{90, 95}}, .query = "deutsch"}, german - 1, german - 1, 1},
        {{.window = {{0, 9}}, .query = "nowhere at all"}, -1, -1, 0},
    };
    for (const Case& each : cases) {
        const auto& page = Search(each.request);
        EXPECT_EQ(page.firstId, each.firstId);
        EXPECT_EQ(page.lastId, each.lastId);
        EXPECT_EQ(page.dataRows.size(), static_cast<std::size_t>(each.rows));
        EXPECT_FALSE(page.query);
    }
}

TEST_F(SearchEngineTest, KeepsTheLastPageWhenASearchFails) {
    // The comma runs the search first and then keeps its page for the comparison below.
    const auto page = (Search({}), engine.Results());
    engine.PerformSearch({.window = {{5, 2}}});
    engine.dataSource.reset();
    engine.PerformSearch();
    EXPECT_EQ(engine.Results(), page);
    EXPECT_EQ(updates, 1);
    // One failure comes from the reversed window without a query, the other from the missing data
    // source.
    EXPECT_EQ(failures, 2);
}

}
}
