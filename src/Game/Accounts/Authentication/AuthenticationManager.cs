using DataMainServer.Auth;
using DataMainServer.Platform;
using DataMainServer.Quests;
using Engine;
using Externals;
using Zuvo.Localization;
using static Game.AuthenticationState;

namespace Game;

/// <summary>
/// Signs the main server's socket in: with every token that the device knows, or as a new guest. It never gives up.
/// </summary>
public sealed class AuthenticationManager : IInitializable
{
    private const float CallSeconds = 60, RetrySeconds = 3;

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly AuthTokenStorage tokenStorage = null!;
    [Inject] private readonly SnapshotFanOut fanOut = null!;
    [Inject] private readonly IFacebookManager facebook = null!;
    [Inject] private readonly ServerAddress server = null!;
    private AuthenticationComplete? authenticationComplete;

    /// <summary>Calls can overlap, and outlive their socket. Only what answers the latest counts.</summary>
    private int latestAttempt;

    private bool isStopped, hasAskedNearby;

    public delegate void AuthenticationComplete(bool success);

    /// <summary>The new state, then the old one.</summary>
    public event Action<AuthenticationState, AuthenticationState>? OnAuthenticationStateChanged;

    public AuthenticationState AuthenticationState
    {
        get;
        private set
        {
            if (value == field) return;
            (var old, field) = (field, value);
            LogUtil.LogWarning_OnlyDebugBuilds($"AuthenticationStateChanged {old} -> {value}");
            ZuvoRun.TryRun(nameof(OnAuthenticationStateChanged), () => OnAuthenticationStateChanged?.Invoke(value, old));
        }
    } = NOT_AUTHENTICATED;

    /// <summary>Of the last sign-in, as is the next. Never to be logged or shown.</summary>
    public string? AuthenticatedToken { get; private set; }

    public string? AuthenticatedUserId { get; private set; }

    public bool HasFacebookToken => tokenStorage.HasFacebookToken;

    /// <summary>The tokens for the server that answers: the player's own has them in another file, also if it was only started after the game.</summary>
    private AuthTokenStorage StorageHere => server.FindOwnAfterAll() is { } own ? new(own) : tokenStorage;

    /// <summary>The protocol has no name for Linux, and servers take a Mac for a Windows machine.</summary>
    public static ClientPlatform DetermineClientPlatform() =>
        OperatingSystem.IsWindows() || OperatingSystem.IsMacOS() ? ClientPlatform.PC_WINDOWS : ClientPlatform.UNKNOWN;

    public void Initialize()
    {
        mainServer.OnConnectionStateChanged += isConnected =>
        {
            if (!isConnected) BeginAttempt(NOT_AUTHENTICATED);
        };
        mainServer.AuthService.OnAuthenticatedFromAnotherDevice += _ =>
        {
            AuthenticationState = AUTHENTICATED_FROM_ANOTHER_DEVICE;
            Analytics.Event("AuthenticatedFromAnotherDevice");
        };
    }

    /// <summary>Does nothing while signed in or on the way there.</summary>
    /// <param name="onComplete">Is kept, and told true after this sign-in and every later one.</param>
    public void TryToAuthenticate(AuthenticationComplete? onComplete)
    {
        if (isStopped) return;
        if (AuthenticationState is AUTHENTICATED or INPROGRESS_CREATING_NEW_USER or INPROGRESS_AUTHENTICATING) return;
        AuthenticationState = INPROGRESS_AUTHENTICATING;
        authenticationComplete = onComplete;
        AuthenticateWithStoredTokens();
    }

    /// <summary>
    /// Asks a server to which the player is signed in for everything that it tells at a sign-in. Nobody notices, and what fails is left
    /// to the next time.
    /// </summary>
    public void RenewSnapshot()
    {
        if (AuthenticationState != AUTHENTICATED || AuthenticatedToken is not { } token) return;
        int attempt = latestAttempt;
        mainServer.AuthService.Authenticate(RequestWith([token])).NotSettingTargetOnPurpose().SetTimeout(CallSeconds).OnComplete(answer =>
        {
            if (attempt != latestAttempt || answer.Result != AuthenticationResult.SUCCESS) return;
            // The device is ahead of the server here: it has changed items and spent charges meanwhile.
            (answer.ChargesInfo, answer.AllUserActivatableCollectionsState) = (null, null);
            TryFanOut(answer);
        });
    }

