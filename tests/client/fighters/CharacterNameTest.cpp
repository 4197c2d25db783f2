/*
 * Replaces the localization resolver with one that returns a fixed name, asks the server for one
 * fighter and checks that FighterInfo and the message it wraps agree on the name.
 */
#include "client/fighters/FighterInfo.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Operations.h"
#include "shared/rules/StorageHelper.h"
#include "support/GameClient.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

using CharacterNameTest = GameClient;

// Quests and dialogues call them by the same name.
TEST_F(CharacterNameTest, OpponentsFromTheStoryHaveTheNameOfTheLanguage) {
    struct Case {
        const char* name;
        const char* last;
    };
    Login("veteran");
    // The last name is the last word, so "El viejo Pike" gives "Pike". The Chinese name has no
    // space to split at and must come back whole.
    for (const auto& [name, last] : {Case{"El viejo Pike", "Pike"}, Case{"老派克", "老派克"}}) {
        StorageHelper::SetLocalizationResolver(
            [name](StorageKeyType, std::string_view, std::string_view, std::string_view, bool) { return name; });
        FighterSimpleRequest request;
        request.FighterIds = {900019};
        const auto response = Ask(Operations::FighterSimpleOp, request);
        const FighterInfo pike(response.Fighters.front());
        EXPECT_EQ(pike.LastName(), last);
        EXPECT_TRUE(pike.GetFullName().ends_with(name)) << pike.GetFullName();
        EXPECT_EQ(pike.fighterSimpleDTO()->Info->FullName(), pike.GetFullName());
    }
}

}
}
