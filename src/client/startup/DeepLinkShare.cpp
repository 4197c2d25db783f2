/*
 * Builds a link from a destination and one ID, copies it to the clipboard and tells the player.
 * The functions for sharing differ only in type and key, and each key must match the one that the
 * destination's function in DeepLinkDestinations.cpp reads.
 */
#include "client/startup/DeepLinkShare.h"

#include "base/core/Text.h"
#include "base/engine/Application.h"
#include "client/screens/PopupSystem.h"
#include "texts/Startup.h"

namespace tolvex {

std::string DeepLinkShare::Url(DeepLinkType destination, const std::string& key, std::int64_t id) {
    std::string name = Text::ToLowerAscii(Enumeration::Name(destination));
    if (name.ends_with('_')) name.pop_back(); // for names that are C++ keywords
    return std::string(DeepLinkData::GameScheme) + name + "?" + key + "=" + std::to_string(id);
}

void DeepLinkShare::Share(const std::string& url) {
    Application::Get().SetClipboard(url);
    PopupSystem::Instance().ShowMessagePopup(ScriptLocalization::DeepLink::LinkCopied);
}

void DeepLinkShare::ShareFightHistory(std::int64_t fightId) {
    Share(Url(DeepLinkType::fighthistory, "fightId", fightId));
}

void DeepLinkShare::ShareTeamInvite(std::int64_t teamId) {
    Share(Url(DeepLinkType::teaminvite, "teamId", teamId));
}

void DeepLinkShare::SharePrivateTournament(std::int64_t tournamentId) {
    Share(Url(DeepLinkType::privatetournament, "tournamentId", tournamentId));
}

void DeepLinkShare::ShareFighter(std::int64_t fighterId) {
    Share(Url(DeepLinkType::fighter, "fighterId", fighterId));
}

void DeepLinkShare::ShareGym(std::int64_t userId) {
    Share(Url(DeepLinkType::gym, "userId", userId));
}

void DeepLinkShare::ShareFriend(std::int64_t userId) {
    Share(Url(DeepLinkType::friend_, "userId", userId));
}

}
