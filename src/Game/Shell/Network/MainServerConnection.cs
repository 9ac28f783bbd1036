using DataMainServer.System;
using Engine;
using Externals;
using Zuvo.NetworkRpc;
using static Zuvo.NetworkRpc.ZuvoRpcSocketState;

namespace Game;

/// <summary>
/// The one connection with the main server; every service of that server is a property of it. It has each new socket signed in,
/// and never stops trying to get one.
/// </summary>
public sealed class MainServerConnection : MainServer.ConnectionServices, IAuthenticatedConnection
{
    private const string Endpoint = "websocketMS", DeveloperEndpoint = "websocket";

    private readonly List<Action> scheduledAuthenticatedCalls = [];
    private readonly ReconnectWaits waits = new();
    [Inject] private readonly ZuvoRpcSocketConnectionFactory socketFactory = null!;
    [Inject] private readonly Lazy<AuthenticationManager> authenticationManager = null!;
    [Inject] private readonly ServerAddress server = null!;
    [Inject] private readonly DebugConsoleEnabler? debugConsoleEnabler = null;
    private IZuvoRpcSocketConnection? connection;

    /// <summary>None while the server's address is awaited.</summary>
    private string[]? urls;

    /// <summary>Counts the attempts that failed, and so leads from endpoint to endpoint.</summary>
    private int urlsIndex;

    private double connectionAttemptStartTime;

    /// <summary>A socket that worked is gone.</summary>
    public event Action? OnUnexpectedDisconnection;

    /// <summary>False also after an attempt that failed.</summary>
    public event Action<bool>? OnConnectionStateChanged;

    /// <summary>After every sign-in, also that of a reconnect, when all stores are filled. It is never told false.</summary>
    public event Action<bool>? OnAuthenticated;

    /// <summary>Another kind holds from the next start on, so setting it ends the program.</summary>
    public static ServerKind TargetServerKind
    {
        get => StoredServerKind.Value;
        set
        {
            PreferenceStore.Own.SetInt(StoredServerKind.Key, (int)value);
            PreferenceStore.Own.Save();
            if (World.IsRunning) ApplicationQuit.Quit();
        }
    }

    public bool IsConnected => connection is { IsConnected: true };

    public bool IsAuthenticated => IsConnected && authenticationManager.Value.AuthenticationState == AuthenticationState.AUTHENTICATED;

    /// <summary>Of the latest attempt.</summary>
    public string? CurrentUrl { get; private set; }

    /// <summary>Once true, it stays so, also when the server was reached after all.</summary>
    public bool HasTriedToConnectToEachEndPoint => urls is not null && urlsIndex >= urls.Length;

    /// <summary>At once while signed in; otherwise after the next sign-in, however long that takes.</summary>
    public void RunAfterAuthentication(Action run)
    {
        if (IsAuthenticated) run();
        else scheduledAuthenticatedCalls.Add(run);
    }

    /// <summary>Signs the present socket in, unless it is or is about to be.</summary>
    public void AuthenticateConnection() => authenticationManager.Value.TryToAuthenticate(Authenticated);

    /// <summary>Ends the socket. The next one follows by itself, and signs in anew.</summary>
    public void Disconnect()
    {
        if (IsConnected) connection!.Disconnect();
    }

    /// <summary>For developers: from now on only the first of the two endpoints.</summary>
    public void ForceMS1() => ListEndpoints(only: 0);

    /// <summary>Or only the second.</summary>
    public void ForceMS2() => ListEndpoints(only: 1);

    /// <summary>So that the server's silence during the load doesn't count.</summary>
    public void SendPingBeforeLongLoad() => connection?.BeforeLongLoad();

    protected override void OnCreated()
    {
        RpcCallExtensions.MainServer = this;
        connection = socketFactory.CreateSocketConnection(CallManager);
        connection.OnStateChanged += Follow;
        SystemService.OnServerUpcomingRestart += ExpectRestart;
        if (TargetServerKind == ServerKind.STAGING) debugConsoleEnabler?.WARNING_InitializeDebugConsole();
    }

