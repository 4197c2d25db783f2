/*
 * Looks up components by path and reads vectors from text. SafeFind returns null on failure, and
 * the tests read the last log entry to tell the reasons apart. ParseToVector3 throws on bad text,
 * but its form for a Json node falls back to a given value if the key is missing.
 */
#include "base/engine/TransformExtensions.h"
#include "base/core/Errors.h"
#include "base/engine/World.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

struct Lamp : Component {};

TEST(TransformExtensionsTest, FindsObjectsByPathAndReportsMissingOnes) {
    const World world;
    SceneObject* const room = SceneObject::Make("Room");
    SceneObject* const table = SceneObject::Make("Table", room);
    Lamp* const lamp = SceneObject::Make("Lamp", table)->AddComponent<Lamp>();
    // Needs at least one log entry, since back() on an empty list is undefined.
    const auto lastMessage = [] { return Log::GetAllLogs().back()->message; };

    EXPECT_EQ(TransformExtensions::SafeFind<Lamp>(*room, "Table/Lamp", true), lamp);
    Log::Reset();
    EXPECT_EQ(TransformExtensions::SafeFind<Lamp>(*room, " ", false), nullptr);
    EXPECT_EQ(Log::GetAllLogs().size(), 1);
    // The three failures that follow have a message each: a blank path, a path that leads to no
    // object, and an object without the component.
    EXPECT_EQ(TransformExtensions::SafeFind<Lamp>(*room, " ", true), nullptr);
    EXPECT_EQ(lastMessage(), "Unable to find component Lamp as path is invalid. Game Object: Room");
    EXPECT_EQ(TransformExtensions::SafeFind<Lamp>(*room, "Chair", true), nullptr);
    EXPECT_EQ(lastMessage(), "Unable to find transform at location. Game Object: Room Path:Chair");
    EXPECT_EQ(TransformExtensions::SafeFind<Lamp>(*room, "Table", true), nullptr);
    EXPECT_EQ(lastMessage(), "Unable to get component Lamp. Game Object: Room Path:Table");
    // The entry names this file, so the log points to the caller of SafeFind.
    EXPECT_EQ(Log::GetAllLogs().back()->fileName, "TransformExtensionsTest.cpp");
}

TEST(TransformExtensionsTest, ReadsVectors) {
    EXPECT_EQ(ExtensionMethods::ParseToVector3("(1, 2.5, -3)"), Vector3(1, 2.5F, -3));
    // Covers empty text, a lone bracket, too few numbers and parts that aren't numbers.
    for (const char* text : {"", "(", "(1,2)", "(a,b,c)"})
        EXPECT_THROW(ExtensionMethods::ParseToVector3(text), FormatError) << text;
    const Json node = Json::Parse("{\"place\":\"(0,1,0)\"}");
    EXPECT_EQ(ExtensionMethods::ParseToVector3(node, "place", {}), Vector3(0, 1, 0));
    EXPECT_EQ(ExtensionMethods::ParseToVector3(node, "other", {4, 5, 6}), Vector3(4, 5, 6));
}

}
}
