using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>Shows on a container which items it still requires.</summary>
public sealed class ChargeableContainerFillView : Component
{
    const int Most = 3;
    const float Side = 58, Step = 52;

    readonly ChargeableContainerFillIcon[] icons = new ChargeableContainerFillIcon[Most];

    /// <summary>Incremented on each update, so that a picture loaded for an earlier state is ignored.</summary>
    int version;

    public IReadOnlyList<ChargeableContainerFillIcon> fillIcons => icons;

    public static ChargeableContainerFillView Build(Layout layout)
    {
        var view = new ChargeableContainerFillView();
        var node = new Node("Wishes", layout) { view };
        for (var i = 0; i < Most; i++)
        {
            var image = new Picture((Sprite?)null) { Touchable = false };
            var icon = new Node("Wish", Layout.At(0, 0.5f, Side, Side).Move(i * Step, 0))
            {
                new Panel(Surfaces.Wish) { Touchable = false },
                new Node("Picture", Layout.Fill(9)) { image },
            };
            icon.Active = false;
            node.Add(icon);
            view.icons[i] = new(icon, image);
        }

        return view;
    }

    /// <param name="isFull">Whether the container has all required items.</param>
    public void SetupData(List<ChargeableContainerFillData.FillData> data, bool isFull)
    {
        SetEnabled(false);
        if (isFull) return;
        var now = version;
        for (var i = 0; i < Math.Min(Most, data.Count); i++)
        {
            if (data[i].IsFilled()) continue;

            // Hints look up an icon by the index of its requirement.
            var icon = icons[i];
            data[i].item.GetItemObject()?.currentItemData.GetSprite(sprite =>
            {
                if (version != now) return;
                icon.image.Sprite = sprite;
                icon.rectTransform.Active = true;
            });
        }
    }

    public void SetEnabled(bool isEnabled)
    {
        version++;
        foreach (var icon in icons) icon.rectTransform.Active = isEnabled && icon.image.Sprite is not null;
    }
}
