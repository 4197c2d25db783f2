#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The tutorial messages: the values are text numbers, the names are used by analytics.
ENUMERATION(NavigationQuestMessageID, std::int32_t, recruit_first_fighter = 1, first_fighter_fight = 2,
            see_gameplan = 3, start_fight = 4, great_figth_offer_help = 5, find_trainer = 6,
            training_types_info_trainer = 7, additional_info_trainer = 8, need_to_train = 9,
            need_equipment_trainer = 10, improve_strength = 11, training_types_info_equipment = 12,
            additional_info_equipment = 13, speedup_training = 14, second_fight_ready = 15, great_second_fight = 16,
            needs_training = 17, need_more_equipment_trainer = 18, offer_buy_more_equipment = 19,
            recruit_weightclasses = 20, assign_skillpoints = 21, select_highlight_fighter = 22,
            limited_stamina_training_fighter = 23, prestige_reward_highlight = 26, campaign_fighters_weightclasses = 27,
            last_message_welcoming_player = 28, place_item_design_screen = 29, automatic_selection_for_training = 30,
            recruit_custom_fighter = 31, create_first_fighter = 32, choose_fightStyle = 33, train_after_fight = 34,
            recruit_custom_fighter_new_flow_test = 36, create_first_fighter_new_flow_test = 37,
            click_on_tutorial_fighter = 38, skill_navigation_tutorial = 39);

}
