/*
 * Keeps, for each save key, the times of the server copies that this device knows, in memory and
 * in a note file. Load comes first, since it sets the path that the others write to or delete.
 * SetBase changes memory alone and leaves the file to a later Write, while Add writes at once.
 */
#include "player/persistence/KnownCopies.h"

#include <algorithm>
#include <cstdint>
#include <vector>

#include "platform/base/Log.h"
#include "platform/base/OrderedMap.h"
#include "platform/files/Files.h"
#include "player/persistence/JsonReader.h"
#include "player/persistence/JsonWriter.h"
#include "player/persistence/SaveFiles.h"

namespace orvanthal {
namespace {

std::filesystem::path noteFile;
engine::OrderedMap<std::vector<int64_t>> knownTimes;  // by save key, in milliseconds

int64_t milliseconds(DateTime time) { return time.time_since_epoch().count(); }

void deleteNote() {
    std::error_code harmless;  // without one, the later copy wins
    std::filesystem::remove(noteFile, harmless);
}

}  // namespace

void KnownCopies::Load(const std::string& owner) {
    noteFile = SaveFiles::Known(owner);
    knownTimes.Clear();
    isWritten = true;
    try {
        if (const auto text = engine::Files::Read(noteFile))
            knownTimes = JsonReader::Read<decltype(knownTimes)>(*text);
    } catch (const std::exception& error) {
        // The map stays empty after this, so Has answers true for any key until times are noted
        // again.
        engine::Log::Error(std::string("the note of the known saves is damaged: ") + error.what());
    }
}

void KnownCopies::SetBase(const std::string& key, DateTime time) {
    std::vector<int64_t>& times = knownTimes[key];
    // One that was sent later may still arrive.
    std::erase_if(times, [base = milliseconds(time)](int64_t other) { return other <= base; });
    // With 100, 200 and 300 noted, a base of 200 leaves 300 and 200. The list isn't sorted, so Has
    // has to look at all of it.
    times.push_back(milliseconds(time));
    isWritten = false;
}

void KnownCopies::Add(const std::string& key, DateTime time) {
    knownTimes[key].push_back(milliseconds(time));
    isWritten = false;
    try {
        Write();
    } catch (const engine::FileError& error) {
        engine::Log::Warning(error.what());  // on a full device the server is the one safe place
        deleteNote();                        // the old one would take this copy for another device's
    }
}

bool KnownCopies::Has(const std::string& key, DateTime time) {
    const std::vector<int64_t>* times = knownTimes.Find(key);
    if (!times || time == earliestDateTime) return true;
    const auto isLater = [asked = milliseconds(time)](int64_t noted) { return noted > asked; };
    // With 200 and 300 noted, 200 is known and 150 is older than both, so these are true; 250 and
    // 400 are another device's.
    return std::ranges::count(*times, milliseconds(time)) > 0 || std::ranges::all_of(*times, isLater);
}

void KnownCopies::Write() {
    // The flag alone isn't enough: Load sets it even when there is no note, and Forget deletes the
    // file without resetting it.
    if (isWritten && std::filesystem::exists(noteFile)) return;
    engine::Files::WriteAtOnce(noteFile, noteFile.string() + ".new", JsonWriter::Write(knownTimes));
    isWritten = true;
}

void KnownCopies::Forget() {
    knownTimes.Clear();
    deleteNote();
}

}  // namespace orvanthal
