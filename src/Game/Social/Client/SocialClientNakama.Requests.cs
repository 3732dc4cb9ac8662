using System.Net.Sockets;
using Nakama;
using static Kestova.Game.Social.ISocialClient;

namespace Kestova.Game.Social;

/// <summary>How an operation becomes a request, and whatever it throws a result.</summary>
public sealed partial class SocialClientNakama
{
    bool isClosed;

    /// <summary>Not a field, which would load the client's library at every start.</summary>
    static RetryConfiguration NeverRetry => new(baseDelayMs: 0, maxRetries: 0);

    /// <summary>Without a network nothing is sent, so that an operation which has reported a failure can't still succeed.</summary>
    internal void MakeRequest<T>(Action<Result, T?>? complete, Func<Task<(Result, T?)>> request) where T : class
    {
        T? payload = null;
        MakeRequest(result => complete?.Invoke(result, payload), async () =>
        {
            (var result, payload) = await request();
            return result;
        });
    }

    /// <inheritdoc cref="MakeRequest{T}"/>
    internal void MakeRequest(Action<Result>? complete, Func<Task<Result>> request)
    {
        if (isClosed) return;
        if (isReachable) Report(Start(), complete);
        else complete.Raise(new(ResultCode.FailureInternet));

        async Task<Result> Start() => await request();
    }

    /// <summary>Calls a server function. The members of the payload keep their order.</summary>
    /// <param name="isRepeatable">False if the call mustn't be sent again when no answer comes, since the first may have worked.</param>
    internal async Task<Response> Call(string function, object payload, bool isRepeatable = true)
    {
        var json = JsonUtil.Serialize(payload, JsonUtil.SerializerMode.Default);
        var reply = await Client.RpcAsync(Server.Required, function, json, isRepeatable ? Retry : NeverRetry);
        return Read<Response>(reply.Payload);
    }

    internal static T Read<T>(string json) =>
        JsonUtil.Deserialize<T>(json, JsonUtil.SerializerMode.Default) ?? throw new ParsingException($"The server sent no {typeof(T).Name}.");

    /// <summary>The outermost cause counts: a refused connection is an HTTP error with a socket error inside.</summary>
    internal static ResultCode CodeOf(Exception? error) => error switch
    {
        null => ResultCode.FailureServer,
        HttpRequestException => ResultCode.FailureInternet,
        SocketException => ResultCode.ServerNonAvailable,
        _ => CodeOf(error.InnerException),
    };

    async void Report(Task<Result> request, Action<Result>? complete)
    {
        Result result;
        try
        {
            result = await request;
        }
        catch (Exception error)
        {
            result = new(CodeOf(error));
            if (!isClosed) Log.Info($"A request to the game server ended with {result.code}: {error.Message}");
        }

        if (!isClosed) complete.Raise(result);
    }

    /// <summary>What every server function of the game answers. The message often holds JSON.</summary>
    public sealed record Response(int code, string message = "")
    {
        public bool hasError => code != 200;

        public bool userBanned => code == 403;

        internal Result Result => hasError ? new(ResultCode.FailureServer, message) : Result.Success;

        public override string ToString() => $"{code} {message}";
    }
}
