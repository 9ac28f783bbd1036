namespace LocalServer;

/// <summary>
/// Who plays in the server's own process: should his game lose its tokens, it still gets him back. No message leads here, only the process
/// itself.
/// </summary>
public sealed class OwnPlayer(Shelf<OwnPlayer.Noted> shelf, Accounts accounts, Database db) : Feature
{
    /// <summary>In a new world nobody is he yet. Somebody else may come there first, and has an account of his own.</summary>
    public override void Start()
    {
        if (!db.Any($"SELECT 1 FROM accounts WHERE NOT is_resident")) Note(null);
    }

    /// <summary>Null when there is nobody, or he has gone for good.</summary>
    public string? NewToken()
    {
        // In a world that is older than this note, the first person is the one for whom it was made.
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
