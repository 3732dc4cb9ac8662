namespace Kestova.Engine.Tests;

/// <summary>The collection of tests that read what the whole process does, its log or its processor time, and so run after all others.</summary>
[CollectionDefinition(DisableParallelization = true)]
public sealed class RunAlone;
