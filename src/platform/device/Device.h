#pragma once

#include <string>

namespace engine {

// What the game can learn of the device it runs on, and the few things it can ask of it.
class Device {
public:
    // 32 hexadecimal digits that stay the same for this installation, also when its preferences are deleted.
    static std::string UniqueId();
    static std::string Model();
    static std::string System();    // name and version of the operating system
    static std::string Platform();  // "android", "ios", "linux" …
    static int MemoryMegabytes();
    static std::string Language();    // two letters, lower case
    static std::string Region();      // two letters, upper case; empty when the device doesn't tell
    static std::string AppVersion();  // a plain number such as "0.52"
    static std::string NumberText(double number);  // as people write it here, without grouping: "8,99"

    // Opens a web page or a mail outside the game. Only http, https and mailto addresses are opened, and
    // never through a shell. False when the address was refused or nothing could open it.
    static bool OpenAddress(const std::string& address);
    // What was opened last; play scripts look here, where nothing is really opened.
    static std::string LastOpenedAddress();
    static void SetOpensForReal(bool isReal);

    static std::string Clipboard();
    static void SetClipboard(const std::string& text);
};

}  // namespace engine
