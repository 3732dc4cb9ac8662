/*
 * Adds badges to the left and right side of the home tab and checks their order and which of them
 * are visible. The constructor mounts a main menu and runs frames before a test reads
 * maxBadgesCount, which depends on the shape of the window. Add hands an Event to SetupBadgeOrder,
 * and the manager shows or hides it through SetVisible, so a test reads the result from
 * Node.Active.
 */
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class BadgesTests : ContentFixture
{
    readonly MainMenuBadgesManager badges;

    public BadgesTests()
    {
        var home = new HomeTab(static () => { }, static () => { }, static () => { });
        Stage.Root.Add(new Node("Screen") { new Canvas(new(Theme.Width, Theme.Height)), new MainMenu(home).Node });
        Host.Frames();
        badges = home.Badges;
    }

    [Fact]
    public void TheWeightierStandHigher()
    {
        Add(BadgesSide.Left, BadgesType.lucky_wheel);
        // Two badges of one type differ only in their data, and yet end up on either side of
        // lucky_wheel: the data counts towards the weight too.
        Add(BadgesSide.Left, BadgesType.live_ops_offer, "offerwall 3");
        Add(BadgesSide.Left, BadgesType.live_ops_offer, "spring");
        Add(BadgesSide.Left, BadgesType.TowerOfFortune);
        Add(BadgesSide.Left, BadgesType.piggy_bank);
        Host.Frames();
        // A larger Y is higher on the screen, so the list runs from top to bottom.
        var seen = badges.GetParent(BadgesSide.Left).Children.OrderByDescending(node => Host.PointOf(node).Y);
        Assert.Equal(
            ["piggy_bank", "TowerOfFortune", "live_ops_offer spring", "lucky_wheel", "live_ops_offer offerwall 3"],
            seen.Select(static node => node.Name));
    }

    [Fact]
    public void TheNextOneComesWhenOneGoes()
    {
        var room = badges.maxBadgesCount;
        Assert.InRange(room, 6, 20);
        // Two more than there is room for, so two badges wait hidden.
        var added = Enumerable.Range(0, room + 2).Select(number => Add(BadgesSide.Right, BadgesType.Activity, $"{number}")).ToList();
        Assert.Equal(room, added.Count(static badge => badge.Node.Active));
        // All these badges share the type, but the call frees a single place: the first waiting
        // badge appears and the second stays hidden.
        badges.HideBadge(BadgesType.Activity);
        Assert.True(added[room].Node.Active);
        Assert.False(added[room + 1].Node.Active);
    }

    [Fact]
    public void OfABadgeOnBothSidesTheLeftOneGoesFirst()
    {
        // Both sides are filled and have one badge waiting. The one that becomes visible tells
        // from which side a badge was taken.
        var spare = badges.maxBadgesCount;
        for (var i = 0; i < spare; i++) Add(BadgesSide.Left, BadgesType.Album);
        var left = Add(BadgesSide.Left, BadgesType.Album);
        for (var i = 0; i < spare; i++) Add(BadgesSide.Right, BadgesType.Album);
        var right = Add(BadgesSide.Right, BadgesType.Album);
        badges.HideBadge(BadgesType.Album, "");
        Assert.Equal((true, false), (left.Node.Active, right.Node.Active));
    }

    [Fact]
    public void ALowerWindowHidesBadgesAndATallerOneBringsThemBack()
    {
        Host.Resize(590, 1280);
        Host.Frames();
        var added = Enumerable.Range(0, badges.maxBadgesCount).Select(number => Add(BadgesSide.Left, BadgesType.Activity, $"{number}")).ToList();
        Host.Resize(720, 1280);
        Host.Frames();
        // The upper bound makes sure that at least one badge has to give way in the lower window.
        Assert.InRange(badges.maxBadgesCount, 2, added.Count - 1);
        Assert.Equal(badges.maxBadgesCount, added.Count(static badge => badge.Node.Active));
        Host.Resize(590, 1280);
        Host.Frames();
        Assert.All(added, static badge => Assert.True(badge.Node.Active));
    }

    Event Add(BadgesSide side, BadgesType type, string data = "")
    {
        var badge = new Event(type, data);
        badges.SetupBadgeOrder(badge, side);
        return badge;
    }

    sealed record Event(BadgesType Type, string Data) : IBadge
    {
        /// <summary>
        /// Trim drops the space that would be left after a type without data, so the name is plain
        /// "lucky_wheel".
        /// </summary>
        public Node Node { get; } = new($"{Type} {Data}".Trim());

        public void SetVisible(bool isVisible) => Node.Active = isVisible;

        public BadgesType GetID() => Type;

        public Node GetTransform() => Node;

        public string GetAdditionalData() => Data;
    }
}
