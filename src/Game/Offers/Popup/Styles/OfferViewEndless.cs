/*
 * Shows up to six unbought slots of a longer chain and moves the rest up after a purchase. A view
 * is built for every slot at the start; currentActiveSlots lists those in the cells, in chain
 * order, and its index is the cell. OnSlotPurchaseFinished replaces that list first and then plays
 * a sequence towards it, and Arrange sets the final state without motion, both at the start and
 * when the sequence is done.
 */
using System.Numerics;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Offers;

/// <summary>
/// A chain of slots that winds over three rows and moves up as they are taken. Elements: subtitle, timer. Texts: header. Colours: the
/// ribbon, which the text at the end of the chain shares.
/// </summary>
public sealed class OfferViewEndless : OfferViewBase
{
    const int MIN_TOTAL_SLOT_COUNT = 6, MAX_SLOTS_TO_DISPLAY = 6, OPTIONAL_TIMER_INDEX = 1;
    const float BoughtSeconds = 0.6f, VanishSeconds = 0.4f, ArrowSeconds = 0.2f, MoveSeconds = 0.3f, Stagger = 0.1f;

    public static readonly OfferStyleRules Rules = new(Slots: null, Elements: 2, Texts: 1)
    {
        RequiredColors = static _ => 1,
        Particular = static offer =>
            offer.slots.Length < MIN_TOTAL_SLOT_COUNT ? $"Slot count should be at least {MIN_TOTAL_SLOT_COUNT} for this style" : null,
    };

    /// <summary>
    /// The column step puts the outer edges of two cards at the content width, and the row step is
    /// 344 + 60 = 404. gridStep reads card, so card must be declared first.
    /// </summary>
    static readonly Vector2 card = new(408, 344), gridStep = new(ContentWidth - card.X, card.Y + 60);

    /// <summary>
    /// In the order of the offer's slots, so that a slot index also finds its view, as
    /// GetFlightStart needs.
    /// </summary>
    readonly SlotView[] views;
    readonly Node[] arrows;
    readonly Node allClaimedText;
    List<SlotView> currentActiveSlots = [];
    Tween? slotUpdateTween;

    public OfferViewEndless(OfferScene scene) : base(scene)
    {
        views = [.. Offer.slots.Select((slot, index) => SlotView(index, SlotShape.Card, Layout.Size(card.X, card.Y), OptionsOf(slot)))];
        arrows = [.. Enumerable.Range(0, MAX_SLOTS_TO_DISPLAY - 1).Select(BuildArrow)];
        var words = new Label(
            Theme.OnColor(Theme.Title.Size, Look.Ribbon), MergeLocalization.Localized("ui_offer_all_claimed"))
        { Lines = 3, Touchable = false };
        allClaimedText = new("All claimed", Layout.Size(ContentWidth, 700))
        {
            new Node("Picture", Layout.Top(380)) { new Picture("hedgehog applauding") { Touchable = false } },
            new Node("Text", Layout.Bottom(300)) { words },
        };

        var grid = new Node("Chain", Layout.Top(card.Y + 2 * gridStep.Y)) { allClaimedText };
        foreach (var node in views.Select(static view => view.Node).Concat(arrows)) grid.Add(node);
        Assemble(Banner(230).Node, Subtitle(element: 0, text: 1, "ui_offer_endless_text"), grid, Timer(OPTIONAL_TIMER_INDEX));
        currentActiveSlots = FindNext();
        Arrange();
    }

    public override bool closeAfterPurchase => false;
    /// <summary>
    /// The popup stays while the chain is moving, so that the sequence can reach Arrange.
    /// </summary>
    public override bool CanHideOfferPopup => base.CanHideOfferPopup && slotUpdateTween is not { IsActive: true };

    public override Node GetFlightStart(int slotIndex) => views[slotIndex].Node;

