using System.Numerics;
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>
/// The celebration at the end of a level, with the served customers and the episode's puzzle. Each level creates a new one,
/// which is destroyed when its popup is hidden.
/// </summary>
public sealed class LevelCompleteCanvas : Component
{
    const int MaxGuests = 4;
    const float Guest = 184, GuestSpacing = 30;

    /// <summary>The room for the customers beside the hedgehog that has stepped aside.</summary>
    const float GuestsRoom = 740;

    /// <summary>A position above the screen, where large pictures are first drawn so that the delay isn't noticed.</summary>
    const float OffScreen = 3000;

    /// <summary>The positions of the puzzle and of the hedgehog beside it.</summary>
    static readonly Vector2 middle = new(0, 70), aside = new(400, -640);

    readonly Group everything = new() { Opacity = 0 };
    readonly Hedgehog hedgehog = Hedgehog.Cheerful(Layout.Size(620, 620).Move(0, -170));
    readonly LevelEndPuzzle puzzle = new();
    readonly Label title = new(Theme.Title);
    readonly Label range = new(Theme.Heading);
    readonly Particles confetti = new(Effects.Confetti);
    readonly Picture episodeArt = new((Sprite?)null) { FitMode = FitMode.Cover, Touchable = false };
    readonly Node winnings = new("Winnings", Layout.Size(0, 220).Move(0, 500)) { new Panel(Surfaces.Card) };
    readonly Node guests = new("Guests", Layout.Size(1000, Guest).Move(0, -640)) { new Row { Spacing = GuestSpacing } };
    readonly Node sunburst = Sunburst.Build(Layout.Size(2400, 2400).Move(0, 60), 72);
    readonly Node picture = new("Puzzle", Layout.Size(PuzzlePicture.Size.X, PuzzlePicture.Size.Y).Move(0, OffScreen));
    readonly Node window = new("New place", Layout.Fill(-50).Move(0, OffScreen)) { new Mask(24) };
    readonly Node ribbon;
    readonly Node levels;
    readonly Node closeBtnContainer;

    LevelCompleteCanvas()
    {
        unlockEpisodePopup = new(this);
        picture.Add(puzzle);
        window.Add(new Node("Art", Layout.Fill()) { episodeArt });
        ribbon = Ribbon.Build(title, Layout.Size(1080, 190).Move(0, 770));
        levels = new("Levels", Layout.Size(620, 116).Move(0, 616)) { new Panel(Surfaces.Pill), new Node("Text", Layout.Fill(40, 8, 40, 16)) { range } };
        closeBtnContainer = Buttons.Text(
            MergeLocalization.Localized("ui_continue"),
            Surfaces.Go,
            Layout.Size(520, 170).Move(0, -930),
            () => unlockEpisodePopup.TryHide());
    }

    public UnlockEpisodePopup unlockEpisodePopup { get; }

    /// <summary>Builds it for the layer of the popups, behind the currency bar.</summary>
    public static LevelCompleteCanvas Build()
    {
        var canvas = new LevelCompleteCanvas();
        _ = new Node("Level complete", Layout.Fill()) { canvas.everything, canvas, canvas.unlockEpisodePopup };
        return canvas;
    }

    /// <param name="isWhole">Whether the picture is complete and will fill the screen.</param>
    internal void SetArt(Sprite art, bool isWhole)
    {
        puzzle.Art = art;
        if (isWhole) episodeArt.Sprite = art;
    }

    /// <summary>Brings in the characters and shows the level's rewards.</summary>
    /// <param name="copies">2 if the player has doubled the rewards.</param>
    internal void ShowResults(Episodes episode, Level level, int copies)
    {
        puzzle.SetEpisode(episode);
        title.LocalizedText = MergeLocalization.Localized("ui_level_complete", level.levelNum);
        var row = RewardRow.Build(level, Layout.Size(0, 160).Move(0, 2), copies);
        winnings.Add(row);
        winnings.Width = 120 + 160 * row.Children.Count;
        everything.FadeTo(1, 0.25f);
        ribbon.Appear(0.1f);
        hedgehog.Node.Appear(0.2f);
        hedgehog.Animator.SetTrigger("Start_reward_animation");
        winnings.Appear(0.35f);
        ShowCustomers(level);
        confetti.Play();
    }

