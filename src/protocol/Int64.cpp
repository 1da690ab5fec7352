#include "protocol/Int64.h"

namespace marovell {

Int64 Int64::of(const BigInt& value) {
    Int64 result = value.lowBits();
    if (result.whole() != value) result.m_large = copy(value);
    return result;
}

Int64::Large Int64::copy(const BigInt& value) {
    return Large(new BigInt(value));
}

void Int64::Drop::operator()(const BigInt* number) const {
    delete number;
}

}  // namespace marovell
