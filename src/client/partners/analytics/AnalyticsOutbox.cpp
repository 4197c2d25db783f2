#include "client/partners/analytics/AnalyticsOutbox.h"

#include "base/core/DateTime.h"
#include "base/core/Files.h"
#include "base/core/Process.h"
#include "base/core/SecureRandom.h"
#include "base/core/ThreadPool.h"
#include "base/core/ValueText.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"
#include "client/partners/DataCollection.h"
#include "client/partners/PartnerLink.h"

#include <algorithm>
#include <fstream>
#include <mutex>
#include <set>
#include <vector>

namespace tolvex {

namespace {

namespace fs = std::filesystem;

constexpr std::uintmax_t largestDay = std::uintmax_t{4} << 20; // in bytes; further events of the day are dropped
constexpr std::size_t largestBatch = std::size_t{64} << 10;
constexpr std::size_t mostDays = 7;       // older ones are deleted, whether they were sent or not
constexpr std::size_t mostWaiting = 2000; // lines that can wait for a slow disk
constexpr std::size_t mostEarly = 200;
constexpr float firstPause = 4;     // seconds until the first batch
constexpr float usualPause = 20;    // between two batches
constexpr float longestPause = 600; // when sending fails

// The day of a time: "2026-12-24".
std::string DayIn(const std::string& time) {
    return time.substr(0, 10);
}

// One thread, so that all lines are written in order.
struct Writer {
    ThreadPool thread{1};
};

}

// Only one thread at a time uses its files: the writer's, and at the end the main thread.
struct AnalyticsOutbox::Disk {
    const fs::path folder = DataCollection::Folder();
    const std::string partner;
    const std::shared_ptr<DataCollection::Consent> consent = DataCollection::Current();

    struct Line {
        std::string day;
        std::string text;
    };
    std::mutex lock;
    std::vector<Line> waiting;

    explicit Disk(std::string partner) : partner(std::move(partner)) {}

    fs::path DayOf(const std::string& day) const { return folder / (partner + "-" + day + ".jsonl"); }
    fs::path SentFile() const { return folder / (partner + ".sent"); }

    std::set<std::string> Days() const {
        std::set<std::string> days;
        std::error_code ignored;
        for (const auto& entry : fs::directory_iterator(folder, ignored)) {
            const std::string name = entry.path().stem().string();
            if (entry.path().extension() == ".jsonl" && name.starts_with(partner + "-"))
                days.insert(name.substr(partner.size() + 1));
        }
        return days;
    }

    // True when the caller must start a write.
    bool Add(Line line) {
        const std::scoped_lock guard(lock);
        if (waiting.size() < mostWaiting && line.text.size() < largestBatch / 2) waiting.push_back(std::move(line));
        return waiting.size() == 1;
    }
    void WriteAll() {
        std::vector<Line> lines;
        {
            const std::scoped_lock guard(lock);
            lines.swap(waiting);
        }
        const std::scoped_lock guard(consent->lock);
        if (consent->isTakenBack) return;
        for (const Line& line : lines)
            Append(line.day, line.text);
    }
    void Append(const std::string& day, const std::string& line) const {
        const fs::path file = DayOf(day);
        std::error_code isMissing;
        const std::uintmax_t size = fs::file_size(file, isMissing);
        if (isMissing) {
            Files::MakePrivateFolder(folder);
            const std::set<std::string> days = Days();
            if (days.size() >= mostDays) fs::remove(DayOf(*days.begin()), isMissing);
        } else if (size > largestDay) {
            return;
        }
        std::ofstream(file, std::ios::app | std::ios::binary) << line << '\n';
    }
};

// Complete lines of one day that were not sent yet.
struct AnalyticsOutbox::Batch {
    std::string day;
    std::size_t from = 0;
    std::string lines;