    /// <summary>For a program that is about to end: no sign-in begins any more, and none that is under way counts.</summary>
    public void StopForGood() => (isStopped, latestAttempt) = (true, latestAttempt + 1);

    public void AuthenticateUser(string token) => Authenticate([token]);

    /// <summary>For an account that came from elsewhere: from now on it is the device's first.</summary>
    public void AuthenticateUserAndAddAsPrimaryTokenUponSuccess(string token) => Authenticate([token], () =>
    {
        var storage = StorageHere;
        storage.AddToken(token);
        storage.PromoteToPrimary(token);
    });

    public void CreateAndAuthenticateNewGuestAccount() => CreateNewGuestAccount(AuthenticateUser);

    public void CreateAndAuthenticateNewGuestAccountAsPrimary() => CreateNewGuestAccount(AuthenticateUserAndAddAsPrimaryTokenUponSuccess);

    public void RevertToLastGuestAccount()
    {
        // A wipe ends the social login too, and that must not bring a new guest.
        if (isStopped) return;
        LogUtil.Log("Reverting to last stored guest account.");
        tokenStorage.ClearFacebookAuthToken();
        // Otherwise the game's own server would sign him in to the account that he leaves.
        server.Nearby?.NotePlayer(null);
        AuthenticateWithStoredTokens();
    }

    public void SetFacebookAuthToken(string token) => tokenStorage.SetFacebookAuthToken(token);

    private static AuthenticateReq RequestWith(List<string> tokens) => new()
    {
        AuthTokenList = tokens,
        ClientPlatform = DetermineClientPlatform(),
        ClientVersion = ApplicationVersion.Name,
        SetUserLanguageCode = Translator.Instance.CurrentLanguage,
        ClientCapabilities = new()
        {
            CanViewJsonPrivateChatMessages = true,
            CanHandlePiggyCoinLimit = true,
            CanHandleAnyNumberOfHourlyBonusStages = true,
            HighestQuestTypeIntClientCanHandle = EnumHelper.GetMaxEnumValue<QuestType>(),
        },
    };

    private void AuthenticateWithStoredTokens()
    {
        List<string> tokens = [.. StorageHere.GetTokensForAuthentication().Union(tokenStorage.GetTokensForAuthentication())];
        if (tokens.Count > 0) Authenticate(tokens);
        else FindPlayerOrMakeGuest();
    }

