namespace LocalServer;

/// <summary>
/// One small document for each owner: an account, a club, a table, or <see cref="Shelf.House"/>. Public properties and fields are
/// stored, wire records among them. What belongs to an account goes when the account does.
/// </summary>
/// <typeparam name="T">With the name of its documents: <see cref="StoredAsAttribute"/>.</typeparam>
public sealed class Shelf<T>(Database db, ServerLog log) where T : class
{
    /// <summary>Follows the name of a document that nobody could read when its owner got a new one.</summary>
    private const string SetAside = ", set aside";

    private readonly string name = Documents.NameOf(typeof(T));
    private readonly HashSet<string> unreadable = [];

    /// <summary>Also null when this build can't read it: the owner begins anew then, and the old document is kept for a later build.</summary>
    public T? Find(string owner) =>
        db.One<string>($"SELECT document FROM shelves WHERE owner = {owner} AND shelf = {name}") is { } json ? Read(owner, json) : null;

    public void Put(string owner, T document)
    {
        if (unreadable.Contains(owner))
        {
            db.Run($"UPDATE OR IGNORE shelves SET shelf = {name + SetAside} WHERE owner = {owner} AND shelf = {name}");
            unreadable.Remove(owner);
            db.OnRollback(() => unreadable.Add(owner));
        }
        // In its place: a new row writes at least twice as much to the disk, and some documents change with each message.
        db.Run($"""
            INSERT INTO shelves VALUES ({owner}, {name}, {Documents.Write(document)})
            ON CONFLICT DO UPDATE SET document = excluded.document
            """);
    }

    public bool Remove(string owner) => db.Run($"DELETE FROM shelves WHERE owner = {owner} AND shelf = {name}") > 0;

    public List<(string Owner, T Document)> All() =>
    [
        .. from row in db.All<(string Owner, string Json)>($"SELECT owner, document FROM shelves WHERE shelf = {name} ORDER BY owner")
           let document = Read(row.Owner, row.Json)
           where document is not null
           select (row.Owner, document),
    ];

    private T? Read(string owner, string json)
    {
        var document = Documents.Find<T>(json, log);
        if (document is null) unreadable.Add(owner);
        return document;
    }
}

public static class Shelf
{
    /// <summary>The owner of what exists once for the whole server.</summary>
    public const string House = "";

    /// <summary>A new document when the owner has none. Changing it stores nothing.</summary>
    public static T Of<T>(this Shelf<T> shelf, string owner) where T : class, new() => shelf.Find(owner) ?? new T();

    /// <summary>Reads, changes and stores; answers the document as it is then.</summary>
    public static T Change<T>(this Shelf<T> shelf, string owner, Action<T> change) where T : class, new()
    {
        var document = shelf.Of(owner);
        change(document);
        shelf.Put(owner, document);
        return document;
    }
}