    protected override void OnUpdated()
    {
        if (urls is null && !server.IsAwaited) Begin();
        base.OnUpdated();
        connection!.Update();
    }

    protected override void OnDestroyed()
    {
        if (RpcCallExtensions.MainServer == this) RpcCallExtensions.MainServer = null;
        connection?.Dispose();
    }

    private void Begin()
    {
        ListEndpoints();
        if (urls!.Length > 0) TryConnect();
        else LogUtil.LogWarning("There is no main server, or none that can be reached safely: only games on this device are played.");
    }

    /// <summary>The protocol knows a primary and a secondary endpoint. One server answers as both.</summary>
    private void ListEndpoints(int? only = null)
    {
        string?[] pair = [server.Socket(Endpoint), server.Socket(Endpoint)];
        var first = BuildFlags.IsDebugBuild ? server.Socket(DeveloperEndpoint) : null;
        if (!server.IsAwaited) urls = [.. pair.Where((_, place) => place == (only ?? place)).Prepend(first).OfType<string>()];
    }

    private void TryConnect()
    {
        if (World.Input.IsHeld(Key.F8) && ZuvoDebugCheck.IsDebugWeakCheck())
        {
            LogUtil.LogWarning("Not reconnecting to MS because F8 is pressed! (DEBUG OPTION)");
            RunNextFrame(TryConnect);
            return;
        }
        CurrentUrl = urls![urlsIndex % urls.Length];
        LogUtil.LogWarning($"Connecting to: {CurrentUrl}");
        connectionAttemptStartTime = World.Time.Realtime;
        connection!.Connect(CurrentUrl);
    }

    private void Follow(ZuvoRpcSocketState newState, ZuvoRpcSocketState prevState)
    {
        LogUtil.LogWarning($"MAIN SERVER {prevState} -> {newState}");
        if (newState == CONNECTED) Connected();
        else if (newState == DISCONNECTED) Disconnected(hadWorked: prevState == CONNECTED);
    }

    private void Connected()
    {
        Analytics.Event("MainServerConnectSuccess",
            new() { ["ConnectionTime"] = (float)(World.Time.Realtime - connectionAttemptStartTime) });
        waits.ForgetRestart();
        server.Remember();
        TellEach(OnConnectionStateChanged, true);
        AuthenticateConnection();
    }

    private void Disconnected(bool hadWorked)
    {
        if (hadWorked) ZuvoRun.TryRun(nameof(OnUnexpectedDisconnection), () => OnUnexpectedDisconnection?.Invoke());
        TellEach(OnConnectionStateChanged, false);
        if (!hadWorked) urlsIndex++;
        float wait = waits.Next(allEndpointsFailed: !hadWorked && urlsIndex % urls!.Length == 0);
        if (wait > 0) LogUtil.LogWarning($"Server reconnect delayed by {wait} secs");
        RunAfter(wait, TryConnect);
    }

    private void Authenticated(bool success)
    {
        TellEach(OnAuthenticated, success);
        Action[] waiting = [.. scheduledAuthenticatedCalls];
        scheduledAuthenticatedCalls.Clear();
        foreach (var run in waiting) ZuvoRun.TryRun(nameof(RunAfterAuthentication), run);
    }

    private void ExpectRestart(ServerUpcomingRestartEvt restart)
    {
        waits.ExpectRestart(restart.WaitDelay);
        LogUtil.LogWarning($"Received ServerUpcomingRestart: {restart}");
    }

    /// <summary>Half the game listens here: one listener that fails must not leave the others behind.</summary>
    private static void TellEach(Action<bool>? listeners, bool news)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            ZuvoRun.TryRun(nameof(MainServerConnection), () => listener(news));
    }
}
