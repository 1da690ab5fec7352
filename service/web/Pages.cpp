#include "service/web/Pages.h"

namespace marovell {

const std::map<std::string, Page, std::less<>>& pages() {
    static const std::map<std::string, Page, std::less<>> pages = {
        {"/tessaro/mobile/checkVersion.php", checkVersion},
    };
    return pages;
}

HttpAnswer answerWith(const nlohmann::json& json) {
    return {.status = 200,
            .body = json.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace),
            .headers = {{"content-type", "application/json; charset=utf-8"}}};
}

}  // namespace marovell
