/*
 * Takes a typed console line from text to answer: Run splits it into words, finds the command with
 * the longest fitting name, checks the remaining words against the command's argument kinds and
 * then checks where the command may be used. Only after that does the command's function run. The
 * table rows serve both as help text and as the source of the names, so changing a row's words
 * before its first plus changes what must be typed.
 */
#include "console/commands/Command.h"

#include <algorithm>
#include <cctype>
#include <charconv>
#include <iterator>
#include <sstream>

#include "app/config/config_system.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "backend/firebase.h"
#include "console/cheat.h"
#include "platform/base/Errors.h"
#include "platform/documents/Documents.h"
#include "player/wallet/Resource_code.h"

namespace orvanthal {
namespace {

// The result points into the arrays behind the two spans, so these must outlive its use. Admin
// commands come first, and the help list keeps that order.
std::vector<const Command*> allCommands() {
    std::vector<const Command*> all;
    for (const auto group : {adminCommands(), localCommands()}) {
        for (const Command& command : group) all.push_back(&command);
    }
    return all;
}

// The plus signs of the help list may be typed too.
Command::Arguments wordsOf(std::string_view line) {
    std::istringstream in{std::string(line)};
    Command::Arguments words{std::istream_iterator<std::string>(in), {}};
    std::erase(words, "+");
    return words;
}

Command::Arguments nameOf(const Command& command) {
    // "ban + UID" gives the single word "ban". A row without a plus is all name, and an empty row
    // gives no words.
    return wordsOf(command.row.substr(0, command.row.find('+')));
}

// "invincible enemy" begins like "invincible": the longest name counts.
const Command* commandOf(const Command::Arguments& words) {
    const Command* best = nullptr;
    size_t longest = 0;
    for (const Command* command : allCommands()) {
        const Command::Arguments name = nameOf(*command);
        // An empty name never exceeds the starting length 0, so the separator rows can't match. A
        // name longer than the typed line fails as well, because the comparison stops before the
        // name's end. Of two equally long matches the first would stay.
        if (name.size() <= longest || std::ranges::mismatch(name, words).in1 != name.end()) continue;
        best = command;
        longest = name.size();
    }
    return best;
}

bool isCount(const std::string& word) {
    int count = 0;
    const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), count);
    // The whole word must be used up: "12x" stops early, "0" is too small and "2147483648" is out
    // of range.
    return error == std::errc{} && end == word.data() + word.size() && count > 0;
}

// What the word should have been; nothing when it fits.
const char* faultOf(const std::string& word, Command::Argument kind) {
    using enum Command::Argument;
    // Whether std::isalnum accepts bytes above 127 depends on the locale, so they are ruled out
    // first. A slash is refused too, which matters because the UID becomes part of document paths.
    const auto isPlain = [](unsigned char letter) { return letter < 128 && std::isalnum(letter); };
    if (kind == Server && word != "live" && word != "test") return "SERVER TYPE is live or test.";
    if (kind == Uid && !std::ranges::all_of(word, isPlain)) return "A UID has letters and digits only.";
    if (kind == ResourceKey && Resource_code::Get_code(word).empty()) return "There is no such resource.";
    if (kind == Count && !isCount(word)) return "A number goes from 1 to 2147483647.";
    return nullptr;
}

// The command's form, and what is wrong; empty when the arguments fit.
std::string formIfWrong(const Command& command, const Command::Arguments& given) {
    const std::string form = "FORM : " + std::string(command.row);
    // The number of words is compared first, since the loop below uses one index for both lists.
    if (given.size() != command.arguments.size())
        return form + "\nWords behind the name : " + tool::StrN(std::ssize(command.arguments));
    for (size_t i = 0; i < given.size(); ++i) {
        if (const char* fault = faultOf(given[i], command.arguments[i])) return form + "\n" + fault;
    }
    return "";
}

// The server would refuse by itself, but step by step: a command would look like one that found nothing.
engine::Task<std::string> refusalAt(Command::Place place) {
    using enum Command::Place;
    if (place == InLobby && states::isIngamePlay) co_return "Not in a battle.";
    if (place == InBattle && !states::isIngamePlay) co_return "Only in a battle.";
    // Only admin commands cost a server read here; the other places are decided from the local
    // state.
    if (place != Admin) co_return "";
    const engine::Document mark = co_await engine::Documents::Get(engine::Path("admins", firebase::uid()));
    co_return mark.exists
        ? ""
        : "This account has no admin mark: nothing was read or written.\nIts UID is " + firebase::uid();
}

}  // namespace

std::vector<std::string> Command::HelpRows() {
    std::vector<std::string> rows;
    for (const Command* command : allCommands()) rows.emplace_back(command->row);
    return rows;
}

engine::Task<std::string> Command::Run(std::string line) {
    // With cheats off the answer is empty before the line is even looked at.
    if (!config_system::isCheat()) co_return "";
    Arguments words = wordsOf(line);
    const Command* command = commandOf(words);
    if (!command) co_return tool::Set_red("There is no such command.") + " The button ? lists them.";
    // Only the arguments stay: "show user live abc" loses two words and leaves "live" and "abc".
    words.erase(words.begin(), words.begin() + std::ssize(nameOf(*command)));
    // The form is checked before the place, so a mistyped admin command is answered without asking
    // the server.
    if (const std::string form = formIfWrong(*command, words); !form.empty()) co_return form;
    try {
        const std::string refusal = co_await refusalAt(command->place);
        if (!refusal.empty()) co_return tool::Set_red(refusal);
        // The task is awaited inside the try block; if it were handed on unawaited, its exceptions
        // would escape the handler below.
        co_return co_await command->run(words);
    } catch (...) {
        co_return tool::Set_red("FAILED : " +
                                cheat::WithoutMarks(engine::Errors::Text(std::current_exception())));
    }
}

}  // namespace orvanthal
