/*
 * Puts sample system texts into the application and checks which number GetApiLevel reads after
 * "API-", or that it reads none.
 */
#include "client/foundation/PlatformTools.h"
#include "base/core/Process.h"
#include "base/engine/Application.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

TEST(PlatformToolsTest, ReadsTheApiLevelWhereThereIsOne) {
    const Process process;
    // "API-x" has no digits, so the later "API-9" counts; 99999999999 doesn't fit an int and gives
    // no level.
    const std::pair<const char*, std::optional<int>> cases[] = {{"Android OS 13 / API-33 (TP1A)", 33},
                                                                {"Debian GNU/Linux 12", {}},
                                                                {"API-x API-9", 9},
                                                                {"API-99999999999", {}}};
    for (const auto& [text, level] : cases) {
        Application::Get().systemText = text;
        EXPECT_EQ(PlatformTools::GetApiLevel(), level) << text;
    }
}

}
}
