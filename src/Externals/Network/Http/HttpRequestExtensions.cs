using Engine;

namespace Externals;

public static class HttpRequestExtensions
{
    /// <summary>
    /// Sends the request and answers on the main thread, in a later frame: with a response, or with the reason why
    /// there is none.
    /// </summary>
    public static void Send(this HttpRequest request, Action<HttpResponse?, Exception?> onDone)
    {
        // The way back must be there before another thread takes it.
        _ = MainThreadDeferer.Instance;
        HttpFetcher.Send(request).ContinueWith(
            sending => MainThreadDeferer.CallOnEngineThread(
                "HttpRequest.Send",
                () => onDone(sending.IsCompletedSuccessfully ? sending.Result : null, sending.Exception?.GetBaseException()),
                allowInstantExecution: false),
            CancellationToken.None,
            TaskContinuationOptions.ExecuteSynchronously,
            TaskScheduler.Default);
    }
}