    /// <summary>Without tokens, asks the game's own server who played last: the file may have been lost.</summary>
    private void FindPlayerOrMakeGuest()
    {
        if (server.Nearby is not { } nearby || hasAskedNearby)
        {
            CreateAndAuthenticateNewGuestAccount();
            return;
        }
        hasAskedNearby = true;
        int attempt = BeginAttempt(INPROGRESS_AUTHENTICATING);
        nearby.FindPlayer().ContinueWith(found => MainThreadDeferer.CallOnEngineThread("Player found", () =>
        {
            if (attempt != latestAttempt) return;
            if (found is { IsCompletedSuccessfully: true, Result: { } token }) AuthenticateUserAndAddAsPrimaryTokenUponSuccess(token);
            else CreateAndAuthenticateNewGuestAccount();
        }, allowInstantExecution: false), CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
    }

    private void CreateNewGuestAccount(Action<string> onCreated)
    {
        int attempt = BeginAttempt(INPROGRESS_CREATING_NEW_USER);
        mainServer.AuthService.NewGuest(new NewGuestReq()).NotSettingTargetOnPurpose().SetTimeout(CallSeconds)
            .OnComplete(answer => Created(answer.AuthToken))
            .OnFailed(() => Created(null));

        void Created(string? token)
        {
            if (attempt != latestAttempt) return;
            if (string.IsNullOrEmpty(token))
            {
                HandleAuthFailure(NOT_AUTHENTICATED, "Failed to create new guest account.");
                return;
            }
            LogUtil.Log("Created new guest account.");
            if (tokenStorage.HasFacebookToken) tokenStorage.ClearFacebookAuthToken();
            StorageHere.AddToken(token);
            onCreated(token);
        }
    }

    private void Authenticate(List<string> tokens, Action? onSuccess = null)
    {
        if (tokens.Count == 0) LogUtil.LogError("AuthTokenList should never be empty!");
        int attempt = BeginAttempt(INPROGRESS_AUTHENTICATING);
        mainServer.AuthService.Authenticate(RequestWith(tokens)).NotSettingTargetOnPurpose().SetTimeout(CallSeconds)
            .OnComplete(answer =>
            {
                if (attempt == latestAttempt) Take(answer, onSuccess);
            })
            .OnFailed(() =>
            {
                if (attempt != latestAttempt) return;
                Analytics.Event("AuthenticationFail");
                HandleAuthFailure(AUTHENTICATION_FAILED, $"Failed to authenticate with the {tokens.Count} tokens sent.");
            });
    }

    private void Take(AuthenticateRes answer, Action? onSuccess)
    {
        switch (answer.Result)
        {
            case AuthenticationResult.SUCCESS:
                LogUtil.Log("Authentication success.");
                if (TryFanOut(answer)) Succeed(answer, onSuccess);
                else HandleAuthFailure(AUTHENTICATION_FAILED, "Failed to take over what the server told at sign-in.");
                break;
            case AuthenticationResult.NOT_FOUND_IN_DB:
                LogUtil.LogError("No user was found in the database for the tokens sent.");
                FindPlayerOrMakeGuest();
                break;
            default:
                HandleAuthFailure(AUTHENTICATION_FAILED, "Failed to authenticate due to problems with database or server");
                break;
        }
        Analytics.Event("AuthenticationSuccess", new() { ["Result"] = (int)answer.Result });
    }

    private bool TryFanOut(AuthenticateRes snapshot)
    {
        bool isWhole = true;
        ZuvoRun.TryRun(nameof(SnapshotFanOut), () => fanOut.Apply(snapshot), _ => isWhole = false);
        return isWhole;
    }

    private void Succeed(AuthenticateRes snapshot, Action? onSuccess)
    {
        if (tokenStorage.HasFacebookToken && tokenStorage.FacebookToken != snapshot.AuthTokenUsed)
        {
            // Or that login would lead straight back to its account.
            tokenStorage.ClearFacebookAuthToken();
            facebook.LogOut();
        }
        if (ZuvoDebugCheck.IsDebugWeakCheck()) TimeGetter.SetDiff(snapshot.DEBUG_DiffFromRealUtcNowTicks);
        tokenStorage.OnSuccessfulAuthentication(snapshot.AuthTokenUsed, TimeGetter.UtcNow);
        (AuthenticatedToken, AuthenticatedUserId) = (snapshot.AuthTokenUsed, snapshot.UserRep?.UserId);
        server.Nearby?.NotePlayer(snapshot.AuthTokenUsed);
        AuthenticationState = AUTHENTICATED;
        authenticationComplete?.Invoke(true);
        onSuccess?.Invoke();
    }

    private void HandleAuthFailure(AuthenticationState state, string error)
    {
        LogUtil.LogError(error);
        int attempt = BeginAttempt(state);
        Run.After(RetrySeconds, () =>
        {
            // A retry left over from earlier must not take the account from the device that has it now.
            if (attempt == latestAttempt && AuthenticationState == state) TryToAuthenticate(authenticationComplete);
        });
    }

    private int BeginAttempt(AuthenticationState state)
    {
        int attempt = ++latestAttempt;
        AuthenticationState = state;
        return attempt;
    }
}
