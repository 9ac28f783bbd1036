/*
 * Stores which board, dice and avatar frame a player uses, and refuses items that he doesn't own.
 * The three request handlers all end in Activate, which checks ownership through Collectables and
 * then writes the board to its own shelf, or the dice or frame to the account. Start subscribes to
 * the loss of cards, so that PutAwayWhatIsLost can set an item that is no longer owned back to
 * item 0.
 */
using DataMainServer.ActivatableCollectables;
using DataMainServer.Auth;
using DataMainServer.Charges;
using DataMainServer.User;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace LocalServer;

/// <summary>The board that a player brings to a table. His dice and his frame stand in his account, where everybody sees them.</summary>
[StoredAs("ActiveBoard")]
public sealed record ActiveBoard(int Id);

/// <summary>Which of their items players use. Only what they own becomes active, or is shown at a table.</summary>
public sealed class ActiveItems(Collectables collectables, Shelf<ActiveBoard> boards, Accounts accounts) : Feature, ILookKeeper,
    IActivatableCollectablesServiceHandler<Session>, IChargesServiceHandler<Session>, IUserServiceHandler<Session>
{
    /// <summary>
    /// A player who has never activated a board has nothing on the shelf and gets 0, the same
    /// number that PutAwayWhatIsLost falls back to.
    /// </summary>
    public int BoardOf(string userId) => boards.Find(userId)?.Id ?? 0;

    public bool OwnsDice(string userId, int diceId) => collectables.Owns(userId, DiceCollectablesId, diceId);

    public bool OwnsBoard(string userId, int boardId) => collectables.Owns(userId, BoardsCollectablesId, boardId);

    public void Activate(string userId, string? collectionId, int itemId)
    {
        // Ownership is tested before anything is written, so a refusal leaves the old choice in
        // place. A null collection is looked up as an empty name.
        if (!collectables.Owns(userId, collectionId ?? "", itemId)) throw new Refusal("The player doesn't have this item");
        switch (collectionId)
        {
            case BoardsCollectablesId:
                boards.Put(userId, new ActiveBoard(itemId));
                break;
            case DiceCollectablesId:
                accounts.Change(userId, account => account with { ActiveDiceId = itemId });
                break;
            case AvatarFramesCollectablesId:
                accounts.Change(userId, account => account with { AvatarFrameId = itemId });
                break;
            // Owning an item isn't enough: an owned emote gets past the check above and is refused
            // here, because emotes have no active slot.
            default:
                throw new Refusal("The server keeps no active item of this collection");
        }
    }

    public override void Start() => collectables.CardsTaken += PutAwayWhatIsLost;

    public override void FillSnapshot(Account account, AuthenticateRes snapshot) =>
        snapshot.AllUserActivatableCollectionsState =
            new() { ActiveItemIdByCollectionId = new() { [BoardsCollectablesId] = BoardOf(account.Id) } };

    public MarkItemActiveRes MarkItemActive(Session caller, MarkItemActiveReq request)
    {
        Activate(caller.UserId, request.CollectionId, request.ItemId);
        return new MarkItemActiveRes();
    }

    public ChangeActiveDiceRes ChangeActiveDice(Session caller, ChangeActiveDiceReq request)
    {
        Activate(caller.UserId, DiceCollectablesId, request.Dice);
        return new ChangeActiveDiceRes();
    }

    public SetAvatarFrameIdRes SetAvatarFrameId(Session caller, SetAvatarFrameIdReq request)
    {
        Activate(caller.UserId, AvatarFramesCollectablesId, request.AvatarFrameId);
        return new SetAvatarFrameIdRes();
    }

    private void PutAwayWhatIsLost(string userId)
    {
        // All three choices are read before any is replaced.
        var account = accounts.Get(userId);
        (string, int)[] active =
        [
            (BoardsCollectablesId, BoardOf(userId)),
            (DiceCollectablesId, account.ActiveDiceId),
            (AvatarFramesCollectablesId, account.AvatarFrameId),
        ];
        foreach (var (collectionId, itemId) in active)
        {
            // Activate tests ownership again, so the fallback works only while item 0 of the
            // collection counts as owned, for instance by being unlocked by default.
            if (!collectables.Owns(userId, collectionId, itemId)) Activate(userId, collectionId, 0);
        }
    }
}
