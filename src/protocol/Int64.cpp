/*
 * Moves a 64-bit number to and from a stream as eight raw bytes, and decides when a value needs a
 * BigInt beside its 64 bits.
 */
#include "protocol/Int64.h"

#include "protocol/ByteStream.h"
#include "protocol/FieldValue.h"

namespace marovell {

static std::uint64_t inOrder(std::uint64_t number, std::endian order) {
    return order == std::endian::big ? ordered<std::endian::big>(number) : ordered<std::endian::little>(number);
}

bool Int64::Save(ByteStream& to) const {
    const std::uint64_t bits = inOrder(m_bits, to.order);
    to.append(Bytes(reinterpret_cast<const std::uint8_t*>(&bits), sizeof bits));
    return true;
}

bool Int64::Load(ByteStream& from) {
    std::uint64_t bits;
    // Checked before anything changes, so a short stream keeps its position and the number its
    // value.
    if (from.unread().size() < sizeof bits) return false;
    std::memcpy(&bits, from.unread().data(), sizeof bits);
    from.skip(sizeof bits);
    // Also drops a large value held before, which would otherwise hide the new bits.
    this->bits(inOrder(bits, from.order));
    return true;
}

Int64 Int64::of(const BigInt& value) {
    Int64 result = value.lowBits();
    // The low bits are read back as a signed number and compared. 2^63 comes back as -2^63, so the
    // full value is kept too; -1 comes back as -1 and needs no copy.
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
