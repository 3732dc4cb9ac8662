namespace Kestova.Game.Ui;

/// <summary>The way from one main screen to another. The chosen tab rises and shows its name.</summary>
public sealed class TabBar : Component
{
    /// <summary>How much of the screen's lower edge the bar covers; the chosen tab stands out above it.</summary>
    public const float Height = 190;

    const float Rise = 34, ChosenWidth = 318, Seconds = 0.22f;

    readonly Node[] tabs;
    readonly Node plate = new("Chosen", Layout.At(0, 0, ChosenWidth, Height + Rise + Surfaces.Card.Corner).Move(0, -Surfaces.Card.Corner)) { new Panel(Surfaces.Card) };

    public TabBar(params (string Picture, string Name)[] tabs) =>
        this.tabs = [.. tabs.Select((tab, index) => Tab(tab.Picture, tab.Name, () => Choose(index)))];

    public int Chosen
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (IsRunning) Arrange(Seconds);
        }
    }

    /// <summary>Hears of a tab that the player has chosen.</summary>
    public Action<int>? OnChosen { get; set; }

    protected override void Created()
    {
        Node.Add(new Node("Shelf", Layout.Fill(-16, 0, -16, -16)) { new Panel(Surfaces.Shelf) });
        Node.Add(plate);
        foreach (var tab in tabs) Node.Add(tab);
    }

    protected override void Enabled() => Arrange(0);

    /// <summary>Its plate can't be seen, only touched.</summary>
    static Node Tab(string picture, string name, Action choose) => new(name, Layout.At(0, 0, 200, Height))
    {
        new Panel(Surfaces.Shelf) { Alpha = 0 },
        new Button(choose),
        new Node("Picture", Layout.Size(112, 112)) { new Picture(picture) { Touchable = false } },
        new Node("Name", Layout.Bottom(60).Move(0, 12)) { new Label(Theme.Number, name) { Touchable = false } },
    };

    void Choose(int index)
    {
        if (index == Chosen) return;
        Chosen = index;
        OnChosen?.Invoke(index);
    }

    void Arrange(float seconds)
    {
        var width = (Node.Width - ChosenWidth) / (tabs.Length - 1);
        var left = 0f;
        for (var i = 0; i < tabs.Length; i++)
        {
            var isChosen = i == Chosen;
            var room = isChosen ? ChosenWidth : width;
            tabs[i].MoveXTo(left + (room - tabs[i].Width) / 2, seconds);
            tabs[i].Find("Name")!.Active = isChosen;
            var picture = tabs[i].Find("Picture")!;
            picture.MoveYTo(isChosen ? 44 : -6, seconds).Ease(Ease.OutBack);
            picture.ScaleTo(isChosen ? 1.3f : 1, seconds);
            if (isChosen) plate.MoveXTo(left, seconds);
            left += room;
        }
    }
}
