/*
 * Checks that GetLogger gives null for a name alone and for a null parent, while a NullLogger
 * returns itself for a child name and refuses skipped stack frames.
 */
#include <gtest/gtest.h>

#include "core/errors/Errors.h"
#include "runtime-kit/logging/Logging.h"
#include "runtime-kit/logging/NullLogger.h"

namespace Brannoc {
namespace {

TEST(Logging, HasNoLoggersWithoutAManager) {
    EXPECT_EQ(Logging::GetLogger("Ovrin.Reflection"), nullptr);
    EXPECT_EQ(Logging::GetLogger(nullptr, "Protocol"), nullptr);
    NullLogger& silent = NullLogger::Instance();
    EXPECT_EQ(Logging::GetLogger(&silent, "Protocol"), &silent);
    EXPECT_THROW(silent.SetSkippedStackFrames(1), NotSupportedException);
}

}  // namespace
}  // namespace Brannoc
