using System.Diagnostics;
using Engine;

namespace Externals;

/// <summary>
/// Starts the crash report and the remote values. Work that needs them waits here until they are ready, and runs on the
/// main thread.
/// </summary>
public sealed class FirebaseInitializer
{
    private readonly List<Action> initializeWaitingCalls = new(20);
    private readonly List<Action> remoteConfigFetchedWaitingCalls = new(20);
    private readonly long startTime = Stopwatch.GetTimestamp();
    private bool initialized;
    private bool initializationFailed;
    private bool remoteConfigFetched;

    public FirebaseInitializer()
    {
        Instance = this;
        MainThreadDeferer.InitializeInstance();
        if (BuildFlags.IsDebugBuild) EngineLog.Info("FIREBASE INIT STARTED");
        CrashReporter.StartCollecting();
        FirebaseRemote.Service.CheckAndFixDependenciesAsync().ContinueWith(
            OnDependenciesChecked, CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
    }

    public static FirebaseInitializer? Instance { get; private set; }

    public static bool IsInitialized => Instance is { initialized: true };

    /// <summary>Runs an action once the services are ready, now if they are. It never runs when they can't be used.</summary>
    public void RunAfterInitialized(Action action)
    {
        if (initialized) action();
        else if (!initializationFailed) initializeWaitingCalls.Add(action);
    }

    /// <summary>Runs an action now or never; tells which.</summary>
    public bool RunIfInitialized(Action action)
    {
        if (initialized) action();
        return initialized;
    }

    /// <summary>Runs an action once this run's remote values are there, now if they are.</summary>
    public void RunAfterRemoteConfigFetched(Action action)
    {
        if (remoteConfigFetched) ZuvoRun.TryRun("FirebaseInitializer.RunAfterRemoteConfigFetched instant", action);
        else if (!initializationFailed) remoteConfigFetchedWaitingCalls.Add(action);
    }

    public void RemoveRunAfterRemoteConfigFetched(Action action) => remoteConfigFetchedWaitingCalls.Remove(action);

    private void OnDependenciesChecked(Task<bool> check)
    {
        if (BuildFlags.IsDebugBuild) EngineLog.Info($"FIREBASE INIT time {Stopwatch.GetElapsedTime(startTime).TotalMilliseconds:0} ms");
        MainThreadDeferer.CallOnEngineThread("FirebaseInitializer.CheckAndFixDependenciesAsync", () =>
        {
            if (check.Exception is { } failure) EngineLog.Exception(failure.GetBaseException());
            if (check.IsCompletedSuccessfully && check.Result) FinishInitialization();
            else GiveUp();
        }, allowInstantExecution: false);
    }

    private void GiveUp()
    {
        initializationFailed = true;
        var dropped = Take(initializeWaitingCalls).Length + Take(remoteConfigFetchedWaitingCalls).Length;
        LogUtil.LogWarning($"Remote values can't be had in this run. {dropped} actions that waited for them were dropped.");
    }

    private void FinishInitialization()
    {
        initialized = true;
        foreach (var action in Take(initializeWaitingCalls))
        {
            try
            {
                action();
            }
            catch (Exception exception)
            {
                EngineLog.Exception(exception);
            }
        }

        // What the service still has from an earlier run holds until the new values arrive.
        FirebaseRemote.UpdateFromFirebase();
        FirebaseRemote.Service.FetchAndActivateAsync().ContinueWith(
            fetch => MainThreadDeferer.CallOnEngineThread(
                "FirebaseInitializer.FetchAndActivateAsync", () => OnFetched(fetch), allowInstantExecution: false),
            CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
    }

    /// <summary>A failed fetch counts too: the values that the service has are used.</summary>
    private void OnFetched(Task fetch)
    {
        if (fetch.Exception is { } failure) EngineLog.Exception(failure.GetBaseException());
        if (BuildFlags.IsDebugBuild) EngineLog.Info("Fetched firebase remote config");
        remoteConfigFetched = true;
        FirebaseRemote.UpdateFromFirebase();
        foreach (var action in Take(remoteConfigFetchedWaitingCalls))
            ZuvoRun.TryRun("FirebaseInitializer.RunAfterRemoteConfigFetched callback after fetch", action);
    }

    private static Action[] Take(List<Action> waiting)
    {
        var all = waiting.ToArray();
        waiting.Clear();
        return all;
    }
}
