/*
 * Turns JSON text into a Levers object and decides whether its request levers apply to a given
 * path. Parse looks up the name of each member in a table of readers, and the reader found there
 * converts the value and stores it in one field. A name without a reader ends in a FormatError,
 * and a field that the JSON leaves out keeps its default from the struct. Catch works on the
 * finished object and counts `times` down in it, so its answer depends on the calls before.
 */
#include "server/foundation/Levers.h"

#include "base/core/Errors.h"

#include <functional>
#include <map>

namespace tolvex::server {

namespace {

int Whole(const Json& value) {
    if (!value.IsWhole()) throw FormatError("Expected a whole number.");
    return static_cast<int>(value.AsInteger());
}

std::string Text(const Json& value) {
    if (!value.IsText()) throw FormatError("Expected a text.");
    return value.AsText();
}

bool Switch(const Json& value) {
    if (!value.IsBool()) throw FormatError("Expected true or false.");
    return value.AsBool();
}

double Part(const Json& value) {
    // Both limits are valid values. Catch treats 1, the default, as no lever at all, so only a
    // smaller part has an effect there.
    if (!value.IsNumber() || value.AsDouble() < 0 || value.AsDouble() > 1)
        throw FormatError("Expected a number from 0 to 1.");
    return value.AsDouble();
}

// Members that are left out keep their defaults: without `to` the event is for everybody, and
// without `code` it has code 0. `parameters` is taken over as it is, without a check of its type.
Levers::Push ReadPush(const Json& value) {
    if (!value.IsObject()) throw FormatError("An event must be an object.");
    Levers::Push push;
    for (const auto& [name, member] : value.Members()) {
        if (name == "to")
            push.to = Text(member);
        else if (name == "code")
            push.code = Whole(member);
        else if (name == "parameters")
            push.parameters = member;
        else
            throw FormatError("An event has no " + name + ".");
    }
    return push;
}

// `wins`, `round` and `ending` stay empty if they are left out, which differs from an explicit
// false or 0. An `ending` that isn't a name in the enumeration fails its condition and falls
// through to the last branch, which is why the error there speaks of an unknown value too.
Levers::Fight ReadFight(const Json& value) {
    if (!value.IsObject()) throw FormatError("A fight must be an object.");
    Levers::Fight fight;
    for (const auto& [name, member] : value.Members()) {
        if (name == "fighter")
            fight.fighter = member.AsInteger();
        else if (name == "wins")
            fight.wins = Switch(member);
        else if (name == "round")
            fight.round = Whole(member);
        else if (name == "ending" && Enumeration::Parse<FightResultTypesEnum>(Text(member)))
            fight.ending = Enumeration::Parse<FightResultTypesEnum>(Text(member));
        else
            throw FormatError("Unknown member of a fight, or unknown value: " + name + ".");
    }
    return fight;
}

// Keeps the order and the duplicates of the names, since each position stands for one card of the
// draw. One unknown name rejects the whole list.
std::vector<DisciplineRarity> ReadDraw(const Json& value) {
    std::vector<DisciplineRarity> rarities;
    for (const Json& name : value.Elements()) {
        const auto rarity = Enumeration::Parse<DisciplineRarity>(Text(name));
        if (!rarity) throw FormatError("Unknown rarity: " + Text(name) + ".");
        rarities.push_back(*rarity);
    }
    return rarities;
}

// A deed without `count` counts once, and one without `value` has 0. As with the ending of a
// fight, an unknown action ends in the last branch.
Levers::Deed ReadDeed(const Json& value) {
    if (!value.IsObject()) throw FormatError("A deed must be an object.");
    Levers::Deed deed;
    for (const auto& [name, member] : value.Members()) {
        if (name == "to")
            deed.to = Text(member);
        else if (name == "count")
            deed.count = Whole(member);
        else if (name == "value")
            deed.value = Whole(member);
        else if (name == "action" && Enumeration::Parse<QuestAction>(Text(member)))
            deed.action = *Enumeration::Parse<QuestAction>(Text(member));
        else
            throw FormatError("Unknown member of a deed, or unknown value: " + name + ".");
    }
    return deed;
}

Levers::Payment ReadPayment(const Json& value) {
    const auto payment = Enumeration::Parse<Levers::Payment>(Text(value));
    if (!payment) throw FormatError("Unknown kind of payment.");
    return *payment;
}

using Reader = std::function<void(Levers&, const Json&)>;
// The only link between the names in the JSON and the fields: a new lever needs an entry here, or
// Parse rejects its name. The transparent comparison allows lookups without building a
// std::string.
const std::map<std::string, Reader, std::less<>> readers = {
    {"path", [](Levers& l, const Json& v) { l.path = Text(v); }},
    {"times", [](Levers& l, const Json& v) { l.times = Whole(v); }},
    {"delay", [](Levers& l, const Json& v) { l.delay = Whole(v); }},
    {"status", [](Levers& l, const Json& v) { l.status = Whole(v); }},
    {"location", [](Levers& l, const Json& v) { l.location = Text(v); }},
    {"code", [](Levers& l, const Json& v) { l.code = Whole(v); }},
    {"body", [](Levers& l, const Json& v) { l.body = Text(v); }},
    {"sentPart", [](Levers& l, const Json& v) { l.sentPart = Part(v); }},
    {"silent", [](Levers& l, const Json& v) { l.silent = Switch(v); }},
    {"close", [](Levers& l, const Json& v) { l.close = Switch(v); }},
    {"maintenance", [](Levers& l, const Json& v) { l.maintenance = Text(v); }},
    {"maintenanceMessage", [](Levers& l, const Json& v) { l.maintenanceMessage = Text(v); }},
    {"ban", [](Levers& l, const Json& v) { l.ban = Whole(v); }},
    {"version", [](Levers& l, const Json& v) { l.version = Text(v); }},
    {"pass", [](Levers& l, const Json& v) { l.pass = Whole(v); }},
    {"absent", [](Levers& l, const Json& v) { l.absent = Whole(v); }},
    {"managers", [](Levers& l, const Json& v) { l.managers = Whole(v); }},
    {"bossHealth", [](Levers& l, const Json& v) { l.bossHealth = Whole(v); }},
    {"fight", [](Levers& l, const Json& v) { l.fight = ReadFight(v); }},
    {"draw", [](Levers& l, const Json& v) { l.draw = ReadDraw(v); }},
    {"deed", [](Levers& l, const Json& v) { l.deed = ReadDeed(v); }},
    {"push", [](Levers& l, const Json& v) { l.push = ReadPush(v); }},
    {"payment", [](Levers& l, const Json& v) { l.payment = ReadPayment(v); }},
};

}

Levers Levers::Parse(std::string_view text) {
    const Json json = Json::Parse(text);
    if (!json.IsObject()) throw FormatError("The levers must be an object.");
    // Starts from the defaults instead of from earlier levers, so {} yields an object without any
    // effect. An exception halfway discards this local object, and the caller never sees partly
    // read levers.
    Levers levers;
    for (const auto& [name, value] : json.Members()) {
        const auto reader = readers.find(name);
        if (reader == readers.end()) throw FormatError("There is no lever " + name + ".");
        reader->second(levers, value);
    }
    return levers;
}

bool Levers::Catch(const std::string& requestPath) {
    // Only levers that change a response count here. `path`, `times` and `location` do nothing
    // alone, and levers such as `ban` or `pass` don't use up `times`. An optional counts as soon
    // as it is set, even with an empty body or the code 0.
    const bool any = delay || status || code || body || sentPart < 1 || silent || close;
    if (!any || times < 0 || requestPath.find(path) == std::string::npos) return false;
    // 0 already means "all requests", so a used-up counter has to become -1 instead. With `times`
    // 2, the first match leaves 1, the second turns 0 into -1 and still returns true, and the
    // third is refused above. An empty path is found in every request.
    if (times > 0 && --times == 0) times = -1;
    return true;
}

}
