using DataMainServer.UserStateSharing;

namespace LocalServer;

/// <summary>Who is online, and in which scene of the game. It ends with the socket, so it is not stored.</summary>
public sealed class Presence(Sessions sessions, Lazy<Residents> residents, ServerClock clock) : Feature, IUserStateSharingServiceHandler<Session>
{
    private static readonly TimeSpan Returning = TimeSpan.FromMinutes(1);

    /// <summary>The scenes of those who are anywhere but in the menus.</summary>
    private readonly Dictionary<string, UserSceneState> scenes = [];
    private DateTime startedAt;

    /// <summary>Raised with the id of a player who has come, gone, or begun something else.</summary>
    public event Action<string>? Changed;

    /// <summary>Whether the server has just been restarted. Those who sign in now were online before, and nobody is told that they have come.</summary>
    public bool IsGathering => clock.Now - startedAt < Returning;

    /// <summary>Whether a person is signed in. Residents are online by their habits, and whenever they play.</summary>
    public bool IsOnline(string userId) => sessions.IsSignedIn(userId) || scenes.ContainsKey(userId) || residents.Value.IsAwake(userId);

    public UserSceneState SceneOf(string userId) => scenes.GetValueOrDefault(userId, UserSceneState.IN_MENUS);

    public SetUserStateRes SetUserState(Session caller, SetUserStateReq request)
    {
        if (request.State is not { State: var scene } || !Enum.IsDefined(scene)) throw new Refusal("This is no state");
        if (scene == UserSceneState.IN_MENUS) scenes.Remove(caller.UserId);
        else scenes[caller.UserId] = scene;
        Tell(caller.UserId);
        return new SetUserStateRes();
    }

    public override void Start() => startedAt = clock.Now;

    public override void SignedIn(Session session) => Tell(session.UserId);

    public override void SignedOut(Session session, string userId)
    {
        scenes.Remove(userId);
        Tell(userId);
    }

    internal void Tell(string userId) => Changed?.Invoke(userId);
}
