/*
 * Builds a strip that holds the item's icon with its info button and, stacked over the same area,
 * a node for each state. ChooseState picks the state for an item, and SwitchStateVisibility hides
 * the current one and shows the next. The icon and info button stand outside the states, so that
 * switch updates them separately.
 */
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>The panel's layout.</summary>
public sealed partial class InfoWindow
{
    readonly InfoWindowStateItem stateItem = new();
    readonly InfoWindowStateLocked stateLocked = new();
    readonly InfoWindowStateBubble stateBubble = new();
    readonly InfoWindowStateConsumable stateConsumable = new();
    readonly InfoWindowStateSpeedup stateSpeedup = new();
    readonly InfoWindowStateUndo stateUndo = new();
    readonly InfoWindowStateNothing stateNothing = new();
    readonly InfoWindowStateChest stateChest = new();
    readonly InfoWindowStateChargeableContainer chargeableContainer = new();

    readonly Node strip = new("Strip", Layout.Fill());
    readonly PresenterMove presenter = new(new(0, -260));
    readonly Group input = new();
    readonly AsyncPicture icon = new();
    readonly Button infoButton = new();

    /// <summary>The panel's position: full width, centered in the area below the board.</summary>
    public static Layout Layout { get; } = new(new(0, 0.5f), new(1, 0.5f), new(0.5f), default, new(0, 190));

    /// <summary>The button at the right end, where tutorials point.</summary>
    public Node OpenFtuePointer => (currentState as InfoWindowState)?.MainButton ?? strip;

    public Node infoButtonRectTransform => infoButton.Node;

    protected override void Created()
    {
        strip.Add(new Panel(Surfaces.Card));
        strip.Add(presenter);
        strip.Add(input);
        strip.Add(new ReadingOrder());
        strip.Add(new Node("Item", Layout.At(0, 0.5f, 140, 140).Move(24, 5))
        {
            infoButton,
            new Node("Icon", Layout.Fill()) { icon.Picture },
            InfoSign.Build(Layout.At(1, 1, 52, 54).Move(4, 6)),
        });
        InfoWindowState[] states =
        [
            stateItem, stateLocked, stateBubble, stateConsumable, stateSpeedup,
            stateUndo, stateNothing, stateChest, chargeableContainer,
        ];
        foreach (var state in states)
        {
            strip.Add(new Node(state.GetType().Name, Layout.Fill()) { state });
            // The first switch, in Init, has no current state to hide, so a node left active here
            // would stay on the panel beside the chosen one.
            state.Node.Active = false;
        }

        Node.Add(strip);
    }

    /// <summary>
    /// Hide passes false before the strip moves out, so its buttons are off during the motion; Show
    /// also passes false while everything is locked.
    /// </summary>
    void TakeInput(bool takes) => input.Interactable = input.BlocksInput = takes;
}
