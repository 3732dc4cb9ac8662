using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>A cell that shows one possible drop.</summary>
public sealed class DropsListElement : Component
{
    readonly AsyncPicture icon = new();

    /// <param name="getter">Passes the sprite to a callback when it is loaded.</param>
    public void Show(Action<Action<Sprite?>> getter)
    {
        icon.Show(getter);
        Node.Active = true;
    }

    public void Hide() => Node.Active = false;

    protected override void Created()
    {
        Node.Add(new Panel(Surfaces.LightCell) { Touchable = false });
        Node.Add(new Node("Icon", Layout.Fill(16)) { icon.Picture });
    }
}
