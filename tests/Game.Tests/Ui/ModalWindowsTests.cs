/*
 * Checks the queue in ModalWindowsPriorityManager: order, limit, readiness, failures, cooldowns
 * and show caps. Add registers a fake Window under a trigger, CallTrigger opens the first that may
 * come, and its Close calls back into the manager, which goes on to the next. Fakes write their
 * kind into the shared shown list when they are shown, and the tests judge by that list. The
 * fixture keeps its data, so cooldowns and counts can be followed across Restart.
 */
using Kestova.Game.Ui;
using Kestova.Game.Values;

namespace Kestova.Game.Tests;

public sealed class ModalWindowsTests() : GameFixture(keepsData: true)
{
    readonly GivenValues remote = new();
    readonly List<ModalWindows> shown = [];

    /// <summary>
    /// Field initializers run before the base constructor, so remote exists even if the base class
    /// calls this while it is being constructed.
    /// </summary>
    protected override void BeginProcess() => FlexValues.Setup(remote);

    /// <summary>
    /// The limit isn't a plain count of windows. With 1, only AlbumStart comes in the fifth case,
    /// yet both FTUE windows come in the last, where nothing from the order waits. With 0, two
    /// windows still come.
    /// </summary>
    [Theory]
    [InlineData("album_start;piggy_bank", 3, "piggy_bank AlbumStart", "AlbumStart piggy_bank")]
    [InlineData(";album_start;;piggy_bank;", 1, "piggy_bank AlbumStart", "AlbumStart")]
    [InlineData("", 3, "FTUEFirst piggy_bank AlbumStart", "piggy_bank AlbumStart FTUEFirst")]
    [InlineData("album_start;piggy_bank", 3, "FTUEFirst piggy_bank AlbumStart", "AlbumStart FTUEFirst piggy_bank")]
    [InlineData("album_start;piggy_bank", 1, "FTUETeamsReady piggy_bank AlbumStart", "AlbumStart")]
    [InlineData("piggy_bank", 0, "FTUESpeedUp AlbumStart piggy_bank", "piggy_bank FTUESpeedUp")]
    [InlineData("piggy_bank", 1, "FTUEFirst FTUENewSeason", "FTUEFirst FTUENewSeason")]
    public void TheyComeInOrderAndOneAtATime(string order, int limit, string waiting, string expected)
    {
        // The values are sent before InitWindowsPriority, so that the order and limit of this case
        // are in force when the windows are added.
        remote.Send(("preroll_popups_order", order), ("preroll_popups_limit", $"{limit}"));
        ModalWindowsPriorityManager.InitWindowsPriority();
        foreach (var kind in waiting.Split(' ')) Add(Enum.Parse<ModalWindows>(kind));
        ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.AppStart);
        for (var count = 1; ModalWindowsPriorityManager.CurrentWindow is Window open; count++)
        {
            // Closing one window must bring exactly one more. If two came at once, shown would run
            // ahead of count.
            Assert.Equal(count, shown.Count);
            open.Close();
        }

