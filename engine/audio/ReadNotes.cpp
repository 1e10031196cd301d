/*
 * Reads the text in two passes. Each part first becomes a list of notes timed from its own
 * beginning, together with its length. Only when the longest length is known are the parts laid
 * into one list, with the repeating ones filling that time. Any error throws, so there is never a
 * clip of half the text.
 */
#include "engine/audio/ReadNotes.h"

#include <algorithm>
#include <cmath>
#include <fmt/core.h>

#include "core/errors/Errors.h"
#include "engine/audio/Instrument.h"
#include "support/text/Numbers.h"
#include "support/text/Text.h"

namespace Ostrel {

namespace {

constexpr std::size_t MostNotes = 20'000;

struct Part {
    std::vector<AudioClip::Note> Notes;
    double Length = 0;
    bool Repeats = false;
};

double ReadNumber(std::string_view word, double least, double most) {
    const auto number = TryParse<double>(word);
    // A value that is no number fails both comparisons and is refused too.
    if (number && least <= *number && *number <= most) return *number;
    throw FormatException(fmt::format("'{}' is no number from {} to {}.", word, least, most));
}

/// Of a note such as A4, F#5 or Bb2.
double FrequencyOf(std::string_view note) {
    // The index of the letter is its semitones above C, with underscores in place of the black
    // keys: C is 0, E is 4, F is 5, A is 9.
    const std::size_t inOctave = note.empty() ? note.npos : std::string_view("C_D_EF_G_A_B").find(note[0]);
    const int shift = note.size() != 3 ? 0 : (note[1] == '#') - (note[1] == 'b');
    // A third character is allowed only with a sharp or flat. Another sign in the middle leaves
    // the shift at 0, so the length is wrong and the note is refused.
    if (inOctave == note.npos || note[0] == '_' || note.size() != (shift == 0 ? 2 : 3) || note.back() < '0' ||
        note.back() > '8') {
        throw FormatException(fmt::format("'{}' is no note.", note));
    }
    // Bb2 gives 12 * -2 + 11 - 1 - 9 = -23 semitones, about 116.5 Hz.
    const int aboveA4 = 12 * (note.back() - '4') + static_cast<int>(inOctave) + shift - 9;
    return 440 * std::exp2(aboveA4 / 12.0);
}

Part ReadPart(std::string_view text) {
    auto words = Split(Trim(text), ' ');
    // Several spaces in a row would otherwise count as empty words.
    std::erase(words, std::string_view());
    Part part;
    part.Repeats = !words.empty() && words.back() == "*";
    if (part.Repeats) words.pop_back();
    // At least one step is certain from here on, so the length is above zero and the repetition in
    // Append moves forward.
    if (words.size() < 4) throw FormatException("A part needs an instrument, a volume, a step and notes.");

    const Instrument* const voice = Instrument::Find(words[0]);
    if (!voice) throw FormatException(fmt::format("There is no instrument '{}'.", words[0]));
    const auto volume = static_cast<float>(ReadNumber(words[1], 0, 1));
    const double step = ReadNumber(words[2], 0.01, 60);

    std::size_t sounding = 0;  // the first of the notes that a `-` would hold
    int steps = 0;
    for (const std::string_view word : std::span(words).subspan(3)) {
        if (word == "-") {
            // Every note of the last chord grows: C5+E5 followed by one hold at a step of 0.1
            // lasts 0.2. After a rest, or at the very beginning, there is nothing to lengthen and
            // the hold is silent.
            for (auto& note : std::span(part.Notes).subspan(sounding))
                note.Duration += step;
        } else {
            sounding = part.Notes.size();
            for (const std::string_view note : Split(word, '+')) {
                // Multiplying instead of adding up keeps rounding errors from growing with the
                // steps.
                if (note != ".") part.Notes.push_back({voice, steps * step, step, FrequencyOf(note), volume});
            }
        }
        ++steps;
    }
    part.Length = steps * step;
    return part;
}

void Append(std::vector<AudioClip::Note>& notes, const Part& part, double length) {
    // Ten additions of 0.1 end just below 1. Without this margin, such a sum would start one more
    // round at the very end.
    const double last = length - 1e-6;
    for (double from = 0; from < last && !part.Notes.empty(); from += part.Length) {
        for (AudioClip::Note note : part.Notes) {
            note.Start += from;
            // The last round may be cut short, but a note that begins in time keeps its whole
            // duration.
            if (note.Start < last) notes.push_back(note);
        }
        // Checked after each round, so a very short part beside a very long one can't fill the
        // memory.
        if (notes.size() > MostNotes) throw FormatException("The sound has too many notes.");
        if (!part.Repeats) return;
    }
}

}  // namespace

std::shared_ptr<AudioClip> ReadNotes(std::string_view text) {
    std::vector<Part> parts;
    double length = 0;
    for (const std::string_view part : Split(text, '|'))
        length = std::max(length, parts.emplace_back(ReadPart(part)).Length);

    std::vector<AudioClip::Note> notes;
    for (const Part& part : parts)
        Append(notes, part, length);
    return std::make_shared<AudioClip>(length, std::move(notes));
}

}  // namespace Ostrel
