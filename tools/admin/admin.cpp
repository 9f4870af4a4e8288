// Gives an account of the embedded services the admin mark, which opens all players' documents to it, or
// takes the mark away.

#include <cstdio>
#include <string_view>

#include "platform/documents/DocumentServer.h"
#include "platform/hosted/Project.h"
#include "platform/loop/Loop.h"

int main(int count, char** words) {
    using namespace engine;
    const std::string_view wish = count == 3 ? words[1] : "";
    if (wish != "give" && wish != "take") {
        std::printf(
            "usage: admin give|take UID\nThe console tells an account its UID when it refuses a command.\n");
        return 2;
    }
    if (Project::IsHosted()) {
        std::printf(
            "The players are in the Firebase project \"%s\". In its console, give the collection \"admins\" "
            "a\n"
            "document \"%s\", or delete it there.\n",
            Project::Id().c_str(), words[2]);
        return 1;
    }
    const auto kind = wish == "give" ? DocumentWrite::Kind::Set : DocumentWrite::Kind::Delete;
    Task<> change = DocumentServer::Write({kind, Path("admins", words[2]), {}});
    while (!change.IsDone()) Loop::Step(0.01f);
    try {
        change.await_resume();
    } catch (const std::exception& error) {
        std::printf("nothing was changed: %s\n", error.what());
        return 1;
    }
    std::printf("%s is %s\n", words[2], wish == "give" ? "an admin" : "no admin");
}
