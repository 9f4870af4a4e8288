#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

// The lives of one played game, its devices and its services, in a folder that goes with it. Every life is a
// process of its own, so that "kill" and "start" do what they say.
class Lives {
public:
    struct Ending {
        enum Kind { Finished, Failed, Killed, Crashed, Resting } kind;  // the last may go on
        std::string reason;                                             // of a crash
    };

    explicit Lives(std::string pictures);  // how the names of its pictures begin
    Lives(const Lives& before);            // goes on from there, and leaves the others as they are
    ~Lives();

    // Reads what every start reads, once: each life then begins as a copy of this process. All begin at the
    // same hour, and nothing waits for a busy machine: a script plays the same game every time.
    static void Prepare();

    // Lives the life that begins with "start fresh on tablet test" or the like. `play` runs in its process,
    // and tells whether all went well.
    Ending Live(const std::vector<std::string>& start, const std::function<bool()>& play);
    // Ends the process of this life as a crash or an empty battery does.
    static void Kill();
    // Lets this life stand still, as on a phone in a pocket. Another device may play until it goes on.
    static void Rest();
    Ending Wake();

    // Whether the sanitized build looks for leaks when this process ends, or a life that it begins. That
    // takes as long as all else in a short life, so what only repeats another one does without.
    static inline bool looksForLeaks = true;

private:
    void Start(const std::vector<std::string>& words);
    [[noreturn]] static void End(bool isGood);
    Ending WaitFor(int process);

    std::string pictures;
    std::filesystem::path data;
    int resting = 0;  // the process of the life that stands still
};
