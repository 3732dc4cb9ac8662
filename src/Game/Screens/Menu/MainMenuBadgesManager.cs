using System.Numerics;
using Kestova.Game.Ui;

namespace Kestova.Game.Screens;

/// <summary>
/// Lays out the features' badges in a column at each side of the village, the left one ordered by priority. Badges without room
/// wait until another is removed.
/// </summary>
public sealed class MainMenuBadgesManager(Node leftParent, Node rightParent, Node playButtonContainer) : IBadgeVisibilityControl
{
    const float Spacing = 36;

    /// <summary>With two columns, the last row would otherwise reach behind the village's chests.</summary>
    const float DenseSpacing = 20;

    static readonly Vector2 cell = Badge.Size.SizeDelta;

    static readonly BadgesType[] priorityOrder =
    [
        BadgesType.TowerOfFortune,
        BadgesType.SpecialOffer1,
        BadgesType.SpecialOffer2,
        BadgesType.Activity,
        BadgesType.CrossPromo,
        BadgesType.Album,
        .. Enum.GetValues<BadgesType>().Where(static type => type is >= BadgesType.badge_thanksgiving_offer and <= BadgesType.badge_mother_super_offer),
        BadgesType.live_ops_offer,
        BadgesType.daily_challenge,
        BadgesType.lucky_wheel,
        BadgesType.MergeTreasures,
        BadgesType.tapjoy_offerwall_badge,
        BadgesType.almedia,
        BadgesType.royal_ws,
    ];

    readonly List<IBadge> activeBadgesLeft = [];
    readonly List<IBadge> activeBadgesRight = [];

    /// <summary>How many badges fit on one side above the play button, in two columns.</summary>
    public int maxBadgesCount => 2 * Rows;

    int Rows => Math.Max(1, (int)((Top(rightParent) - Top(playButtonContainer)) / rightParent.ToWorld.M22 / (cell.Y + Spacing)));

    /// <summary>Creates the grid of one badge column.</summary>
    public static Grid Column(float side) => new(1, cell) { Spacing = Spacing, Align = new(side, 1) };

    public Node GetParent(BadgesSide side) => side is BadgesSide.Left ? leftParent : rightParent;

    public void SetupBadgeOrder(IBadge badge, BadgesSide side)
    {
        var badges = side is BadgesSide.Left ? activeBadgesLeft : activeBadgesRight;
        GetParent(side).Add(badge.GetTransform());
        badges.Add(badge);
        if (badges.Count > maxBadgesCount) badge.SetVisible(false);
        Arrange();
    }

    /// <summary>Removes a badge from the layout. Its feature still owns the node.</summary>
    public void HideBadge(BadgesType type, string? additionalData = null)
    {
        if (!TryRemove(activeBadgesLeft, badge => badge.GetID() == type && (additionalData is null || badge.GetAdditionalData() == additionalData)))
            TryRemove(activeBadgesRight, badge => badge.GetID() == type);
        Arrange();
    }

    /// <summary>Fits the columns to the room that the screen has now.</summary>
    public void SetupLayoutParams()
    {
        Arrange();
        UpdateBadgesVisibility(activeBadgesLeft);
        UpdateBadgesVisibility(activeBadgesRight);
    }

    /// <summary>Shows as many of these badges as one side has room for, and hides the rest.</summary>
    public void UpdateBadgesVisibility(IReadOnlyList<IBadge> badges)
    {
        for (var i = 0; i < badges.Count; i++) badges[i].SetVisible(i < maxBadgesCount);
    }

    static float Top(Node node)
    {
        Span<Vector2> corners = stackalloc Vector2[4];
        node.GetWorldCorners(corners);
        return corners[1].Y;
    }

    static int Rank(IBadge badge)
    {
        var isOfferwall = badge.GetID() is BadgesType.live_ops_offer && badge.GetAdditionalData().Contains("offerwall");
        return Array.IndexOf(priorityOrder, isOfferwall ? BadgesType.tapjoy_offerwall_badge : badge.GetID());
    }

    bool TryRemove(List<IBadge> badges, Predicate<IBadge> isMeant)
    {
        var index = badges.FindIndex(isMeant);
        if (index < 0) return false;
        badges.RemoveAt(index);
        if (index < maxBadgesCount && badges.Count >= maxBadgesCount) badges[maxBadgesCount - 1].SetVisible(true);
        return true;
    }

    void Arrange()
    {
        activeBadgesLeft.RemoveAll(static badge => !badge.GetTransform().Exists);
        activeBadgesRight.RemoveAll(static badge => !badge.GetTransform().Exists);
        foreach (var badge in activeBadgesLeft.OrderBy(Rank)) badge.GetTransform().MoveToFront();
        Widen(leftParent, activeBadgesLeft);
        Widen(rightParent, activeBadgesRight);
    }

    void Widen(Node column, List<IBadge> badges)
    {
        var grid = column.Get<Grid>()!;
        (grid.Columns, grid.Spacing) = badges.Count > Rows ? (2, DenseSpacing) : (1, Spacing);
    }
}
