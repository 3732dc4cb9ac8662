using Kestova.Game.Ui;

namespace Kestova.Game.Teams;

/// <summary>A screen of the teams feature. It fills whatever holds it, and fades in each time it is shown.</summary>
public abstract class TeamsTabState : Component
{
    readonly PresenterFadeCanvasGroup presenter = new() { TimeShow = 0.2f };

    protected TeamsTabState() => new Node(GetType().Name, Layout.Fill()) { this, presenter }.Active = false;

    public bool isShown => Node.Active;

    /// <summary>The text on the ribbon above it.</summary>
    public virtual string TitleKey => "ui_clubs_header";

    public virtual bool AnimationInProgress => presenter.inProgress;

    public virtual void Show()
    {
        Node.Active = true;
        presenter.Show();
    }

    public virtual void Hide() => Node.Active = false;

    /// <summary>Returns whether the screen has used the back key itself.</summary>
    public virtual bool HandleBack() => false;
}
