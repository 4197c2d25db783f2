/*
 * Takes a log and a screenshot when the report panel opens, then sends them to a task board, with
 * a new card or onto an existing one. The board's client and the capture live in one process-wide
 * Reporter, which ShowFavroSendPanel fills and AttachLogsToCard reads later. The other board
 * functions need IsActive() to be true, since they use the client without checking it. CreateCard
 * continues into AttachLogsToCard once the card exists, and SendAll uploads the files one after
 * another. The panel holds `reporting` while a request runs, and HandleDone releases it with the
 * result.
 */
#include "client/devtools/bugreports/views/FavroBugReport.h"

#include "base/core/Files.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/core/Text.h"
#include "base/engine/Application.h"
#include "base/engine/Screenshot.h"
#include "base/engine/backend/PictureFiles.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/TextInput.h"
#include "client/device/diagnostics/ReportBuilder.h"
#include "client/devtools/bugreports/ScreenRecorder.h"
#include "client/devtools/bugreports/Screens.h"
#include "client/foundation/ApplicationInfo.h"
#include "client/foundation/Constant.h"
#include "client/foundation/GameSessionLogsController.h"
#include "client/screens/PopupSystem.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(FavroCardElement, ui::ListRow) {
    FIELDS(cardIDLabel, cardNameLabel);
}
DESCRIBE(FavroBugReportPanel, PopupPanel) {
    FIELDS(cardTitle, cardDescription, filterCards, writing, cardsPanel, cardsGrid, attachToCardButton);
    HANDLERS(OnReport, OnAttachLogs, OnAttachLogToCard, OnCloseAttachToLogsPanel, OnFilterUpdatedValue, OnClearFilter);
}

namespace {

struct Reporter : Trackable {
    std::optional<FavroAPI> board;
    FavroBugReport::Capture captured;
    bool hasLooked = false;

    // Looks for the settings at most once. std::exchange sets hasLooked before the read, so a
    // failed read is remembered too, and later calls return null without trying again.
    FavroAPI* Get() {
        if (!std::exchange(hasLooked, true))
            if (auto settings = TaskBoardSettings::Read()) board.emplace(std::move(*settings));
        return board ? &*board : nullptr;
    }
};

Reporter& Current() {
    return Process::Get<Reporter>();
}

// Builds an array with one entry per field: the build number as text, such as "#412" for build
// 412, then a tag for the version and one for the platform.
Json CustomFields(const TaskBoardSettings& settings) {
    Json fields(Json::Array{});
    Json build;
    build.Set("customFieldId", settings.buildFieldID);
    build.Set("value", "#" + std::to_string(ApplicationInfo::BuildNumber()));
    fields.Append(std::move(build));
    const auto addTag = [&](const std::string& field, const std::string& name) {
        const std::string* const tag = settings.tags.Find(name);
        // A version or platform that the settings have no tag for adds no entry, so the card can
        // still be created without it.
        if (!tag) return;
        Json ids;
        ids.Set("addTagIds", Json::Array{*tag});
        Json entry;
        entry.Set("customFieldId", field);
        entry.Set("tags", std::move(ids));
        fields.Append(std::move(entry));
    };
    addTag(settings.foundInVersionID, ApplicationInfo::Version());
    addTag(settings.platformsID, Enumeration::Name(Constant::Platform().currentPlatform));
    return fields;
}

struct Attachment {
    std::string name;
    std::string content;
};

// Sends the first attachment and calls itself with the rest when the answer arrives, so the
// uploads run one at a time in the order of the list. With two files, the third call finds the
// list empty and reports success with an empty text. The first failure ends the chain: files sent
// before it are not withdrawn, and later ones are not tried.
void SendAll(const std::string& cardID, std::vector<Attachment> left, const FavroBugReport::Done& done) {
    if (left.empty()) return done("");
    Attachment next = std::move(left.front());
    left.erase(left.begin());
    // Keeps its own copies of the remaining files and of `done`, because the answer may come after
    // this call has returned. The name is copied for the error message.
    const auto sent = [cardID, left, name = next.name, done](const BoardAnswer& answer) {
        if (!answer) return done(name + " could not be attached: " + answer.errorMessage);
        SendAll(cardID, left, done);
    };
    Current().Get()->SendAttachment(cardID, next.name, std::move(next.content), {&Current(), sent});
}

}

