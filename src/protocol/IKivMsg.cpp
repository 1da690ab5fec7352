/*
 * Saves, loads, empties and prints a message of any class by walking the table of fields that
 * messageClass() gives, so nothing here depends on a concrete class. The message is handed on as
 * plain bytes, in which the table's offsets find the fields. Saving and loading look at the
 * stream's byte order once and pick the writer or reader built for it.
 */
#include "protocol/IKivMsg.h"

#include "protocol/MessageReader.h"
#include "protocol/MessageText.h"
#include "protocol/MessageWriter.h"

namespace marovell {
namespace {

const std::byte* bytes(const IKivMsg* message) {
    return reinterpret_cast<const std::byte*>(message);
}

std::byte* bytes(IKivMsg* message) {
    return reinterpret_cast<std::byte*>(message);
}

template <class Write>
bool save(ByteStream& to, Write write) {
    if (to.order == std::endian::big) {
        // The writer is a temporary that commits its last bytes when it is destroyed at the end of
        // this statement, so the stream is complete when save returns.
        write(MessageWriter<std::endian::big>(to));
    } else {
        write(MessageWriter<std::endian::little>(to));
    }
    return true;
}

template <class Read>
bool load(ByteStream& from, Read read) {
    const auto readAs = [&](auto reader) {
        const bool loaded = read(reader);
        // The reader moves only its own pointers, so the stream is moved here: with 20 bytes
        // unread and 5 left over, it skips 15. After a failure the stream stays where it was.
        if (loaded) from.skip(from.unread().size() - reader.left());
        return loaded;
    };
    return from.order == std::endian::big ? readAs(MessageReader<std::endian::big>(from.unread()))
                                          : readAs(MessageReader<std::endian::little>(from.unread()));
}

void clear(const MessageClass& type, std::byte* message) {
    for (const auto fields : {type.required, type.optional}) {
        for (const MessageField& field : fields) {
            withValue(field, message, []<class Value>(Value&& value) {
                // The order of these tests matters. A vector has front() too, which must not be
                // called on an empty one, so clear() is asked for first. A list of records also
                // has a type and an object, so it must be caught before the last branch, which
                // takes a single record.
                if constexpr (requires { value.clear(); }) {
                    value.clear();
                } else if constexpr (requires { value.front(); }) {
                    // The loop visits each field of a run by itself, so the first of the span is
                    // enough.
                    value.front() = {};
                } else if constexpr (requires { value.vector; }) {
                    value.vector.resize(value.object, 0);
                } else {
                    clear(value.type, value.object);
                }
            });
        }
    }
}

}  // namespace

std::unique_ptr<IKivMsg> IKivMsg::NewInstance() const {
    return messageClass().create();
}

std::uint32_t IKivMsg::GetMessageID() const {
    return messageClass().msgid;
}

std::string_view IKivMsg::GetMessageName() const {
    return messageClass().msgname;
}

std::int32_t IKivMsg::GetLength() const {
    // Counts by writing the whole body to a stream of its own, which costs as much as a Save.
    ByteStream body;
    Save(body);
    return static_cast<std::int32_t>(body.written().size());
}

void IKivMsg::Clear() {
    clear(messageClass(), bytes(this));
}

bool IKivMsg::Save(ByteStream& to) const {
    return save(to, [this](auto&& writer) { writer.write(messageClass(), bytes(this)); });
}

bool IKivMsg::SaveWithoutOptional(ByteStream& to) const {
    return save(to, [this](auto&& writer) { writer.writeRequired(messageClass(), bytes(this)); });
}

bool IKivMsg::Load(ByteStream& from) {
    return load(from, [this](auto& reader) { return reader.read(messageClass(), bytes(this)); });
}

bool IKivMsg::LoadWithoutOptional(ByteStream& from) {
    return load(from, [this](auto& reader) { return reader.readRequired(messageClass(), bytes(this)); });
}

std::string IKivMsg::toJsonString() const {
    std::string text;
    MessageText(text).add(messageClass(), bytes(this));
    return text;
}

}  // namespace marovell
