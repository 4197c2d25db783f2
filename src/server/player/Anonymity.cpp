/*
 * Overwrites the names that a player chose with generated ones. Begin goes through the fighters
 * first and the manager's profile second, and for both it carries the new name into letters as
 * well. Those searches go by the old name, so each old name has to be used before it is
 * overwritten.
 */
#include "server/player/Anonymity.h"

#include "server/foundation/DiceOf.h"
#include "server/foundation/Transaction.h"
#include "server/tables/Fighter.h"
#include "server/tables/Letter.h"
#include "server/tables/Manager.h"
#include "server/tables/Tournament.h"
#include "shared/data/Storage.h"
#include "shared/rules/NameGuru.h"
#include "shared/tables/NameGeneratorGSI.h"

#include <algorithm>

namespace tolvex::server {

namespace {

// Letters to other players about private tournaments contain the names of their creators and winners.
void ReplaceInLetters(Transaction& tx, const std::string& before, const std::string& now) {
    // In SQLite, instr finds an empty string in any text, so an empty name would select every
    // letter about private tournaments and put the new name into their empty arguments.
    if (before.empty()) return;
    for (const Letter* seen : tx.ReadAll<Letter>("WHERE instr(Rest, 'privateTournament.') AND instr(Rest, ?)", before))
        std::ranges::replace(tx.Change<Letter>(seen->Id)->ContentArguments, before, now);
}

}

void Anonymity::Rename(Fighter& fighter) {
    if (!fighter.Info) return;
    // The dice depend on the fighter's id alone. Both names draw from them in turn, so swapping
    // the two calls would give the fighter other names.
    RandomGenerator random = DiceOf({fighter.Id});
    Record<FighterInfoDTO> info(std::make_shared<FighterInfoDTO>(*fighter.Info));
    const auto& names = *Storage::GetGrid<NameGeneratorGSI>();
    info->FirstName = names.GeneratePartialName(info->NatonalityId, info->Gender, 1, random);
    info->LastName = names.GeneratePartialName(info->NatonalityId, info->Gender, 3, random);
    fighter.Info = std::move(info);
}

void Anonymity::Begin(Player& player) {
    Transaction& tx = player.Tx;
    for (const Fighter* seen : tx.ReadAll<Fighter>("WHERE UserId = ?", player.Id())) {
        const std::string before = seen->FullName();
        Fighter& fighter = *tx.Change<Fighter>(seen->Id);
        Rename(fighter);
        ReplaceInLetters(tx, before, fighter.FullName());
    }

    Manager& manager = player.Profile();
    const auto invented = NameGuru::SuggestNames();
    // Server-made managers may have mentioned this player in the chat.
    if (!manager.ManagerName.empty())
        tx.GetDatabase().Run("DELETE FROM messages WHERE instr(Rest, ?) AND UserId IN"
                             " (SELECT Id FROM managers WHERE IsMadeUp)",
                             manager.ManagerName);
    // This and the chat deletion above must run before the profile gets the invented name, because
    // both search for the old one.
    ReplaceInLetters(tx, manager.ManagerName, invented.manager);
    for (const PrivateTournament* cup : tx.ReadAll<PrivateTournament>("WHERE UserId = ?", player.Id()))
        tx.Change<PrivateTournament>(cup->Id)->CreatorName = invented.manager;
    manager.ManagerName = invented.manager;
    manager.GymName = invented.gym;
    manager.AvatarId.reset();
}

}
