/*
 * Checks how sign-in tokens are kept in a file: their order, which server they belong to, and what
 * happens to damaged or older data. A new AuthTokenStorage for the same address stands for a
 * restart of the program, as it can know only what an earlier one wrote. The tests therefore act
 * on one instance and read from another, or change the file between the two.
 */
namespace Game.Tests;

public sealed class AuthTokenStorageTests : LibraryTest
{
    /// <summary>
    /// The set-aside file and the copy lie beside this one, with ".damaged" and ".copy" added to
    /// its path.
    /// </summary>
    private static string FilePath => new TokenFile(ServerAddress.None).Path;

    public AuthTokenStorageTests() => GameInitialize.InitializeZuvoPlayerPrefs();

    [Fact]
    public void Tokens_outlive_the_program_in_their_order_and_with_their_history()
    {
        var storage = new AuthTokenStorage(ServerAddress.None);
        int changes = 0;
        storage.OnTokensListChanged += () => changes++;
        // These eight calls include a token added twice and one that is not in the list, and
        // together they raise the event five times.
        foreach (string token in new[] { "secret-a", "secret-b", "secret-a", "secret-c" }) storage.AddToken(token);
        storage.OnSuccessfulAuthentication("secret-b", Clock.Now.AddDays(1));
        storage.OnSuccessfulAuthentication("unknown", Clock.Now);
        storage.PromoteToPrimary("secret-c");
        storage.SetFacebookAuthToken("secret-b");

        var next = new AuthTokenStorage(ServerAddress.None);
        // The token set for Facebook comes first, then the promoted one, then the rest, whatever
        // the order in which they were added.
        Assert.Equal(["secret-b", "secret-c", "secret-a"], next.GetTokensForAuthentication());
        Assert.Equal(5, changes);
        // Three dollar signs make only triple braces insert a value, so the braces of the JSON
        // stand as they are. The first time is that of adding the token, the second the one passed
        // at the sign-in, and the count is 1 after one sign-in.
        Assert.EndsWith(
            $$$"""],"FbAuthToken":{"at":"secret-b","fa":{{{Clock.Now.Ticks}}},"la":{{{Clock.Now.AddDays(1).Ticks}}},"sac":1}}""",
            File.ReadAllText(FilePath));
        Assert.DoesNotContain(Log.Append(next.ToString()), line => line.Contains("secret"));
        // On Unix only the owner may read and write the file. Windows has no such mode to ask for.
        if (!OperatingSystem.IsWindows()) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(FilePath));

