/*
 * Checks the readers for pictures and zip archives on data held in memory. Pictures are first
 * encoded, by writePng or by the TurboJPEG library, then read back and compared, while the archive
 * is spelled out in hex. Each reader must also refuse damaged or shortened input with an empty
 * result instead of handing out a part of it.
 */
#include <gtest/gtest.h>
#include <turbojpeg.h>

#include "platform/reader/Picture.h"
#include "platform/reader/Zip.h"

namespace marovell {
namespace {

Pixels gradient() {
    Pixels pixels(5, 3);
    for (int y = 0; y < 3; ++y) {
        for (int x = 0; x < 5; ++x) {
            // The rows have alpha 255, 155 and 55, and no colour exceeds its alpha: x = 2 in the
            // second row gives 2 * 155 / 4 = 77. The bytes must come back exactly even where alpha
            // is low.
            const int alpha = 255 - 100 * y;
            for (int c = 0; c < 3; ++c) pixels.at(x, y)[c] = std::uint8_t(x * alpha / 4);
            pixels.at(x, y)[3] = std::uint8_t(alpha);
        }
    }
    return pixels;
}

TEST(Picture, ReadsThePngThatItWrote) {
    const Pixels pixels = gradient();
    const std::string file = writePng(pixels);
    const auto read = readPicture(file);
    ASSERT_TRUE(read);
    EXPECT_EQ(read->width, 5);
    EXPECT_EQ(read->height, 3);
    EXPECT_EQ(read->bytes, pixels.bytes);
    EXPECT_FALSE(readPicture(file.substr(0, file.size() / 2)));
    EXPECT_FALSE(readPicture(file, 4));
}

TEST(Picture, ReadsJpegAndRefusesWhatIsNoPicture) {
    const std::vector<unsigned char> red{200, 0, 0, 200, 0, 0};
    // Left null so that the library allocates the buffer, which is copied into file before tjFree
    // releases it.
    unsigned char* data = nullptr;
    unsigned long size = 0;
    const tjhandle writer = tjInitCompress();
    ASSERT_EQ(tjCompress2(writer, red.data(), 2, 0, 1, TJPF_RGB, &data, &size, TJSAMP_444, 100, 0), 0);
    const std::string file(reinterpret_cast<const char*>(data), size);
    tjFree(data);
    tjDestroy(writer);

    const auto read = readPicture(file);
    ASSERT_TRUE(read);
    EXPECT_EQ(read->width, 2);
    EXPECT_EQ(read->height, 1);
    // JPEG loses a little even at quality 100, hence the tolerance of 3. It has no alpha, so the
    // reader fills in 255.
    EXPECT_NEAR(read->at(1, 0)[0], 200, 3);
    EXPECT_NEAR(read->at(1, 0)[1], 0, 3);
    EXPECT_EQ(read->at(1, 0)[3], 255);

    for (const std::string& wrong : {std::string(), std::string("text"), file.substr(0, 20)}) {
        EXPECT_FALSE(readPicture(wrong));
    }
}

// Two digits make one byte, so "504b" gives "PK". The text needs an even length, and stoi throws
// where it finds no hex digit.
std::string fromHex(std::string_view text) {
    std::string bytes;
    for (std::size_t i = 0; i < text.size(); i += 2) {
        bytes += char(std::stoi(std::string(text.substr(i, 2)), nullptr, 16));
    }
    return bytes;
}

TEST(Zip, ReadsFilesInTheirOrder) {
    const std::string file = fromHex(
        "504b03041400000000000000215c00000000000000000000000006000000636c6970732f504b03041400000008000000215c47e4b4f30f"
        "000000710000000b000000636c6970732f622e786d6cb349cec92cb0aba003b0d1075b0500504b03041400000008000000215c86a61036"
        "070000000500000005000000612e747874cb48cdc9c90700504b010214031400000000000000215c000000000000000000000000060000"
        "000000000000000000800100000000636c6970732f504b010214031400000008000000215c47e4b4f30f000000710000000b0000000000"
        "000000000000800124000000636c6970732f622e786d6c504b010214031400000008000000215c86a61036070000000500000005000000"
        "000000000000000080015c000000612e747874504b05060000000003000300a0000000860000000000");
    const auto entries = readZip(FileBytes(file));
    ASSERT_TRUE(entries);
    ASSERT_EQ(entries->size(), 2u);
    // The names are not in alphabetical order, so this shows that the reader keeps the order of
    // the archive and does not sort.
    EXPECT_EQ((*entries)[0].name, "clips/b.xml");
    EXPECT_EQ((*entries)[0].content(), "<clip>" + std::string(100, 'x') + "</clip>");
    EXPECT_EQ((*entries)[1].name, "a.txt");
    EXPECT_EQ((*entries)[1].content(), "hello");

    std::string damaged = file;
    // The xor surely changes this byte, whatever it was, and one wrong byte must make the whole
    // archive fail.
    damaged[90] ^= 0x55;
    EXPECT_FALSE(readZip(FileBytes(damaged)));
    EXPECT_FALSE(readZip(FileBytes(file.substr(0, 100))));
    EXPECT_FALSE(readZip(FileBytes("")));
}

}  // namespace
}  // namespace marovell