        Assert.Equal(expected, string.Join(' ', shown));
    }

    [Fact]
    public void WhoHasChangedItsMindIsPassedOver()
    {
        Add(ModalWindows.FTUEFirst);
        var second = Add(ModalWindows.FTUESidejob);
        Add(ModalWindows.FTUENewSeason);
        ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.AppStart);
        // It was still ready when the trigger was called, so it is passed over only if the manager
        // asks again when its turn comes.
        second.IsReady = false;
        ((Window)ModalWindowsPriorityManager.CurrentWindow!).Close();
        Assert.Equal([ModalWindows.FTUEFirst, ModalWindows.FTUENewSeason], shown);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OneThatThrowsGivesWayToTheNext(bool isAsking)
    {
        ExpectFaults("Window failed");
        // With isAsking the null makes IsReadyToShow throw, otherwise ShowWindow does. Both happen
        // before the kind is added to shown, so the broken window leaves no trace there.
        var broken = Add(ModalWindows.FTUEFirst);
        (broken.IsReady, broken.IsBroken) = (isAsking ? null : true, true);
        Add(ModalWindows.FTUENewSeason);
        ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.AppStart);
        ((Window)ModalWindowsPriorityManager.CurrentWindow!).Close();
        Assert.Equal([ModalWindows.FTUENewSeason], shown);
        Assert.Null(ModalWindowsPriorityManager.CurrentWindow);
    }

    [Theory]
    [InlineData(23, 1)]
    [InlineData(25, 2)]
    public void AWindowRestsAlsoWhileTheGameIsClosed(int hours, int expected)
    {
        // The cooldown counts in hours: 23 hours later the window still rests, and 25 hours later
        // it comes a second time.
        remote.Send(("preroll_popups_cooldowns", """[{"id":"piggy_bank","cooldown":24}]"""));
        CallAnew();
        Restart(TimeSpan.FromHours(hours));
        CallAnew();
        Assert.Equal(expected, shown.Count);

        ModalWindowsPriorityManager.RemoveCooldown(ModalWindows.piggy_bank);
        CallAnew();
        Assert.Equal(expected + 1, shown.Count);
    }

    /// <summary>The caps that hold at each start of the game, and how often the window was seen in the end.</summary>
    [Theory]
    [InlineData("2 2 2 2", ModalWindowsTriggerType.AppStart, 2)]
    [InlineData("2 2 2 3 3 3 3", ModalWindowsTriggerType.AppStart, 5)]
    [InlineData("2 2 2", ModalWindowsTriggerType.EnteredHomeTab, 3)]
    [InlineData("0 0", ModalWindowsTriggerType.EnteredHomeTab, 0)]
    [InlineData("-1 -1 -1", ModalWindowsTriggerType.AppStart, 3)]
    public void AWindowComesOnlySoManyTimes(string caps, ModalWindowsTriggerType trigger, int expected)
    {
        foreach (var cap in caps.Split(' '))
        {
            CallAnew(int.Parse(cap), trigger);
            Restart();
        }

        Assert.Equal(expected, shown.Count);
    }

    /// <summary>What the features do at each start.</summary>
    void CallAnew(int cap = -1, ModalWindowsTriggerType trigger = ModalWindowsTriggerType.AppStart)
    {
        ModalWindowsPriorityManager.ResetAll();
        ModalWindowsPriorityManager.InitWindowsPriority();
        // A new object comes at each start, so what is remembered has to hang on the kind and not
        // on the instance.
        var window = Add(ModalWindows.piggy_bank, trigger);
        ModalWindowsPriorityManager.SetShowCap(window, cap, trigger);
        ModalWindowsPriorityManager.CallTrigger(trigger);
    }

    Window Add(ModalWindows kind, ModalWindowsTriggerType trigger = ModalWindowsTriggerType.AppStart)
    {
        var window = new Window(kind, shown);
        ModalWindowsPriorityManager.AddListener(window, trigger);
        return window;
    }

    sealed class Window(ModalWindows kind, List<ModalWindows> shown) : IPriorityWindow
    {
        Action<ModalWindowsTriggerType>? hidden;
        ModalWindowsTriggerType cause;

        /// <summary>Null to throw when asked.</summary>
        public bool? IsReady { get; set; } = true;

        public bool IsBroken { get; set; }

        public ModalWindows GetID(ModalWindowsTriggerType triggerType) => kind;

        public bool IsReadyToShow(ModalWindowsTriggerType triggerType) => IsReady ?? throw new InvalidOperationException("It doesn't know.");

        public void ShowWindow(ModalWindowsTriggerType triggerType)
        {
            if (IsBroken) throw new InvalidOperationException("It can't be shown.");
            // Kept because Close has to hand the same trigger back to the listener.
            cause = triggerType;
            shown.Add(kind);
        }

        public void AddOnHideListener(Action<ModalWindowsTriggerType> onHide) => hidden = onHide;

        /// <summary>
        /// Needs a listener from AddOnHideListener, and throws without one.
        /// </summary>
        public void Close() => hidden!(cause);
    }
}
