/*
 * Turns the rows of a parsed JSON file into typed cell values for the table loaders. A Sheet finds
 * its table in the file and hands out a Cells for each row whose required columns are filled; the
 * loader then asks that for texts, numbers or lists. Bad numbers are logged and loading goes on,
 * while Refuse throws a TableError. Sheet and Cells point into the JSON and the table's name
 * without copying them, so both must outlive them.
 */
#include "data/reading/Cells.h"

#include <algorithm>

#include "app/tool/tool.h"
#include "data/reading/pieces.h"
#include "platform/base/Log.h"
#include "platform/json/Json.h"

namespace orvanthal {

const engine::Json* Cells::Find(std::string_view column) const {
    // A row that is no object, a column that isn't there and a JSON null all count as a missing
    // cell.
    if (!row->is_object()) return nullptr;
    const auto cell = row->find(column);
    return cell == row->end() || cell->is_null() ? nullptr : &*cell;
}

// The cell's text. The buffer holds it when the file has a number in place of a text.
std::string_view Cells::View(std::string_view column, std::string& buffer) const {
    const engine::Json* cell = Find(column);
    if (!cell) return {};
    // The view points into the JSON here, and into the caller's buffer below. The buffer therefore
    // has to live as long as the view is used.
    if (const auto* text = cell->get_ptr<const std::string*>()) return *text;
    return buffer = cell->dump();
}

bool Cells::Has(std::string_view column) const {
    std::string buffer;
    return !View(column, buffer).empty();
}

// Differs from Has for an empty text: a cell with "" is there, but not filled.
bool Cells::HasColumn(std::string_view column) const { return Find(column) != nullptr; }

std::string Cells::Text(std::string_view column) const {
    std::string buffer;
    return std::string(View(column, buffer));
}

std::string Cells::TextWithoutBlanks(std::string_view column) const {
    std::string text = Text(column);
    std::erase(text, ' ');
    return text;
}

std::vector<std::string> Cells::List(std::string_view column) const { return pieces(Text(column), ','); }

std::vector<int> Cells::Numbers(std::string_view column) const {
    std::vector<int> numbers;
    // An empty cell gives one empty piece and so {0}, not an empty list. Callers that need the
    // difference ask Has first.
    for (const std::string& piece : List(column)) numbers.push_back(WholeIn(column, piece));
    return numbers;
}

int Cells::Whole(std::string_view column, int whenEmpty) const {
    std::string buffer;
    return WholeIn(column, View(column, buffer), whenEmpty);
}

int Cells::WholeIn(std::string_view column, std::string_view piece, int whenEmpty) const {
    if (piece.empty()) return whenEmpty;
    const int number = tool::ToInt(piece);
    // A 0 may be a real zero or a text that could not be read; CheckNumber tells them apart by the
    // text.
    CheckNumber(column, piece, number == 0);
    return number;
}

float Cells::Decimal(std::string_view column) const {
    std::string buffer;
    const std::string_view text = View(column, buffer);
    const float number = tool::ToFloat(text);
    CheckNumber(column, text, number == 0);
    return number;
}

float Cells::Amount(std::string_view column) const {
    std::string buffer;
    return AmountIn(column, View(column, buffer));
}

float Cells::AmountIn(std::string_view column, std::string_view piece) const {
    const float number = tool::getSheetValueToFloat(piece);
    CheckNumber(column, piece, number == 0);
    return number;
}

bool Cells::IsShare(std::string_view column) const {
    std::string buffer;
    return View(column, buffer).find('%') != std::string_view::npos;
}

// A text that is no number reads as 0, so only zeros need a second look.
void Cells::CheckNumber(std::string_view column, std::string_view text, bool isZero) const {
    // "0.0 %" consists of the listed characters and passes, while "none" is reported. An empty
    // text passes too, since no character is found in it.
    if (isZero && text.find_first_not_of("+-0., %") != std::string_view::npos) {
        Complain(column, "\"" + std::string(text) + "\" is not a number");
    }
}

void Cells::Complain(std::string_view column, const std::string& why) const {
    engine::Log::Error(Place() + ", column \"" + std::string(column) + "\": " + why);
}

std::string Cells::Place() const {
    std::string place = "table \"" + std::string(table) + "\"";
    // The first filled column of the three names the row. It is read with Text, because Whole
    // could complain about a bad id and come back here through Complain.
    for (const std::string_view key : {"id", "key", "channel"}) {
        if (Has(key)) return place + ", row \"" + Text(key) + "\"";
    }
    return place;
}

void Cells::LogRepeated(std::string_view message, std::string_view id) const {
    tool::tshow(std::string(message) + std::string(id) + "</color>");
    engine::Log::Error(Place() + ": \"" + std::string(id) + "\" stands there twice; the first row counts");
}

void Cells::RefuseRepeated(std::string_view message, std::string_view id) const {
    // An empty message skips the game's console; the error is thrown either way.
    if (!message.empty()) tool::tshow(std::string(message) + std::string(id) + "</color>");
    Refuse("\"" + std::string(id) + "\" stands there twice");
}

void Cells::Refuse(const std::string& why) const { throw TableError(Place() + ": " + why); }

void Cells::Need(std::initializer_list<std::string_view> columns) const {
    for (const std::string_view column : columns) {
        // HasColumn lets an empty text pass, so this demands the column and not a value in it.
        if (!HasColumn(column)) Refuse("the column \"" + std::string(column) + "\" is missing");
    }
}

Sheet::Sheet(std::string_view name, const engine::Json& file) : name(name) {
    const auto found = file.find(name);
    // rows stays null for a table that is absent or null, and RowsWith then returns an empty list.
    // Another value that is no array throws.
    if (found == file.end() || found->is_null()) return;
    if (!found->is_array()) throw TableError("table \"" + std::string(name) + "\" is not a list of rows");
    rows = &*found;
}

std::vector<Cells> Sheet::RowsWith(std::initializer_list<std::string_view> columns) const {
    std::vector<Cells> filled;
    if (!rows) return filled;
    filled.reserve(rows->size());
    for (const engine::Json& row : *rows) {
        const Cells cells(name, row);
        const auto isFilled = [&](std::string_view column) { return cells.Has(column); };
        // A row with one of the columns empty is left out without a log entry. With an empty list
        // of columns, all_of is true and the row is kept.
        if (std::all_of(columns.begin(), columns.end(), isFilled)) filled.push_back(cells);
    }
    return filled;
}

}  // namespace orvanthal
