using DataMainServer;
using DataMainServer.PrivateChat;
using DataMainServer.UserStateSharing;

namespace Game;

public interface IConversationItemSortable
{
    UserRep UserRep { get; }

    bool IsOnline { get; }

    bool ArePlayersFriends { get; }

    UserState? UserState { get; }

    Conversation? Conversation { get; }
}

/// <summary>Friends first, those who are here before those who aren't, then the latest words, then by name.</summary>
public static class IConversationItemSortableSortFunctor
{
    public static int Compare(IConversationItemSortable a, IConversationItemSortable b) => RankOf(a) != RankOf(b)
        ? RankOf(b).CompareTo(RankOf(a))
        : string.Compare(a.UserRep.Name, b.UserRep.Name, StringComparison.CurrentCulture);

    private static (bool, bool, long?) RankOf(IConversationItemSortable item) =>
        (item.ArePlayersFriends, item.IsOnline, item.Conversation?.LastMessageTimestampUTC);
}
