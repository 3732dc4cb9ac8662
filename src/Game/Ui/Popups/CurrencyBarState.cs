namespace Kestova.Game.Ui;

/// <summary>Saves the currency bar's state for each open popup, so that it is restored correctly whatever order they close in.</summary>
public static class CurrencyBarState
{
    const float Dimmed = 0.35f;

    /// <summary>The saved states, oldest first.</summary>
    static readonly List<State> states = [];

    /// <summary>The bar registers itself here when it is created.</summary>
    public static ITopPanel? Panel { get => field is { Exists: true } ? field : null; set; }

    /// <summary>Dims the bar for as long as the popup is open.</summary>
    public static void SetInactiveTopPanel(Node popup) => SetCustomTopPanel(popup, Dimmed);

    public static void SetCustomTopPanel(Node popup, float value)
    {
        if (Panel is not { } panel) return;
        SaveCurrentState(panel, popup);
        panel.SetState(value, false);
        panel.IsCovered = true;
    }

    public static void SetPreviousState()
    {
        if (states.Count == 0) return;
        var last = states[^1];
        states.RemoveAt(states.Count - 1);
        if (Panel is not { } panel) return;
        if (states.Count == 0) panel.SetState(1, true);
        else panel.SetState(last.Color, last.RaycastTarget);
        panel.IsCovered = states.Count > 0;
    }

    public static void ResetAll()
    {
        states.Clear();
        Panel = null;
    }

    /// <summary>A popup that is shown again passes its saved state to the popup above it.</summary>
    static void SaveCurrentState(ITopPanel panel, Node popup)
    {
        var index = states.FindIndex(state => state.Popup == popup);
        if (index >= 0 && index == states.Count - 1) return;
        if (index >= 0)
        {
            states[index + 1] = states[index] with { Popup = states[index + 1].Popup };
            states.RemoveAt(index);
        }

        states.Add(new(panel.Brightness, panel.IsTouchable, popup));
    }

    sealed record State(float Color, bool RaycastTarget, Node Popup);
}
