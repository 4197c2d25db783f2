/*
 * Reads stored records into objects of today's types, writes them back as JSON and expects every
 * stored value to come out again. The types are found by name through Description, and only
 * members that the record holds are read and compared.
 */
#include "base/core/Describe.h"
#include "base/core/Json.h"
#include "support/Folders.h"

#include <algorithm>
#include <fstream>
#include <gtest/gtest.h>
#include <memory>

namespace tolvex::server {

namespace {

// New members may have been added since.
void ExpectAllOf(const Json& stored, const Json& now, const std::string& place) {
    for (const auto& [name, value] : stored.Members())
        ExpectAllOf(value, now[name], place + "/" + name);
    for (std::size_t i = 0; i < stored.Elements().size(); ++i)
        ExpectAllOf(stored.At(i), now.At(i), place + "/" + std::to_string(i));
    // Whatever has a size of 0, such as an empty list, is compared as text here; the rest is
    // compared through its parts.
    if (stored.Size() == 0) EXPECT_EQ(now.Dump(), stored.Dump()) << place;
}

}

// Each line of the file is a state, or the JSON of a row, as it is stored in players' worlds.
TEST(StoredValuesTest, OfOlderWorldsAreStillRead) {
    std::ifstream file(InSource("tests/server/store/StoredValues.txt"));
    ASSERT_TRUE(file);
    const auto& records = Description::All();
    for (std::string name, json; file >> name && std::getline(file, json);) {
        const auto record = std::ranges::find(records, name, &Description::Name);
        ASSERT_NE(record, records.end()) << name;
        // The object is held as void, so its deleter has to call Destroy of the same record.
        const std::shared_ptr<void> object((*record)->Create(), [&](void* made) { (*record)->Destroy(made); });
        const Json stored = Json::Parse(json);
        Json now;
        for (const auto& [member, value] : stored.Members())
            if (const Member* known = (*record)->Find(member)) {
                EXPECT_NO_THROW(FromJson(value, *known->type, known->In(object.get()))) << name << "/" << member;
                now.Set(member, ToJson(*known->type, known->In(object.get())));
            }
        ExpectAllOf(stored, now, name);
    }
}

}
