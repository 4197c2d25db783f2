#include "client/startup/VisitFolder.h"

#include "base/core/Files.h"
#include "base/core/Hashing.h"
#include "base/engine/Application.h"
#include "client/startup/LocalUserData.h"

#include <unistd.h>

namespace tolvex {

void VisitFolder::Enter(const std::string& address, const std::string& certificate) {
    namespace fs = std::filesystem;
    fs::path& folder = Application::Get().dataFolder;
    const fs::path home = folder;
    // A server keeps its certificate when its address changes.
    const std::string& server = certificate.empty() ? address : certificate;
    const fs::path visit = home / "visits" / Hashing::ToHex(Hashing::CalculateDigest(HashingAlgorithm::SHA256, server));
    // Creates the login of new players at home, so that a visit with another copy of the certificate finds it too.
    if (!fs::exists(visit) && !fs::exists(home / "preferences.db")) LocalUserData::deviceID();
    folder = visit;
    if (fs::exists(folder)) return;

    // Begins with the player's settings and with their login, because older versions used one login on all servers.
    const fs::path unfinished = home / "visits" / "new";
    fs::remove_all(unfinished);
    Files::MakePrivateFolder(unfinished);
    for (const char* part : {"credentials", "credentials.copy", "preferences.db", "preferences.db-wal"})
        if (fs::exists(home / part)) fs::copy(home / part, unfinished / part, fs::copy_options::recursive);
    sync(); // or else a power cut could leave a folder with empty files
    fs::rename(unfinished, folder);
}

}
