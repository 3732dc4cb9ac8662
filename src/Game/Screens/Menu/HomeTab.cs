using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Screens;

/// <summary>The village: from here the player goes to the board and finds whatever else there is to do.</summary>
public sealed class HomeTab : MainScreenTab
{
    const float Edge = 34, Down = 224, Gap = 36;

    readonly Action showQuitPopup;
    readonly List<(LockUIFlags Flag, Group Group)> locks = [];
    readonly ButtonFace level = new("", Surfaces.Go);
    readonly Button playButton;
    readonly Node play;
    readonly Node left = Column(0);
    readonly Node right = Column(1);
    readonly Node greeting = new("Greeting", Layout.At(1, 0, 450, 146).Move(-22, 500).WithPivot(0.5f, 0));

    /// <param name="showQuitPopup">Asks whether to leave the game, when the back key leads out of it.</param>
    /// <param name="showMail">Opens the letters; without it there is no button for them.</param>
    public HomeTab(Action play, Action showSettings, Action showQuitPopup, Action? showMail = null)
    {
        this.showQuitPopup = showQuitPopup;
        playButton = new(play) { Role = ButtonRole.Continue };
        this.play = new("Play", Layout.At(0.5f, 0, 460, 178).WithPivot(0.5f, 0.5f).Move(-90, 268))
        {
            level,
            playButton,
            Lock(LockUIFlags.MainMenuPlayButton),
            IdleMotion.Breathe(0.035f, 0.035f, 0.8f),
        };
        Chests = new("Chests", Layout.At(0.5f, 0, 460, 200).Move(-90, 466)) { Lock(LockUIFlags.MainMenuChests), new Row { Spacing = Gap } };
        right.Add(Sign("settings", showSettings, LockUIFlags.MainMenuSettingsButton));
        if (showMail is not null) right.Add(Mail = Sign("mail", showMail, LockUIFlags.MainMenuMailButton));
        Mascot = HomeMascot.Build(Layout.At(1, 0, 290, 290).Move(-118, 236), greeting);
        Badges = new(AddBadges(left, 0), AddBadges(right, 1), this.play);
    }

    public Node Mascot { get; }

    public Node PlayButton => play;

    public MainMenuBadgesManager Badges { get; }

    /// <summary>The place of the mail button, which is its only child.</summary>
    public Node? Mail { get; }

    /// <summary>The area for the chests that fill up as the player plays.</summary>
    public Node Chests { get; }

    /// <summary>Adds a permanent village button above the badges, such as the seasons button.</summary>
    public void AddSign(Node sign)
    {
        var node = new Node("Sign", Badge.Size) { sign };
        left.Add(node);
        node.MoveToBack();
    }

    /// <summary>Locks the parts of the page that a tutorial disables.</summary>
    public void SetLockedState(LockUIFlags flags)
    {
        foreach (var (flag, group) in locks) group.Interactable = !flags.HasFlag(flag);
    }

    public override void Show()
    {
        base.Show();
        level.LocalizedText = MergeLocalization.Localized("ui_main_menu_button_play", ProfileStorage.numLevels);
        ScreensTracker.Activate(this, EnumInteractionScreen.home_screen);
    }

    public override void Hide()
    {
        base.Hide();
        ScreensTracker.Deactivate(this);
    }

    /// <summary>The quit popup doesn't open during a tutorial, nor on the way to the board.</summary>
    public override bool HandleBack()
    {
        if (!playButton.IsReady || !GameScreensTranslator.IsInVillage) return false;
        showQuitPopup();
        return true;
    }

    protected override void Created()
    {
        Node.Add(Village.Build());
        Node.Add(Mascot);
        Node.Add(new Node("Controls", Layout.Fill()) { left, right, Chests, play, greeting });
        Stage.Screen.Resized += Badges.SetupLayoutParams;
    }

    protected override void Destroyed() => Stage.Screen.Resized -= Badges.SetupLayoutParams;

    static Node Column(float side) => new("Column", Layout.At(side, 1, Badge.Size.SizeDelta.X, 0).Move(side == 0 ? Edge : -Edge, -Down))
    {
        new Column { Spacing = Gap, Align = new(side, 1) },
    };

    Node Sign(string picture, Action click, LockUIFlags flag) => new(picture, Layout.Size(Badge.Size.SizeDelta.X, 128))
    {
        Lock(flag),
        Buttons.Sign(picture, Surfaces.Other, Layout.Size(122, 128), click),
    };

    Node AddBadges(Node column, float side)
    {
        var badges = new Node("Badges") { Lock(LockUIFlags.MainMenuBadges), MainMenuBadgesManager.Column(side), new Fit() };
        column.Add(badges);
        return badges;
    }

    Group Lock(LockUIFlags flag)
    {
        var group = new Group();
        locks.Add((flag, group));
        return group;
    }
}
