#pragma once

#include <bit>
#include <concepts>
#include <cstring>
#include <string>
#include <type_traits>

#include "protocol/Int64.h"
#include "protocol/MessageClass.h"

// The values of fields as what they are in C++, for the code that writes, reads, clears and shows messages.
namespace marovell {

// A record of any class, and a vector of such records; `Byte` tells whether they may be changed.
template <class Byte>
struct AnyRecord {
    const MessageClass& type;
    Byte* object;
};
template <class Byte>
struct AnyRecords {
    const MessageClass& type;
    const RecordVector& vector;
    Byte* object;

    std::size_t count() const { return vector.bytes(object).size() / vector.recordSize; }
    void forEach(auto function) const {
        for (auto bytes = vector.bytes(object); !bytes.empty(); bytes = bytes.subspan(vector.recordSize)) {
            function(bytes.data());
        }
    }
};

template <class Type>
using Of = std::type_identity<Type>;

// Calls a function with the value of a field: a std::span of the fields of its run, a std::vector, AnyRecord or
// AnyRecords.
template <class Byte, class Function>
[[gnu::always_inline]] inline auto withValue(const MessageField& field, Byte* message, Function&& function) {
    Byte* const at = message + field.offset;
    const auto as = [&]<class Type>(Of<Type>) -> auto& {
        return *reinterpret_cast<std::conditional_t<std::is_const_v<Byte>, const Type, Type>*>(at);
    };
    const auto run = [&](auto type) { return function(std::span(&as(type), field.run)); };
    const auto list = [&]<class Type>(Of<Type>) { return function(as(Of<std::vector<Type>>())); };
    // clang-format off
    switch (field.kind) {
        case FieldKind::Bool: return run(Of<bool>());
        case FieldKind::Int8: return run(Of<std::int8_t>());
        case FieldKind::UInt8: return run(Of<std::uint8_t>());
        case FieldKind::Int16: return run(Of<std::int16_t>());
        case FieldKind::UInt16: return run(Of<std::uint16_t>());
        case FieldKind::Int32: return run(Of<std::int32_t>());
        case FieldKind::UInt32: return run(Of<std::uint32_t>());
        case FieldKind::Double: return run(Of<double>());
        case FieldKind::Int64: return run(Of<Int64>());
        case FieldKind::String: return run(Of<std::string>());
        case FieldKind::UInt8List: return list(Of<std::uint8_t>());
        case FieldKind::Int32List: return list(Of<std::int32_t>());
        case FieldKind::UInt32List: return list(Of<std::uint32_t>());
        case FieldKind::Int64List: return list(Of<Int64>());
        case FieldKind::StringList: return list(Of<std::string>());
        case FieldKind::Record: return function(AnyRecord<Byte>{*field.record, at});
        case FieldKind::RecordList: break;
    }
    // clang-format on
    return function(AnyRecords<Byte>{*field.record, field.vector, at});
}

template <class Type>
concept WireNumber = std::is_arithmetic_v<Type> || std::same_as<Type, Int64>;

template <WireNumber Type>
inline constexpr std::size_t wireSize = std::same_as<Type, Int64> ? 8 : sizeof(Type);

template <class Type>
using Bits =
    std::conditional_t<wireSize<Type> == 8, std::uint64_t,
                       std::conditional_t<wireSize<Type> == 4, std::uint32_t,
                                          std::conditional_t<wireSize<Type> == 2, std::uint16_t, std::uint8_t>>>;

// An unsigned number in a byte order of the wire, or back from it.
template <std::endian order, std::unsigned_integral Number>
Number ordered(Number number) {
    if constexpr (order == std::endian::native || sizeof number == 1) {
        return number;
    } else if constexpr (sizeof number == 2) {
        return __builtin_bswap16(number);
    } else if constexpr (sizeof number == 4) {
        return __builtin_bswap32(number);
    } else {
        return __builtin_bswap64(number);
    }
}

}  // namespace marovell
