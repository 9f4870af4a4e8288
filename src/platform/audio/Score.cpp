/*
 * Plays a written score into one buffer. Render first adds up the beats of all entries in the
 * order to size the buffer, then goes through them again and places each line, repeated until its
 * entry is full. Play turns the words of a line into notes and hands each tone to every layer of
 * the instrument. Times are counted in beats and become seconds only for the buffer and the notes.
 * Faults are reported and only the piece concerned is left out.
 */
#include "platform/audio/Score.h"

#include <cmath>
#include <cstdlib>
#include <optional>
#include <sstream>

#include "platform/base/Log.h"
#include "platform/tasks/WorkQueue.h"

namespace engine {
namespace {

std::vector<std::string> words(const std::string& text) {
    std::istringstream in(text);
    std::vector<std::string> list;
    for (std::string word; in >> word;) {
        // Bar lines are for the reader and take no time.
        if (word != "|") list.push_back(word);
    }
    return list;
}

// "c4", "f#3", "bb2" as times the concert pitch a4; instruments are written at that pitch.
std::optional<float> pitchOf(const std::string& note) {
    static const std::map<char, int> steps{{'c', -9}, {'d', -7}, {'e', -5}, {'f', -4},
                                           {'g', -2}, {'a', 0},  {'b', 2}};
    const auto found = note.empty() ? steps.end() : steps.find(note[0]);
    if (found == steps.end()) return {};
    int halfTones = found->second;
    size_t at = 1;
    // Starts behind the letter, so in "bb2" the first b is the note and the second lowers it: 2 -
    // 1 - 24 = -23 half tones, about 0.26 times a4.
    for (; at < note.size() && (note[at] == '#' || note[at] == 'b'); ++at)
        halfTones += note[at] == '#' ? 1 : -1;
    // Exactly one digit must remain. The length is compared first, so a bare "c" is refused before
    // its missing digit is read.
    if (at + 1 != note.size() || note[at] < '0' || note[at] > '8') return {};
    halfTones += 12 * (note[at] - '4');
    return std::pow(2.0f, static_cast<float>(halfTones) / 12);
}

}  // namespace

void Score::Report(const std::string& fault) const { Log::ErrorOnce(where + ": " + fault); }

float Score::BeatsOf(const Part& part) const {
    float longest = 0;
    for (const Line& line : part) longest = std::max(longest, line.Beats());
    // Rounds up to whole bars: 5 beats in bars of 4 become 8. The small subtraction keeps a
    // rounding error from adding an empty bar.
    return std::ceil(longest / beatsInBar - 0.001f) * beatsInBar;
}

float Score::Line::Beats() const { return static_cast<float>(words(notes).size()) * beats; }

// "drums+horn" plays the lines of both parts at the same time.
Score::Part Score::Together(const std::string& names) const {
    Part together;
    std::istringstream in(names);
    for (std::string name; std::getline(in, name, '+');) {
        const auto part = parts.find(name);
        if (part == parts.end()) {
            Report("there is no part \"" + name + "\"");
        } else {
            together.insert(together.end(), part->second.begin(), part->second.end());
        }
    }
    return together;
}

SoundBuffer Score::Render() const {
    float beats = 0;
    for (const std::string& names : order) beats += BeatsOf(Together(names));
    SoundBuffer buffer(beats * 60 / tempo, true);
    float start = 0;
    for (const std::string& names : order) {
        const Part part = Together(names);
        const float length = BeatsOf(part);
        for (const Line& line : part) {
            // Shorter lines repeat, so that a drum needs only one bar.
            const float own = line.Beats();
            // A line must fit a whole number of times: 4 beats fill 8, 3 don't. This holds for the
            // longest line too, as its length was rounded up to bars. An empty line must stop
            // here, or the loop below would never move on.
            if (own <= 0 || std::abs(std::remainder(length, own)) > 0.01f) {
                Report("in \"" + names + "\" a line of \"" + line.instrument + "\" has " +
                       std::to_string(own) + " beats, which don't fill " + std::to_string(length));
                continue;
            }
            // The margin keeps rounding errors from starting one repeat too many.
            for (float at = 0; at < length - 0.01f; at += own) {
                if (WorkQueue::IsProgramEnding()) return SoundBuffer(0);  // a track takes seconds
                Play(line, start + at, buffer);
            }
        }
        start += length;
    }
    return buffer;
}

void Score::Play(const Line& line, float startBeat, SoundBuffer& buffer) const {
    const auto found = instruments.find(line.instrument);
    if (found == instruments.end()) return Report("there is no instrument \"" + line.instrument + "\"");
    const Instrument& instrument = found->second;
    const float second = 60 / tempo;
    const auto steps = words(line.notes);
    for (size_t i = 0; i < steps.size(); ++i) {
        // A dot is a rest. A dash was already counted by the note before it, and is silent where
        // there is none.
        if (steps[i] == "." || steps[i] == "-") continue;
        size_t length = 1;
        while (i + length < steps.size() && steps[i + length] == "-") ++length;
        // Every second step comes late by a share of a step: a swing of 0.3 with half beats moves
        // step 1 from 0.5 to 0.65 beats.
        const float late = i % 2 == 1 ? swing : 0;
        Layer::Note note;
        note.at = (startBeat + (static_cast<float>(i) + late) * line.beats) * second;
        // With 0 a drum rings as long as its layers say. Otherwise "c4 - -" in half beats at tempo
        // 90 is held for 1.5 beats, which is one second.
        note.seconds = instrument.isDrum ? 0 : static_cast<float>(length) * line.beats * second;
        note.side = instrument.side;
        std::string chord = steps[i];
        note.volume = instrument.volume * line.volume;
        // The mark stands at the end of the word and makes the whole chord louder, as in "c4+e4!".
        if (chord.back() == '!') {
            note.volume *= 1.4f;
            chord.pop_back();
        }
        std::istringstream tones(chord);
        for (std::string tone; std::getline(tones, tone, '+');) {
            // An x plays the instrument at the pitch it is written in.
            const auto pitch = tone == "x" ? 1 : pitchOf(tone);
            if (!pitch) {
                Report("\"" + tone + "\" is no note");
                continue;
            }
            note.pitch = *pitch;
            for (const Layer& layer : instrument.layers) layer.Play(note, buffer);
        }
    }
}

}  // namespace engine
