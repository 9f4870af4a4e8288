#include "platform/auth/SessionFile.h"

#include "platform/files/Files.h"

namespace engine {
namespace {

std::string contentOf(const std::filesystem::path& file) {
    const std::string content = std::filesystem::is_regular_file(file) ? Files::Read(file).value_or("") : "";
    if (!content.empty()) Files::Remember(file, content);
    return content;
}

void write(const std::filesystem::path& file, std::string_view session) {
    Files::Write(file, session);
    Files::Remember(file, session);
}

void erase(const std::filesystem::path& file) {
    Files::Forget(file);
    Files::Delete(file);
}

}  // namespace

SessionFile::SessionFile(const std::string& name)
    : file(Files::DataFolder() / name), spare(Files::DataFolder() / (name + ".spare")) {}

std::vector<std::string> SessionFile::Read() const {
    if (!std::filesystem::exists(file)) return {};
    return {contentOf(file), contentOf(spare)};
}

void SessionFile::Write(std::string_view session) const {
    write(spare, session);
    write(file, session);
}

void SessionFile::Delete() const {
    erase(file);
    erase(spare);
}

void SessionFile::SetAside() const {
    Files::Forget(file);
    Files::SetAside(file);
}

}  // namespace engine