bool FavroBugReport::IsActive() {
    return Current().Get() != nullptr;
}

const TaskBoardSettings& FavroBugReport::Board() {
    return Current().Get()->Settings();
}

void FavroBugReport::ShowFavroSendPanel() {
    const auto* const panel = PopupSystem::Instance().GetPopup<FavroBugReportPanel>();
    // While the panel is open, a second call must not replace the capture that belongs to the
    // report being written.
    if (!IsActive() || (panel && panel->IsActive())) return;
    Capture& captured = Current().captured;
    // Both captures are made before the popup is shown, so the picture has the game in it and not
    // this panel.
    captured.logs = ReportBuilder::GetFullLogsContent(LogCategory::Debug);
    // Without a function to take screenshots the picture is empty, which AttachLogsToCard treats
    // as having none.
    captured.picture = Screenshot::Get().take ? WritePng(Screenshot::Get().take()) : "";
    PopupSystem::Instance().Show(Popups::FavroBugReportPanel);
}

void FavroBugReport::CreateCard(const std::string& name, const std::string& description, const Done& done) {
    const auto created = [done](const BoardAnswer& answer) {
        const std::string card = answer.record["cardId"].AsText();
        // An answer without a card ID counts as a failure too, since there would be nothing to
        // attach the files to.
        if (!answer || card.empty()) return done("Card creation failed with error: " + answer.errorMessage);
        // The card exists already: sending it again would create a second one.
        AttachLogsToCard(card, {&Current(), [done](const std::string& error) {
                                    // SendAll's message begins with the file's name, so the tester
                                    // reads, for example, "The card was created, but Video.gif
                                    // could not be attached: ...".
                                    done(error.empty() ? "" : "The card was created, but " + error);
                                }});
    };
    Current().Get()->CreateCard(name, description, CustomFields(Board()), {&Current(), created});
}

void FavroBugReport::AttachLogsToCard(const std::string& cardID, const Done& done) {
    const Capture& captured = Current().captured;
    std::vector<Attachment> attachments{{"DeviceLog.txt", captured.logs},
                                        {"PreviousSessionLog.txt", GameSessionLogsController::GetPreviousSessionLog()}};
    // The first session has no previous log.
    std::erase_if(attachments, [](const Attachment& one) { return one.content.empty(); });
    // The recording is looked up when sending, not when the panel opens, so one that was finished
    // in between is still used. If there is none or reading it gives nothing, the captured
    // screenshot goes instead.
    const auto film = ScreenRecorder::RecordingPath();
    if (const auto bytes = film.empty() ? std::nullopt : Files::Read(film))
        attachments.push_back({"Video.gif", *bytes});
    else if (!captured.picture.empty())
        attachments.push_back({"Screenshot.png", captured.picture});
    // If there was neither a log nor a picture, the list is empty and SendAll reports success at
    // once.
    SendAll(cardID, std::move(attachments), done);
}

// Asks for the bugs board first and for the backlog only in the answer to that. If either request
// fails the result is nullopt, never half of the cards.
void FavroBugReport::GetAllCards(const Delegate<std::optional<std::vector<TaskCard>>>& done) {
    using Cards = std::optional<std::vector<TaskCard>>;
    // The reference can be kept for the second request, because Reporter::Get() fills the client
    // once and doesn't replace it afterwards.
    FavroAPI& board = *Current().Get();
    const auto first = [&board, done](const Cards& onBoard) {
        if (!onBoard) return done(std::nullopt);
        const auto second = [onBoard, done](Cards inBacklog) {
            if (!inBacklog) return done(std::nullopt);
            inBacklog->insert(inBacklog->begin(), onBoard->begin(), onBoard->end());
            // Sorts by falling ID, so that 7, 12 and 9 become 12, 9, 7. This takes a higher ID as
            // a newer card.
            std::ranges::sort(*inBacklog, std::greater(), &TaskCard::Id);
            done(std::move(inBacklog));
        };
        board.GetAllCards(Board().bugsBacklogWidgetID, {&Current(), second});
    };
    board.GetAllCards(Board().bugsBoardWidgetID, {&Current(), first});
}

void FavroCardElement::Fill(const TaskCard& card) {
    cardIDLabel->SetText(FavroBugReport::Board().cardPrefix + std::to_string(card.Id));
    // A card's name is free text. Escaped, it is shown as written instead of being read as markup.
    cardNameLabel->SetText(ui::Markup::Escape(card.name));
}

