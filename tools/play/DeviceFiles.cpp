#include "DeviceFiles.h"

// Stands between the game and its libraries.
#include <errno.h>
#include <fcntl.h>
#include <sqlite3.h>
#include <stdio.h>
#include <unistd.h>

#include "platform/files/Files.h"
#include "platform/hosted/Hosted.h"

using namespace engine;

bool DeviceFiles::Tell(const char* file, bool needsRoom) {
    const std::string path = file;
    const std::string device = Files::DataFolder().string() + "/";
    if (!path.starts_with(device) || path.starts_with(Hosted::DataFolder().string())) return true;
    if (onChange) onChange(path.substr(device.size()));
    return !isFull || !needsRoom;
}

// What was just written takes the place of another file; on a full device it could not have been written.
extern "C" int rename(const char* from, const char* to) noexcept {
    if (DeviceFiles::Tell(to, true)) return renameat(AT_FDCWD, from, AT_FDCWD, to);
    errno = ENOSPC;
    return -1;
}

extern "C" int unlink(const char* file) noexcept {
    if (access(file, F_OK) == 0) DeviceFiles::Tell(file, false);
    return unlinkat(AT_FDCWD, file, 0);
}

// What was written survives a killed process, if not a power cut; and waiting for the disk takes long.
extern "C" int fsync(int) { return 0; }
extern "C" int fdatasync(int) { return 0; }

namespace {

// SQLite takes the transaction back when this isn't 0.
int tellOfTransaction(void* database) {
    return DeviceFiles::Tell(sqlite3_db_filename(static_cast<sqlite3*>(database), "main"), true) ? 0 : 1;
}

int watchDatabase(sqlite3* database, char**, const void*) {
    sqlite3_commit_hook(database, tellOfTransaction, database);
    return SQLITE_OK;
}

const int isWatched = sqlite3_auto_extension(reinterpret_cast<void (*)()>(watchDatabase));

}  // namespace