    /// <summary>Flies the level's rewards to their counters.</summary>
    internal void Pay(Level level, int copies)
    {
        FlyingRewards.Fly(winnings, level.rewardsExp * copies, level.GetRewards(copies));
        winnings.ScaleTo(0, 0.25f).Ease(Ease.InBack).Delay(0.1f);
    }

    /// <summary>The hedgehog steps aside and throws the new pieces into the picture.</summary>
    internal void ShowPieces()
    {
        FlipRibbon("ui_puzzle_title");
        puzzle.ShowPieces(aside - middle);
        hedgehog.Node.MoveTo(aside, 0.45f).Ease(Ease.InOutSine);
        hedgehog.Node.ScaleTo(0.5f, 0.45f).Ease(Ease.InOutSine);
        guests.MoveXTo(-180, 0.45f).Ease(Ease.InOutSine);
        guests.ScaleTo(Math.Min(1, GuestsRoom / (guests.Children.Count * (Guest + GuestSpacing) - GuestSpacing)), 0.45f).Ease(Ease.InOutSine);
        picture.Y = middle.Y + Theme.Height * 0.7f;
        picture.MoveTo(middle, 0.5f).Ease(Ease.OutBack, 0.8f);
    }

    /// <summary>Zooms the finished picture to fill the screen.</summary>
    internal void Enter(Episodes episode)
    {
        FlipRibbon(episode.episodeTitle);
        range.LocalizedText =
            MergeLocalization.Localized("ui_episode_unlocked_levels", episode.levels[0].levelNum, episode.levels[^1].levelNum);
        var whole = window.Size;
        window.Layout = Layout.Size(picture.Size.X, picture.Size.Y).Move(middle.X, middle.Y);
        window.SizeTo(whole, 0.9f).Ease(Ease.InOutCubic);
        window.MoveTo(default, 0.9f).Ease(Ease.InOutCubic).OnDone(FillWindow);
        levels.Appear(0.7f);
        hedgehog.Animator.SetTrigger("Happy3");
        confetti.Play();
    }

    internal Tween ShowContinue() => closeBtnContainer.Appear(0);

    internal Tween Close() => everything.FadeTo(0, 0.35f);

    protected override void Created()
    {
        levels.Active = closeBtnContainer.Active = false;
        Node.Add(Village.BuildHazy());
        Node.Add(sunburst);
        var sky = new Node("Confetti", Layout.Top(20).Move(0, 60)) { confetti };
        foreach (var actor in (ReadOnlySpan<Node>)[picture, window, guests, hedgehog.Node, sky, winnings, ribbon, levels, closeBtnContainer]) Node.Add(actor);
    }

    /// <summary>Widens the mask over the margins of a wide window, while the picture in it keeps its size.</summary>
    void FillWindow()
    {
        picture.Active = false;
        var (width, margin) = (window.Width, Node.GetAbove<Canvas>()?.Margin ?? 0);
        Motions.Steps(0.4f, progress =>
        {
            window.Width = width + 2 * margin * progress;
            episodeArt.Node.Layout = Layout.Fill(margin * progress, 0, margin * progress, 0);
        }).Of(window).OnDone(() =>
        {
            (window.Layout, episodeArt.Node.Layout) = (Layout.Fill(-50), Layout.Fill());
            sunburst.Active = false;
        });
    }

    /// <summary>Brings in the customers who were served.</summary>
    void ShowCustomers(Level level)
    {
        var faces = level.goals.Select(static goal => goal.clientImage).Distinct().Take(MaxGuests).ToArray();
        for (var i = 0; i < faces.Length; i++)
        {
            var guest = new Node("Guest", Layout.Fill())
            {
                new Panel(Surfaces.Badge),
                new Node("Face", Layout.Fill(10, 10, 10, 18)) { new CustomerFace(faces[i]) { IsHappy = true } },
            };
            guests.Add(new Node("Place", Layout.Size(Guest, Guest)) { guest });
            guest.Appear(0.3f + 0.08f * i);
        }
    }

    /// <summary>Flips the ribbon to show another title.</summary>
    void FlipRibbon(string key) => new Sequence(ribbon)
        .Append(ribbon.ScaleTo(new Vector2(1, 0), 0.15f).Ease(Ease.InQuad))
        .Call(() => title.LocalizedText = MergeLocalization.Localized(key))
        .Append(ribbon.ScaleTo(1, 0.3f).Ease(Ease.OutBack));
}
