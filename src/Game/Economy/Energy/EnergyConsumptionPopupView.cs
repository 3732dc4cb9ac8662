/*
 * Lays out the exchange picture, the description and the switch, and redraws them for a given
 * mode. The view doesn't change the mode itself: a press goes to the action from Initialize, and
 * whoever handles it calls UpdateView with the result. Initialize should come first, since until
 * then both actions are empty defaults.
 */
using Kestova.Game.Board;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>The popup with the switch for doubled energy. It shows what a tap takes and gives with each choice.</summary>
public sealed class EnergyConsumptionPopupView : FramedPopup
{
    const string Emphasis = "<color=#E0702A>";

    readonly Node secondFlash = Flash(60);
    readonly Picture gift = new((Sprite?)null) { Touchable = false };
    readonly Label description = new(Theme.Body) { Lines = 3, Icons = ["energy"], Touchable = false };
    readonly Switch switchButton;
    Action switchButtonPressed = static () => { };
    Action popupHidden = static () => { };

    public EnergyConsumptionPopupView()
    {
        // The lambda reads the field at each press, so it runs the action that Initialize sets
        // later. Passing the field itself would bind the empty default for good. The switch's own
        // argument is ignored, because UpdateView sets the position from the mode.
        switchButton = new(_ => switchButtonPressed());
        Frame = PopupFrame.Build(MergeLocalization.Localized("ui_chest_item_energy"), new(940, 960), () => TryHide(), new("Content")
        {
            new Node("Exchange", Layout.Top(330, 20))
            {
                new Panel(Surfaces.Sheet) { Touchable = false },
                new Node("Energy", Layout.At(0.2f, 0.5f, 240, 240)) { Flash(0), secondFlash },
                new Node("Arrow", Layout.Size(110, 110)) { new Picture("arrow") { Touchable = false } },
                new Node("Gift", Layout.At(0.78f, 0.5f, 230, 230)) { gift },
            },
            new Node("Description", Layout.Top(230, 30).Move(0, -360)) { description },
            new Node("Choice", Layout.Bottom(130).Move(0, 30))
            {
                new Node("Single", Layout.At(0.5f, 0.5f, 150, 110).Move(-240, 0))
                {
                    new Label(Theme.Heading with { Size = Theme.Title.Size }, "×1") { Touchable = false },
                },
                new Node("Switch", Layout.Size(240, 120)) { switchButton },
                new Node("Double", Layout.At(0.5f, 0.5f, 150, 110).Move(240, 0))
                {
                    new Label(Theme.Heading with { Size = Theme.Title.Size }, "×2") { Touchable = false },
                },
            },
        });
    }

    public Node Switch => switchButton.Node;

    /// <summary>Shows what a tap takes and gives.</summary>
    public Node Exchange => gift.Node.Parent!;

    public static Node Build() => new("Energy choice", Layout.Fill()) { new EnergyConsumptionPopupView() };

    public void Initialize(Action switchButtonPressed, Action popupHidden) => (this.switchButtonPressed, this.popupHidden) = (switchButtonPressed, popupHidden);

    public void UpdateView(EnergyConsumptionMode mode)
    {
        var isDouble = mode is EnergyConsumptionMode.Double;
        // One value drives both: Double turns the switch on and adds a second energy picture, 60
        // to the right of the first; other modes leave just one.
        switchButton.IsOn = secondFlash.Active = isDouble;
        gift.Sprite = Stage.Pictures[isDouble ? "br4" : "br3"];
        // The text receives the opening colour tag, its closing tag and a tag for sprite 0;
        // "energy" is the only entry in the label's Icons.
        description.LocalizedText = MergeLocalization.Localized(
            isDouble ? "ui_energy_booster_popup_description_on" : "ui_energy_booster_popup_description_off",
            Emphasis, "</color>", "<sprite=0>");
        // The punch marks a change made while the popup is open; an update before it is shown
        // stays still.
        if (IsShown) gift.Node.PunchScale(new(0.15f), 0.4f, vibrato: 6);
    }

    protected override void Hidden() => popupHidden();

    static Node Flash(float right) => new("Flash", Layout.Fill().Move(right, 0)) { new Picture("energy") { Touchable = false } };
}
