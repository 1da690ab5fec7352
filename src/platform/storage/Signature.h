#pragma once

#include <string>
#include <string_view>

namespace marovell {

// Signs texts, so that others can check who wrote them. All keys and signatures are printable.
class SigningKey {
public:
    // With the secret of an earlier key it is the same again, else a new one.
    explicit SigningKey(const std::string& earlierSecret = {});

    const std::string& secret() const { return m_secret; }
    std::string publicKey() const;
    std::string sign(std::string_view text) const;

private:
    std::string m_secret;
};

// Whether the owner of a public key has signed exactly this text.
bool isSigned(std::string_view text, std::string_view signature, std::string_view publicKey);

}  // namespace marovell
