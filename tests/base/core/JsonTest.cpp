/*
 * Takes a described struct through JSON and back, and checks how the parser and the accessors
 * treat bad input. The DESCRIBE blocks link member names to fields; ToJson, FromJson, WriteText
 * and ReadText work from these descriptions. Reading into a struct is strict and throws a
 * FormatError that names the path, while access through Json itself is lenient and falls back to
 * defaults.
 */
#include "base/core/Json.h"
#include "base/core/Errors.h"
#include "base/core/OrderedMap.h"
#include "base/core/ValueText.h"

#include <gmock/gmock.h>

namespace tolvex {

ENUMERATION(Stance, std::uint8_t, Orthodox = 0, Southpaw = 1);

struct Belt {
    std::string name;
    std::int64_t id = 0;
    friend bool operator==(const Belt&, const Belt&) = default;
    DESCRIBED(Belt)
};
// These names are the member names in the JSON text, and their order here is the order of the
// output.
DESCRIBE(Belt) {
    d.Field("Name", &Belt::name).Field("Id", &Belt::id);
}

struct Boxer {
    Stance stance = Stance::Orthodox;
    float reach = 0;
    std::uint8_t wins = 0;
    bool active = false;
    std::optional<int> rank;
    std::vector<Belt> belts;
    OrderedMap<std::uint8_t, std::string> notes;
    std::shared_ptr<Belt> favourite;
    // Comparing the JSON compares the belt behind the pointer by its content; a default comparison
    // would compare addresses.
    friend bool operator==(const Boxer& a, const Boxer& b) { return ToJson(a) == ToJson(b); }
    DESCRIBED(Boxer)
};
DESCRIBE(Boxer) {
    d.Field("Stance", &Boxer::stance)
        .Field("Reach", &Boxer::reach)
        .Field("Wins", &Boxer::wins)
        .Field("Active", &Boxer::active)
        .Field("Rank", &Boxer::rank)
        .Field("Belts", &Boxer::belts)
        .Field("Notes", &Boxer::notes)
        .Field("Favourite", &Boxer::favourite);
}

namespace {

TEST(JsonTest, WritesAndReadsEveryDescribedValue) {
    // 9007199254740993 is 2^53 + 1, which a double can't hold, so the id must not pass through
    // one. Key 7 stands before 1 to show that notes keep their insertion order. The null favourite
    // is left out of the text.
    Boxer boxer{Stance::Southpaw, 0.1F, 255, true, 3, {{"Nordic \"cup\"", 9007199254740993}}, {{7, "ü"}, {1, ""}}, {}};
    const std::string text = R"({"Stance":"Southpaw","Reach":0.1,"Wins":255,"Active":true,"Rank":3,)"
                             R"("Belts":[{"Name":"Nordic \"cup\"","Id":9007199254740993}],"Notes":{"7":"ü","1":""}})";
    EXPECT_EQ(ToJson(boxer).Dump(), text);
    EXPECT_EQ(FromJson<Boxer>(Json::Parse(text)), boxer);
    EXPECT_EQ(ReadText<Boxer>(WriteText(boxer)), boxer);
}

TEST(JsonTest, ReportsThePathOfAnInvalidValue) {
    // Indexes in a path count from 0, so Belts/1 is the second belt. A bad key is reported for the
    // map that holds it.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"Wins":256})", "Wins should be a number that fits."},
        {R"({"Wins":1.5})", "Wins should be a number that fits."},
        {R"({"Stance":"Sitting"})", "Stance should be a name of the enumeration."},
        {R"({"Belts":[{},{"Name":5}]})", "Belts/1/Name should be a text."},
        {R"({"Notes":{"x":""}})", "Notes should be an object."},
        {R"([])", "The JSON should be an object."},
    };
    for (const auto& [text, message] : cases) {
        try {
            FromJson<Boxer>(Json::Parse(text));
            ADD_FAILURE() << text;
        } catch (const FormatError& error) {
            EXPECT_STREQ(error.what(), message);
        }
    }
}

TEST(JsonTest, RefusesInvalidAndTooDeepJson) {
    EXPECT_THROW(Json::Parse(""), FormatError);
    EXPECT_THROW(Json::Parse("{\"a\":1"), FormatError);
    EXPECT_THROW(Json::Parse("[1] x"), FormatError);
    // A parser that recursed for each bracket without a limit would exhaust the stack here instead
    // of throwing.
    EXPECT_THROW(Json::Parse(std::string(100'000, '[')), FormatError);
}

TEST(JsonTest, ReturnsDefaultsForMissingOrWrongValues) {
    // Fractions are cut off, so 2.9 gives 2, and a number above the signed range is clamped to its
    // maximum. Of two members with the same name the later one counts.
    const Json json = Json::Parse(R"({"a":{"b":[1,2.9,"x",18446744073709551615]},"a2":null,"twice":1,"twice":2})");
    EXPECT_EQ(json["a"]["b"].At(1).AsInteger(), 2);
    EXPECT_EQ(json["a"]["b"].At(3).AsInteger(), std::numeric_limits<std::int64_t>::max());
    EXPECT_EQ(json["a"]["b"].At(3).AsUnsigned(), std::numeric_limits<std::uint64_t>::max());
    EXPECT_EQ(json["a"]["b"].At(9).AsInteger(5), 5);
    EXPECT_EQ(json["no"]["such"]["member"].ToText(), "null");
    EXPECT_EQ(json["twice"].AsInteger(), 2);
    EXPECT_EQ(Json("\xFF").Dump(), "\"\uFFFD\"");
    // In this raw string \n is a JSON escape of two characters, while the real line breaks are the
    // layout that Dump(2) must reproduce.
    const std::string nested = R"({
  "list": [
    -1,
    18446744073709551615,
    0.5,
    {},
    []
  ],
  "text": "Ä \"\n",
  "none": null,
  "sure": true
})";
    EXPECT_EQ(Json::Parse(nested).Dump(2), nested);
}

}
}
