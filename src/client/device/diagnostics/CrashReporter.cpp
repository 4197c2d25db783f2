/*
 * Writes a crash report from inside a signal handler and offers it at the next start. While the
 * program runs, SetFact and AddLogLine fill static buffers under locks that the handler never
 * takes; it finds the current data through atomics. Begin moves the previous report aside, sets
 * the path and installs HandleSignal, which writes the facts, code addresses and log lines and
 * then hands the signal to the former handler. LastReport and MarkSent work only with the files.
 */
#include "client/device/diagnostics/CrashReporter.h"

#include "base/core/Files.h"
#include "base/core/Guarded.h"

#include <algorithm>
#include <array>
#include <atomic>
#include <climits>
#include <csignal>
#include <cstdint>
#include <cstring>
#include <ctime>
#include <fcntl.h>
#include <link.h>
#include <map>
#include <mutex>
#include <sys/uio.h>
#include <ucontext.h>
#include <unistd.h>

namespace tolvex {

namespace {

namespace fs = std::filesystem;

// The name of a report is its state: the handler writes the first, Begin renames it to the second,
// and MarkSent renames that to the third.
constexpr const char* freshName = "crash.txt";
constexpr const char* lastName = "last-crash.txt";
constexpr const char* sentName = "last-crash.sent.txt";

// All data that the signal handler reads. It is prepared in advance, since the rest of the program may be damaged.

constexpr std::array fatal{SIGSEGV, SIGABRT, SIGBUS, SIGFPE, SIGILL};
// Has the order of `fatal`: former[i] handled fatal[i] before.
std::array<struct sigaction, fatal.size()> former;

std::array<char, PATH_MAX> reportPath{};

// Two copies, one of which is always complete.
std::array<std::array<char, 16384>, 2> facts{};
std::array<std::size_t, 2> factsSize{};
// Index of the copy that the handler may read. SetFact writes only to the other one.
std::atomic<std::size_t> wholeFacts = 0;

std::array<char, std::size_t{1} << 16> lastLines{}; // a ring buffer
// Counts all bytes ever added, without wrapping, so it tells both the next position and whether
// the buffer has been filled once.
std::atomic<std::size_t> linesWritten = 0;

// The code of the program and its libraries, to tell return addresses from other numbers.
struct Code {
    // Where the module is loaded. Its executable part, `from` up to but without `to`, can start
    // later.
    std::uintptr_t base = 0;
    std::uintptr_t from = 0;
    std::uintptr_t to = 0;
    std::array<char, 64> name{};
};
std::array<Code, 256> modules{};
std::size_t moduleCount = 0;

// Static, so that it takes no room on the handler's small spare stack.
std::array<std::uintptr_t, 4096> stackCopy{};
std::atomic<bool> isDying = false;

// The handler must not allocate, lock or throw: only these functions write.

void Put(int file, const char* text, std::size_t size) {
    // A single write may take only a part of the text, so the rest is tried again. An error drops
    // it.
    while (size > 0) {
        const ssize_t written = write(file, text, size);
        if (written <= 0) return;
        text += written;
        size -= static_cast<std::size_t>(written);
    }
}
void Put(int file, const char* text) {
    Put(file, text, std::strlen(text));
}
void PutNumber(int file, std::uint64_t number, unsigned base) {
    // Digits are filled in from the end. The largest 64-bit number has 20 decimal digits, so any
    // base from 10 to 16 fits.
    std::array<char, 24> digits{};
    std::size_t at = digits.size();
    do {
        digits[--at] = "0123456789abcdef"[number % base];
        number /= base;
    } while (number > 0);
    Put(file, digits.data() + at, digits.size() - at);
}

// Writes nothing for an address outside of the known code, which is how PutCalls filters the
// stack. The offset is relative to the load address, so it stays the same between runs: 0x7123 in
// a module loaded at 0x7000 becomes +0x123.
void PutPlace(int file, std::uintptr_t address) {
    for (std::size_t i = 0; i < moduleCount; ++i) {
        const Code& code = modules[i];
        if (address < code.from || address >= code.to) continue;
        Put(file, "  ");
        Put(file, code.name.data());
        Put(file, "+0x");
        PutNumber(file, address - code.base, 16);
        return Put(file, "\n");
    }
}

// All values on the stack that point into code, the latest call first. The system copies the stack, since it may be
// damaged.
void PutCalls(int file, const ucontext_t& state) {
#if defined(__x86_64__)
    const auto at = static_cast<std::uintptr_t>(state.uc_mcontext.gregs[REG_RIP]);
    const auto top = static_cast<std::uintptr_t>(state.uc_mcontext.gregs[REG_RSP]);
#elif defined(__aarch64__)
    const auto at = static_cast<std::uintptr_t>(state.uc_mcontext.pc);
    const auto top = static_cast<std::uintptr_t>(state.uc_mcontext.sp);
#endif
    Put(file, "\nCalls, perhaps with older ones between them:\n");
    PutPlace(file, at);
    constexpr std::size_t page = 4096;
    // Each round reuses the start of stackCopy, so its size only limits how far up the stack the
    // search goes.
    for (std::size_t copied = 0; copied < sizeof(stackCopy); copied += page) {
        const iovec here{stackCopy.data(), page};
        const iovec there{reinterpret_cast<void*>(top + copied), page};
        // For unreadable memory this call returns an error, where a direct read would raise
        // another signal within the handler. The first incomplete page ends the list.
        if (process_vm_readv(getpid(), &here, 1, &there, 1, 0) != static_cast<ssize_t>(page)) return;
        for (std::size_t i = 0; i < page / sizeof(std::uintptr_t); ++i)
            PutPlace(file, stackCopy[i]);
    }
}

void PutLastLines(int file) {
    Put(file, "\nLast log lines:\n");
    const std::size_t end = linesWritten;
    const std::size_t size = lastLines.size();
    if (end > size) Put(file, lastLines.data() + end % size, size - end % size);
    Put(file, lastLines.data(), end > size ? end % size : end);
}

void HandleSignal(int signal, siginfo_t* info, void* state) {
    // Only the first crash writes a report. A later signal, even one raised by the code below,
    // goes straight to the former handler.
    if (!isDying.exchange(true)) {
        const int file = open(reportPath.data(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
        if (file >= 0) {
            Put(file, "Signal:      ");
            PutNumber(file, static_cast<std::uint64_t>(signal), 10);
            Put(file, "\nAddress:     0x");
            PutNumber(file, reinterpret_cast<std::uintptr_t>(info->si_addr), 16);
            Put(file, "\nTime:        ");
            PutNumber(file, static_cast<std::uint64_t>(time(nullptr)), 10);
            Put(file, "\n");
            const std::size_t whole = wholeFacts;
            Put(file, facts[whole].data(), factsSize[whole]);
            PutCalls(file, *static_cast<const ucontext_t*>(state));
            PutLastLines(file);
            close(file);
        }
    }
    // The process still dies of this signal, with the previous handler.
    for (std::size_t i = 0; i < fatal.size(); ++i)
        if (fatal[i] == signal) sigaction(signal, &former[i], nullptr);
    // The signal is blocked while its handler runs, so this one arrives after the return and meets
    // the restored handler.
    raise(signal);
}

int NoteModule(dl_phdr_info* module, std::size_t, void*) {
    for (int i = 0; i < module->dlpi_phnum && moduleCount < modules.size(); ++i) {
        const ElfW(Phdr)& part = module->dlpi_phdr[i];
        // Only executable segments can contain return addresses.
        if (part.p_type != PT_LOAD || !(part.p_flags & PF_X)) continue;
        Code& code = modules[moduleCount++];
        code.base = module->dlpi_addr;
        code.from = module->dlpi_addr + part.p_vaddr;
        code.to = code.from + part.p_memsz;
        // The main program is listed with an empty name.
        const std::string name = *module->dlpi_name ? fs::path(module->dlpi_name).filename().string() : "hollowgrip";
        // At most 63 characters are copied, so the zero at the end remains.
        std::copy_n(name.data(), std::min(name.size(), code.name.size() - 1), code.name.data());
    }
    // Any other value would end the iteration over the modules.
    return 0;
}

// A spare stack for the handler, in case the stack has overflowed.
void GiveSpareStack() {
    // Static, because the system keeps using it after this function returns. It serves only the
    // thread that calls this.
    static std::array<char, std::size_t{1} << 16> spare;
    stack_t known{};
    if (sigaltstack(nullptr, &known) != 0 || !(known.ss_flags & SS_DISABLE)) return; // there is one already
    const stack_t stack{.ss_sp = spare.data(), .ss_flags = 0, .ss_size = spare.size()};
    sigaltstack(&stack, nullptr);
}

std::mutex factsLock;
std::mutex linesLock;

}

void CrashReporter::Begin(const fs::path& folder) {
    std::error_code ignored;
    // Comes before the handler is installed, since the handler truncates the file with this name.
    if (fs::exists(folder / freshName, ignored)) {
        fs::rename(folder / freshName, folder / lastName, ignored);
        fs::remove(folder / sentName, ignored);
    }
    // Without a folder there are no reports. The player is told about disk errors once there is a window.
    if (!Guarded("making the folder for crash reports", [&] { Files::MakePrivateFolder(folder); })) return;
    const std::string path = (folder / freshName).string();
    // The path needs room for its final zero. A longer one would be cut off and name another file,
    // so there are no reports then.
    if (path.size() >= reportPath.size()) return;
    std::ranges::copy(path, reportPath.data());
    reportPath[path.size()] = 0;
    // Runs once, even if Begin is called again with another folder. A second installation would
    // save HandleSignal itself as the former handler, and the signal would never get past it.
    static const bool isInstalled = [] {
        dl_iterate_phdr(&NoteModule, nullptr);
        GiveSpareStack();
        struct sigaction action{};
        action.sa_sigaction = &HandleSignal;
        action.sa_flags = SA_SIGINFO | SA_ONSTACK;
        for (std::size_t i = 0; i < fatal.size(); ++i)
            sigaction(fatal[i], &action, &former[i]);
        return true;
    }();
    static_cast<void>(isInstalled);
}

void CrashReporter::SetFact(const std::string& name, const std::string& value) {
    static std::map<std::string, std::string> known;
    const std::scoped_lock guard(factsLock);
    known[name] = value;
    // Builds the whole text anew in the copy that isn't in use.
    const std::size_t other = 1 - wholeFacts;
    factsSize[other] = 0;
    for (const auto& [key, text] : known) {
        const std::string line = key + ": " + text + "\n";
        // Facts are in the order of their names; the first that doesn't fit ends the text, so no
        // line is cut.
        if (factsSize[other] + line.size() > facts[other].size()) break;
        std::ranges::copy(line, facts[other].data() + factsSize[other]);
        factsSize[other] += line.size();
    }
    // Comes last, so a crash during the loop still finds the previous text complete.
    wholeFacts = other;
}

void CrashReporter::AddLogLine(std::string_view line) {
    const std::scoped_lock guard(linesLock);
    std::size_t at = linesWritten;
    // The limit keeps one huge line from pushing out all the others.
    for (const char letter : line.substr(0, 2000))
        lastLines[at++ % lastLines.size()] = letter;
    lastLines[at++ % lastLines.size()] = '\n';
    linesWritten = at;
}

std::optional<CrashReporter::Report> CrashReporter::LastReport(const fs::path& folder) {
    // An unsent report comes first. Comparing the name's pointer is enough, since it is a copy of
    // one of these two constants.
    for (const char* name : {lastName, sentName})
        if (auto text = Files::Read(folder / name))
            return Report{.file = folder / name, .text = *std::move(text), .isSent = name == sentName};
    return std::nullopt;
}

void CrashReporter::MarkSent(const Report& report) {
    std::error_code ignored;
    fs::rename(report.file, report.file.parent_path() / sentName, ignored);
}

}
