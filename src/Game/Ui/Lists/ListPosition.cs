namespace Kestova.Game.Ui;

/// <summary>An entry's position in a long list, measured from the list's start.</summary>
sealed class ListPosition
{
    public float Start { get; private set; }

    /// <summary>The start before the last layout.</summary>
    public float LastStart { get; private set; }

    public float Height { get; set; }

    /// <summary>Whether the next layout can keep the height.</summary>
    public bool IsMeasured { get; set; }

    /// <summary>Whether its entry couldn't be measured, and isn't shown.</summary>
    public bool HasFailed { get; set; }

    public float End => Start + Height;

    /// <summary>The last layout that the entry was part of.</summary>
    public int Round { get; private set; }

    /// <summary>Whether the entry was absent from the previous layout.</summary>
    public bool IsNew { get; private set; }

    /// <summary>Shows the entry while it is in sight.</summary>
    public ListRow? Row { get; set; }

    public void Move(float start, int round) => (LastStart, Start, IsNew, Round) = (Start, start, Round != round - 1, round);
}
