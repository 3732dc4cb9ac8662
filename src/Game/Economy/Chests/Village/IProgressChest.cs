namespace Kestova.Game.Economy;

/// <summary>A chest in the village that the player works towards.</summary>
public interface IProgressChest
{
    /// <summary>Whether it is switched on and has anything left to give.</summary>
    bool IsOn { get; }

    bool IsReady { get; }

    /// <summary>The stars or the level that open it next.</summary>
    int Target { get; }

    /// <summary>How far the player is on the way there, from 0 to 1.</summary>
    float Progress { get; }

    /// <summary>Pays it and shows the chest screen, if it is ready.</summary>
    void Open();
}
