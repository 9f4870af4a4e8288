#pragma once

#include <initializer_list>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "platform/json/JsonForward.h"

namespace orvanthal {

// A table that can't be used: it stops the start. The message names table, row and column.
struct TableError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// One row of a table file while its table is loaded. Every cell is a text; a missing one reads as empty. A
// text where a number belongs is named in the log and reads as 0.
class Cells {
public:
    Cells(std::string_view table, const engine::Json& row) : table(table), row(&row) {}

    bool Has(std::string_view column) const;        // the cell is there and not empty
    bool HasColumn(std::string_view column) const;  // the cell is there
    std::string Text(std::string_view column) const;
    std::string TextWithoutBlanks(std::string_view column) const;
    std::vector<std::string> List(std::string_view column) const;  // split at ","; an empty cell gives one ""
    std::vector<int> Numbers(std::string_view column) const;       // the same as whole numbers

    int Whole(std::string_view column, int whenEmpty) const;
    float Decimal(std::string_view column) const;  // 0 when empty
    float Amount(std::string_view column) const;   // "25%" is 0.25; -1 when empty

    // The same for a piece of a cell, or for a cell that has been tidied.
    int WholeIn(std::string_view column, std::string_view piece, int whenEmpty = 0) const;
    float AmountIn(std::string_view column, std::string_view piece) const;

    bool IsShare(std::string_view column) const;  // written with "%"

    void Complain(std::string_view column, const std::string& why) const;  // in the log; loading goes on

    // For a row whose id was there before: it is left out, or ends the loading. The message is for the
    // game's own console.
    void LogRepeated(std::string_view message, std::string_view id) const;
    void LogRepeated(std::string_view message, int id) const { LogRepeated(message, std::to_string(id)); }
    [[noreturn]] void RefuseRepeated(std::string_view message, std::string_view id) const;
    [[noreturn]] void RefuseRepeated(std::string_view message, int id) const {
        RefuseRepeated(message, std::to_string(id));
    }
    [[noreturn]] void Refuse(const std::string& why) const;
    void Need(std::initializer_list<std::string_view> columns) const;  // refuses a row that lacks one

private:
    std::string_view View(std::string_view column, std::string& buffer) const;
    std::string Place() const;  // names the row in messages
    const engine::Json* Find(std::string_view column) const;
    void CheckNumber(std::string_view column, std::string_view text, bool isZero) const;

    std::string_view table;
    const engine::Json* row;
};

// One table of a downloaded file: the rows in their order.
class Sheet {
public:
    // A file without the table has an empty one.
    Sheet(std::string_view name, const engine::Json& file);

    // The rows in which the cells of all these columns are filled.
    std::vector<Cells> RowsWith(std::initializer_list<std::string_view> columns) const;

private:
    std::string_view name;
    const engine::Json* rows = nullptr;
};

}  // namespace orvanthal
