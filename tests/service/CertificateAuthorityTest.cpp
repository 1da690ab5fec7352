#include "service/CertificateAuthority.h"

#include <gtest/gtest.h>

#include <stdexcept>

namespace marovell {
namespace {

constexpr Duration today = std::chrono::hours(24 * 20454);
constexpr Duration year = std::chrono::hours(24 * 365);

TEST(CertificateAuthority, IsTakenUpAgainUntilItExpires) {
    const CertificateAuthority authority(CertificateAuthority(today).certificate());
    EXPECT_TRUE(authority.validAt(today + 9 * year));
    EXPECT_FALSE(authority.validAt(today + 11 * year));
}

TEST(CertificateAuthority, DamagedFilesAreRefused) {
    const Certificate one = CertificateAuthority(today).certificate();
    const Certificate other = CertificateAuthority(today).certificate();
    for (const Certificate& damaged : {Certificate{one.chain, other.key}, Certificate{one.chain, ""},
                                       Certificate{one.chain.substr(0, 200), one.key}, Certificate{}}) {
        EXPECT_THROW(CertificateAuthority{damaged}, std::runtime_error);
    }
}

}  // namespace
}  // namespace marovell
