#pragma once

#include <string>
#include <vector>

// Watches what the game does to the world outside: its calls to services, and its changes to the files of the
// device. Each is an event; a killed game leaves some of them done and the rest not. Trouble may befall one.
class Outside {
public:
    enum class Trouble {
        None,
        Refused,     // the service does nothing, and says so
        Unanswered,  // it does what it is asked, and the game never hears of it
        Killed,      // the game ends right before the event
        Full         // from this write on the device has no room, until this watch ends
    };

    // Whether the service can do what the game asks and its answer get lost.
    static bool CanLoseAnswer(const std::string& event);
    static bool IsWrite(const std::string& event) { return event.starts_with(write); }

    Outside(Trouble trouble, size_t place);  // the first event is 0
    ~Outside();
    Outside(const Outside&) = delete;

    const std::vector<std::string>& Events() const { return events; }
    bool HasStruck() const { return trouble != Trouble::None && events.size() > place; }

private:
    void NoteCall(const std::string& service);
    void NoteWrite(const std::string& file);
    bool Note(const std::string& event);  // whether the trouble is to strike here

    static constexpr const char* write = "write of ";
    static inline Outside* watching = nullptr;

    Trouble trouble;
    size_t place;
    std::vector<std::string> events;
};
