/*
 * Shows the same message in several languages, to see how two fonts and the fitting of text cope
 * with their scripts and lengths. One loop goes through a constant table and builds a panel for
 * each row, with an outlined title above a longer text.
 */
#include "display/Quad.h"
#include "tools/gallery/Pages.h"
#include "tools/gallery/Samples.h"

namespace marovell::gallery {

struct Language {
    const char* name;
    const char* title;
    const char* text;
};

// The order here is the order on the page, three to a row from the left. The loop takes its count
// from the table, but a tenth entry would begin a fourth row at y 740.
static const Language languages[] = {
    {"English", "Congratulations!", "You won the tournament in Las Vegas. Your prize of 1,500,000 chips is waiting."},
    {"Korean", "축하합니다!", "라스베이거스 토너먼트에서 우승하셨습니다. 상금 1,500,000칩이 기다리고 있습니다."},
    {"French", "Félicitations !",
     "Vous avez gagné le tournoi de Las Vegas. À vous les 1 500 000 jetons : prêt à jouer ?"},
    {"German", "Glückwunsch!",
     "Du hast das Turnier in Las Vegas gewonnen. Über 1.500.000 Chips warten auf dich, Größe zählt!"},
    {"Italian", "Congratulazioni!", "Hai vinto il torneo di Las Vegas. Così il premio di 1.500.000 fiche è già tuo."},
    {"Thai", "ยินดีด้วย!", "คุณชนะการแข่งขันที่ลาสเวกัส เงินรางวัล 1,500,000 ชิปกำลังรอคุณอยู่ที่นี่"},
    {"Vietnamese", "Chúc mừng bạn!",
     "Bạn đã thắng giải đấu ở Las Vegas. Phần thưởng 1.500.000 chip đang chờ bạn nhận đấy."},
    {"Portuguese", "Parabéns!",
     "Você venceu o torneio de Las Vegas. O prêmio de 1.500.000 fichas está à sua espera, campeão."},
    {"Spanish", "¡Felicidades!",
     "Has ganado el torneo de Las Vegas. ¿Quieres tu premio de 1.500.000 fichas, señor campeón?"},
};

std::shared_ptr<Container> languagesPage() {
    const auto page = std::make_shared<Container>();
    int number = 0;
    for (const Language& language : languages) {
        // Number 4 goes to column 1 and row 1, thus to x 475 and y 310. Panels are 390 by 160,
        // which leaves 25 between columns and 55 between rows, where the next heading needs 28.
        const auto part = section(*page, language.name, 60 + number % 3 * 415, 95 + number / 3 * 215);
        ++number;
        place(*part, std::make_shared<Quad>(390, 160, 0x2A267F), 0, 0);
        const auto title = std::make_shared<TextField>(390, 50, language.title, "nanumgothicbold", 32, 0xFFF4D6);
        title->outline(TextOutline{0x8E1030, 2.25});
        title->autoScale(true);
        place(*part, title, 0, 4);
        const auto text = std::make_shared<TextField>(360, 96, language.text, "nanumgothic", 21, 0xD9D3FF);
        // The field ends at y 152 of the panel's 160, so a long translation has to shrink rather
        // than grow.
        text->autoScale(true);
        place(*part, text, 15, 56);
    }
    return page;
}

}  // namespace marovell::gallery
