namespace Kestova.Game.Ui;

/// <summary>A page of the main screen that a test driver can wait for.</summary>
public interface IAutotestPage
{
    bool AnimationInProgress { get; }
}
