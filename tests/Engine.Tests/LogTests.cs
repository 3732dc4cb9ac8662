namespace Kestova.Engine.Tests;

[Collection<RunAlone>]
public sealed class LogTests
{
    [Fact]
    public void AFailingReaderKeepsNoLineFromTheOthers()
    {
        var thread = Environment.CurrentManagedThreadId;
        Log.Written += Break;
        using var log = new LogReader();

        Log.Guard(() => throw new InvalidOperationException(), "The test");
        Log.Written -= Break;

        Assert.Equal(["The test failed"], log.Errors);

        void Break(LogLine line)
        {
            if (Environment.CurrentManagedThreadId == thread) throw new InvalidOperationException("as the test wants it");
        }
    }

    [Theory]
    [InlineData("POST https://api.example.com/v2/login?user=7&api_key=k-91f&lang=en answered 401", "k-91f")]
    [InlineData("""Can't read {"coins":5,"refresh_token":"r.7\"4","Password" : "lion, 12"}""", "r.7", "4\"", "lion", "12")]
    [InlineData("""The reply was "{\"sessionToken\":\"abc def\",\"ok\":true}".""", "abc", "def")]
    [InlineData("Authorization: Basic bWU6aGk=", "bWU6")]
    [InlineData("Cookie: id=4711; theme=dark", "4711", "dark")]
    [InlineData("Retrying with Bearer 12-ab_34", "12-ab")]
    [InlineData("ws://player:sesame@localhost:7350 closed", "player", "sesame")]
    [InlineData("No profile for anna.b+games@mail.example.org or user=eve%40example.org", "anna", "example.org", "eve")]
    [InlineData("Signed in as eyJhbGciOiJIUzI1NiJ9.eyJ1aWQiOiI0NzExIiwiZXhwIjoxNzk4MjY0.c2lnbmF0dXJlLTEyMzQ1Njc4OTAxMjM0NTY", "eyJhbGciOiJIUzI1NiJ9.", "4NzEx", "c2lnb")]
    [InlineData("The id 2fd4e1c67a2d28fced849ee1bb76e7391b93eb12 is taken", "2fd4")]
    public void NoSecretLeavesTheProgram(string text, params string[] secrets)
    {
        var line = new LogLine(LogLevel.Error, "Asking the server failed", new InvalidOperationException(text)).ToString();
        Assert.All(secrets, secret => Assert.DoesNotContain(secret, line, StringComparison.Ordinal));
        Assert.Contains("***", line, StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("[Configs] Deserialization returned null for key: items_config")]
    [InlineData("""{"event_tokens":12,"eventToken":3,"tokens":4,"key":"coins"}""")]
    [InlineData("   at Kestova.Game.Core.DataStorage.<Load>d__12.MoveNext() in /home/player/CobbleFord/Storage.cs:line 40")]
    [InlineData("Activity 0f8fad5b-d9cb-469f-a165-70867728950e began on 2026-01-05T10:03:12.1234567Z")]
    public void WhatHelpsAReaderStays(string text) => Assert.Equal(text, new LogLine(LogLevel.Info, text, null).ToString());

    [Fact]
    public void TheFileOutlivesTheRunAndDoesNotGrowForever()
    {
        using var folder = new TestFolder();
        for (var run = 1; run <= 2; run++)
        {
            using var file = new LogFile(folder.Path, new SteppedTime(), longest: 5000);
            Log.Warning($"run {run}\nof the log");
        }

        var lines = File.ReadAllLines(folder["log.txt"])
            .Where(static line => line.Contains("run ", StringComparison.Ordinal) || line == "    of the log")
            .ToList();
        Assert.Equal(4, lines.Count);
        Assert.Matches(@"^\d{4}-\d\d-\d\d \d\d:\d\d:\d\dZ Warning run 1$", lines[0]);

        using (new LogFile(folder.Path, new SteppedTime(), longest: 5000))
        {
            for (var i = 0; i < 1000; i++) Log.Info($"line {i}");
        }

        Assert.Equal(2, Directory.GetFiles(folder.Path).Length);

        // All lines together would take 36,000 bytes.
        Assert.All(Directory.GetFiles(folder.Path), static file => Assert.InRange(new FileInfo(file).Length, 0, 20_000));
    }

    [Fact]
    public void AFullDiskDoesNotKeepTheProgramFromEnding()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only Linux has a device that is always full.");
        using var folder = new TestFolder();
        File.CreateSymbolicLink(folder["log.txt"], "/dev/full");
        using var file = new LogFile(folder.Path, new SteppedTime());
        Log.Warning("The disk is full.");
    }
}
