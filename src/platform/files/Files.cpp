#include "platform/files/Files.h"

#include <SDL.h>
#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <map>
#include <mutex>
#include <utility>

#include "platform/base/Log.h"

namespace engine {
namespace {

std::filesystem::path& dataFolder() {
    static std::filesystem::path& folder = *new std::filesystem::path;  // databases close at the very end
    return folder;
}

int lock = -1;  // holds the data folder
std::filesystem::path held;

struct Remembered {
    std::mutex mutex;  // services keep their files on threads of their own
    std::map<std::filesystem::path, std::string> contents;
};
Remembered& remembered() {
    static Remembered& instance = *new Remembered;
    return instance;
}

[[noreturn]] void fail(const char* action, const std::filesystem::path& file) {
    const std::string reason = std::strerror(errno);
    throw FileError("can't " + std::string(action) + " " + file.string() + ": " + reason);
}

// Closes itself, so that no error on the way leaves a file open.
class OpenFile {
public:
    OpenFile(const std::filesystem::path& file, int flags)
        : path(file), number(::open(file.c_str(), flags, 0600)) {
        if (number < 0) fail("open", path);
    }
    ~OpenFile() {
        if (number >= 0) ::close(number);
    }
    OpenFile(const OpenFile&) = delete;

    void Write(std::string_view content) {
        while (!content.empty()) {
            const ssize_t written = ::write(number, content.data(), content.size());
            if (written < 0 && errno == EINTR) continue;
            if (written < 0) fail("write", path);
            content.remove_prefix(static_cast<size_t>(written));
        }
    }
    std::string ReadAll() {
        std::string content;
        char part[65536];
        while (true) {
            const ssize_t count = ::read(number, part, sizeof part);
            if (count < 0 && errno == EINTR) continue;
            if (count < 0) fail("read", path);
            if (count == 0) return content;
            content.append(part, static_cast<size_t>(count));
        }
    }
    void Flush() {
        if (::fsync(number) != 0) fail("flush", path);
    }
    void Close() {
        if (::close(std::exchange(number, -1)) != 0) fail("close", path);
    }

private:
    std::filesystem::path path;
    int number;
};

// Writes the temporary file and puts it in the place of the other.
void replaceFile(const std::filesystem::path& file, const std::filesystem::path& temporary,
                 std::string_view content, bool isFlushed) {
    std::error_code failure;
    std::filesystem::create_directories(file.parent_path(), failure);
    try {
        OpenFile out(temporary, O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC);
        out.Write(content);
        if (isFlushed) out.Flush();
        out.Close();
        if (::rename(temporary.c_str(), file.c_str()) != 0) fail("replace", file);
    } catch (...) {
        ::unlink(temporary.c_str());  // on a full disk the half file would keep the last room
        throw;
    }
}

}  // namespace

std::filesystem::path Files::DataFolder() {
    if (dataFolder().empty()) {
        char* path = SDL_GetPrefPath("orvanthal", "orvanthal");
        if (!path) throw FileError(std::string("the platform gives no data folder: ") + SDL_GetError());
        dataFolder() = path;
        SDL_free(path);
    }
    return dataFolder();
}

void Files::SetDataFolder(std::filesystem::path folder) {
    std::filesystem::create_directories(folder);
    dataFolder() = std::move(folder);
}

bool Files::HoldDataFolder() {
    if (held == DataFolder()) return true;
    const auto file = DataFolder() / "lock";
    const int newLock = ::open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (newLock < 0) fail("open", file);
    // Any other failure is that of a file system without locks, which must not keep the player out.
    if (::flock(newLock, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
        ::close(newLock);
        return false;
    }
    if (lock >= 0) ::close(lock);
    lock = newLock;
    held = DataFolder();
    return true;
}

bool Files::MendDataFolder() {
    struct stat state{};
    if (lock < 0 || ::fstat(lock, &state) != 0 || state.st_nlink > 0) return false;
    Log::Warning("the data folder is gone: it is made again");
    std::filesystem::create_directories(DataFolder());
    const std::scoped_lock access(remembered().mutex);
    for (const auto& [file, content] : remembered().contents) Write(file, content);
    held.clear();
    HoldDataFolder();  // last: until then, it still counts as gone
    return true;
}

void Files::Remember(const std::filesystem::path& file, std::string_view content) {
    const std::scoped_lock access(remembered().mutex);
    remembered().contents.insert_or_assign(file, content);
}

void Files::Forget(const std::filesystem::path& file) {
    const std::scoped_lock access(remembered().mutex);
    remembered().contents.erase(file);
}

std::optional<std::string> Files::Read(const std::filesystem::path& file) {
    // Only a file that is known to be absent is "nothing": one that can't be reached must not pass for it.
    if (::access(file.c_str(), F_OK) != 0 && (errno == ENOENT || errno == ENOTDIR)) return {};
    return OpenFile(file, O_RDONLY | O_CLOEXEC).ReadAll();
}

void Files::Write(const std::filesystem::path& file, std::string_view content) {
    std::filesystem::path temporary = file;
    temporary += ".new";
    replaceFile(file, temporary, content, true);
    OpenFile(file.parent_path(), O_RDONLY | O_DIRECTORY | O_CLOEXEC).Flush();
}

void Files::WriteAtOnce(const std::filesystem::path& file, const std::filesystem::path& temporary,
                        std::string_view content) {
    replaceFile(file, temporary, content, false);
}

void Files::Delete(const std::filesystem::path& file) {
    if (::unlink(file.c_str()) != 0 && errno != ENOENT) fail("delete", file);
}

std::filesystem::path Files::SetAside(const std::filesystem::path& file) {
    std::filesystem::path place;
    int number = 1;
    do {
        place = file;
        place += ".damaged" + std::to_string(number++);
    } while (std::filesystem::exists(place));
    if (::rename(file.c_str(), place.c_str()) != 0) fail("set aside", file);
    Log::Error("a damaged file was set aside: " + place.string());
    return place;
}

}  // namespace engine
