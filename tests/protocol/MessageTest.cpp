/*
 * Checks the wire form, the reading and the JSON text of messages. Some tests go through every
 * class of allClasses with sample values, so a new class there is covered without further work;
 * the others pin exact bytes for chosen messages. A body is the plain fields, a count byte and the
 * optional fields, each behind its key. The helpers save and load whole messages, and loading
 * counts as successful only when no byte is left over.
 */
#include <gtest/gtest.h>

#include "GLSServer/GMS_ServerListEx_Req.h"
#include "Hurn/UserManager/GameUserMaster.h"
#include "Hurn/UserManager/ItemInfo.h"
#include "Hurn/UserManager/PayCode.h"
#include "Hurn/UserManager/SlotGameInfo.h"
#include "Hurn/UserManager/UserIdList.h"
#include "VOZ/Auth/Auth_Req.h"
#include "VOZ/Common/AliveCheck_Res.h"
#include "VOZ/Common/GetUTCTime_Res.h"
#include "VOZ/Common/InitSession_Req.h"
#include "VOZ/GDS/Tessaro/SetWebAccessTime_Dlv.h"
#include "VOZ/UserManager/GetItemInfoList_Req.h"
#include "protocol/Samples.h"

namespace marovell {
namespace {

Data saveWithoutOptional(const IKivMsg& message) {
    ByteStream to;
    // The stream's unread part is exactly what was just written, as nothing has been read from it.
    EXPECT_TRUE(message.SaveWithoutOptional(to));
    return {to.unread().begin(), to.unread().end()};
}

// Loads a message from exactly these bytes.
bool load(IKivMsg& message, Bytes bytes, std::endian order = std::endian::big) {
    ByteStream from(bytes);
    from.order = order;
    return message.Load(from) && from.unread().empty();
}

TEST(Message, ReadsBackWhatItWroteInBothByteOrders) {
    for (const MessageClass* type : allClasses()) {
        const auto message = filled(*type);
        for (const auto order : {std::endian::big, std::endian::little}) {
            const auto read = message->NewInstance();
            EXPECT_TRUE(load(*read, save(*message, order), order)) << type->msgname;
            // The JSON text hides passwords, so equal texts aren't enough and the bytes are
            // compared as well.
            EXPECT_EQ(read->toJsonString(), message->toJsonString());
            EXPECT_EQ(save(*read), save(*message)) << type->msgname;
            EXPECT_EQ(read->GetMessageID(), type->msgid);
        }
        // GetLength must agree with the bytes really written.
        EXPECT_EQ(save(*message).size(), message->GetLength());
        message->Clear();
        // A cleared message must be written just like one newly created.
        EXPECT_EQ(save(*message), save(*type->create())) << type->msgname;
    }
}

TEST(Message, RefusesEveryBodyThatIsCutOff) {
    for (const MessageClass* type : allClasses()) {
        const Data body = save(*filled(*type));
        // Every shorter size must fail, down to none at all. Even a message without fields has its
        // count byte, so an empty body is never complete.
        for (std::size_t size = 0; size < body.size(); ++size) {
            const Data cut(body.begin(), body.begin() + size);
            EXPECT_FALSE(load(*type->create(), cut)) << type->msgname << " cut to " << size;
        }
    }
}

TEST(Message, SkipsOptionalFieldsThatItDoesNotKnow) {
    // The low three bits of a key tell how to skip a field that isn't known. 0x50 to 0x53 end in 0
    // to 3 and have 1, 2, 4 and 8 bytes.
    const Data before = {0x00, 0x50, 1, 0x00, 0x51, 1, 2, 0x00, 0x52, 1, 2, 3, 4, 0x00, 0x53, 1, 2, 3, 4, 5, 6, 7, 8};
    // An ending of 4, as in 0x54, means a size in four bytes and then so many bytes, here 3. Keys
    // that end in 5, 6 or 7 have nothing behind them.
    const Data behind = {0x00, 0x54, 0, 0, 0, 3, 1, 2, 3, 0x00, 0x55, 0x00, 0x56, 0x00, 0x57};
    for (const MessageClass* type : allClasses()) {
        const auto message = filled(*type);
        const Data fields = saveWithoutOptional(*message);
        Data trailer = save(*message);
        trailer.erase(trailer.begin(), trailer.begin() + fields.size());
        // Four unknown fields go before the known ones and four behind, so the count grows by 8.
        // It must be read before the next line removes it.
        const std::uint8_t count = trailer.front() + 8;
        trailer.erase(trailer.begin());
        const auto read = type->create();
        EXPECT_TRUE(load(*read, fields + Data{count} + before + trailer + behind)) << type->msgname;
        // What was skipped isn't kept, so the message is written as if the unknown fields had
        // never been there.
        EXPECT_EQ(save(*read), save(*message)) << type->msgname;
    }
}

TEST(Message, WritesTheBytesThatItsServersKnow) {
    VOZ::Common::AliveCheck_Res alive;
    alive.tick = 7;
    // This message has no plain fields. Its body is the count 1, the key AFAA and the number in
    // four bytes.
    EXPECT_EQ(save(alive), (Data{1, 0xAF, 0xAA, 0, 0, 0, 7}));
    EXPECT_EQ(saveWithoutOptional(alive), Data{});

    VOZ::Common::InitSession_Req session;
    session.uid = 12345;
    EXPECT_EQ(save(session), (Data{0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0x30, 0x39, 0}));

    session.uid = 258;
    EXPECT_EQ(save(session, std::endian::little), (Data{0, 0, 0, 0, 2, 1, 0, 0, 0, 0, 0, 0, 0}));
    session.uid = "9223372036854775808";
    // 2^63 doesn't fit a signed number, but its lowest 64 bits go out unchanged.
    EXPECT_EQ(save(session), (Data{0, 0, 0, 0, 0x80, 0, 0, 0, 0, 0, 0, 0, 0}));

    GLSServer::GMS_ServerListEx_Req servers;
    servers.nMaxServer = 1;
    servers.nKind = 1501;
    // The round brackets make so many zero bytes: 12 before and 21 behind the numbers 1 and 1501,
    // which is 0x05DD.
    EXPECT_EQ(save(servers), Data(12) + (Data{0, 0, 0, 1, 0, 0, 0x05, 0xDD}) + Data(21));

    Hurn::UserManager::GameUserMaster master;
    master.status = 3;
    EXPECT_EQ(saveWithoutOptional(master).size(), 114);
    EXPECT_EQ(save(master), saveWithoutOptional(master) + (Data{1, 0xF9, 0xCA, 0, 0, 0, 3}));

    VOZ::UserManager::GetItemInfoList_Req items;
    items.userKey.uid = 5;
    EXPECT_EQ(save(items), (Data{0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 5, 1, 0xF1, 0xA4, 0, 0, 0, 4, 0, 0, 0, 0, 0}));
    items.userKey.clientIP = "é";
    // The letter takes two bytes in UTF-8. The text's length is therefore 2, and the size of the
    // field is 6 with the four bytes of that length.
    EXPECT_EQ(save(items.userKey), (Data{0, 0, 0, 0, 0, 0, 0, 5, 1, 0xF1, 0xA4, 0, 0, 0, 6, 0, 0, 0, 2, 0xC3, 0xA9}));

    VOZ::Auth::Auth_Req auth;
    auth.accessToken = "abc";
    auth.marketType = 2;
    EXPECT_EQ(save(auth),
              (Data{0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 3, 'a', 'b', 'c', 1, 0xCE, 0xDA, 0, 0, 0, 2}));

    Hurn::UserManager::ItemInfo item;
    item.regDate = 1;
    item.updateDate = -2;
    const Data body = save(item);
    // The last 21 bytes are the count and two fields with a two-byte key and an eight-byte number
    // each. The number -2 ends in FE.
    EXPECT_EQ(Data(body.end() - 21, body.end()), (Data{2,    0x89, 0xB3, 0,    0,    0,    0,    0,    0,    0,   1,
                                                       0x37, 0xDB, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFE}));

    VOZ::Common::Time time;
    time.year = 2017;
    time.month = -1;
    // Year and month are 16-bit numbers, so 2017 is 07 E1 and -1 is FF FF. The little-endian form
    // below swaps the bytes within each number.
    EXPECT_EQ(save(time), (Data{0x07, 0xE1, 0xFF, 0xFF, 0, 0, 0, 0, 0, 0, 0, 0, 0}));
    EXPECT_EQ(save(time, std::endian::little), (Data{0xE1, 0x07, 0xFF, 0xFF, 0, 0, 0, 0, 0, 0, 0, 0, 0}));

    Kinds::Upper::Optional_Req optional;
    optional.numbers = {9};
    optional.elements.resize(2);
    optional.elements[1].texts = {"a", ""};
    // An empty element has 6 bytes: its flag, the zero count of its texts and its zero count of
    // optional fields. The other has 15, since its two texts add 4 + 1 and 4 bytes.
    const Data element = {0, 0, 0, 0, 0, 0}, other = {0, 0, 0, 0, 2, 0, 0, 0, 1, 'a', 0, 0, 0, 0, 0};
    // The fields stand in the order of their keys, and unset ones are written too. The size 25 of
    // the last list is 4 for its count, 6 for the first element and 15 for the second.
    EXPECT_EQ(save(optional), (Data{7, 0, 8, 0, 0, 0x11, 0, 0, 0, 0x1B, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0x24, 0, 0, 0, 4,
                                    0, 0, 0, 0, 0, 0x2C, 0, 0, 0, 8,    0, 0, 0, 1, 0, 0, 0, 9, 0, 0x34, 0, 0, 0, 6} +
                               element + Data{0xFF, 0xFC, 0, 0, 0, 25, 0, 0, 0, 2} + element + other));
}

TEST(Message, ReadsWhatServersMaySend) {
    Hurn::UserManager::UserKey key;
    const Data uid = {0, 0, 0, 0, 0, 0, 0, 5};
    EXPECT_FALSE(load(key, uid)) << "no count of optional fields";
    EXPECT_TRUE(load(key, uid + Data{0}));
    EXPECT_TRUE(key.clientIP.empty());
    // The count is a signed byte, so 0x80 is -128. Here a negative count is an error, while a list
    // with one is just empty.
    EXPECT_FALSE(load(key, uid + Data{0x80})) << "a negative count";
    EXPECT_FALSE(load(key, uid + Data{1, 0xF1, 0xA4, 0, 0, 0, 9, 0xFF, 0xFF, 0xFF, 0xFF, 'x'}))
        << "an absurd text size";
    // A known key is read as its field, whatever its type and size say, and the last one wins.
    EXPECT_TRUE(
        load(key, uid + Data{2, 0xF1, 0xA4, 0, 0, 0, 0, 0, 0, 0, 1, 'x', 0xF1, 0xA0, 9, 9, 9, 9, 0, 0, 0, 1, 'y'}));
    // The keys F1A4 and F1A0 differ only in the three bits of the type, so both mean clientIP.
    EXPECT_EQ(key.clientIP, "y");

    // The same eight bytes that were refused above are enough here, because this way of reading
    // expects no count.
    ByteStream from(uid);
    EXPECT_TRUE(key.LoadWithoutOptional(from));
    EXPECT_TRUE(from.unread().empty());

    Hurn::UserManager::UserIdList ids;
    EXPECT_TRUE(load(ids, Data{0xFF, 0xFF, 0xFF, 0xFF, 0})) << "a negative count is an empty list";
    EXPECT_TRUE(ids.userIds.empty());
    ids.userIds.resize(2);
    const Data two = save(ids);
    EXPECT_TRUE(load(ids, two)) << "lists are added to";
    // The list had two elements before and loading added two more. A message that is used again
    // needs Clear first.
    EXPECT_EQ(ids.userIds.size(), 4);
    EXPECT_FALSE(load(ids, Data{0x7F, 0xFF, 0xFF, 0xFF} + two)) << "no memory for elements that can't be there";
    // The count claimed more than two thousand million elements. Memory may grow only with
    // elements that are really read.
    EXPECT_LE(ids.userIds.capacity(), 16);

    // What came before the end of the bytes stays.
    Hurn::UserManager::SlotGameInfo slot;
    // Loading fails because the bytes stop one short of a four-byte number. The fields read before
    // that keep their new values, and maxWinStreak its 0.
    EXPECT_FALSE(
        load(slot, Data{0, 0, 0, 1, 'g', 0, 0, 0, 0, 0, 0, 0, 1, 0, 0, 0, 2, 0, 0, 0, 3, 0, 0, 0, 4, 0, 0, 0}));
    EXPECT_EQ(slot.gameId, "g");
    EXPECT_EQ(slot.gameCount, 2);
    EXPECT_EQ(slot.winCount, 3);
    EXPECT_EQ(slot.loseCount, 4);
    EXPECT_EQ(slot.maxWinStreak, 0);
}

TEST(Message, ShowsItselfWithoutPasswords) {
    EXPECT_EQ(Hurn::UserManager::PayCode().toJsonString(), "{}");
    EXPECT_EQ(Hurn::UserManager::UserKey().toJsonString(), R"({"uid":0,"clientIP":""})");

    VOZ::Auth::Auth_Req auth;
    auth.uid = -5;
    EXPECT_EQ(auth.toJsonString(), R"({"seqKey":0,"uid":-5,"accessToken":"","marketType":0})");
    auth.accessToken = "abc";
    // An empty password shows as empty, and any other one as three stars.
    EXPECT_EQ(auth.toJsonString(), R"({"seqKey":0,"uid":-5,"accessToken":"***","marketType":0})");

    VOZ::GDS::Tessaro::SetWebAccessTime_Dlv access;
    access.webAccessTime = 7;
    // Numbers can be hidden in the same way, and then appear as a text.
    EXPECT_EQ(access.toJsonString(), R"({"userKey":{"uid":0,"clientIP":""},"webAccessTime":"***"})");

    Kinds::Upper::Numbers numbers;
    numbers.i8 = -1;
    numbers.u8 = 200;
    numbers.real = 0.1;
    numbers.bytes = {1, 2};
    // The 8-bit fields must show as numbers, not as characters.
    EXPECT_EQ(numbers.toJsonString(), R"({"i8":-1,"u8":200,"i16":0,"u16":0,"i32":0,"u32":0,"real":0.1,"i64":0,)"
                                      R"("bytes":[1,2],"ints":[],"counts":[],"longs":[]})");
    Kinds::Upper::Optional_Req optional;
    optional.password = "secret";
    optional.element.flag = true;
    optional.elements.resize(1);
    optional.elements[0].texts = {"a", "b\"c"};
    EXPECT_EQ(optional.toJsonString(), R"({"yes":false,"small":0,"real":0,"password":"***","numbers":[],)"
                                       R"("element":{"flag":true,"texts":[]},)"
                                       R"("elements":[{"flag":false,"texts":["a","b"c"]}]})");
}

