/*
 * Holds the texts of the web pages in five languages and picks the set that suits a visitor best.
 * Some texts carry markup such as code tags and non-breaking spaces, so they have to reach the
 * page unescaped, and a new text must escape its own special characters. Neighbouring literals
 * without a comma between them are joined into one paragraph, so a forgotten comma merges two
 * paragraphs without an error. The {} in daysAgo marks the place of the number and has to stay in
 * each translation. The order of the entries matters only for the first, which is the fallback.
 */
#include "service/web/PageTexts.h"

#include <algorithm>

#include "base/TextParts.h"

namespace marovell {
namespace {

// clang-format off
const PageTexts pageTexts[] = {
    {.language = "en",
     .store = {"Get Marovell", {
        "On a phone, this is the game’s page in the store, where you update and rate it.",
        "On this machine, <code>./play</code> always builds and starts the newest version."}},
     .support = {"Support", {
        "Write to us from the game: tap Help in the menu or in the options.",
        "You play with the practice service, which shows your message on its console.",
        "Has your account been closed? The practice service only acts as if, in the scene <code>restricted</code>."
        " Start the game without it, and all is as before."}},
     .help = {"How to play", {
        "Get closer to 21 than the dealer, without going over. An ace counts 1 or 11, a picture 10. The dealer draws"
        " to 16 and stands on 17.",
        "A win pays 1 to 1, a blackjack 3 to 2. You may double on any two cards, split a pair, or surrender half of"
        " your bet.",
        "When it is your turn, use the buttons or the table itself: tap twice to hit, swipe to stand.",
        "In a tournament all begin with the same stack, and the largest after the last hand wins. The winner of a"
        " first round gets a ticket for that city’s final.",
        "Out of chips? There is a bonus every two hours, and the house never leaves you with nothing."}},
     .privacy = {"Privacy", {
        "The practice service keeps your account, your chips and your results in a file on the machine on which it"
        " runs, and sends them nowhere else.",
        "Chips have no value, and no purchase here costs real money."}},
     .fans = {"Marovell’s fans", {
        "Glad that you like the game! Go back to it for your thank-you.",
        "On a desktop, drag this button onto the game’s window."}},
     .sharedLuck = {"A friend shares their luck", {
        "Free chips are waiting for you in the game.",
        "On a desktop, start it with <code>./play '{}'</code>"}},
     .openGame = "Open Marovell",
     .fansLink = "Fans", .fansNews = "What players share",
     .today = "today", .yesterday = "yesterday", .daysAgo = "{} days ago",
     .freeChips = "Free chips",
     .news = {"My first win in Rio!", "Three blackjacks in a row!", "I won the final!", "The wheel was kind to me.",
              "What an evening in Las Vegas!"}},

    {.language = "ko",
     .store = {"Marovell 받기", {
        "휴대폰에서는 스토어의 게임 페이지가 열려요. 거기서 업데이트하고 평가할 수 있어요.",
        "이 컴퓨터에서는 <code>./play</code>가 언제나 최신 버전을 만들어 시작해요."}},
     .support = {"고객 지원", {
        "게임에서 문의해 주세요. 메뉴나 설정에서 고객 지원을 누르면 돼요.",
        "지금은 연습용 서비스로 플레이하고 있어서, 보내신 메시지는 서비스의 콘솔에 나타나요.",
        "계정이 닫혔나요? 연습용 서비스가 <code>restricted</code> 장면에서 그런 척하는 것뿐이에요."
        " 그 장면 없이 게임을 시작하면 모두 전과 같아요."}},
     .help = {"게임 방법", {
        "21을 넘지 않으면서 딜러보다 21에 더 가까우면 이겨요. 에이스는 1 또는 11, 그림 카드는 10이에요."
        " 딜러는 16까지 카드를 받고 17에서 멈춰요.",
        "이기면 1:1, 블랙잭은 3:2로 받아요. 처음 두 장으로는 언제나 더블할 수 있고, 페어는 스플릿할 수 있어요."
        " 서렌더하면 베팅의 절반을 돌려받아요.",
        "내 차례에는 버튼을 누르거나 테이블을 직접 만지세요. 두 번 누르면 히트, 옆으로 밀면 스탠드예요.",
        "토너먼트에서는 모두 같은 칩으로 시작하고, 마지막 핸드가 끝났을 때 칩이 가장 많으면 이겨요."
        " 1라운드에서 우승하면 그 도시의 결승 티켓을 받아요.",
        "칩이 떨어졌나요? 두 시간마다 보너스가 있고, 하우스는 빈손으로 보내지 않아요."}},
     .privacy = {"개인정보 보호", {
        "연습용 서비스는 계정과 칩, 게임 결과를 서비스가 실행되는 컴퓨터의 파일에 보관하고, 다른 곳으로 보내지 않아요.",
        "칩은 현금 가치가 없고, 여기서는 무엇을 사도 실제로 결제되지 않아요."}},
     .fans = {"Marovell의 팬들", {
        "게임이 마음에 드신다니 기뻐요! 게임으로 돌아가 감사 선물을 받으세요.",
        "컴퓨터에서는 이 버튼을 게임 창으로 끌어다 놓으세요."}},
     .sharedLuck = {"친구가 행운을 나눠요", {
        "게임에서 무료 칩이 기다리고 있어요.",
        "컴퓨터에서는 이렇게 시작하세요: <code>./play '{}'</code>"}},
     .openGame = "Marovell 열기",
     .fansLink = "팬", .fansNews = "플레이어들의 소식",
     .today = "오늘", .yesterday = "어제", .daysAgo = "{}일 전",
     .freeChips = "무료 칩",
     .news = {"리우에서 첫 승리!", "블랙잭 세 번 연속!", "결승에서 우승했어요!", "룰렛 운이 좋았어요.",
              "라스베이거스에서 멋진 밤을!"}},

    {.language = "fr",
     .store = {"Obtenir Marovell", {
        "Sur un téléphone, c’est la page du jeu dans la boutique d’applications, où vous le mettez à jour et le notez.",
        "Sur cet ordinateur, <code>./play</code> prépare et lance toujours la dernière version."}},
     .support = {"Assistance", {
        "Écrivez-nous depuis le jeu&nbsp;: touchez Aide dans le menu ou dans les options.",
        "Vous jouez avec le service d’essai, qui affiche votre message dans sa console.",
        "Votre compte est fermé&nbsp;? Le service d’essai fait seulement semblant, dans la scène"
        " <code>restricted</code>. Lancez le jeu sans elle, et tout sera comme avant."}},
     .help = {"Comment jouer", {
        "Soyez plus près de 21 que le croupier, sans dépasser. Un as vaut 1 ou 11, une figure 10. Le croupier tire"
        " jusqu’à 16 et reste à 17.",
        "Une main gagnante paie 1 pour 1, un blackjack 3 pour 2. Vous pouvez doubler avec vos deux premières"
        " cartes, séparer une paire ou abandonner et garder la moitié de votre mise.",
        "À votre tour, utilisez les boutons ou la table elle-même&nbsp;: touchez-la deux fois pour une carte, glissez"
        " le doigt pour rester.",
        "Dans un tournoi, tous commencent avec autant de jetons, et celui qui en a le plus après la dernière main"
        " gagne. Qui remporte une première manche reçoit un ticket pour la finale de la ville.",
        "Plus de jetons&nbsp;? Il y a un bonus toutes les deux heures, et la maison ne vous laisse jamais sans rien."}},
     .privacy = {"Confidentialité", {
        "Le service d’essai garde votre compte, vos jetons et vos résultats dans un fichier de l’ordinateur sur lequel"
        " il tourne, et ne les envoie nulle part ailleurs.",
        "Les jetons n’ont pas de valeur monétaire, et aucun achat ne coûte ici d’argent réel."}},
     .fans = {"Les fans de Marovell", {
        "Ravis que le jeu vous plaise&nbsp;! Retournez-y&nbsp;: un cadeau vous remercie.",
        "Sur un ordinateur, faites glisser ce bouton sur la fenêtre du jeu."}},
     .sharedLuck = {"Un ami partage sa chance", {
        "Des jetons gratuits vous attendent dans le jeu.",
        "Sur un ordinateur, lancez-le avec <code>./play '{}'</code>"}},
     .openGame = "Ouvrir Marovell",
     .fansLink = "Fans", .fansNews = "Ce que partagent les joueurs",
     .today = "aujourd’hui", .yesterday = "hier", .daysAgo = "il y a {} jours",
     .freeChips = "Jetons gratuits",
     .news = {"Ma première victoire à Rio&nbsp;!", "Trois blackjacks d’affilée&nbsp;!", "J’ai gagné la finale&nbsp;!",
              "La roue m’a porté chance.", "Quelle soirée à Las Vegas&nbsp;!"}},

    {.language = "de",
     .store = {"Marovell holen", {
        "Auf dem Handy ist das hier die Seite des Spiels im Store, auf der du es aktualisierst und bewertest.",
        "Auf diesem Rechner baut und startet <code>./play</code> immer die neueste Version."}},
     .support = {"Support", {
        "Schreib uns aus dem Spiel: Tippe im Menü oder in den Optionen auf Hilfe.",
        "Du spielst mit dem Übungsdienst. Er zeigt deine Nachricht auf seiner Konsole.",
        "Ist dein Konto geschlossen? Der Übungsdienst tut nur so, in der Szene <code>restricted</code>. Starte das"
        " Spiel ohne sie, und alles ist wie vorher."}},
     .help = {"So wird gespielt", {
        "Komm näher an 21 als der Dealer, aber nicht darüber. Ein Ass zählt 1 oder 11, ein Bild 10. Der Dealer zieht"
        " bis 16 und bleibt bei 17 stehen.",
        "Eine gewonnene Hand zahlt 1:1, ein Blackjack 3:2. Mit deinen ersten zwei Karten kannst du immer doppeln, ein"
        " Paar teilen oder aufgeben und den halben Einsatz behalten.",
        "Wenn du dran bist, nimm die Knöpfe oder den Tisch selbst: Tippe zweimal für eine Karte, wische zum Halten.",
        "In einem Turnier beginnen alle mit gleich vielen Chips, und wer nach der letzten Hand die meisten hat,"
        " gewinnt. Wer eine erste Runde gewinnt, bekommt ein Ticket für das Finale der Stadt.",
        "Keine Chips mehr? Alle zwei Stunden gibt es einen Bonus, und mit leeren Händen lässt dich das Haus nie."}},
     .privacy = {"Datenschutz", {
        "Der Übungsdienst speichert dein Konto, deine Chips und deine Ergebnisse in einer Datei auf dem Rechner, auf"
        " dem er läuft, und schickt sie nirgendwohin.",
        "Chips haben keinen Geldwert, und kein Kauf kostet hier echtes Geld."}},
     .fans = {"Die Fans von Marovell", {
        "Schön, dass dir das Spiel gefällt! Dort wartet jetzt ein Dankeschön auf dich.",
        "Am Computer ziehst du diesen Knopf auf das Fenster des Spiels."}},
     .sharedLuck = {"Ein Freund teilt sein Glück", {
        "Im Spiel warten Gratis-Chips auf dich.",
        "Am Computer startest du es mit <code>./play '{}'</code>"}},
     .openGame = "Marovell öffnen",
     .fansLink = "Fans", .fansNews = "Was Spieler teilen",
     .today = "heute", .yesterday = "gestern", .daysAgo = "vor {} Tagen",
     .freeChips = "Gratis-Chips",
     .news = {"Mein erster Sieg in Rio!", "Drei Blackjacks in Folge!", "Ich habe das Finale gewonnen!",
              "Das Rad meinte es gut mit mir.", "Was für ein Abend in Las Vegas!"}},

    {.language = "it",
     .store = {"Scarica Marovell", {
        "Su un telefono questa è la pagina del gioco nello store, dove lo aggiorni e lo valuti.",
        "Su questo computer <code>./play</code> prepara e avvia sempre l’ultima versione."}},
     .support = {"Assistenza", {
        "Scrivici dal gioco: tocca Aiuto nel menu o nelle opzioni.",
        "Giochi con il servizio di prova, che mostra il tuo messaggio nella sua console.",
        "Il tuo account è chiuso? Il servizio di prova fa solo finta, nella scena <code>restricted</code>. Avvia il"
        " gioco senza, e tutto sarà come prima."}},
     .help = {"Come si gioca", {
        "Avvicinati a 21 più del banco, senza sballare. Un asso vale 1 o 11, una figura 10. Il banco pesca fino a 16"
        " e si ferma a 17.",
        "Una mano vincente paga 1 a 1, un blackjack 3 a 2. Con le prime due carte puoi sempre raddoppiare, dividere"
        " una coppia o arrenderti e tenere metà della puntata.",
        "Quando tocca a te, usa i pulsanti o il tavolo stesso: toccalo due volte per una carta, scorri il dito per"
        " stare.",
        "In un torneo tutti iniziano con le stesse fiches, e vince chi ne ha di più dopo l’ultima mano. Chi vince un"
        " primo turno riceve un biglietto per la finale della città.",
        "Finite le fiches? C’è un bonus ogni due ore, e la casa non ti lascia mai a mani vuote."}},
     .privacy = {"Privacy", {
        "Il servizio di prova conserva il tuo account, le tue fiches e i tuoi risultati in un file del computer su cui"
        " gira, e non li manda altrove.",
        "Le fiches non hanno valore in denaro, e qui nessun acquisto costa soldi veri."}},
     .fans = {"I fan di Marovell", {
        "Siamo felici che il gioco ti piaccia! Torna a giocare: ti aspetta un regalo.",
        "Su un computer, trascina questo pulsante sulla finestra del gioco."}},
     .sharedLuck = {"Un amico condivide la sua fortuna", {
        "Nel gioco ti aspettano fiches gratis.",
        "Su un computer avvialo con <code>./play '{}'</code>"}},
     .openGame = "Apri Marovell",
     .fansLink = "Fan", .fansNews = "Che cosa condividono i giocatori",
     .today = "oggi", .yesterday = "ieri", .daysAgo = "{} giorni fa",
     .freeChips = "Fiches gratis",
     .news = {"La mia prima vittoria a Rio!", "Tre blackjack di fila!", "Ho vinto la finale!",
              "La ruota mi ha portato fortuna.", "Che serata a Las Vegas!"}},
};
// clang-format on

}  // namespace

// Takes a list in the form of a browser's Accept-Language header and returns the first language in
// it that the table knows. Only the order counts; the q weights are cut off and not compared. For
// "pt-BR, it;q=0.8, en;q=0.5" it passes over pt, finds it and returns the Italian texts without
// looking at en. There is always a result, and it refers to an entry of the constant table, so
// callers may keep the reference and needn't copy the texts.
const PageTexts& PageTexts::preferred(std::string_view languages) {
    for (const std::string& wanted : partsOf(languages, ", ")) {
        // Cuts the part at the first hyphen or semicolon, whichever comes first, so region and
        // weight are both dropped: "fr-CA;q=0.8" and "fr;q=0.8" each become "fr". Without either
        // sign find_first_of() gives npos, and substr() then keeps the whole part, as for "it".
        // The rest must equal an entry's language exactly, with the same case: "DE" doesn't find
        // "de", and "*" finds nothing and leaves the choice to the next part. The string that
        // substr() makes may end with this statement, because the iterator points into the table
        // and not into it.
        const auto known =
            std::ranges::find(pageTexts, wanted.substr(0, wanted.find_first_of("-;")), &PageTexts::language);
        // The end has to be ruled out before the iterator is dereferenced. An unknown language
        // isn't an error; the loop just tries the visitor's next choice.
        if (known != std::end(pageTexts)) return *known;
    }
    // Reached when nothing in the list is known, as with "ja, zh-TW;q=0.8", or when the list is
    // empty. The first entry is the English one, so putting another language in front would change
    // what all these visitors see. A further language needs only its own entry after it, since the
    // search goes through the whole table.
    return pageTexts[0];
}

}  // namespace marovell
