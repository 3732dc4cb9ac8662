namespace Kestova.Game.Ui;

/// <summary>A popup that a test driver can wait for and close. Every <see cref="FramedPopup"/> is one.</summary>
public interface IAutotestPopup
{
    /// <summary>Closes it in the normal way; false when it refuses.</summary>
    bool TryHide();

    /// <summary>True while it opens or closes.</summary>
    bool AnimationInProgress { get; }

    /// <summary>Null for a popup that can't be dismissed.</summary>
    Node? GetCloseButton { get; }
}
