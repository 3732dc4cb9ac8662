/*
 * Builds the common body of a panel state and runs its showing, locking and fading. Constructors
 * of derived states add buttons and other parts to a content node, which joins the component's own
 * node in Created. Show activates the node, ends a lock and hands a non-null item to Fill, where a
 * derived state sets its texts and buttons. Two groups share the fading: one covers the whole
 * content, the other the title and description.
 */
using System.Numerics;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>The base of the panel's states: text on the left, buttons on the right.</summary>
public abstract class InfoWindowState : Component, IInfoWindowState
{
    private protected const string SELL_BUTTON_HEADER_LOC = "ui_info_window_button_sell";
    private protected const string FREE_BUTTON_HEADER_LOC = "ui_boost_window_button_skip_free";
    private protected const string UNLOCK_BUTTON_HEADER_LOC = "ui_info_window_button_unlock";
    private protected const string MAX_LEVEL_DESCRIPTION = "ui_info_window_max_level_description";
    const string NOT_MAX_LEVEL_DESCRIPTION = "ui_info_window_not_max_level_description";

    private protected const float TwoButtonsWidth = 222;

    /// <summary>The left edge of the text, right of the item's picture.</summary>
    const float WordsLeft = 182;

    const float ButtonHeight = 136, Gap = 12, Margin = 28;

    readonly Label title = new(Theme.Heading) { Align = new(0, 0.5f), Touchable = false };
    readonly Label description = new(Theme.Faint with { LineHeight = 0.88f }) { Align = new(0, 0.7f), Lines = 0, Touchable = false };
    readonly Node content;
    readonly Node titleHolder = new("Title", Layout.At(0, 1, 0, 58).Move(WordsLeft, -14));
    readonly Node descriptionHolder = new("Description", Layout.At(0, 1, 0, 0).Move(WordsLeft, -68));
    readonly Group all = new();
    readonly Group words = new();
    /// <summary>
    /// Kept in the order of adding, which decides MainButton and lets AnimateWords reach the
    /// prices.
    /// </summary>
    readonly List<PricedButton> buttons = [];

    private protected InfoWindowState()
    {
        titleHolder.Add(title);
        descriptionHolder.Add(description);
        content = new("Content", Layout.Fill()) { all, new Node("Words", Layout.Fill()) { words, titleHolder, descriptionHolder } };
    }

    /// <summary>
    /// The button added first, whether or not it is visible; null for states that add none.
    /// </summary>
    internal Node? MainButton => buttons.FirstOrDefault()?.Node;

    public virtual void Show(Item? item)
    {
        Node.Active = true;
        all.Interactable = true;
        // With a null item Fill is skipped, so texts and buttons keep what they had.
        if (item is not null) Fill(item);
    }

    public void Lock() => all.Interactable = false;

    public void Unlock() => all.Interactable = true;

    public virtual void Hide() => Node.Active = false;

    public virtual void Animate(float t, bool stateChanged) => all.Opacity = t;

    /// <summary>Fades only the text and prices; the buttons stay visible.</summary>
    private protected void AnimateWords(float t)
    {
        // Prices belong to the buttons, outside the words group, so they have to be faded one by
        // one.
        words.Opacity = t;
        foreach (var button in buttons) button.PriceOpacity = t;
    }

    protected override void Created() => Node.Add(content);

    private protected virtual void Fill(Item item) { }

    /// <param name="size">The room for the description; the title is as wide.</param>
    private protected void SetTexts(string heading, string text, Vector2 size)
    {
        (title.Text, description.Text) = (heading, text);
        // The title keeps its own height of 58; the description takes both measures.
        titleHolder.Width = size.X;
        descriptionHolder.Size = size;
    }

    /// <summary>
    /// Joins the item's description with a sentence chosen by maxLevelMarkEnabled, in the room that
    /// one button leaves.
    /// </summary>
    private protected void SetLevelTexts(Item item) => SetTexts(
        item.GetLocTitle(),
        $"{item.GetLocDescription()} {Text(item.maxLevelMarkEnabled ? MAX_LEVEL_DESCRIPTION : NOT_MAX_LEVEL_DESCRIPTION)}",
        InfoWindow.DESCRIPTION_WIDTH_ONE_BUTTON);

    /// <summary>Adds a button to the left of those that are there.</summary>
    /// <param name="index">Counted from the right; buttons that never show together may share one.</param>
    private protected PricedButton AddButton(PanelStyle surface, float width = 240, int index = 0, ButtonRole role = ButtonRole.Buy)
    {
        var button = new PricedButton(surface) { Role = role };
        // The offset runs from the right edge: at width 222, index 0 gives -28 and index 1 gives
        // -28 - 234 = -262. The step uses this button's own width, so neighbours need equal widths
        // to keep the gap of 12.
        Add(new Node("Button", Layout.At(1, 0.5f, width, ButtonHeight).Move(-Margin - index * (width + Gap), 4)) { button });
        buttons.Add(button);
        return button;
    }

    private protected void Add(Node part) => content.Add(part);

    private protected static string Text(string key, params object?[] arguments) => MergeLocalization.GetLocalization(key, arguments);

    private protected static string Caption(string key) => Text(key).ToUpperInvariant();
}
