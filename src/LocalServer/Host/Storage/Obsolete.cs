namespace LocalServer;

/// <summary>
/// A step of the <see cref="Schema"/>: drops tables, columns and documents that earlier builds had made, as far as the database has them. The features
/// no longer list the steps that made them. It runs once for each database, so what becomes obsolete later is dropped by a further step.
/// </summary>
internal static class Obsolete
{
    private static readonly string[] Indexes = ["accounts_that_never_played", "accounts_never_used"];

    private static readonly string[] Tables = ["places", "places_of_gone", "blocked_and_gone", "renamings", "former_names", "attempts", "test_guesses"];

    /// <summary>Shelves, and kinds of errands.</summary>
    private static readonly string[] Documents = ["Accounts.Farewell", "ClashSeasons.Share", "ClashSeasons.Farewell", "ClashSeasons.Opening"];

    private static readonly (string Table, string[] Columns)[] Columns =
    [
        ("tokens", ["place"]),
        ("uploads", ["place"]),
        ("friendships", ["origin"]),
        ("blocks", ["place", "name", "has_played", "at"]),
        ("friend_requests", ["origin", "name"]),
        ("conversation_sides", ["name"]),
        ("clubs", ["founded_from"]),
        ("club_members", ["origin", "entry"]),
        ("club_requests", ["origin", "name"]),
        ("club_invitations", ["origin"]),
        ("club_blacklist", ["name"]),
        ("club_messages", ["name"]),
        ("feed_items", ["is_for_all", "origin"]),
        ("played_games", ["are_close"]),
    ];

    /// <summary>Empty steps in the place of a feature's former ones, since databases count how many they have run.</summary>
    public static IEnumerable<string> Steps(int count) => Enumerable.Repeat(";", count);

    public static void Drop(Database db)
    {
        foreach (string index in Indexes) db.RunScript($"DROP INDEX IF EXISTS {index}");
        foreach (string table in Tables) db.RunScript($"DROP TABLE IF EXISTS {table}");
        foreach (string kind in Documents)
        {
            db.Run($"DELETE FROM shelves WHERE shelf = {kind}");
            db.Run($"DELETE FROM errands WHERE kind = {kind}");
        }
        foreach (var (table, columns) in Columns)
        {
            foreach (string column in columns.Where(column => db.Any($"SELECT 1 FROM pragma_table_info({table}) WHERE name = {column}")))
            {
                foreach (string index in db.All<string>($"""
                    SELECT indexes.name FROM pragma_index_list({table}) AS indexes, pragma_index_info(indexes.name) AS parts WHERE parts.name = {column}
                    """)) db.RunScript($"DROP INDEX {index}");
                db.RunScript($"ALTER TABLE {table} DROP COLUMN {column}");
            }
        }
    }
}
