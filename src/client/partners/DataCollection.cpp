/*
 * Keeps the player's consent in the preferences and shares a lock and a flag with threads that
 * write reports. A withdrawal takes the lock, sets the flag, then removes the stored consent and
 * the waiting reports.
 */
#include "client/partners/DataCollection.h"

#include "base/core/Files.h"
#include "base/core/Process.h"
#include "base/engine/Application.h"
#include "base/engine/Preferences.h"

namespace tolvex {

namespace {

const std::string acceptedKey = "UserAgreement";

struct Given {
    std::shared_ptr<DataCollection::Consent> consent = std::make_shared<DataCollection::Consent>();
};

}

bool DataCollection::IsAllowed() {
    return Preferences::Get().GetInt(acceptedKey) == 1;
}

void DataCollection::SetAllowed(bool value) {
    const auto consent = Current();
    const std::scoped_lock guard(consent->lock);
    // Set under the lock, so a writer that gets the lock afterwards can see the withdrawal and
    // leave the deleted folder alone.
    consent->isTakenBack = !value;
    if (value) return Preferences::Get().SetInt(acceptedKey, 1);
    Preferences::Get().Delete(acceptedKey);
    DirectoryExtension::DeleteDirectory(Folder());
}

std::shared_ptr<DataCollection::Consent> DataCollection::Current() {
    return Process::Get<Given>().consent;
}

std::filesystem::path DataCollection::Folder() {
    return Application::Get().dataFolder / "reports";
}

}
