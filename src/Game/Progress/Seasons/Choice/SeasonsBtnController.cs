using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>The button that opens the season carousel. While that is open, the button is shown on it and does nothing.</summary>
public sealed class SeasonsBtnController : Component
{
    readonly Button btn = new();
    readonly Panel plate = new(Surfaces.Badge);
    readonly Picture icon = new("🗺") { Touchable = false };
    readonly Node padlock = new("Lock", Layout.At(1, 1, 62, 62)) { new Picture("lock") { Touchable = false } };
    readonly Node dot = RedDotSeasons.Build(Layout.At(1, 1, 46, 46).Move(-8, 0));
    Node? initialParent;

    /// <summary>The red dot that shows when a season has something new.</summary>
    public RedDotSeasons Dot => dot.Get<RedDotSeasons>()!;

    public static Node Build(Layout layout) => new("Seasons button", layout) { new SeasonsBtnController() };

    public void Init(Action<SeasonsBtnController> clickCallback) => btn.OnClick = () => clickCallback(this);

    /// <summary>Shows whether seasons can be chosen. The button accepts taps either way.</summary>
    public void SetState(bool isEnabled)
    {
        icon.Alpha = isEnabled ? 1 : 0.45f;
        padlock.Active = !isEnabled;
    }

    public void SetLockedState(bool isLocked) => btn.Interactable = !isLocked;

    /// <summary>Reparents the button to a popup, keeping its screen position.</summary>
    public void MoveToScreen(Node screen)
    {
        initialParent ??= Node.Parent;
        screen.Adopt(Node);
        plate.Touchable = false;
    }

    public void ReturnFromScreen()
    {
        if (initialParent is not { Exists: true } parent) return;
        parent.Adopt(Node);
        initialParent = null;
        plate.Touchable = true;
    }

    protected override void Created()
    {
        Node.Add(btn);
        Node.Add(new Node("Plate", Layout.At(0.5f, 1, 164, 172)) { plate, new Node("Icon", Layout.Fill(26, 20, 26, 34)) { icon } });
        Node.Add(new Node("Caption", Layout.Bottom(56, -14))
        {
            new Label(Theme.Caption, MergeLocalization.Localized("ui_seasons_button")) { Touchable = false },
        });
        Node.Add(padlock);
        Node.Add(dot);
    }
}
