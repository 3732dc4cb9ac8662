namespace Kestova.Services;

/// <summary>What a local offerwall shows in place of a real one's page: one task, and a way out.</summary>
/// <param name="Finish">Does the task; null when there is none left for today.</param>
public sealed record TestPage(TestPageKind Kind, Action? Finish, Action Close);

public enum TestPageKind
{
    Offerwall,
    Linking,
    PartnerTask,
}
