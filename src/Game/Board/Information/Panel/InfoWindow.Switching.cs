namespace Kestova.Game.Board;

/// <summary>The panel's transitions between states and items: the old content fades out and the new fades in.</summary>
public sealed partial class InfoWindow
{
    const float FadeTime = 0.1f;

    Sequence? changeStateTween;
    Tween? itemIconTween;
    IInfoWindowState? nextState;
    SwitchingStateStatus inSwitchingState;

    enum SwitchingStateStatus
    {
        None,

        /// <summary>Another item in the same state.</summary>
        ChangeInfo,
        ChangeState,
    }

    /// <summary>Whether it is on its way to another item or state.</summary>
    public bool IsSwitching => inSwitchingState is not SwitchingStateStatus.None;

    /// <param name="forceUpdate">Replays the transition even for the same item.</param>
    void ChangeState(IInfoWindowState newState, Item? item, bool forceUpdate = false)
    {
        var isSame = item == currentItem;
        if (isSame && newState == nextState && (item is null || inSwitchingState is not SwitchingStateStatus.None)) return;
        if (isSame && newState == currentState && !forceUpdate)
        {
            if (item is not null) ShowIcon(item);
            newState.Show(item);
            return;
        }

        itemIconTween?.Stop();
        icon.Picture.Node.Scale = new(1);
        itemIconTween = icon.Picture.Node.PunchScale(new(-0.3f), 0.3f, vibrato: 5);
        currentItem = item;
        nextState = newState;
        currentState?.Lock();
        if (item is null) infoButton.Interactable = false;
        inSwitchingState = newState == currentState ? SwitchingStateStatus.ChangeInfo : SwitchingStateStatus.ChangeState;
        changeStateTween ??= BuildChange();
        changeStateTween.Restart();
    }

    /// <summary>Built once and reused, since selections are frequent.</summary>
    Sequence BuildChange() => new Sequence(Node)
        .Append(Motions.Steps(FadeTime, share => Fade(1 - share)))
        .Call(SwitchStateVisibility)
        .Append(Motions.Steps(FadeTime, Fade))
        .Call(() => inSwitchingState = SwitchingStateStatus.None);

    void Fade(float share) => currentState?.Animate(share, inSwitchingState is SwitchingStateStatus.ChangeState);

    void SwitchStateVisibility()
    {
        if (nextState == stateSpeedup && currentItem is { } item) nextState = ChooseStateAnew(item);
        var next = currentItem is null ? stateNothing : nextState ?? stateNothing;
        currentState?.Hide();
        if (next != stateUndo && currentItem is not null) ShowIcon(currentItem);
        infoButton.Interactable = true;
        infoButton.Node.Active = next != stateNothing;
        next.Show(currentItem);
        currentState = next;
        onStateChanged?.Invoke(next);
    }

    /// <summary>
    /// The state for an item whose wait may have ended during the transition. The tap that was to empty a container may also have moved it
    /// instead, or begun its next charge.
    /// </summary>
    IInfoWindowState? ChooseStateAnew(Item item) => item is ItemContainer { itemsReadyToSpawn: > 0 } ? stateItem : ChooseState(item);

    void ShowIcon(Item item)
    {
        var data = item.itemData;
        if (item is ItemChargeableContainer { fillData: { } fill } && fill.IsFullyFilled()) icon.Show(data.GetChargedSprite);
        else icon.Show(data.GetSprite);
    }
}