TEST(Message, IsReadAsTheLowerMessageWithWhichItBegins) {
    Kinds::Upper::Layered_Noti upper;
    upper.element.flag = true;
    upper.elements.resize(3);
    upper.two = 2;
    upper.int_ = 1;
    // This field is optional, so it is missing in the bytes that the lower message reads and turns
    // up only in the full form, under the key 0x000A.
    upper.extra = 5;
    ByteStream bytes;
    upper.SaveWithoutOptional(bytes);
    Kinds::Lower::Layered_Noti lower;
    EXPECT_TRUE(lower.LoadWithoutOptional(bytes));
    EXPECT_TRUE(lower.element.flag);
    EXPECT_EQ(lower.elements.size(), 3);
    EXPECT_EQ(lower.two, 2);
    // Reading stops at the end of the lower message's fields. The 9 bytes left belong to the upper
    // one.
    EXPECT_EQ(bytes.unread().size(), 9);
    EXPECT_EQ(save(upper), saveWithoutOptional(upper) + (Data{1, 0, 0x0A, 0, 0, 0, 5}));

    // In memory it is that message.
    EXPECT_EQ(static_cast<const Kinds::Lower::Layered_Noti&>(upper).elements.size(), 3);
    // Seen through its base, the object still gives the name of its real class.
    EXPECT_EQ(static_cast<const IKivMsg&>(upper).GetMessageName(), "Kinds::Upper::Layered_Noti");
}

}  // namespace
}  // namespace marovell
