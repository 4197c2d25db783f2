/*
 * Loads client settings from JSON text into static data and reads them back as text or typed
 * values. The tests pass through Load, which installs a storage holding a single settings row, and
 * then query by config type. A setting that is absent or cannot be converted falls back to the
 * caller's default.
 */
#include "client/foundation/ClientStorageConfig.h"

#include "base/core/Log.h"
#include "shared/data/Records.h"
#include "shared/data/Storage.h"
#include "shared/tables/ClientConfigGSI.h"

#include <gtest/gtest.h>

namespace tolvex {

namespace {

class ClientStorageConfigTest : public testing::Test {
protected:
    static void Load(std::string settings, int version = 1) {
        ClientConfigGRSI row;
        row.Value = std::move(settings);
        Storage::Set(StorageImplementation::Load(
            Records().Add<ClientConfigGSI>(ClientConfigTypes::client_settings, row).Data(), version));
    }
    // Turns the null pointer of an absent setting into "none", so both cases compare as strings.
    static std::string Text(ClientConfigType type) {
        const std::string* const text = ClientStorageConfig::GetConfigStringValue(type);
        return text ? *text : "none";
    }
    static std::size_t Logged(std::string_view message) {
        std::size_t count = 0;
        for (const auto& entry : Log::GetAllLogs())
            count += entry->message.find(message) != std::string::npos;
        return count;
    }

    Process process;
};

}

TEST_F(ClientStorageConfigTest, ReadsTheStaticData) {
    EXPECT_EQ(Text(ClientConfigType::EnableCrowds), "none");
    Load(R"({"EnableCrowds":"1","ClientTimeScale":1.5,"Crowds":"1"})");
    EXPECT_EQ(Text(ClientConfigType::EnableCrowds), "1");
    EXPECT_EQ(ClientStorageConfig::GetConfigValue<float>(ClientConfigType::ClientTimeScale), 1.5F);
    // A key may also be the number of the type: "5" reaches EnableCrowds, and the spaces around 12
    // do not prevent the conversion.
    Load(R"({"5":" 12 "})", 2);
    EXPECT_EQ(ClientStorageConfig::GetConfigValue<int>(ClientConfigType::EnableCrowds), 12);
}

TEST_F(ClientStorageConfigTest, KeepsTheEntriesBeforeAnError) {
    // "5" repeats EnableCrowds and ends the reading: the first value "1" stays, and
    // ClientTimeScale after it is not taken.
    Load(R"({"EnableCrowds":"1","5":"0","ClientTimeScale":"2"})");
    EXPECT_EQ(Text(ClientConfigType::EnableCrowds), "1");
    EXPECT_EQ(Text(ClientConfigType::ClientTimeScale), "none");
}

TEST_F(ClientStorageConfigTest, UsesTheDefaultForInvalidValues) {
    // "1.5" is no int, so the default 7 comes back with one log entry; EnableCrowds is simply
    // absent.
    Load(R"({"BaldHeadAssetID":"1.5"})");
    EXPECT_EQ(ClientStorageConfig::GetConfigValue<int>(ClientConfigType::BaldHeadAssetID, 7), 7);
    EXPECT_TRUE(ClientStorageConfig::GetConfigValue<bool>(ClientConfigType::EnableCrowds, true));
    EXPECT_EQ(Logged("Cannot convert 1.5 of the client config type: BaldHeadAssetID"), 1U);
}

}
