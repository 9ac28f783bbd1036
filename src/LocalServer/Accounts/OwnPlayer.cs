namespace LocalServer;

/// <summary>
/// Remembers the account of whoever plays in the server's own process: should his game lose its tokens, it gets a new one. Only the process itself can
/// ask for that, and no message.
/// </summary>
public sealed class OwnPlayer(Shelf<OwnPlayer.Noted> shelf, Accounts accounts, Database db) : Feature
{
    /// <summary>Notes in a new database that he has no account yet, since another player may come there first.</summary>
    public override void Start()
    {
        if (!db.Any($"SELECT 1 FROM accounts WHERE NOT is_resident")) Note(null);
    }

    /// <summary>Null when he has no account, or has deleted it.</summary>
    public string? NewToken()
    {
        // A database that is older than this note was made for its first player.
        string? id = shelf.Find(Shelf.House) is { } noted
            ? noted.UserId
            : db.One<string>($"SELECT id FROM accounts WHERE NOT is_resident ORDER BY created_at, rowid LIMIT 1");
        return accounts.Find(id) is { } player ? accounts.NewToken(player.Id) : null;
    }

    public void Note(string? token)
    {
        string? id = token is null ? null : accounts.FindByToken(token)?.Id;
        if (shelf.Find(Shelf.House) is not { } noted || noted.UserId != id) shelf.Put(Shelf.House, new Noted(id));
    }

    /// <param name="UserId">Null when he has deleted all that his device knew.</param>
    [StoredAs("OwnPlayer.Noted")]
    public sealed record Noted(string? UserId);
}
