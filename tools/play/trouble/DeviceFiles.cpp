// Stands between the game and its libraries, and tells of each change to a file right before it is made. A
// file is replaced whole or not at all, and a database takes a transaction whole or not at all: between these
// moments a killed game changes nothing that it reads again.
#include <fcntl.h>
#include <sqlite3.h>
#include <stdio.h>
#include <unistd.h>

#include "Outside.h"

extern "C" int rename(const char* from, const char* to) noexcept {
    Outside::TellOfFile(to);
    return renameat(AT_FDCWD, from, AT_FDCWD, to);
}

extern "C" int unlink(const char* file) noexcept {
    if (access(file, F_OK) == 0) Outside::TellOfFile(file);
    return unlinkat(AT_FDCWD, file, 0);
}

// What was written survives a killed process, if not a power cut; and waiting for the disk takes long.
extern "C" int fsync(int) { return 0; }
extern "C" int fdatasync(int) { return 0; }

namespace {

int tellOfTransaction(void* database) {
    Outside::TellOfFile(sqlite3_db_filename(static_cast<sqlite3*>(database), "main"));
    return 0;
}

int watchDatabase(sqlite3* database, char**, const void*) {
    sqlite3_commit_hook(database, tellOfTransaction, database);
    return SQLITE_OK;
}

const int isWatched = sqlite3_auto_extension(reinterpret_cast<void (*)()>(watchDatabase));

}  // namespace
