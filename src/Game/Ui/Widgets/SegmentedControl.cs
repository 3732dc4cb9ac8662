namespace Kestova.Game.Ui;

/// <summary>A segmented control: a few options side by side, one of them selected.</summary>
public sealed class SegmentedControl(string[] words, Action<int>? changed = null) : Component
{
    readonly ButtonFace[] faces = [.. words.Select(static word => new ButtonFace(word, Surfaces.Other))];

    /// <summary>Setting it from code doesn't call the change handler.</summary>
    public int Chosen
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    protected override void Created()
    {
        for (var i = 0; i < faces.Length; i++)
        {
            var index = i;
            var (left, right) = (i / (float)faces.Length, (i + 1) / (float)faces.Length);
            Node.Add(new Node(words[i], new(new(left, 0), new(right, 1), new(0.5f), default, new(-14, 0))) { faces[i], new Button(() => Choose(index)) });
        }

        Show();
    }

    void Choose(int index)
    {
        if (index == Chosen) return;
        Chosen = index;
        changed?.Invoke(index);
    }

    void Show()
    {
        for (var i = 0; i < faces.Length; i++) faces[i].Surface = i == Chosen ? Surfaces.Go : Surfaces.Other;
    }
}