    public override void OnSlotPurchaseFinished()
    {
        base.OnSlotPurchaseFinished();
        if (!currentActiveSlots.Exists(static view => view.IsBought)) return;
        // An earlier run must end before the list changes, since its steps were made for the old
        // cells.
        slotUpdateTween?.Finish();

        // Taken before FindNext replaces the list, because the new one leaves bought views out.
        var bought = currentActiveSlots.FindAll(static view => view.IsBought);
        currentActiveSlots = FindNext();
        var steps = new Sequence(Node);
        foreach (var view in bought) steps.Insert(BoughtSeconds, view.Node.ScaleTo(0, VanishSeconds).Ease(Ease.InBack));
        // Starts 0.2 s before the cards are gone, so that both finish at 1.0 s, when the first
        // card moves.
        foreach (var arrow in arrows) steps.Insert(BoughtSeconds + VanishSeconds - ArrowSeconds, arrow.ScaleTo(0, ArrowSeconds));
        foreach (var (cell, view) in currentActiveSlots.Index())
        {
            steps.Insert(BoughtSeconds + VanishSeconds + cell * Stagger, MoveUp(view, cell));
        }

        // With six slots this is 0.6 + 0.4 + 0.6 + 0.3 = 1.9 s, just after the last card settles
        // at 1.8 s.
        var moved = BoughtSeconds + VanishSeconds + currentActiveSlots.Count * Stagger + MoveSeconds;
        // With no slots left the count is -1, for which Take yields nothing.
        foreach (var arrow in arrows.Take(currentActiveSlots.Count - 1)) steps.Insert(moved, arrow.ScaleTo(1, ArrowSeconds));
        // Only here do the vanished cards become inactive and, at the end of the chain, the
        // closing text appear.
        slotUpdateTween = steps.OnDone(Arrange);
    }

    /// <summary>The rows run left to right and back in turn, so that each cell lies beside the next.</summary>
    static Vector2 CellOf(int cell) => new Vector2(cell % 4 is 1 or 2 ? 0.5f : -0.5f, 1 - cell / 2) * gridStep;

    static Node BuildArrow(int cell)
    {
        var (from, to) = (CellOf(cell), CellOf(cell + 1));
        var middle = (from + to) / 2;
        var arrow = new Node("Arrow", Layout.Size(76, 76).Move(middle.X, middle.Y)) { new Picture("offer arrow") { Touchable = false } };
        // Cell 0 to 1 points right at 0 degrees, 1 to 2 down at -90, and 2 to 3 left at 180.
        arrow.Rotation = float.RadiansToDegrees(MathF.Atan2(to.Y - from.Y, to.X - from.X));
        return arrow;
    }

    /// <summary>A slot that has waited out of sight grows in its cell.</summary>
    static Tween MoveUp(SlotView view, int cell)
    {
        if (view.Node.Active) return view.Node.MoveTo(CellOf(cell), MoveSeconds).Ease(Ease.InOutBack);
        (view.Node.Position, view.Node.Scale, view.Node.Active) = (CellOf(cell), Vector2.Zero, true);
        return view.Node.ScaleTo(1, MoveSeconds).Ease(Ease.OutBack);
    }

    SlotOptions OptionsOf(Slot slot) => new() { Surface = slot.isValidProduct ? Look.Highlight : Surfaces.Card };

    /// <summary>
    /// A slot leaves the chain after one purchase in this popup, even if its limit allows more.
    /// </summary>
    List<SlotView> FindNext() => [.. views.Where(static view => !view.IsBought).Take(MAX_SLOTS_TO_DISPLAY)];

    void Arrange()
    {
        foreach (var view in views) view.Node.Active = currentActiveSlots.Contains(view);
        foreach (var (cell, view) in currentActiveSlots.Index()) view.Node.Position = CellOf(cell);
        // An arrow joins two cells, so six slots show five arrows, and one slot or none shows no
        // arrow.
        foreach (var (cell, arrow) in arrows.Index()) arrow.Active = cell < currentActiveSlots.Count - 1;
        allClaimedText.Active = currentActiveSlots.Count == 0;
    }
}
