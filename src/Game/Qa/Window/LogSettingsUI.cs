/*
 * Builds a window with a log level selector, a switch for each log module, a button that turns all
 * modules on or off, and a restart button. The controls write straight to DebugEx, and UpdateUI
 * reads the state back from there whenever the window is enabled or all modules are switched. Show
 * and HandleBack merely toggle the node, so the controls are kept between openings.
 */
using Kestova.Game.Ui;

namespace Kestova.Game.Qa;

/// <summary>
/// Lets a tester choose what this run writes to its log, and start the game over. Nothing of it is stored: the next run
/// begins with the settings that <see cref="DebugEx.SetDebugParams"/> keeps.
/// </summary>
public sealed class LogSettingsUI : Component, IBackHandler
{
    const string TOGGLE_ON_TEXT = "Turn On All";
    const string TOGGLE_OFF_TEXT = "Turn Off All";

    /// <summary>
    /// Row adds an entry for each module as the list is built, and UpdateUI walks them to refresh
    /// the switches.
    /// </summary>
    readonly Dictionary<LogModule, Switch> toggles = [];
    /// <summary>
    /// The segment's index is cast to the level, and UpdateUI casts it back, so the values of
    /// LogLevelEx must run from 0 without gaps.
    /// </summary>
    readonly SegmentedControl logLevel = new(Enum.GetNames<LogLevelEx>(), static index => DebugEx.UpdateLogLevel((LogLevelEx)index));
    readonly ButtonFace toggleAll = new(TOGGLE_OFF_TEXT, Surfaces.Other);
    /// <summary>
    /// ToggleAll flips this before applying it, so true means that the next press turns everything
    /// off.
    /// </summary>
    bool allEnabled = true;

    /// <summary>It lies above all popups.</summary>
    public int priority => 2;

    public void Show() => Node.Active = true;

    public bool HandleBack()
    {
        Node.Active = false;
        return true;
    }

    protected override void Created() => Node.Add(PopupFrame.Build("Log settings", new(1130, 1800), () => HandleBack(), new("Content")
    {
        new Node("Level", Layout.Top(94)) { logLevel },
        Modules(),
        new Node("Turn all", Layout.At(0, 0, 500, 116).Move(10, 0)) { toggleAll, new Button(ToggleAll) { Repeats = true } },
        Buttons.Text("Restart", Surfaces.Paid, Layout.At(1, 0, 500, 116).Move(-10, 0), RestartApp, ButtonRole.Other),
    }));

    protected override void Enabled()
    {
        // Paired with UnRegister in Disabled, so a hidden window doesn't keep receiving the back
        // key.
        BackButtonListener.Register(this);
        UpdateUI();
        DebugEx.Log(LogModule.DebugQA, "LogSettingsUI Show");
    }

    protected override void Disabled()
    {
        BackButtonListener.UnRegister(this);
        DebugEx.Log(LogModule.DebugQA, "LogSettingsUI Hide");
    }

    Node Modules()
    {
        var rows = new Node("Rows", Layout.Top(0)) { new Column { Padding = new(0, 16) }, new Fit(width: false) };
        foreach (var module in Enum.GetValues<LogModule>()) rows.Add(Row(module));
        var view = new ScrollView(rows);
        return new("Modules", Layout.Fill(0, 124, 0, 150))
        {
            new Panel(Surfaces.Sheet),
            new Node("List", Layout.Fill(8, 8, 60, 8)) { new Mask(26), view, rows },
            ScrollBars.Build(view, Layout.Right(30, 30).Move(-18, 0)),
        };
    }

    Node Row(LogModule module)
    {
        var toggle = toggles[module] = new(isOn => DebugEx.UpdateModuleLogging(module, isOn));
        return new(module.ToString(), Layout.Top(100))
        {
            new Node("Name", Layout.Fill(32, 0, 190, 0)) { new Label(Theme.Body, module.ToString()) { Align = new(0, 0.5f) } },
            new Node("Switch", Layout.At(1, 0.5f, 136, 76).Move(-24, 0)) { toggle },
        };
    }

    void UpdateUI()
    {
        logLevel.Chosen = (int)DebugEx.currentLogLevel;
        toggleAll.Text = allEnabled ? TOGGLE_OFF_TEXT : TOGGLE_ON_TEXT;
        foreach (var (module, toggle) in toggles) toggle.IsOn = DebugEx.GetModuleLogging(module);
    }

    void ToggleAll()
    {
        // The flip comes first because both SetAllLogging and the button's text in UpdateUI use
        // the new value.
        allEnabled = !allEnabled;
        DebugEx.SetAllLogging(allEnabled);
        UpdateUI();
    }

    void RestartApp()
    {
        DebugEx.Log(LogModule.DebugQA, "App will be restarted.");

        // The main scene has to be gone before the systems that it uses are reset.
        Stage.Scenes.Load("Wait");
    }
}
