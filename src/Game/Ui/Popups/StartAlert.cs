namespace Kestova.Game.Ui;

/// <summary>A message with one button, for the time before the main scene and its popup layer exist.</summary>
public static class StartAlert
{
    /// <summary>Shows the alert in front of the parent's other children, and waits until the player presses the button.</summary>
    public static IEnumerator<Wait> Show(Node parent, string name, LocalizedText title, string picture, LocalizedText text, LocalizedText button)
    {
        var closed = false;
        var alert = PopupFrame.Column(
            title, close: null, PopupParts.Picture(picture), PopupParts.Text(text), PopupParts.Continue(button, () => closed = true));
        alert.Name = name;
        parent.Add(alert);
        alert.Get<PresenterPopup>()!.Show();
        Stage.Current.Application.EndLoading();
        yield return Wait.Until(() => closed);
        alert.Destroy();
    }
}