    static Batch Next(const Disk& disk) {
        const std::string today = DayIn(DateTime::UtcNow().ToText());
        const std::string sent = Files::Read(disk.SentFile()).value_or("");
        Batch batch = After(sent, disk);
        if (!batch.lines.empty() || DayIn(sent) <= today) return batch;
        // The device's clock was wrong and ahead for a while. Deletes the days in the future and sends the others
        // again; partners recognize duplicates by their ids.
        std::error_code ignored;
        for (const std::string& day : disk.Days())
            if (day > today) fs::remove(disk.DayOf(day), ignored);
        return After("", disk);
    }
    // The day and the number of its bytes that were sent: "2026-12-24 1834".
    static Batch After(const std::string& sent, const Disk& disk) {
        Batch batch;
        const auto blank = sent.find(' ');
        const std::string lastDay = DayIn(sent);
        for (const std::string& day : disk.Days()) {
            if (day < lastDay) continue;
            batch.day = day;
            batch.from = day == lastDay ? ReadText<std::size_t>(sent.substr(blank + 1)).value_or(0) : 0;
            std::ifstream file(disk.DayOf(day), std::ios::binary);
            file.seekg(static_cast<std::streamoff>(batch.from));
            batch.lines.resize(largestBatch);
            file.read(batch.lines.data(), largestBatch);
            batch.lines.resize(static_cast<std::size_t>(std::max<std::streamsize>(file.gcount(), 0)));
            batch.lines.resize(batch.lines.rfind('\n') + 1); // empty without a line break
            if (!batch.lines.empty()) break;
        }
        return batch;
    }
    void MarkSent(const Disk& disk) const {
        Files::Write(disk.SentFile(), day + " " + std::to_string(from + lines.size()), Files::Readers::OnlyTheUser);
    }
};

AnalyticsOutbox::AnalyticsOutbox(std::string name)
    : partner(std::move(name)), disk(std::make_shared<Disk>(partner)), session(SecureRandom::Hex(4)) {}

// Writes the lines that the thread has not written yet.
AnalyticsOutbox::~AnalyticsOutbox() {
    disk->WriteAll();
}

void AnalyticsOutbox::Begin(std::string given) {
    key = std::move(given);
    isOpen = true;
    pause = firstPause;
    for (const Json& line : std::exchange(early, {}))
        Keep(line);
    SendLater();
}

void AnalyticsOutbox::End() {
    isOpen = false;
    early.clear();
}

void AnalyticsOutbox::Write(const std::string& call, Json::Object details) {
    if (!DataCollection::IsAllowed()) return;
    const std::string now = DateTime::UtcNow().ToText();
    Json line(Json::Object{{"id", session + "-" + std::to_string(++count)}, {"time", now}, {"call", call}});
    for (auto& [name, value] : details)
        line.Push(name, std::move(value));
    if (isOpen)
        Keep(line);
    else if (early.size() < mostEarly)
        early.push_back(std::move(line));
}

void AnalyticsOutbox::Keep(const Json& line) {
    if (disk->Add({DayIn(line["time"].AsText()), line.Dump()}))
        Process::Get<Writer>().thread.Run([disk = disk](const std::stop_token&) { disk->WriteAll(); });
}

void AnalyticsOutbox::SendLater() {
    if (std::exchange(isSending, true)) return;
    Service::Get<IFrameHookService>().DelayInvoke(pause, {this, &AnalyticsOutbox::Send});
}

void AnalyticsOutbox::Send() {
    isSending = false;
    if (!isOpen || !DataCollection::IsAllowed()) return;
    isSending = true;
    Process::Get<Writer>().thread.Run<std::shared_ptr<Batch>>(
        [disk = disk](const std::stop_token&) { return std::make_shared<Batch>(Batch::Next(*disk)); },
        {this, &AnalyticsOutbox::TakeBatch}, {this, [this](std::exception_ptr) { HandleAnswer(nullptr, false); }});
}

void AnalyticsOutbox::TakeBatch(const std::shared_ptr<Batch>& batch) {
    if (batch->lines.empty()) return HandleAnswer(nullptr, true);
    PartnerLink::Ask("Analytics/" + partner, Json(Json::Object{{"Key", key}, {"Lines", batch->lines}}),
                     {this, [this, batch](const Json* answer) { HandleAnswer(batch, answer != nullptr); }});
}

// Each failure doubles the pause.
void AnalyticsOutbox::HandleAnswer(const std::shared_ptr<Batch>& batch, bool succeeded) {
    isSending = false;
    pause = succeeded ? usualPause : std::min(2 * pause, longestPause);
    if (succeeded && batch)
        Process::Get<Writer>().thread.Run([disk = disk, batch](const std::stop_token&) { batch->MarkSent(*disk); });
    SendLater();
}

}
