/*
 * Turns a span of time into a localised text whose placeholders are filled with whole units. The
 * size of the span picks the text's key, from days down to seconds, for time that remains and time
 * that has passed alike. A point in time is first made into elapsed milliseconds.
 */
#include "game/ui/widgets/texts/ReadableTimeUtil.h"

#include "client-kit/localization/TextMarkers.h"
#include "data/localization/LocalizationUtil.h"
#include "data/time/TimeUtil.h"

namespace Havrel {

namespace {

using namespace std::chrono_literals;

// Each unit below days is what the larger ones leave over: 26h 5min gives 1 day, 2 hours and 5
// minutes. Fractions are dropped.
std::string Readable(std::string_view key, std::chrono::milliseconds span) {
    return ReplaceVariables(LocalizationUtil::Localize(key), [span](std::string_view unit) {
        if (unit == "days") return std::to_string(span / 24h);
        if (unit == "hours") return std::to_string(span % 24h / 1h);
        if (unit == "minutes") return std::to_string(span % 1h / 1min);
        if (unit == "seconds") return std::to_string(span % 1min / 1s);
        // An unknown name is put back as its placeholder.
        return "${" + std::string(unit) + "}";
    });
}

}  // namespace

std::string ReadableTimeUtil::ToRemainingReadable(std::chrono::milliseconds span, std::string_view over) {
    if (span >= 24h) return Readable("IDS_SYSTEM_TIMER_DH_TITLE", span);
    if (span >= 1h) return Readable("IDS_SYSTEM_TIMER_HM_TITLE", span);
    if (span >= 1min) return Readable("IDS_SYSTEM_TIMER_MS_TITLE", span);
    if (span < 1s && !over.empty()) return std::string(over);
    // A span below zero reads as 0 seconds.
    return Readable("IDS_SYSTEM_TIMER_S_TITLE", std::max(span, 0ms));
}

std::string ReadableTimeUtil::ToElapsedReadable(std::chrono::milliseconds span) {
    if (span >= 24h) return Readable("IDS_SYSTEM_TIMER_D_AGO_TITLE", span);
    if (span >= 1h) return Readable("IDS_SYSTEM_TIMER_H_AGO_TITLE", span);
    if (span >= 1min) return Readable("IDS_SYSTEM_TIMER_M_AGO_TITLE", span);
    // Division cuts towards zero, so -500ms still reads as 0 seconds, while -5s gives an empty
    // text.
    return span % 1min / 1s < 0 ? "" : Readable("IDS_SYSTEM_TIMER_S_AGO_TITLE", span);
}

std::string ReadableTimeUtil::ToElapsedReadable(std::chrono::system_clock::time_point since) {
    return MilisecondsPastToReadable(TimeUtil::GetElapsedMs(TimeUtil::GetUtcUnixTimestampMs(since)));
}

}  // namespace Havrel
