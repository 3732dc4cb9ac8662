namespace Kestova.Game.Ui;

/// <summary>The bar along the top of the screen, which popups dim while they are open.</summary>
public interface ITopPanel : IDestroyable
{
    /// <summary>From 0 to 1.</summary>
    float Brightness { get; }

    bool IsTouchable { get; }

    /// <summary>Whether a popup is open in front of the screen.</summary>
    bool IsCovered { set; }

    void SetState(float brightness, bool isTouchable);
}
