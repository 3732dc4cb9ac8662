namespace Kestova.Game.Ui;

/// <summary>Where an entry stands in a long list, counted from the list's beginning.</summary>
sealed class ListPlace
{
    public float Start { get; private set; }

    /// <summary>The start before the last layout.</summary>
    public float LastStart { get; private set; }

    public float Height { get; set; }

    /// <summary>Whether the next layout can keep the height.</summary>
    public bool IsMeasured { get; set; }

    public float End => Start + Height;

    /// <summary>The last layout that the entry was part of.</summary>
    public int Round { get; private set; }

    /// <summary>Whether it wasn't part of the layout before.</summary>
    public bool IsNew { get; private set; }

    /// <summary>Shows the entry while it is in sight.</summary>
    public ListRow? Row { get; set; }

    public void Move(float start, int round) => (LastStart, Start, IsNew, Round) = (Start, start, Round != round - 1, round);
}
