/*
 * Checks the text form of AuthData, whose members are joined by vertical bars, and the validation
 * that keeps this form unambiguous. A bar inside a member would shift the members after it, so it
 * is refused.
 */
#include "shared/protocol/AuthData.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

TEST(AuthDataTest, ConvertsToAndFromText) {
    AuthData data{.LoginInfoKind = LoginInfoKind::DeviceId,
                  .DeviceId = "d1",
                  .LoginId = "u1",
                  .Uuid = "x",
                  .AdditionalData = "empty",
                  .World = "3"};
    // The access token was not set and is written as the word "empty".
    EXPECT_EQ(data.ToString(), "4|d1|u1|empty|x|empty|3");
    EXPECT_EQ(AuthData::Parse(data.ToString()).World, "3");
    EXPECT_EQ(data.CacheKey(), "u1DeviceId");

    EXPECT_EQ(AuthData::Parse("4|d1|u1|tok").AccessToken, "tok");
    // Three parts are too few, which gives empty data and no exception.
    EXPECT_EQ(AuthData::Parse("4|d1|u1").LoginId, "");
    EXPECT_THROW(AuthData::Parse("x|d1|u1|tok"), std::invalid_argument);
}

TEST(AuthDataTest, RefusesSeparatorsInMembers) {
    AuthData data;
    EXPECT_THROW(data.Validate(), std::invalid_argument);
    data.LoginId = "u1|stolen";
    EXPECT_THROW((void)data.ToString(), std::invalid_argument);
    data.LoginId = "u1";
    data.World = " 7 ";
    // Validate also changes the data: it trims the world and clears the placeholder "empty".
    data.Validate();
    EXPECT_EQ(data.World, "7");
    data.World = "empty";
    data.Validate();
    EXPECT_EQ(data.World, "");
}

}
}
