/*
 * Checks how messages are built, merged and converted. Operations are looked up by code in a table
 * that must match the enumeration of codes. Other messages go through ServerOperationMapper to
 * numbered parameters, or through JSON, and partly back. Several tests concern the difference
 * between a missing value and an empty or default one.
 */
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/DeviceFeatures.h"
#include "shared/messages/FeedEvents.h"
#include "shared/messages/Items.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Shop.h"
#include "shared/messages/SignIn.h"

#include "base/core/Errors.h"
#include "base/core/Json.h"
#include "shared/protocol/ServerOperationMapper.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

TEST(Operations, ExistForEveryCode) {
    // With equal sizes and a successful lookup for each operation, a code that was added without
    // its operation fails here.
    EXPECT_EQ(BaseOperation::All().size(), Enumeration::Values<ExtendedOperationCode>().size());
    for (const BaseOperation* operation : BaseOperation::All()) {
        EXPECT_EQ(BaseOperation::Find(operation->Code()), operation);
        EXPECT_TRUE(operation->RequestType().Find("RealOperationCode")) << operation->CodeName();
        EXPECT_TRUE(operation->ResponseType().Find("RealOperationCode")) << operation->CodeName();
    }
    EXPECT_EQ(BaseOperation::Find(ExtendedOperationCode{0}), nullptr);

    const auto& device = Operations::UserDeviceOp;
    EXPECT_EQ(device.CodeName(), "UserDeviceOperation");
    EXPECT_EQ(device.RequestType().Name(), "UserDeviceRequest");
    // The names in the code and in the enumeration may differ, so the link between them is checked
    // explicitly.
    EXPECT_EQ(Operations::BankPurchaseOp.Code(), ExtendedOperationCode::Purchase);
    EXPECT_EQ(Operations::RegisterCodeRewardOp.ErrorCode(), CustomErrorCode::ClaimCodeRewardFailed);
}

Record<CountableItemDTO> Item(std::int16_t id) {
    return std::make_shared<CountableItemDTO>(CountableItemDTO{.BaseItemId = id});
}

// Lists of items are appended as they are, so item 2 appears twice and the size is 3. Deleted ids
// are added only if they aren't there yet: 7 isn't repeated, but the two 5s from before stay. For
// the score of event 2 the later value replaces the earlier one.
TEST(ChangePropertiesDTO, MergesLaterChanges) {
    ChangePropertiesDTO first;
    first.ChangedCountableItems = {Item(1), Item(2)};
    first.DeletedFighterIds = {5, 5, 7};
    first.EventScoreUpdated = {{1, 10.0}, {2, 20.0}};
    first.ChangedFighterTactics = {{"A", {}}};
    first.AddedGymType = 3;

    ChangePropertiesDTO later;
    later.ChangedCountableItems = {Item(2)};
    later.DeletedFighterIds = {7, 9};
    later.DeletedGymItemIds = {1};
    later.EventScoreUpdated = {{2, 25.0}};
    later.ChangedFighterTactics = {{"B", {}}};
    later.AddedGymType = 3;
    first.Merge(later);

    EXPECT_EQ(first.ChangedCountableItems.size(), 3U);
    EXPECT_EQ(first.DeletedFighterIds, (std::vector<std::int64_t>{5, 5, 7, 9}));
    EXPECT_EQ(first.DeletedGymItemIds, std::vector<std::int64_t>{1});
    EXPECT_EQ(first.EventScoreUpdated.At(2), 25.0);
    EXPECT_EQ(first.ChangedFighterTactics.Size(), 2U);
    // A list that is missing on both sides has to stay missing and not become an empty one.
    EXPECT_TRUE(first.ChangedFighters.IsMissing());

    ChangePropertiesDTO otherGym;
    otherGym.AddedGymType = 4;
    // Only one added gym type fits into the message. The same type on both sides is accepted, as
    // above, but 3 and 4 conflict.
    EXPECT_THROW(first.Merge(otherGym), InvalidOperationError);
    EXPECT_THROW(first.Merge(later), InvalidOperationError); // both contain the game plan B now
    EXPECT_EQ(first.ChangedFighterTactics.Size(), 2U);
}

