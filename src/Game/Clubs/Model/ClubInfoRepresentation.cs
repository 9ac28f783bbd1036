/*
 * Holds the player's club and invitations and turns the server's pushes into events. Initialize
 * subscribes to the pushes, and each Follow method drops news that is not newer than the stamp of
 * its kind. A whole club goes through SetFullClubInfoForMembers, which stores it first and then
 * compares it with the one before: TellOfOtherClub raises the events for a change of club,
 * TellWhatChanged those for the parts that differ. News of a single member or chat message is
 * written into the stored club directly.
 */
using DataMainServer;
using DataMainServer.ClubService;
using Engine;

namespace Game;

/// <summary>
/// The player's club and his invitations, as the server tells them. Screens never write here: they ask the server and wait for its push.
/// Lists are compared by their lengths only.
/// </summary>
public sealed class ClubInfoRepresentation(MainServerConnection mainServer, UserRepStorage userRepStorage) : IInitializable
{
    /// <summary>
    /// The time of the latest news taken in, by kind. Member and chat news are also measured
    /// against clubInfoStamp, because a later snapshot of the club already covers them. The public
    /// Set methods move no stamp.
    /// </summary>
    private long clubInfoStamp, invitationsStamp, onlineStamp, chatStamp;

    /// <summary>
    /// OnAnyFullInfoChanged comes with a change of club, with a difference found by TellWhatChanged
    /// and with a new chat message. A change of rank or of the online count does not raise it by
    /// itself.
    /// </summary>
    public event Action? OnAnyFullInfoChanged, OnBasicInfoChanged, OnRequestsToJoinChanged, OnUserIdsInvitedToClubChanged,
        OnMemberListCountChanged, OnBlacklistChanged, OnUserClubInvitationsDataChanged, OnChatMessagePreviewChanged,
        OnOnlineMembersCountChange, OnSelfLeftOrKickedFromClub;

    /// <summary>The player has joined, left, or been removed.</summary>
    public event Action? OnClubChanged;

    public event Action<List<string>>? OnMembersRankChanged;

    /// <summary>With the member's new <see cref="ClubMember.LastOnlineTimeTicks"/>.</summary>
    public event Action<long, UserRep>? OnMemberOnlineStateChange;

    /// <summary>Null in no club.</summary>
    public FullClubInfoForMembers? SelfClubInfo { get; private set; }

    public UserClubInvitationsData? UserClubInvitationsData { get; private set; }

    public GeneralClubFeatureInfo? GeneralClubFeatureInfo { get; private set; }

    /// <summary>The player is one of them.</summary>
    public int OnlineClubMembersNow { get; private set; }

    public bool DidEverBelongToClub { get; private set; }

    public string? SelfClubId => SelfClubInfo?.BasicClubInfo?.Id;

    /// <summary>
    /// Found by the player's own id in the member list, so it is null as well when the club is
    /// there but he is no longer on its list.
    /// </summary>
    public ClubMember? SelfMember => GetClubMemberInfo(userRepStorage.UserRepData?.UserId);

    /// <summary>
    /// 0 until SetGeneralInfo has brought the limits.
    /// </summary>
    public int MaxClubMemberCount => GeneralClubFeatureInfo?.MaxClubMemberCount ?? 0;

    public void Initialize()
    {
        var service = mainServer.ClubService;
        service.OnClubInfoChanged += FollowClub;
        service.OnUserClubInvitationsChanged += FollowInvitations;
        // Coming and going share one method and one stamp, so a late "offline" cannot overrule a
        // newer "online".
        service.OnMemberCameOffline += news => FollowMember(news.UserRep, news.Timestamp, news.MembersOnlineAfter, isOnline: false);
        service.OnMemberCameOnline += news => FollowMember(news.UserRep, news.Timestamp, news.MembersOnlineAfter, isOnline: true);
        service.OnNewClubChatMessage += FollowChat;
    }

    public ClubMember? GetClubMemberInfo(string? userId) => SelfClubInfo?.MemberList?.Find(member => member.UserId == userId);

    public bool HasRequestFor(string? clubId) =>
        clubId is not null && UserClubInvitationsData?.ClubIdThatYouHaveARequestFor?.Contains(clubId) == true;

