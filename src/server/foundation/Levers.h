#pragma once

#include "base/core/Enumeration.h"
#include "base/core/Json.h"
#include "server/foundation/HttpServer.h"
#include "shared/enums/DisciplineRarity.h"
#include "shared/enums/FightResultTypesEnum.h"
#include "shared/enums/QuestAction.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tolvex::server {

// Settings with which tests control the server. `POST /levers` replaces all of them at once; {} restores normal
// behaviour.
struct Levers {
    // Applies to the next `times` requests whose path contains `path` (0: to all).
    std::string path;
    int times = 0;
    int delay = 0;                   // milliseconds before the response
    std::optional<int> status;       // this HTTP status instead of a response
    std::string location;            // the redirect target for that status
    std::optional<int> code;         // this return code instead of the operation's own
    std::optional<std::string> body; // this body instead of the response's own
    double sentPart = 1;             // the part of the body to send before the connection is cut
    bool silent = false;             // never responds
    bool close = false;              // closes the connection instead of responding

    // The result of a payment: accepted, declined, deferred, or accepted without telling the client.
    MEMBER_ENUMERATION(Payment, std::int32_t, Taken = 0, Declined = 1, Deferred = 2, Untold = 3);
    Payment payment = Payment::Taken;

    // These apply to all players.
    std::string maintenance; // until "MM/dd/yyyy HH:mm:ss"
    std::string maintenanceMessage;
    std::optional<int> ban; // seconds since 2000 until which all players are banned; 0 for ever
    std::string version;    // "NotifyUpdate", "ForceUpdate"

    // These apply to the world. Omitted values stay as they are. The response is sent when all jobs that are due have
    // run.
    std::optional<int> pass;     // once: moves the time forward by this many seconds
    std::optional<int> managers; // the number of server-made managers

    // The result of a fighter's next fights.
    struct Fight {
        std::int64_t fighter = 0;
        std::optional<bool> wins;
        std::optional<FightResultTypesEnum> ending; // by its name
        std::optional<int> round;
    };
    std::optional<Fight> fight;

    std::optional<int> absent; // the weight class in which the blue team of each matchup has no fighter

    std::optional<int> bossHealth; // health that each team's boss has left before the fight

    // The rarities of the first cards of each draw; random if empty.
    std::vector<DisciplineRarity> draw;

    // Once: counts an action for a login, by its name in QuestAction.
    struct Deed {
        std::string to;
        QuestAction action{};
        int count = 1;
        int value = 0; // the X in the action's name
    };
    std::optional<Deed> deed;

    // Once: sends an event to a login, or to everybody if `to` is empty.
    struct Push {
        std::string to;
        int code = 0;
        Json parameters;
    };
    std::optional<Push> push;

    // Throws for an unknown name or a value of the wrong type.
    static Levers Parse(std::string_view json);
    // True if the request levers apply to this path. Uses up one of `times`.
    bool Catch(const std::string& requestPath);
};

}
