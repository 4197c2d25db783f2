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

// The developers' account on their task board: `taskboard.json` in the tester's data folder. The token can also come
// from the environment variable HOLLOWGRIP_TASKBOARD_TOKEN. None of this ships with the game.
struct TaskBoardSettings {
    std::string url;     // includes the version: "https://board.example/api/v1"
    std::string trusted; // certificates (PEM) to use instead of the system's
    std::string organizationID;
    std::string accountEmail;
    std::string token;
    std::string createBugWidgetID; // the board for new cards
    std::string bugsBoardWidgetID; // the board whose cards are listed
    std::string bugsBacklogWidgetID;
    std::string buildFieldID;
    std::string foundInVersionID;
    std::string platformsID;
    OrderedMap<std::string, std::string> tags; // IDs by the names of versions and platforms
    std::string cardPrefix;                    // prefix of a card's number: "MMA-"

    static std::optional<TaskBoardSettings> Read();

    DESCRIBED(TaskBoardSettings)
};

struct TaskCard {
    std::string cardId;
    std::int64_t Id = 0; // the card's number on the board
    std::string name;
};

// The board's response, or the reason why there is no usable one.
struct BoardAnswer {
    Json record;
    std::string errorMessage; // empty on success
    explicit operator bool() const { return errorMessage.empty(); }
};

// Sends requests to the task board. Each request ends with one callback on the main thread.
class FavroAPI : public Trackable {
public:
    using Done = Delegate<const BoardAnswer&>;

    explicit FavroAPI(TaskBoardSettings settings);

    const TaskBoardSettings& Settings() const { return settings; }
    void CreateCard(const std::string& name, const std::string& description, const Json& customFields,
                    const Done& done);
    void SendAttachment(const std::string& cardID, const std::string& fileName, std::string content, const Done& done);
    // Loads all pages. nullopt when one of them fails.
    void GetAllCards(const std::string& widgetCommonId, const Delegate<std::optional<std::vector<TaskCard>>>& done);

private:
    void Send(HttpRequest request, const std::string& path, const Done& done);

    TaskBoardSettings settings;
    HttpTransport transport;
};

}
