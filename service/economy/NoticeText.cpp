#include "service/economy/NoticeText.h"

#include "base/NumberText.h"

namespace marovell::economy::noticeText {
namespace {

std::string withAmount(std::string text, Money money, std::string_view gap = "{}") {
    const std::string amount = withCommas(std::to_string(money / chips(1)));
    for (auto place = text.find(gap); place != text.npos; place = text.find(gap, place + amount.size())) {
        text.replace(place, gap.size(), amount);
    }
    return text;
}

}  // namespace

std::string rescue() {
    return R"({
        "default": "Out of chips? The house helps out:\nyou have 50,000 again. Good luck!",
        "ko": "칩이 떨어졌나요? 하우스가 도와드릴게요.\n50,000 칩을 채워 드렸어요. 행운을 빌어요!",
        "fr": "À court de jetons ? La maison vous dépanne :\nvous en avez de nouveau 50,000. Bonne chance !",
        "de": "Keine Chips mehr? Das Haus hilft aus:\nDu hast wieder 50,000. Viel Glück!",
        "it": "Niente più fiches? Ci pensa la casa:\nne hai di nuovo 50,000. Buona fortuna!"})";
}

std::string handPlayedOn(Money stakes, Money cameBack) {
    if (cameBack == 0) {
        return R"({
            "default": "Your hand was played out for you:\nit lost.",
            "ko": "자리를 비우신 동안 핸드를 대신 진행했어요.\n아쉽게도 졌어요.",
            "fr": "Votre main s’est jouée sans vous :\nelle a perdu.",
            "de": "Deine Hand wurde für dich zu Ende gespielt:\nSie hat verloren.",
            "it": "La tua mano è finita senza di te:\nha perso."})";
    }
    if (cameBack <= stakes) {
        const std::string text = R"({
            "default": "Your hand was played out for you:\n{} of {stakes} chips came back.",
            "ko": "자리를 비우신 동안 핸드를 대신 진행했어요.\n거신 {stakes} 칩 중 {} 칩이 돌아왔어요.",
            "fr": "Votre main s’est jouée sans vous :\n{} jetons rendus sur {stakes}.",
            "de": "Deine Hand wurde für dich zu Ende gespielt:\n{} von {stakes} Chips zurück.",
            "it": "La tua mano è finita senza di te:\nti tornano {} fiches su {stakes}."})";
        return withAmount(withAmount(text, cameBack), stakes, "{stakes}");
    }
    return withAmount(R"({
        "default": "Your hand was played out for you:\nit paid {} chips.",
        "ko": "자리를 비우신 동안 핸드를 대신 진행했어요.\n{} 칩을 받으셨어요.",
        "fr": "Votre main s’est jouée sans vous :\nelle a rapporté {} jetons.",
        "de": "Deine Hand wurde für dich zu Ende gespielt:\nSie brachte {} Chips.",
        "it": "La tua mano è finita senza di te:\nti ha fruttato {} fiches."})",
                      cameBack);
}

std::string tournamentPlayedOn(Money prize) {
    if (prize == 0) {
        return R"({
            "default": "The tournament went on without you:\nyour entry is lost.",
            "ko": "자리를 비우신 동안 토너먼트가 계속됐어요.\n참가비나 티켓은 돌려받을 수 없어요.",
            "fr": "Le tournoi a continué sans vous :\nvotre inscription est perdue.",
            "de": "Das Turnier ging ohne dich weiter:\nDein Startplatz ist verloren.",
            "it": "Il torneo è andato avanti senza di te:\nla tua iscrizione è persa."})";
    }
    return withAmount(R"({
        "default": "The tournament went on without you:\nyour place paid {} chips.",
        "ko": "자리를 비우신 동안 토너먼트가 계속됐어요.\n순위 상금으로 {} 칩을 받으셨어요.",
        "fr": "Le tournoi a continué sans vous :\nvotre place a rapporté {} jetons.",
        "de": "Das Turnier ging ohne dich weiter:\nDein Platz brachte {} Chips.",
        "it": "Il torneo è andato avanti senza di te:\nil piazzamento vale {} fiches."})",
                      prize);
}

std::string chipsBack(Money stake) {
    return withAmount(R"({
        "default": "The game ended unexpectedly.\nYour {} chips from the table are back.",
        "ko": "게임이 예기치 않게 끝났어요.\n테이블에 있던 {} 칩을 돌려드렸어요.",
        "fr": "Le jeu s’est arrêté de façon inattendue.\nVos {} jetons vous ont été rendus.",
        "de": "Das Spiel wurde unerwartet beendet.\nDeine {} Chips vom Tisch sind zurück.",
        "it": "Il gioco si è interrotto all’improvviso.\nRiecco le tue {} fiches del tavolo."})",
                      stake);
}

std::string ticketBack() {
    return R"({
        "default": "The game ended unexpectedly.\nYour ticket for the tournament is back.",
        "ko": "게임이 예기치 않게 끝났어요.\n토너먼트 티켓을 돌려드렸어요.",
        "fr": "Le jeu s’est arrêté de façon inattendue.\nVotre ticket pour le tournoi vous a été rendu.",
        "de": "Das Spiel wurde unerwartet beendet.\nDein Ticket für das Turnier ist zurück.",
        "it": "Il gioco si è interrotto all’improvviso.\nRiecco il tuo biglietto per il torneo."})";
}

std::string seatLost() {
    return R"({
        "default": "You haven’t bet for five hands,\nso your seat is free again.",
        "ko": "다섯 핸드 동안 베팅하지 않으셔서\n자리가 다시 비었어요.",
        "fr": "Vous n’avez pas misé pendant cinq mains :\nvotre place est de nouveau libre.",
        "de": "Du hast fünf Hände lang nicht gesetzt,\ndarum ist dein Platz wieder frei.",
        "it": "Non punti da cinque mani:\nil tuo posto è di nuovo libero."})";
}

std::string guestChips(Money money) {
    return withAmount(R"({
        "default": "Your {} guest chips are safe:\nSIGN OUT, then GUEST, takes you back to them.",
        "ko": "게스트로 가진 {} 칩은 그대로 있어요.\n로그아웃한 뒤 게스트를 누르면 다시 만날 수 있어요.",
        "fr": "Vos {} jetons d’invité vous attendent :\nDÉCONNEXION, puis INVITÉ, vous y ramène.",
        "de": "Deine {} Gast-Chips warten auf dich:\nABMELDEN, dann GAST, bringt dich zurück.",
        "it": "Le tue {} fiches da ospite aspettano:\nle ritrovi con DISCONNETTI e poi OSPITE."})",
                      money);
}

}  // namespace marovell::economy::noticeText
