using System.Numerics;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>A tooltip for a next-level drop, shown until the player taps elsewhere.</summary>
public sealed class InfoPopupTooltip : Component
{
    /// <summary>The share of the screen's width that stays free on both sides.</summary>
    const float Margin = 0.03f;

    static readonly Layout balloonLayout = Layout.Fill().WithPivot(0.5f, 1);

    readonly SpeechBubble bubble = new("", isBelow: true);
    readonly Node balloon = new("Balloon", balloonLayout) { Active = false };

    /// <summary>Below its item, where it covers neither a heading nor the captions of the other items.</summary>
    public static Layout Layout { get; } = new(new(0.5f, 0), new(0.5f, 0), new(0.5f, 1), new(0, 10), new(400, 150));

    public bool IsVisible => balloon.Active;

    public void Show(bool isNew)
    {
        if (IsVisible) return;
        bubble.LocalizedText = MergeLocalization.Localized(isNew
            ? "ui_info_popup_container_next_level_tooltip_new"
            : "ui_info_popup_container_next_level_tooltip_higher_chance");
        balloon.Active = true;
        Lift();
        balloon.Scale = new(1);
        KeepInside();
        balloon.Scale = Vector2.Zero;
        balloon.ScaleTo(1, 0.3f).Ease(Ease.OutBack);
    }

    public void Hide()
    {
        if (!IsVisible) return;
        Stage.Tweens.StopAll(balloon);
        balloon.ScaleTo(0, 0.1f).OnDone(PutBack);
    }

    protected override void Created()
    {
        balloon.Add(bubble);
        Node.Add(balloon);
    }

    protected override void Update()
    {
        if (IsVisible && Stage.Pointer.WentDown && !Stage.Pointer.IsOver(balloon)) Hide();
    }

    protected override void Disabled()
    {
        Stage.Tweens.StopAll(balloon);
        if (IsVisible) PutBack();
    }

    /// <summary>Moves it out of the scroll view, whose mask would clip it.</summary>
    void Lift()
    {
        var popup = Node.GetAbove<UIPopup>()?.Node;
        if (popup is null) return;
        popup.Adopt(balloon);
        balloon.MoveToFront();
    }

    void KeepInside()
    {
        Span<Vector2> corners = stackalloc Vector2[4];
        balloon.GetWorldCorners(corners);
        var screen = Stage.Screen;
        var most = screen.ToWorld(screen.Size).X * (1 - 2 * Margin);
        var shift = corners[0].X < -most ? -most - corners[0].X : corners[3].X > most ? most - corners[3].X : 0;
        balloon.WorldPosition += new Vector2(shift, 0);
    }

    void PutBack()
    {
        balloon.Active = false;
        if (!Node.Exists) return;
        Node.Add(balloon);
        balloon.Layout = balloonLayout;
    }
}