        // With another kind of server stored in the preferences the same address must lead to an
        // empty list.
        PreferenceStore.Own.SetInt(StoredServerKind.Key, (int)ServerKind.STAGING);
        Assert.False(new AuthTokenStorage(ServerAddress.None).HasAnyAuthToken, "Each kind of server has its own.");
    }

    /// <summary>A sign-in sends all tokens, so a server that got another's could open the accounts there.</summary>
    [Fact]
    public void Each_server_is_told_only_of_its_own_tokens_and_older_files_are_the_own_servers()
    {
        // Both older places are filled before any storage exists, and neither says which server
        // its token belongs to.
        File.WriteAllText(FilePath, """{"AuthTokens":[{"at":"older"}]}""");
        ZuvoPlayerPrefs.SetString("CurrentAuthToken", "oldest");
        string[] addresses = ["ws://127.0.0.1:5002", "wss://friend.example:5002", "wss://friend.example", "wss://[::1]:5002"];
        // All are written before any is read, so a file shared by two addresses would show. Two of
        // them differ only in their port.
        foreach (string address in addresses) new AuthTokenStorage(new(new Uri(address))).AddToken($"of {address}");

        foreach (string address in addresses)
            Assert.Equal([$"of {address}"], new AuthTokenStorage(new(new Uri(address))).GetTokensForAuthentication());
        // The same address as the first in the list, but handed over as a task, counts as the own
        // server. It gets the older tokens, the one from the preferences first, and not the one
        // added above.
        var own = new ServerAddress(Task.FromResult(new Uri("ws://127.0.0.1:5002")));
        Assert.Equal(["oldest", "older"], new AuthTokenStorage(own).GetTokensForAuthentication());
        Assert.Equal(["oldest", "older"], new AuthTokenStorage(ServerAddress.None).GetTokensForAuthentication());
    }

    [Theory]
    [InlineData("""{"AuthTokens":[{"at":"secret-a","fa":1""")]
    [InlineData("""{"AuthTokens":[null,{"at":"secret-a"}]}""")]
    [InlineData("""{"AuthTokens":null}""")]
    [InlineData("")]
    public void Tokens_that_cannot_be_read_are_set_aside_before_anything_is_written(string damaged)
    {
        File.WriteAllText(FilePath, damaged);
        // Adding a token forces a write. The unreadable text must by then lie in the ".damaged"
        // file unchanged, and its tokens must not appear in the log.
        new AuthTokenStorage(ServerAddress.None).AddToken("new");
        Assert.Equal(["new"], new AuthTokenStorage(ServerAddress.None).GetTokensForAuthentication());
        Assert.Equal(damaged, File.ReadAllText(FilePath + ".damaged"));
        Assert.DoesNotContain(Log, line => line.Contains("secret"));
    }

    /// <summary>It once made a new guest of the player, without a word.</summary>
    [Theory]
    [InlineData(""), InlineData("{\"AuthTokens\":[{\"at"), InlineData("\u0007\u00ff\u0001"), InlineData(null)]
    public void A_damaged_file_costs_no_account(string? damage)
    {
        new AuthTokenStorage(ServerAddress.None).AddToken("mine");
        // The file is damaged in the first round and its copy in the second, and the other one
        // must supply the token each time.
        foreach (string suffix in new[] { "", ".copy" })
        {
            File.Delete(FilePath + suffix);
            // Null puts a directory where the file should be, so that opening it fails. The file
            // is deleted first because a directory cannot be created over it.
            if (damage is null) Directory.CreateDirectory(FilePath + suffix);
            else File.WriteAllText(FilePath + suffix, damage);
            var storage = new AuthTokenStorage(ServerAddress.None);
            Assert.Equal(["mine"], storage.GetTokensForAuthentication());
            // This sign-in has to write a sound file again, as the second round spoils the copy
            // and leaves only the main file to read.
            storage.OnSuccessfulAuthentication("mine", Clock.Now);
        }
    }

    /// <summary>
    /// Eight tokens are all kept. A ninth cuts the list to the first two and the last two, "1 2 8
    /// 9", and a token that was used, here 5, stays as well.
    /// </summary>
    [Theory]
    [InlineData(8, 0, "1 2 3 4 5 6 7 8"), InlineData(9, 0, "1 2 8 9"), InlineData(9, 5, "1 2 5 8 9")]
    public void A_long_list_keeps_the_first_the_newest_and_the_most_used(int count, int used, string kept)
    {
        var storage = new AuthTokenStorage(ServerAddress.None);
        for (int i = 1; i <= count; i++)
        {
            // A day between additions gives every token a time of its own, so it is clear which
            // are the newest.
            Clock.Now += TimeSpan.FromDays(1);
            storage.AddToken($"{i}");
            if (i == used) storage.OnSuccessfulAuthentication($"{i}", Clock.Now);
        }
        Assert.Equal(kept, string.Join(' ', storage.GetTokensForAuthentication()));
    }

    [Fact]
    public void Tokens_of_older_versions_move_out_of_the_preferences()
    {
        ZuvoPlayerPrefs.SetString("TokensDataKey", """{"AuthTokens":[{"at":"listed","new":1}],"FbAuthToken":null}""");
        ZuvoPlayerPrefs.SetString("CurrentAuthToken", "single");
        Assert.True(new AuthTokenStorage(ServerAddress.None).HasAnyAuthToken);
        // The first storage has emptied both preferences, so the second can have its tokens only
        // from the file. The unknown field in the old list must not stop the reading.
        Assert.Equal(("", ""), (ZuvoPlayerPrefs.GetString("TokensDataKey"), ZuvoPlayerPrefs.GetString("CurrentAuthToken")));
        Assert.Equal(["single", "listed"], new AuthTokenStorage(ServerAddress.None).GetTokensForAuthentication());
    }
}
