#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "platform/tasks/Task.h"

namespace orvanthal {

// A row of the console's help list, and what a typed line of that form does. The line gives the command's
// name and then its arguments, with blanks between them: "show user live 4fQx…".
struct Command {
    // Each argument is checked before the command runs.
    enum class Argument { Server, Uid, ResourceKey, Count, Word };  // a count is a whole number from 1 on
    enum class Place {
        Anywhere,
        InLobby,
        InBattle,
        Admin
    };  // where it works; Admin: for those with the mark
    using Arguments = std::vector<std::string>;

    // What a line does, and its answer. A line that is no command gets the help it needs; nothing throws.
    static engine::Task<std::string> Run(std::string line);
    static std::vector<std::string> HelpRows();

    std::string_view row;  // the name, then " + " before each argument; empty between two groups
    std::vector<Argument> arguments = {};
    Place place = Place::Anywhere;
    engine::Task<std::string> (*run)(Arguments) = nullptr;
};

// A new command is a function and a row in one of these.
std::span<const Command> adminCommands();  // on other players' documents
std::span<const Command> localCommands();  // on this game

}  // namespace orvanthal