    /// <summary>The player can join this club without an answer from its officers.</summary>
    public bool MayJoin(BasicClubInfo club) =>
        club.MemberAquireMethod == MemberAquireMethod.Join || HasAccepted(club.Id) || IsVouchedFor(club.Id);

    /// <summary>He is in another club, and may change to this one. Members are invited only where they have asked.</summary>
    public bool HasAccepted(string? clubId) => SelfClubInfo is not null && !HasRequestFor(clubId) && InvitationBy(clubId) is not null;

    public Invitation? InvitationBy(string? clubId) =>
        UserClubInvitationsData?.ClubInvitationsForUser?.Find(invitation => invitation.ClubId == clubId);

    /// <summary>
    /// Stores the new club before any event is raised, so listeners already read the new state. It
    /// can be called without a push; the check of the stamp is made by FollowClub.
    /// </summary>
    public void SetFullClubInfoForMembers(FullClubInfoForMembers? fullClubInfoForMembers, List<string>? rankChangedMemberUserIds = null)
    {
        // The tuple is evaluated from left to right: the old club is read before the property is
        // overwritten.
        var (old, club) = (SelfClubInfo, SelfClubInfo = fullClubInfoForMembers);
        if (old is null && club is null) return;
        // Or who joins and leaves between two sign-ins would be promised the first club's gift again.
        DidEverBelongToClub |= club is not null;
        // SelfMember looks in the club just stored, so this must come after the assignment. It is
        // true when the club is now null, and also when a club arrives whose member list lacks the
        // player.
        bool hasGone = old is not null && SelfMember is null;
        if (old is null || club is null || hasGone || old.BasicClubInfo?.Id != club.BasicClubInfo?.Id) TellOfOtherClub(hasGone);
        else TellWhatChanged(old, club, rankChangedMemberUserIds);
    }

    public void SetUserClubInvitationsData(UserClubInvitationsData? userClubInvitationsData)
    {
        UserClubInvitationsData = userClubInvitationsData;
        OnUserClubInvitationsDataChanged?.Invoke();
    }

    /// <summary>
    /// Overwrites the flag, even with false, whereas SetFullClubInfoForMembers can only turn it on.
    /// </summary>
    public void SetDidEverBelongToClub(bool didEverBelongToClub) => DidEverBelongToClub = didEverBelongToClub;

    /// <summary>
    /// Raises no event, so a screen that shows the limit has to read it again.
    /// </summary>
    public void SetGeneralInfo(GeneralClubFeatureInfo? generalClubFeatureInfo) => GeneralClubFeatureInfo = generalClubFeatureInfo;

    /// <summary>
    /// Raises the events of the parts without comparing, since the parts of two different clubs, or
    /// of a club and none, have nothing in common. The news that the player has gone comes last,
    /// after the listeners have heard of the change itself.
    /// </summary>
    private void TellOfOtherClub(bool hasGone)
    {
        if (!hasGone) CountOnlineMembers();
        OnClubChanged?.Invoke();
        OnAnyFullInfoChanged?.Invoke();
        OnBasicInfoChanged?.Invoke();
        OnRequestsToJoinChanged?.Invoke();
        OnUserIdsInvitedToClubChanged?.Invoke();
        OnMemberListCountChanged?.Invoke();
        OnBlacklistChanged?.Invoke();
        OnChatMessagePreviewChanged?.Invoke();
        if (hasGone) OnSelfLeftOrKickedFromClub?.Invoke();
    }

