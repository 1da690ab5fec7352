/*
 * Reads PNG and JPEG files into Pixels and writes Pixels as PNG. In memory there are four bytes to
 * a pixel, red, green, blue and alpha, with the colours multiplied by alpha. PNG holds them
 * unmultiplied, so reading multiplies and writing divides. A file that can't be read gives an
 * empty optional.
 */
#include "platform/reader/Picture.h"

#include <png.h>
#include <turbojpeg.h>

#include <memory>

namespace marovell {

namespace {

// Checked on the header's numbers before the pixels are allocated, so a small file can't ask for a
// huge picture.
bool fits(unsigned width, unsigned height, unsigned largestSide) {
    return width > 0 && height > 0 && width <= largestSide && height <= largestSide;
}

// Turns colours into what a picture in memory holds: multiplied by alpha.
void multiply(Pixels& pixels) {
    for (std::size_t i = 0; i < pixels.bytes.size(); i += 4) {
        const unsigned alpha = pixels.bytes[i + 3];
        // Adding 127 rounds to the nearest: 200 at alpha 128 gives 25727 / 255 = 100.
        for (std::size_t c = i; c < i + 3; ++c) pixels.bytes[c] = std::uint8_t((pixels.bytes[c] * alpha + 127) / 255);
    }
}

void divide(Pixels& pixels) {
    for (std::size_t i = 0; i < pixels.bytes.size(); i += 4) {
        const unsigned alpha = pixels.bytes[i + 3];
        // Nothing is left of the colour at alpha 0, and dividing by it must not happen.
        if (alpha == 0) continue;
        for (std::size_t c = i; c < i + 3; ++c) {
            // Rounding loses a little: 100 at alpha 128 comes back as 199, not 200. The limit is
            // for colours above their alpha, which would overflow the byte: 200 at alpha 100 gives
            // 510.
            pixels.bytes[c] = std::uint8_t(std::min(255u, (pixels.bytes[c] * 255 + alpha / 2) / alpha));
        }
    }
}

using PngImage = std::unique_ptr<png_image, void (*)(png_image*)>;

std::optional<Pixels> readPng(std::string_view file, unsigned largestSide) {
    png_image header{};
    header.version = PNG_IMAGE_VERSION;
    const PngImage image(&header, png_image_free);
    if (!png_image_begin_read_from_memory(&header, file.data(), file.size())) return {};
    if (!fits(header.width, header.height, largestSide)) return {};
    // Set between the two calls, it makes libpng convert any kind of PNG to these four bytes.
    header.format = PNG_FORMAT_RGBA;
    Pixels pixels(int(header.width), int(header.height));
    if (!png_image_finish_read(&header, nullptr, pixels.bytes.data(), 0, nullptr)) return {};
    multiply(pixels);
    return pixels;
}

std::optional<Pixels> readJpeg(std::string_view file, unsigned largestSide) {
    const std::unique_ptr<void, int (*)(tjhandle)> reader(tjInitDecompress(), tjDestroy);
    const auto* data = reinterpret_cast<const unsigned char*>(file.data());
    int width = 0, height = 0, sampling = 0, colours = 0;
    if (tjDecompressHeader3(reader.get(), data, file.size(), &width, &height, &sampling, &colours) != 0) return {};
    if (!fits(unsigned(width), unsigned(height), largestSide)) return {};
    Pixels pixels(width, height);
    const int result =
        tjDecompress2(reader.get(), data, file.size(), pixels.bytes.data(), width, 0, height, TJPF_RGBA, 0);
    // A warning, as for a file cut short, keeps what was decoded. JPEG has no alpha and comes out
    // opaque, so nothing needs multiplying.
    if (result != 0 && tjGetErrorCode(reader.get()) == TJERR_FATAL) return {};
    return pixels;
}

}  // namespace

std::optional<Pixels> readPicture(std::string_view file, unsigned largestSide) {
    // Whatever lacks the PNG signature is tried as JPEG, whose header check turns other files
    // away.
    return file.starts_with("\x89PNG") ? readPng(file, largestSide) : readJpeg(file, largestSide);
}

std::string writePng(const Pixels& pixels) {
    // A copy, because divide() works in place and the caller's picture must stay multiplied.
    Pixels straight = pixels;
    divide(straight);
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = png_uint_32(pixels.width);
    image.height = png_uint_32(pixels.height);
    image.format = PNG_FORMAT_RGBA;
    // Takes room for the largest file possible; the write then sets `size` to the bytes used, and
    // the rest is cut off.
    std::string file(PNG_IMAGE_PNG_SIZE_MAX(image), '\0');
    png_alloc_size_t size = file.size();
    png_image_write_to_memory(&image, file.data(), &size, 0, straight.bytes.data(), 0, nullptr);
    file.resize(size);
    return file;
}

}  // namespace marovell
