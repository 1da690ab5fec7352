#include "service/CertificateAuthority.h"

#include <gtest/gtest.h>

#include <stdexcept>

namespace marovell {
namespace {

TEST(CertificateAuthority, IsTakenUpAgainWhateverTheClockSays) {
    const CertificateAuthority authority(CertificateAuthority().certificate());
    constexpr Duration year = std::chrono::hours(24 * 365);
    for (const Duration date : {1h + 0 * year, 56 * year, 500 * year}) EXPECT_TRUE(authority.validAt(date));
}

TEST(CertificateAuthority, DamagedFilesAreRefused) {
    const Certificate one = CertificateAuthority().certificate();
    const Certificate other = CertificateAuthority().certificate();
    for (const Certificate& damaged : {Certificate{one.chain, other.key}, Certificate{one.chain, ""},
                                       Certificate{one.chain.substr(0, 200), one.key}, Certificate{}}) {
        EXPECT_THROW(CertificateAuthority{damaged}, std::runtime_error);
    }
}

}  // namespace
}  // namespace marovell
