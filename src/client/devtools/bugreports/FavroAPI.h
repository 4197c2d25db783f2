#pragma once

#include "base/core/Completion.h"
#include "base/core/Describe.h"
#include "base/core/Json.h"
#include "base/core/OrderedMap.h"
#include "client/link/HttpTransport.h"

#include <optional>
#include <string>
#include <vector>

namespace tolvex {

// The developers' account on their task board: `taskboard.json` in the data folder of whoever reports. The token can come
// from the environment instead, as HOLLOWGRIP_TASKBOARD_TOKEN. Nothing of it ships with the game.
struct TaskBoardSettings {
    std::string url;     // with the version: "https://board.example/api/v1"
    std::string trusted; // certificates (PEM) in place of the system's authorities
    std::string organizationID;
    std::string accountEmail;
    std::string token;
    std::string createBugWidgetID; // the board for new cards
    std::string bugsBoardWidgetID; // those whose cards are listed
    std::string bugsBacklogWidgetID;
    std::string buildFieldID;
    std::string foundInVersionID;
    std::string platformsID;
    OrderedMap<std::string, std::string> tags; // names of versions and platforms, and their ids
    std::string cardPrefix;                    // before a card's number: "MMA-"

    static std::optional<TaskBoardSettings> Read();

    DESCRIBED(TaskBoardSettings)
};

struct TaskCard {
    std::string cardId;
    std::int64_t Id = 0; // its number on the board
    std::string name;
};

// What the board said, or why it said nothing of use.
struct BoardAnswer {
    Json record;
    std::string errorMessage; // empty when it succeeded
    explicit operator bool() const { return errorMessage.empty(); }
};

// Talks to the board. Each request ends in one callback on the main thread.
class FavroAPI : public Trackable {
public:
    using Done = Delegate<const BoardAnswer&>;

    explicit FavroAPI(TaskBoardSettings settings);

    const TaskBoardSettings& Settings() const { return settings; }
    void CreateCard(const std::string& name, const std::string& description, const Json& customFields,
                    const Done& done);
    void SendAttachment(const std::string& cardID, const std::string& fileName, std::string content, const Done& done);
    // All pages. Nothing when one could not be read.
    void GetAllCards(const std::string& widgetCommonId, const Delegate<std::optional<std::vector<TaskCard>>>& done);

private:
    void Send(HttpRequest request, const std::string& path, const Done& done);

    TaskBoardSettings settings;
    HttpTransport transport;
};

}
