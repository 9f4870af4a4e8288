#include "player/persistence/SaveFiles.h"

#include <map>

#include "app/config/config_system.h"
#include "app/tool/OneAtATime.h"
#include "platform/base/Log.h"
#include "platform/codec/UrlText.h"
#include "platform/files/Files.h"
#include "platform/tasks/WorkQueue.h"
#include "player/persistence/userData_dataConverter.h"

namespace orvanthal {
namespace {

// What the backup file of a key shall hold; nothing: no file.
struct BackupState {
    std::optional<std::string> content;
    int changes = 0;
    bool isWriting = false;
};
std::map<std::string, BackupState> backups;

std::filesystem::path folderPath() { return engine::Files::DataFolder() / "dataSave"; }

std::filesystem::path place(std::string_view name, std::string_view type) {
    const std::string_view build = config_system::isLive() ? "" : "_test";
    return SaveFiles::Folder() / (std::string(name) + std::string(build) + std::string(type));
}

std::filesystem::path asideFile(const std::string& key, std::string_view owner) {
    return place("gamedata_" + key + "_of_" + engine::UrlText::Escaped(owner), ".json");
}

// Nothing when there is no such file, or none that could be loaded.
std::optional<SaveFiles::Copy> readWhole(std::string_view key, const std::filesystem::path& file) {
    std::string text;
    try {
        text = engine::Files::Read(file).value_or("");
    } catch (const engine::FileError& error) {
        engine::Log::Error(error.what());
    }
    const size_t blob = text.find(userData_dataConverter::prefix);
    if (blob == 0 || blob == std::string::npos) return {};
    SaveFiles::Copy copy{text.substr(0, blob), text.substr(blob)};
    if (!userData_dataConverter::IsReadable(key, copy.blob)) return {};
    return copy;
}

}  // namespace

std::filesystem::path SaveFiles::Folder() {
    const std::filesystem::path folder = folderPath();
    std::error_code toldByTheFirstWrite;
    std::filesystem::create_directory(folder, toldByTheFirstWrite);
    return folder;
}

bool SaveFiles::HasFolder() { return std::filesystem::exists(folderPath()); }

std::filesystem::path SaveFiles::Main(std::string_view key) {
    return place("gamedata_" + std::string(key), ".json");
}
std::filesystem::path SaveFiles::Temporary(std::string_view key) {
    return place("temp_" + std::string(key), ".txt");
}
std::filesystem::path SaveFiles::Backup(std::string_view key) {
    return place("gamedata_" + std::string(key) + "_backup", ".json");
}
std::filesystem::path SaveFiles::Known(std::string_view owner) {
    return place("known_of_" + engine::UrlText::Escaped(owner), ".json");
}

void SaveFiles::Write(const std::string& key, const Copy& copy) {
    std::string content = copy.time + copy.blob;
    engine::Files::WriteAtOnce(Main(key), Temporary(key), content);
    BackupState& backup = backups[key];
    backup.content = std::move(content);
    ++backup.changes;
    KeepBackup(key).Detach();
}

std::optional<SaveFiles::Copy> SaveFiles::Read(std::string_view key) {
    if (!std::filesystem::exists(Main(key))) {
        // The server has everything: a backup that is left was on its way when the game ended.
        engine::Files::Delete(Backup(key));
        return {};
    }
    const auto main = readWhole(key, Main(key));
    const auto backup = readWhole(key, Backup(key));
    if (!main) engine::Files::SetAside(Main(key));
    // After a power cut the main file may be damaged or an older one.
    if (backup && (!main || backup->time > main->time)) {
        std::filesystem::rename(Backup(key), Main(key));  // needs no room
        return backup;
    }
    if (!main) throw engine::FileError("the saved \"" + std::string(key) + "\" is damaged");
    return main;
}

bool SaveFiles::Delete(const std::string& key) {
    BackupState& backup = backups[key];
    backup.content.reset();
    ++backup.changes;  // a backup that is being written is deleted once it is there
    engine::Files::Delete(Backup(key));
    const bool wasThere = std::filesystem::exists(Main(key));
    engine::Files::Delete(Main(key));
    return wasThere;
}

void SaveFiles::SetAside(const std::string& key, std::string_view owner) {
    std::filesystem::rename(Main(key), asideFile(key, owner));
    Delete(key);  // the backup
}

void SaveFiles::BringBack(const std::string& key, std::string_view owner) {
    const std::filesystem::path aside = asideFile(key, owner);
    if (std::filesystem::exists(aside) && !std::filesystem::exists(Main(key)))
        std::filesystem::rename(aside, Main(key));
}

engine::Task<> SaveFiles::KeepBackup(std::string key) {
    static engine::WorkQueue queue(1);
    BackupState& backup = backups[key];
    OneAtATime run{backup.isWriting};
    if (!run) co_return;  // the running one sees the change
    for (int kept = -1; kept != backup.changes;) {
        kept = backup.changes;
        const auto step = [file = Backup(key), content = backup.content] {
            if (content) {
                engine::Files::Write(file, *content);
            } else {
                engine::Files::Delete(file);
            }
        };
        try {
            co_await queue.Run(step);
        } catch (const engine::FileError& error) {
            engine::Log::Error(error.what());  // the main file is there; the next change tries again
        }
    }
}

}  // namespace orvanthal
