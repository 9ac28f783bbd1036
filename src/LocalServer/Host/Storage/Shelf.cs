namespace LocalServer;

/// <summary>
/// One small document for each owner: an account, a club, a table, or <see cref="Shelf.House"/>. Public properties and fields are
/// stored, wire records among them. What belongs to an account goes when the account does.
/// </summary>
/// <typeparam name="T">Its name is part of the stored format.</typeparam>
public sealed class Shelf<T>(Database db) where T : class
{
    private static readonly string Name = Documents.NameOf(typeof(T));

    public T? Find(string owner) =>
        db.One<string>($"SELECT document FROM shelves WHERE owner = {owner} AND shelf = {Name}") is { } json
            ? Documents.Read<T>(json)
            : null;

    public void Put(string owner, T document) =>
        db.Run($"INSERT OR REPLACE INTO shelves VALUES ({owner}, {Name}, {Documents.Write(document)})");

    public bool Remove(string owner) => db.Run($"DELETE FROM shelves WHERE owner = {owner} AND shelf = {Name}") > 0;

    public List<(string Owner, T Document)> All() =>
        db.All<(string Owner, string Json)>($"SELECT owner, document FROM shelves WHERE shelf = {Name} ORDER BY owner")
            .ConvertAll(row => (row.Owner, Documents.Read<T>(row.Json)));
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
