namespace Kestova.Game.Ui;

/// <summary>The main screen's tab bar. The selected tab is highlighted, raised and shows its name.</summary>
public sealed class TabBar : Component
{
    /// <summary>How much of the screen's lower edge the bar covers; the chosen tab stands out above it.</summary>
    public const float Height = 190;

    const float Rise = 34, ChosenWidth = 318;

    readonly Tab[] tabs;
    readonly Node plate = new("Chosen", Layout.At(0, 0, ChosenWidth, Height + Rise + Surfaces.Card.Corner).Move(0, -Surfaces.Card.Corner))
    {
        new Panel(Surfaces.Card),
    };

    public TabBar(params (string Picture, LocalizedText Name)[] tabs) =>
        this.tabs = [.. tabs.Select((tab, index) => new Tab(tab.Picture, tab.Name, () => OnPressed?.Invoke(index), () => OnChosen?.Invoke(index)))];

    /// <summary>
    /// The highlight's position: 1.5 is halfway between the second and the third tab. The owner updates it while the pages move.
    /// </summary>
    public float Position
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, tabs.Length - 1);
            if (IsRunning) Arrange();
        }
    }

    /// <summary>Called when the pointer goes down on a tab.</summary>
    public Action<int>? OnPressed { get; set; }

    /// <summary>Called when a tab is tapped, also if it is selected already.</summary>
    public Action<int>? OnChosen { get; set; }

    public Node GetTab(int index) => tabs[index].Button.Node;

    public void SetInteractable(int index, bool isInteractable) => tabs[index].Button.Interactable = isInteractable;

    /// <summary>Shows or hides the red dot on a tab.</summary>
    public void SetNews(int index, bool hasNews) => tabs[index].News.UpdateState(hasNews);

    protected override void Created()
    {
        Node.Add(new Node("Shelf", Layout.Fill(-16, 0, -16, -16)) { new Panel(Surfaces.Shelf) });
        Node.Add(plate);
        foreach (var tab in tabs) Node.Add(tab.Node);
    }

    protected override void Enabled()
    {
        Stage.Screen.Resized += Arrange;
        Arrange();
    }

    protected override void Disabled() => Stage.Screen.Resized -= Arrange;

    void Arrange()
    {
        var width = (Node.Width - ChosenWidth) / (tabs.Length - 1);
        var left = 0f;
        plate.X = Position * width;
        for (var i = 0; i < tabs.Length; i++)
        {
            var share = Math.Max(0, 1 - MathF.Abs(i - Position));
            var room = float.Lerp(width, ChosenWidth, share);
            tabs[i].Show(left + room / 2, share);
            left += room;
        }
    }

    sealed class Tab
    {
        readonly Node picture;
        readonly Label label;

        public Tab(string sign, LocalizedText name, Action press, Action choose)
        {
            Button = new(choose) { OnPress = press, Repeats = true };
            label = new(Theme.Number, name) { Touchable = false };
            picture = new("Picture", Layout.Size(112, 112)) { new Picture(sign) { Touchable = false } };

            picture.Add(new Node("News", Layout.At(1, 1, 44, 44).Move(16, 10)) { News });

            // An invisible panel provides the touch area.
            Node = new(sign, Layout.At(0, 0, 216, Height).WithPivot(0.5f, 0))
            {
                new Panel(Surfaces.Shelf) { Alpha = 0 },
                Button,
                picture,
                new Node("Name", Layout.Bottom(60, -32).Move(0, 12)) { label },
            };
        }

        public Node Node { get; }

        public Button Button { get; }

        public RedDotAnimation News { get; } = new();

        /// <param name="share">How selected it looks, from 0 to 1.</param>
        public void Show(float middle, float share)
        {
            Node.X = middle;
            picture.Y = float.Lerp(-6, 44, share);
            picture.Scale = new(float.Lerp(1, 1.3f, share));
            label.Alpha = Math.Max(0, 2 * share - 1);
        }
    }
}
