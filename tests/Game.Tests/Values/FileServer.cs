using System.Net;

namespace Kestova.Game.Tests;

/// <summary>A fake file server. Unknown files are answered with "not found".</summary>
public sealed class FileServer : HttpMessageHandler
{
    public const string Address = "https://files.example/game/1/";

    /// <summary>The texts by the last part of their address.</summary>
    public Dictionary<string, string> Texts { get; } = [];

    public List<string> Asked { get; } = [];

    /// <summary>While it is set, requests wait until <see cref="AnswerAll"/>.</summary>
    public bool IsHolding { get; set; }

    public List<TaskCompletionSource> Held { get; } = [];

    public void AnswerAll()
    {
        var held = Held.ToArray();
        Held.Clear();
        foreach (var request in held) request.SetResult();
    }

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        Asked.Add(request.RequestUri!.AbsoluteUri);
        if (IsHolding)
        {
            Held.Add(new());
            await Held[^1].Task;
        }

        return Texts.TryGetValue(request.RequestUri.Segments[^1], out var text) ? new() { Content = new StringContent(text) } : new(HttpStatusCode.NotFound);
    }
}
