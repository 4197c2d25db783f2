#pragma once

#include "base/core/Enumeration.h"
#include "base/core/Json.h"
#include "server/HttpServer.h"
#include "shared/enums/DisciplineRarity.h"
#include "shared/enums/FightResultTypesEnum.h"
#include "shared/enums/QuestAction.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tolvex::server {

// What a test makes the server do. `POST /levers` replaces all of them at once; {} lets the server work as usual.
struct Levers {
    // For requests whose path contains `path`, and for the next `times` of them (0: for all).
    std::string path;
    int times = 0;
    int delay = 0;             // milliseconds before the answer
    std::optional<int> status; // this HTTP status instead of an answer
    std::string location;      // where that status leads to
    std::optional<int> code;   // this return code instead of the operation's own
    double sentPart = 1;       // of the body, before the connection is cut
    bool silent = false;       // never answers
    bool close = false;        // closes the connection instead

    // What the payment desk says to whoever pays: no, or not yet; or it takes the money and says nothing.
    MEMBER_ENUMERATION(Payment, std::int32_t, Taken = 0, Declined = 1, Deferred = 2, Untold = 3);
    Payment payment = Payment::Taken;

    // For everybody.
    std::string maintenance; // until "MM/dd/yyyy HH:mm:ss"
    std::string maintenanceMessage;
    std::optional<int> ban; // seconds since 2000 until which all are banned; 0 for ever
    std::string version;    // "NotifyUpdate", "ForceUpdate"

    // For the world. What was pulled stays when it is left out, and the answer comes when all that is due has happened.
    std::optional<int> pass;     // once: so many seconds pass at a stroke
    std::optional<int> managers; // how many the server makes up

    // How the next fights of a fighter end.
    struct Fight {
        std::int64_t fighter = 0;
        std::optional<bool> wins;
        std::optional<FightResultTypesEnum> ending; // by its name
        std::optional<int> round;
    };
    std::optional<Fight> fight;

    std::optional<int> absent; // the weight class in which the blue team of each matchup has nobody

    std::optional<int> bossHealth; // that is left of each team's boss before he is fought

    // The rarities of the first cards of each draw; by chance without them.
    std::vector<DisciplineRarity> draw;

    // Once: a login has done something, by its name in QuestAction.
    struct Deed {
        std::string to;
        QuestAction action{};
        int count = 1;
        int value = 0; // the X in the action's name
    };
    std::optional<Deed> deed;

    // Once: an event to a login, or to all for an empty `to`.
    struct Push {
        std::string to;
        int code = 0;
        Json parameters;
    };
    std::optional<Push> push;

    // Throws for an unknown name or a value of another kind.
    static Levers Parse(std::string_view json);
    // Whether the levers for some requests are for this one, which uses up one of the times.
    bool Catch(const std::string& requestPath);
};

}