void FavroBugReportPanel::Refresh() {
    for (const auto& input : {cardTitle, cardDescription, filterCards})
        input->SetValueSilently("");
    // Forgetting the cards makes the next OnAttachLogs load them again, so cards created since
    // then are listed too.
    favroCards.reset();
    OnCloseAttachToLogsPanel();
}

void FavroBugReportPanel::Created() {
    cardsGrid->OnPressed += {this, [this](ui::ListRow& row) {
                                 // Marks the row and stores its ID for OnAttachLogToCard in one
                                 // step. The button, which OnAttachLogs hides, comes back only
                                 // with such a choice.
                                 cardsGrid->Choose(currentlySelectedCard = row.Id());
                                 attachToCardButton->SetActive(true);
                             }};
}

void FavroBugReportPanel::OnReport() {
    if (reporting) return;
    if (Text::IsBlank(cardTitle->Value()))
        return PopupSystem::Instance().ShowMessagePopup("Please enter the card title");
    // The held pointer does two jobs: it keeps the loading cover, and while it is set neither
    // OnReport nor OnAttachLogToCard starts another request.
    reporting = PopupSystem::Instance().CoverWithLoading("Sending...");
    FavroBugReport::CreateCard(
        cardTitle->Value(), cardDescription->Value(),
        {this, [this](const std::string& error) { HandleDone("Card creation succeed", error); }});
}

void FavroBugReportPanel::OnAttachLogs() {
    writing->SetActive(false);
    cardsPanel->SetActive(true);
    attachToCardButton->SetActive(false);
    // Drops an earlier choice together with its button; 0 is also the value before a row is
    // pressed.
    cardsGrid->Choose(currentlySelectedCard = 0);
    // Cards that are already loaded are only filtered again. After a failed load favroCards is
    // still nullopt, so opening the list once more repeats the request.
    if (favroCards) return ApplyFilterToCards();
    FavroBugReport::GetAllCards({this, [this](std::optional<std::vector<TaskCard>> found) {
                                     favroCards = std::move(found);
                                     ApplyFilterToCards();
                                 }});
}

// Compares in lower case against the prefixed ID and the name. The line break between them stops a
// match from running across both: card 12 named "3 bells" isn't found by "123". An empty filter
// matches every card, and before loading the list is shown empty.
void FavroBugReportPanel::ApplyFilterToCards() {
    std::vector<TaskCard> wanted;
    const std::string filter = Text::ToLower(Text::Trim(filterCards->Value()));
    for (const TaskCard& card : favroCards.value_or(std::vector<TaskCard>()))
        if (Text::ToLower(FavroBugReport::Board().cardPrefix + std::to_string(card.Id) + "\n" + card.name)
                .find(filter) != std::string::npos)
            wanted.push_back(card);
    cardsGrid->Show(std::move(wanted));
}

void FavroBugReportPanel::OnAttachLogToCard() {
    if (reporting || !favroCards) return;
    // Searches all loaded cards, not the filtered ones, so a chosen card stays valid when the
    // filter hides it afterwards.
    const auto card = std::ranges::find(*favroCards, currentlySelectedCard, &TaskCard::Id);
    if (card == favroCards->end()) return;
    reporting = PopupSystem::Instance().CoverWithLoading("Sending...");
    FavroBugReport::AttachLogsToCard(
        card->cardId, {this, [this](const std::string& error) { HandleDone("Card attaching logs succeed", error); }});
}

void FavroBugReportPanel::OnCloseAttachToLogsPanel() {
    writing->SetActive(true);
    cardsPanel->SetActive(false);
}

void FavroBugReportPanel::OnFilterUpdatedValue() {
    ApplyFilterToCards();
}

void FavroBugReportPanel::OnClearFilter() {
    filterCards->SetValue(""); // also shows all cards
}

// After a failure, the text stays for another try.
void FavroBugReportPanel::HandleDone(const std::string& success, const std::string& error) {
    // Released first, so that the cover is gone before the message appears and the tester can send
    // again.
    reporting.reset();
    if (error.empty()) Hide();
    PopupSystem::Instance().ShowMessagePopup(error.empty() ? success : error);
}

}
