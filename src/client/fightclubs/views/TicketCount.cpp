/*
 * Keeps a label showing the player's ticket count out of the configured maximum, rewriting it on
 * each currency notification.
 */
#include "client/fightclubs/views/TicketCount.h"

#include "base/ui/Label.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "shared/rules/ConfigHelper.h"
#include "texts/Common.h"

namespace tolvex {

void ShowFightClubTickets(ui::Label& label) {
    UserEconomy& economy = UserController::UserEconomy();
    const auto show = [&label, &economy](std::int64_t) {
        label.SetText(ScriptLocalization::Game_Common::Unit1OutOfUnit2(
            economy.FightClubTickets().Count, ConfigHelper::GetInt(ConfigTypes::fightclub_max_tickets)));
    };
    // Fills the label without waiting for a notification. The argument is ignored, since the
    // lambda reads the count itself.
    show({});
    economy.SubscribeToCurrencyNotifier(CurrencyType::TournamentTicket, {&label, show});
}

}
