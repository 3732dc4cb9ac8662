namespace Kestova.Game.Board;

/// <summary>What the information panel shows of an item in one condition. Only one of them is on the panel at a time.</summary>
public interface IInfoWindowState
{
    /// <summary>Shows the item, also if it was shown before.</summary>
    void Show(Item? item);

    /// <summary>Disables the buttons before a switch to another state or item.</summary>
    void Lock();

    void Hide();

    /// <param name="t">The visibility, from 0 to 1.</param>
    /// <param name="stateChanged">False when the same state goes on with another item.</param>
    void Animate(float t, bool stateChanged);
}
