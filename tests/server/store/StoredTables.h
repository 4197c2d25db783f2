/*
 * Turns a store into SQL text, with one entry for each table: what creates it and its indexes,
 * then its rows.
 */
#pragma once

#include "server/store/Database.h"

#include <map>
#include <string>

namespace tolvex::server {

// The SQL that creates each table of a store with its rows, one statement in a line.
inline std::map<std::string, std::string> TablesOf(Database& store) {
    std::map<std::string, std::string> tables;
    // Tables sort before indexes, so each text starts with CREATE TABLE.
    for (auto made = store.Query("SELECT tbl_name, sql FROM sqlite_master WHERE sql IS NOT NULL"
                                 " ORDER BY type = 'table' DESC, name");
         made.Next();)
        tables[made.Text(0)] += made.Text(1) + ";\n";
    for (auto& [table, text] : tables) {
        std::string values;
        for (auto names = store.Query("SELECT name FROM pragma_table_info(?)", table); names.Next();)
            values += (values.empty() ? "quote(" : " || ', ' || quote(") + names.Text(0) + ")";
        // Sorting by the quoted values keeps the text independent of the order of insertion.
        for (auto rows = store.Query("SELECT " + values + " FROM " + table + " ORDER BY 1"); rows.Next();)
            text += "INSERT INTO " + table + " VALUES (" + rows.Text(0) + ");\n";
    }
    return tables;
}

}