    private void TellWhatChanged(FullClubInfoForMembers old, FullClubInfoForMembers club, List<string>? reranked)
    {
        // The ranks come as a list from the server because the comparisons below would miss them:
        // a promotion leaves the number of members as it was.
        if (reranked is { Count: > 0 }) OnMembersRankChanged?.Invoke(reranked);
        // Set by Compare, so every comparison has to stand before the final check. If members go
        // from 12 to 13 and requests from 3 to 2, both events are raised, but OnAnyFullInfoChanged
        // once.
        bool hasChanged = false;
        Compare(info => Terms(info.BasicClubInfo), OnBasicInfoChanged);
        Compare(info => info.MemberList?.Count, OnMemberListCountChanged);
        Compare(info => info.UserIdsInvitedToClub?.Count, OnUserIdsInvitedToClubChanged);
        Compare(info => info.RequestsToJoinClub?.Count, OnRequestsToJoinChanged);
        Compare(info => info.BlackListedUserIds?.Count, OnBlacklistChanged);
        CountOnlineMembers();
        if (hasChanged) OnAnyFullInfoChanged?.Invoke();

        // Counts are nullable here, so a missing list and an empty one are different: null against
        // 0 raises the event.
        void Compare<T>(Func<FullClubInfoForMembers, T> part, Action? changed)
        {
            if (EqualityComparer<T>.Default.Equals(part(old), part(club))) return;
            hasChanged = true;
            changed?.Invoke();
        }

        // A tuple compares value by value, so these four terms decide whether the basic info has
        // changed. A term left out here would change without OnBasicInfoChanged.
        static (int?, string?, long?, MemberAquireMethod?) Terms(BasicClubInfo? info) =>
            (info?.MinRequiredLevelToJoinOrRequestInv, info?.ClubName, info?.EmblemData, info?.MemberAquireMethod);
    }

    private void CountOnlineMembers()
    {
        // Someone online carries the marker OnlineNow in place of a time. The event follows even
        // if the number is the same.
        OnlineClubMembersNow = SelfClubInfo?.MemberList?.Count(member => member.LastOnlineTimeTicks == ClubRights.OnlineNow) ?? 0;
        OnOnlineMembersCountChange?.Invoke();
    }

    /// <summary>He is invited by a member who could accept his request.</summary>
    private bool IsVouchedFor(string? clubId) => InvitationBy(clubId)?.InvitingUserRep?.BasicClubInfo is { } host
        && host.Id == clubId && ((ClubMemberRank)host.ClubRank).HandlesRequests();

    private void FollowClub(ClubInfoChangedEvt news)
    {
        // An equal stamp is dropped too, so a push that comes twice has no second effect.
        if (news.Timestamp <= clubInfoStamp) return;
        SetFullClubInfoForMembers(news.FullClubInfoForMembers, news.RankChangedMemberUserIds);
        clubInfoStamp = news.Timestamp;
    }

    private void FollowInvitations(UserClubInvitationsChangedEvt news)
    {
        if (news.Timestamp <= invitationsStamp) return;
        SetUserClubInvitationsData(news.UserClubInvitationsData);
        invitationsStamp = news.Timestamp;
    }

    private void FollowMember(UserRep? user, long stamp, int membersOnline, bool isOnline)
    {
        if (stamp <= onlineStamp) return;
        // The stamp is kept even if the news is then passed over. With clubInfoStamp at 120, news
        // of 110 moves onlineStamp but alters no member, as the snapshot is later.
        onlineStamp = stamp;
        if (stamp <= clubInfoStamp || user is null || GetClubMemberInfo(user.UserId) is not { } member) return;
        (member.LastOnlineTimeTicks, OnlineClubMembersNow) = (isOnline ? ClubRights.OnlineNow : stamp, membersOnline);
        // By now the member holds the marker if he came online, or the time of the news if he
        // left.
        OnMemberOnlineStateChange?.Invoke(member.LastOnlineTimeTicks, user);
        OnOnlineMembersCountChange?.Invoke();
    }

    private void FollowChat(NewClubChatMessageEvt news)
    {
        // A deleted message comes again with its old time, and must not live on as the preview.
        if (news.NewMessage?.MessageData is { MessageDeleted: true, Id: { } id } && id == SelfClubInfo?.LastChatMessage?.MessageData?.Id)
        {
            // Matched by its id and not by its time, as the check of the stamp below would drop
            // it.
            SelfClubInfo.LastChatMessage = news.NewMessage;
            OnChatMessagePreviewChanged?.Invoke();
        }
        if (news.NewMessage?.MessageData?.SendTimestamp is not { } stamp || stamp <= chatStamp) return;
        chatStamp = stamp;
        // Without a club there is no preview to replace, and a message no newer than the snapshot
        // must not push aside the one that came with it.
        if (SelfClubInfo is null || stamp <= clubInfoStamp) return;
        SelfClubInfo.LastChatMessage = news.NewMessage;
        OnChatMessagePreviewChanged?.Invoke();
        OnAnyFullInfoChanged?.Invoke();
    }
}
