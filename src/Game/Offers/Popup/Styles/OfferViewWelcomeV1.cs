/*
 * Builds the welcome popup from its slots: the first three become cards and the fourth a bonus row
 * beneath them. The slot split comes from WelcomeOfferRules.Bonus, which is both the number of
 * choices and the index of the bonus. The balloon builder adds two moving decorations to the
 * banner before everything is assembled.
 */
using System.Numerics;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Offers;

/// <summary>
/// Three choices and a locked bonus, between balloons. Elements: timer. Texts: header, subtitle, the tag of the middle choice.
/// </summary>
public sealed class OfferViewWelcomeV1 : OfferViewBase
{
    const int BestValue = 1;

    public OfferViewWelcomeV1(OfferScene scene) : base(scene)
    {
        var banner = Banner(320).Node;
        banner.Add(OfferViewWelcomeBalloonEffect.Build(Layout.At(0, 1, 190, 190).Move(-140, 40), 12));
        banner.Add(OfferViewWelcomeBalloonEffect.Build(Layout.At(1, 0, 210, 210).Move(130, 10), -14));
        var bonus = new SlotOptions { Tag = MergeLocalization.Localized("ui_offer_bonus"), Surface = Surfaces.ReadyCard };
        Assemble(
            banner,
            PopupParts.Text(Text(1, "ui_offer_welcome_text")),
            Cards(WelcomeOfferRules.Bonus, 600, OptionsOf),
            SlotView(WelcomeOfferRules.Bonus, SlotShape.Row, Layout.Size(ContentWidth, 220), bonus).Node,
            Timer(element: 0));
    }

    /// <summary>
    /// Receives the card index, 0 to 2; only index 1 blinks and carries a tag, into which the
    /// discount of that slot is put.
    /// </summary>
    SlotOptions OptionsOf(int index) => index == BestValue
        ? new() { Tag = Text(2, "ui_offer_best_value", Offer.slots[index].discount), Surface = Look.Highlight, Blinks = true }
        : new();
}

/// <summary>A balloon that drifts and breathes around its place.</summary>
static class OfferViewWelcomeBalloonEffect
{
    static readonly Vector2 floatingRange = new(14, 26);

    public static Node Build(Layout layout, float lean)
    {
        var chance = Stage.Current.RandomSource;
        // The random factor scales the reach to between half and all of the range, so the two
        // balloons do not move alike.
        var drift = chance.Direction * floatingRange * chance.Range(0.5f, 1);
        // Drifting sits on the outer node and breathing on the inner one, so each motion has a
        // node of its own.
        var balloon = new Node("Balloon", layout)
        {
            IdleMotion.Drift(drift.X, drift.Y, chance.Range(3f, 5)),
            new Node("Picture", Layout.Fill()) { new Picture("🎈") { Touchable = false }, IdleMotion.Breathe(0.06f, 0.06f, chance.Range(5f, 7)) },
        };
        balloon.Rotation = lean;
        return balloon;
    }
}
