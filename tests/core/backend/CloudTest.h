/*
 * Gives backend tests a signed-in player and plain calls for reading and writing documents on the
 * server. The calls that wait are coroutines; Write, Read and Ask run the game's frames until
 * these are done, so a test can be written as ordinary steps. The shorter forms of Write and Read
 * take a collection and use the document named by the player's uid.
 */
#pragma once

#include <string>

#include "backend/firebase.h"
#include "platform/documents/DocumentServer.h"
#include "platform/hosted/ServiceLine.h"
#include "player/PlayerTest.h"

namespace orvanthal {

// A signed-in guest, whose documents the test can read and write as the studio would.
class CloudTest : public PlayerTest {
protected:
    // Play comes first, as uid() needs the player it signs in.
    CloudTest() {
        Play();
        firebase::isInitialized = true;
    }

    // The player's document of a collection.
    static void Write(const std::string& collection, engine::Fields fields) {
        Write(engine::Path(collection, firebase::uid()), std::move(fields));
    }

    static void Write(engine::DocumentPath path, engine::Fields fields) {
        // The coroutine holds references to this function's path and fields, so Finish has to
        // bring it to its end before this function returns.
        const auto write = [&]() -> engine::Task<> {
            const engine::DocumentWrite all{engine::DocumentWrite::Kind::Set, path, fields};
            co_await engine::DocumentServer::Write(all);
        };
        Finish(write);
    }

    static engine::Fields Read(const std::string& collection) {
        return Read(engine::Path(collection, firebase::uid()));
    }

    static engine::Fields Read(engine::DocumentPath path) {
        engine::Fields fields;
        const auto read = [&]() -> engine::Task<> {
            const engine::Document document = co_await engine::DocumentServer::Read(path);
            fields = document.fields;
        };
        Finish(read);
        return fields;
    }

    // The result of an awaited call.
    template <class Result>
    static Result Ask(engine::Task<Result> task) {
        // A task that is done already costs no frame, and 2000 frames are the most that are
        // waited.
        for (int i = 0; i < 2000 && !task.IsDone(); ++i) Frames(1);
        return task.await_resume();
    }
};

}  // namespace orvanthal
