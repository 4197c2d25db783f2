/*
 * Writes a desktop entry that makes the running program the handler for hollowgrip links, and
 * renews the desktop's index if the entry has changed.
 */
#include "client/startup/DesktopEntry.h"

#include "base/core/Files.h"
#include "base/core/Guarded.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

namespace tolvex {

namespace {

// Escapes characters with a special meaning in the command.
std::string Quoted(const std::string& program) {
    // The entry is unescaped twice, as a string and as a quoted argument. A quote therefore gets
    // two backslashes in front, a backslash becomes four, and % is doubled because it starts a
    // field code.
    std::string quoted = "\"";
    for (const char sign : program) {
        if (sign == '%') quoted += '%';
        if (std::string_view("\"`$").find(sign) != std::string_view::npos) quoted += "\\\\";
        if (sign == '\\') quoted += "\\\\\\";
        quoted += sign;
    }
    return quoted + "\"";
}

// Updates the desktop's index of the applications for each link type.
void RenewList(std::string applications) {
    std::string program = "update-desktop-database";
    char* const words[] = {program.data(), applications.data(), nullptr};
    pid_t renewing = 0;
    // Waiting keeps the finished process from remaining as a zombie. If the tool can't be started,
    // the index is left as it is.
    if (posix_spawnp(&renewing, words[0], nullptr, nullptr, words, environ) == 0) waitpid(renewing, nullptr, 0);
}

}

void DesktopEntry::Write(const std::filesystem::path& applications) {
    const std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe");
    // For /opt/game/bin/play this gives /opt/game/share/files/15009.png.
    const std::filesystem::path gloves = program.parent_path().parent_path() / "share/files/15009.png";
    std::string entry = "[Desktop Entry]\n"
                        "Type=Application\n"
                        "Name=Hollowgrip\n"
                        "Categories=Game;SportsGame;\n"
                        "MimeType=x-scheme-handler/hollowgrip;\n";
    entry += "Icon=" + gloves.string() + "\n";
    entry += "TryExec=" + program.string() + "\n"; // desktops hide the entry when the program is deleted
    entry += "Exec=" + Quoted(program) + " %u\n";
    const std::filesystem::path file = applications / "hollowgrip.desktop";
    if (Files::Read(file) == entry) return;
    if (Guarded("adding the game to the desktop", [&] { Files::Write(file, entry); })) RenewList(applications);
}

}
