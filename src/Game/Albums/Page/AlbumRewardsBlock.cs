/*
 * Places an album's milestone circles along a progress bar and fills it by the photos collected.
 * FillAt gives both a circle's position and the fill at which it is reached, so the bar's end
 * meets a circle just when its photo count is met. Circles are matched to milestones and saved
 * progress by index, and SetState must have made them before UpdateClocks can reach them.
 */
using Kestova.Game.Ui;

namespace Kestova.Game.Albums;

/// <summary>The bar of an album's photos, with a circle above each milestone.</summary>
public sealed class AlbumRewardsBlock
{
    const float BarWidth = 900, FirstFill = 0.19f;

    static readonly PanelStyle tray = Surfaces.Card with { BorderWidth = 0, EdgeHeight = 0, Shadow = 0 };

    readonly List<AlbumRewardCircle> circles = [];
    readonly ProgressBar progress = new();
    readonly Node bar;

    public AlbumRewardsBlock()
    {
        bar = new("Bar", Layout.At(0, 0, BarWidth, 48).Move(64, 28)) { progress };
        Node = new("Milestones", Layout.Bottom(316, 22).Move(0, 32))
        {
            new Panel(tray) { Touchable = false },
            bar,
            AlbumLook.Icon("photo", Layout.At(0, 0, 96, 96).Move(14, 8)),
        };
    }

    public Node Node { get; }

    /// <summary>How full the bar is. The milestones stand at even distances, however many photos lie between them.</summary>
    public static float GetFill(IReadOnlyList<AlbumProgressRewards> milestones, int photos)
    {
        // Milestones must rise in photos. With 5, 10 and 20, the fills are 0.19, 0.595 and 1; 8
        // photos lie 3/5 between the first two, which gives 0.433. Past the last the result is 1,
        // and without milestones 0.
        var (before, fill) = (0, 0f);
        foreach (var (i, milestone) in milestones.Index())
        {
            var next = FillAt(i, milestones.Count);
            if (photos < milestone.amountOfPhotos) return float.Lerp(fill, next, (photos - before) / (float)(milestone.amountOfPhotos - before));
            (before, fill) = (milestone.amountOfPhotos, next);
        }

        return fill;
    }

    /// <param name="claim">Gets the milestone's index and its circle.</param>
    public void SetState(Album album, bool animate, Action<int, Node> claim)
    {
        var milestones = album.Data.progressRewards;
        // Circles are only added; an album with fewer milestones hides the surplus below.
        while (circles.Count < milestones.Count)
        {
            circles.Add(new());
            bar.Add(circles[^1].Node);
        }

        foreach (var (i, circle) in circles.Index())
        {
            circle.Node.Active = i < milestones.Count;
            if (!circle.Node.Active) continue;
            // X counts from the bar's middle: fill 0.19 gives -279, and fill 1 gives 450, the
            // right end.
            circle.Node.X = BarWidth * (FillAt(i, milestones.Count) - 0.5f);
            circle.SetState(milestones[i], album.State.rewardsProgressData[i], animate, disc => claim(i, disc));
        }

        var fill = GetFill(milestones, album.State.AmountCollectedPhotos);
        // A fill still running would overwrite the value set here.
        Stage.Current.Tweens.StopAll(progress);
        if (animate) progress.FillTo(fill);
        else progress.Value = fill;
    }

    public void UpdateClocks(Album album)
    {
        foreach (var (circle, saved) in circles.Zip(album.State.rewardsProgressData))
        {
            circle.SetTimeLeft(AlbumRewardsProgressCalculator.GetTimeLeft(saved, album.State.rechargeTime) ?? default);
        }
    }

    /// <summary>
    /// A single milestone stands at the end, which also avoids dividing by zero.
    /// </summary>
    static float FillAt(int index, int count) => count == 1 ? 1 : float.Lerp(FirstFill, 1, index / (count - 1f));
}
