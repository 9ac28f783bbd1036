using DataMainServer.FriendInvitation;
using Externals;

namespace Game;

/// <summary>The link with which the player invites others. The server is asked once for an account, however many wait for it.</summary>
public sealed class FriendInvitationLink(MainServerConnection mainServer, UserRepStorage userRepStorage, AppsFlyerWrapper appsFlyerWrapper)
{
    private readonly List<(Action<string>? OnComplete, Action? OnFail)> waiting = [];
    private (string? UserId, string? Url) cached;

    public static bool AreRewardsEnabled => FirebaseRemote.Bool(FirebaseRemoteKeys.EnableRewardsForInvitingFriends, false);

    /// <summary>After a change of account, the old link would make friends for somebody else.</summary>
    public string? CachedInvitationUrl => cached.UserId == UserId ? cached.Url : null;

    public bool HasCachedInvitationUrl => !string.IsNullOrEmpty(CachedInvitationUrl);

    private string? UserId => userRepStorage.UserRepData?.UserId;

    public void Get(Action<string>? onComplete = null, Action? onFail = null)
    {
        if (HasCachedInvitationUrl)
        {
            onComplete?.Invoke(CachedInvitationUrl!);
            return;
        }
        waiting.Add((onComplete, onFail));
        if (waiting.Count > 1) return;
        string? asker = UserId;
        mainServer.FriendInvitationService
            .CreateFriendInvitationLink(new CreateFriendInvitationLinkReq { ShouldGetRewards = AreRewardsEnabled })
            .NotSettingTargetOnPurpose()
            .OnComplete(answer =>
            {
                Analytics.Event("InvitationLinkGenerated");
                appsFlyerWrapper.SendEvent("FriendInviteGenerated");
                cached = (asker, answer.InvitationURL);
                Answer(answer.InvitationURL);
            })
            .OnFailed(() => Answer(null));
    }

    private void Answer(string? url)
    {
        var callers = waiting.ToArray();
        waiting.Clear();
        foreach (var (onComplete, onFail) in callers)
        {
            if (string.IsNullOrEmpty(url)) onFail?.Invoke();
            else onComplete?.Invoke(url);
        }
    }
}