// Parameter 2 selects the class, which also brings its own default duration: 3 for the tournament
// result and 5 for type 4. Parameter 3 overrides that default with 8. An unknown or absent type
// gives null and no exception, so callers must check the result.
TEST(FeedEventDTO, CreatesTheClassOfItsType) {
    const auto result = FeedEventDTO::Read({{1, std::int32_t{9}}, {2, std::int32_t{3}}, {18, true}});
    const auto tournament = std::dynamic_pointer_cast<TournamentResultFeedEventDTO>(result);
    ASSERT_TRUE(tournament);
    EXPECT_TRUE(tournament->IsWinner);
    EXPECT_EQ(tournament->Duration, 3);
    EXPECT_EQ(FeedEventDTO::Read({{2, std::int32_t{4}}})->Duration, 5);
    EXPECT_EQ(FeedEventDTO::Read({{2, std::int32_t{4}}, {3, std::int32_t{8}}})->Duration, 8);
    EXPECT_FALSE(FeedEventDTO::Read({{2, std::int32_t{77}}}));
    EXPECT_FALSE(FeedEventDTO::Read({}));

    // A default object has to write its type by itself, or the reader couldn't choose its class
    // again.
    const StartFightFeedEventDTO sent;
    EXPECT_TRUE(std::dynamic_pointer_cast<StartFightFeedEventDTO>(
        FeedEventDTO::Read(ServerOperationMapper::ToDictionary(sent))));
}

// The first profile is sent twice: its members lie directly in the response, such as the name as
// parameter 1, and it is also in the list under 100. Without any profile the response keeps its
// defaults.
TEST(ManagerProfileInfoResponse, AlsoContainsTheFirstProfileItself) {
    auto profile = std::make_shared<ManagerProfileInfoDTO>();
    profile->ManagerName = "Ada";
    const auto response = ManagerProfileInfoResponse::For({profile});
    const auto parameters = ServerOperationMapper::ToDictionary(response);
    EXPECT_EQ(*parameters.Find(1), WireValue("Ada"));
    EXPECT_EQ(parameters.Find(100)->As<WireValue::ObjectArray>()->size(), 1U);
    EXPECT_EQ(ManagerProfileInfoResponse::For({}).NameColor, 0);
}

// An empty name becomes a missing one, so the request doesn't carry it as a new empty name.
TEST(UpdateUserInfoRequest, LeavesOutEmptyNames) {
    const auto request = UpdateUserInfoRequest::For("", "Iron Gym");
    EXPECT_TRUE(request.ManagerName.IsMissing());
    EXPECT_EQ(request.GymName, "Iron Gym");
}

TEST(GetPurchaseSystem, ReturnsTheStoreOfEachPlatform) {
    EXPECT_EQ(GetPurchaseSystem(DevicePlatformType::None), PurchaseSystemType::EngineEditor);
    EXPECT_EQ(GetPurchaseSystem(DevicePlatformType::Zaze), PurchaseSystemType::Zaze);
    // A platform that has no store in the mapping is an error and doesn't fall back to a default.
    EXPECT_THROW(GetPurchaseSystem(DevicePlatformType::SteamWindows), OutOfRangeError);
}

// This isn't the usual order in which the first different part decides. 1.5 isn't below 2.0,
// because its second part is larger. The last part doesn't prevent the first comparison, where 45
// stands against 0.
TEST(VersionDTO, ComparesPartByPart) {
    const VersionDTO version{1, 2, 3, 45};
    EXPECT_EQ(version.ToString(), "1.2.3_45");
    EXPECT_TRUE(version < (VersionDTO{2, 3, 4, 0}));
    EXPECT_FALSE((VersionDTO{1, 5, 0, 0}) < (VersionDTO{2, 0, 0, 0}));
    EXPECT_TRUE(version <= version && version >= version);
}

TEST(ClientDeviceInfoRequestV2DTO, StoresEnumerationsAsNumbersInJson) {
    const ClientDeviceInfoRequestV2DTO request{.OperatingSystem = "Linux", .Branch = Branch::Live};
    // Goes through text once, so that the checks see what a receiver would parse. An unset member
    // is written as null and not left out.
    const Json json = Json::Parse(ToJson(request).Dump());
    EXPECT_EQ(json["Branch"], Json(3));
    EXPECT_TRUE(json["GooglePlayStoreAvailable"].IsNull());
    EXPECT_EQ(FromJson<ClientDeviceInfoRequestV2DTO>(json).Branch.value(), Branch::Live);
}

TEST(AppleIdAuthDataDTO, ConvertsToAndFromText) {
    // The token contains a zero byte and FF, which isn't valid UTF-8, so it can't go into JSON as
    // plain text. The explicit length keeps the zero from ending the string.
    const AppleIdAuthDataDTO data{.User = "u", .IdentityToken = std::string("\0\xFF", 2), .RealUserStatus = 2};
    const auto back = AppleIdAuthDataDTO::Deserialize(data.Serialize());
    EXPECT_EQ(back.User, "u");
    EXPECT_EQ(back.IdentityToken, data.IdentityToken);
    EXPECT_TRUE(back.Email.IsMissing());
    EXPECT_THROW(AppleIdAuthDataDTO::Deserialize("no json"), FormatError);
}

}
}
