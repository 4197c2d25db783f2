/*
 * Plays the sending of bug reports from the game's own panel to a small HTTPS task board that runs
 * inside the test. The fixture starts the game, starts the board and writes a settings file that
 * points the game at it. The test then fills in the panel, clicks and reads the popups, and
 * afterwards looks at the requests that the board stored. The board answers on a thread of its
 * own, so the stored requests are shared under a lock.
 */
#include "play/PlayedGame.h"

#include "base/ui/TextInput.h"
#include "client/devtools/bugreports/ScreenRecorder.h"
#include "client/devtools/bugreports/views/FavroBugReport.h"
#include "server/foundation/HttpServer.h"

#include <mutex>
#include <thread>

namespace tolvex {
namespace {

// A task board that stores what it receives and fails on request.
class SmallBoard {
public:
    struct Sent {
        std::string path;
        std::string query;
        std::string body;
    };
    int status = 200;
    // This answers requests other than GET. The "c1" in it comes back in the path of the
    // attachments that follow a new card.
    std::string body = R"({"cardId": "c1"})";

    // Port 0 leaves the choice of a free port to the system, and Port() tells which one it became.
    // The certificate and key are read from the given folder.
    explicit SmallBoard(const std::filesystem::path& serverFolder)
        : server(0, serverFolder / "certificate.pem", serverFolder / "certificate.key",
                 {.request =
                      [this](const server::Request& request, const server::Responder& respond) {
                          // Requests arrive outside the test's thread, which may be reading the
                          // list at the same moment.
                          const std::lock_guard guard(lock);
                          sent.push_back({request.path, request.query, request.body});
                          respond({.status = status, .contentType = "application/json", .body = Answer(request)});
                      }}),
          thread([this] { server.Run(); }) {}
    ~SmallBoard() {
        // Stopping comes first, because join waits until Run returns. Without the join, destroying
        // a running std::thread would end the whole program.
        server.Stop();
        thread.join();
    }

    int Port() const { return server.Port(); }
    // Returns a copy, so that the caller can look through it without the lock while further
    // requests come in.
    std::vector<Sent> Received() {
        const std::lock_guard guard(lock);
        return sent;
    }

private:
    std::string Answer(const server::Request& request) const {
        // Any GET is taken as a request for the list of cards, which has two pages. One page gives
        // the sequentialId as text and the other as a number, and the test expects both to be
        // shown, as MMA-100 and MMA-9.
        if (request.method != "GET") return body;
        const bool isSecond = request.query.find("page=1") != std::string::npos;
        return isSecond
                   ? R"({"page": 1, "pages": 2, "entities": [{"cardId": "c9", "sequentialId": 9, "name": "Bell"}]})"
                   : R"({"page": 0, "pages": 2, "requestId": "r", "entities":
                             [{"cardId": "c100", "sequentialId": "100", "name": "Referee"}]})";
    }

    std::mutex lock;
    std::vector<Sent> sent;
    server::HttpServer server;
    // This must stay the last member. Members are constructed in the order of their declaration,
    // and the thread uses the server, the lock and the list as soon as it starts.
    std::thread thread;
};

struct BugReportTest : PlayedGame {
    std::optional<SmallBoard> board;

    void StartWithBoard() {
        StartAgreed();
        // The board uses the certificate files of the game server's folder, which is why that
        // server's certificate is the one entered as trusted below.
        board.emplace(server.Folder());
        Json settings;
        settings.Set("url", "https://localhost:" + std::to_string(board->Port()) + "/api/v1");
        settings.Set("trusted", server.Certificate());
        settings.Set("token", "sesame");
        settings.Set("cardPrefix", "MMA-");
        Files::Write(Application::Get().dataFolder / "taskboard.json", settings.Dump());
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    }
    void Type(const std::string& field, const std::string& text) {
        Driver::Find(field)->GetComponent<ui::TextInput>()->SetValue(text);
    }
    std::string Message() {
        // If no popup opens in time, the answer is "none", so that the caller's comparison fails
        // with a readable text instead of following a null pointer.
        if (!StepUntil([&] { return PopupSystem::Instance().CurrentOpenPopup(); }, 30)) return "none";
        MessagePopup& popup = *PopupSystem::Instance().CurrentOpenPopup();
        // The text is copied before the popup is confirmed. Confirming it here also clears the way
        // for the next click and the next message.
        const std::string text = popup.Configuration().Text;
        popup.OnOkayClicked();
        world->Run(0.5);
        return text;
    }
};

TEST_F(BugReportTest, ABugIsReportedWithAPictureALogAndAVideo) {
    ASSERT_NO_FATAL_FAILURE(StartWithBoard());
    FavroBugReport::ShowFavroSendPanel();
    world->Run(0.5);
    Click("report");
    EXPECT_EQ(Message(), "Please enter the card title");
    Type("cardTitle", "The referee stands on the bell");
    Photograph("bug-report");

    // An error is shown, and the report stays for another try.
    board->status = 500;
    Click("report");
    EXPECT_EQ(Message(), "Card creation failed with error: The board answered with status 500");
    board->status = 200;
    Click("report");
    EXPECT_EQ(Message(), "Card creation succeed");
    auto received = board->Received();
    // The first request is the one answered with 500, then come the card from the second try, its
    // log and its picture. The click without a title has sent nothing.
    ASSERT_EQ(received.size(), 4U);
    EXPECT_EQ(received[1].path, "/api/v1/cards");
    EXPECT_NE(received[1].body.find("The referee stands on the bell"), std::string::npos);
    EXPECT_EQ(received[2].path, "/api/v1/cards/c1/attachment");
    EXPECT_NE(received[2].body.find("StartGameLoading"), std::string::npos);
    EXPECT_EQ(received[3].query, "filename=Screenshot.png");
    EXPECT_TRUE(received[3].body.starts_with("\x89PNG"));

    // A video replaces the picture, and can also be added to an existing card.
    ScreenRecorder::Instance().StartRecording();
    world->Run(1);
    ScreenRecorder::Instance().StopRecording();
    // The path is not expected right after stopping, so the test steps on until it is there. Only
    // then is the panel opened again.
    ASSERT_TRUE(StepUntil([] { return !ScreenRecorder::RecordingPath().empty(); }));
    FavroBugReport::ShowFavroSendPanel();
    world->Run(0.5);
    Click("attach");
    ASSERT_TRUE(StepUntil([&] { return Reads("MMA-100") && Reads("MMA-9"); }));
    Photograph("bug-cards");
    // The card is called "Bell", so the filter has to ignore case. The card "Referee" must
    // disappear.
    Type("filterCards", "bell");
    world->Run(0.5);
    EXPECT_FALSE(Reads("MMA-100"));
    Click("FavroCardElement");
    Click("attachToCardButton");
    EXPECT_EQ(Message(), "Card attaching logs succeed");
    received = board->Received();
    EXPECT_EQ(received.back().path, "/api/v1/cards/c9/attachment");
    EXPECT_TRUE(received.back().body.starts_with("GIF89a"));
    Files::Write(InBuild("pictures/bug-film.gif"), received.back().body);
}

}
}
