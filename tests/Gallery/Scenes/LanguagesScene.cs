/*
 * Shows a greeting and a sentence for each language on cards in a grid. Build walks through
 * samples in order, and the grid places each card, so a card needs no layout of its own. Two
 * columns of 580 by 330 with gaps of 24 take 1184 by 2100 for the twelve samples.
 */
using Kestova.Engine;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>All languages of the game side by side: their letters, their line breaks, and numbers and pictures among them.</summary>
static class LanguagesScene
{
    /// <summary>
    /// Each sentence holds the number 25 and a coin, but their order varies: the coin follows the
    /// number in most and precedes it in Japanese and Korean.
    /// </summary>
    static readonly (string Language, string Greeting, string Sentence)[] samples =
    [
        ("en", "Good morning!", "Merge two loaves and earn 25 🪙 for the bakery."),
        ("es", "¡Buenos días!", "Combina dos panes y gana 25 🪙 para la panadería."),
        ("fr", "Bonjour !", "Fusionne deux pains et gagne 25 🪙 pour la boulangerie."),
        ("it", "Buongiorno!", "Unisci due pagnotte e guadagna 25 🪙 per il panificio."),
        ("de", "Guten Morgen!", "Verbinde zwei Brote und verdiene 25 🪙 für die Bäckerei."),
        ("pt", "Bom dia!", "Junte dois pães e ganhe 25 🪙 para a padaria."),
        ("ja", "おはようございます！", "パンを2つ合わせて、パン屋さんのために🪙25枚を集めよう。"),
        ("ko", "좋은 아침이에요!", "빵 두 개를 합쳐 빵집을 위한 🪙 25개를 모으세요."),
        ("zh", "早上好！", "合并两个面包，为面包店赚取25🪙。请将门关上。"),
        ("zh-Hant", "早安！", "合併兩個麵包，為麵包店賺取25🪙。請將門關上。"),
        ("ru", "Доброе утро!", "Соедините два хлеба и заработайте 25 🪙 для пекарни."),
        ("ar", "صباح الخير!", "ادمج رغيفين واربح 25 🪙 للمخبز."),
    ];

    public static Exhibit[] Exhibits => [new("Languages", Build)];

    public static Node Build()
    {
        var page = new Node("Languages", Layout.Fill())
        {
            new Panel(new() { Top = "#6FC6F5", Bottom = "#57A94E" }),
            new Grid(2, new(580, 330)) { Spacing = 24 },
        };
        foreach (var (language, greeting, sentence) in samples)
        {
            // The language goes into both styles because the characters alone don't settle it: the
            // Japanese and Chinese samples share code points.
            page.Add(new Node(language)
            {
                new Panel(Surfaces.Card),
                new Node("Greeting", Layout.Top(70, 30).Move(0, -30)) { new Label(Theme.Heading with { Language = language }, greeting) },
                new Node("Sentence", Layout.Fill(30, 110, 30, 30)) { new Label(Theme.Body with { Language = language }, sentence) { Lines = 0 } },
            });
        }

        return page;
    }
}
