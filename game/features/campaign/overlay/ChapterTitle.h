#pragma once

#include <string>

namespace Havrel {

class SectorModel;

/// "Chapter 3", localised.
std::string ChapterTitle(const SectorModel& sector);

}  // namespace Havrel
