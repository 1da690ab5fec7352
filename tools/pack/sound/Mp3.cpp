#include "pack/sound/Mp3.h"

#include <lame/lame.h>

#include <memory>
#include <stdexcept>

namespace marovell::pack {

std::string encodeMp3(const Wave& wave) {
    const std::unique_ptr<lame_global_flags, int (*)(lame_t)> encoder(lame_init(), lame_close);
    lame_set_in_samplerate(encoder.get(), sampleRate);
    lame_set_num_channels(encoder.get(), 2);
    lame_set_VBR(encoder.get(), vbr_default);
    constexpr int quality = 3;  // of 0, the best, to 9
    lame_set_VBR_quality(encoder.get(), quality);
    if (lame_init_params(encoder.get()) < 0) throw std::runtime_error("can't be encoded");

    constexpr std::size_t reserve = 7200;
    std::string file(wave.size() * 5 / 4 + 2 * reserve, '\0');
    auto* const bytes = reinterpret_cast<unsigned char*>(file.data());
    const int body = lame_encode_buffer_ieee_float(encoder.get(), wave.left.data(), wave.right.data(), int(wave.size()),
                                                   bytes, int(file.size()));
    const int rest = lame_encode_flush(encoder.get(), bytes + body, int(file.size()) - body);
    file.resize(std::size_t(body + rest));
    lame_get_lametag_frame(encoder.get(), reinterpret_cast<unsigned char*>(file.data()), file.size());
    return file;
}

}  // namespace marovell::pack
