using Kestova.Game.Ui;

namespace Kestova.Game.Screens;

/// <summary>Leads from a board back to the village. The back key does the same.</summary>
public sealed class UIGameplayBackButton : Component, IBackHandler
{
    readonly Button button = new();

    public int priority => -1;

    public bool interactable { get => button.Interactable; set => button.Interactable = value; }

    public void Init(Action onPressedAction) => button.OnClick = () =>
    {
        CTAController.ResetReminder(CTAType.BackButton);
        onPressedAction();
    };

    /// <summary>Ignores the back key for a new player, who can't go to the village yet.</summary>
    public bool HandleBack()
    {
        if (!interactable || ProfileStorage.numLevels < 2) return false;
        button.OnClick?.Invoke();
        return true;
    }

    protected override void Created()
    {
        Node.Add(new Panel(Surfaces.Other));
        Node.Add(button);
        Node.Add(new Node("Sign", Layout.Fill(16, 10, 16, 22)) { new Picture("home tab") { Touchable = false } });
        Node.Add(CTAController.Build(CTAType.BackButton));
    }

    protected override void Enabled() => BackButtonListener.Register(this);

    protected override void Disabled() => BackButtonListener.UnRegister(this);
}
