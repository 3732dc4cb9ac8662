namespace Kestova.Engine.Tests;

/// <summary>Records each lifecycle callback and runs the test's action in it.</summary>
sealed class CallbackRecorder(string name, List<string> story) : Component
{
    public Action? WhenCreated { get; init; }

    public Action? WhenEnabled { get; init; }

    public Action? WhenStarted { get; init; }

    public Action? WhenUpdated { get; init; }

    public Action? WhenDisabled { get; init; }

    protected internal override void Created() => Tell("created", WhenCreated);

    protected internal override void Enabled() => Tell("enabled", WhenEnabled);

    protected internal override void Started() => Tell("started", WhenStarted);

    protected internal override void Update() => Tell("update", WhenUpdated);

    protected internal override void LateUpdate() => Tell("late", null);

    protected internal override void Disabled() => Tell("disabled", WhenDisabled);

    protected internal override void Destroyed() => Tell("destroyed", null);

    void Tell(string step, Action? then)
    {
        story.Add($"{name} {step}");
        then?.Invoke();
    }
}
