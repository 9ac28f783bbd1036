namespace LocalServer.Tests;

/// <summary>What another build has written in a way that this one doesn't understand.</summary>
public sealed class UnreadableTests : IDisposable
{
    private const string Unreadable = """["a secret"]""";

    private readonly TestServer server = new();
    private readonly TestPlayer ann;

    public UnreadableTests() => ann = server.NewPlayer(level: 12, coins: 5000);

    private Database Db => server.Get<Database>();

    public void Dispose() => server.Dispose();

    [Fact]
    public void Documents_that_nobody_can_read_cost_what_stood_in_them_and_never_the_account()
    {
        server.Seat(ann, server.NewPlayer(level: 12, coins: 5000));
        server.Do((Errands errands) => errands.After(TimeSpan.FromHours(1), new Gifts.Repay(ann.Id, ann.Id)));
        Db.Run($"UPDATE shelves SET document = {Unreadable} WHERE owner = {ann.Id}");
        Db.Run($"UPDATE game_tables SET document = {Unreadable}");
        Db.Run($"UPDATE errands SET document = {Unreadable} WHERE kind = 'Gifts.Repay'");

        server.Restart(after: TimeSpan.FromHours(2));
        ann.SignIn();

        Assert.Equal(12, ann.Account.Level);
        Assert.NotEmpty(server.Get<Shelf<Quests.Logbook>>().Of(ann.Id).Quests);
        Assert.Equal(Unreadable, Db.One<string>($"SELECT document FROM shelves WHERE owner = {ann.Id} AND shelf = 'Quests.Logbook, set aside'"));
        Assert.All(server.Faults, fault => Assert.Matches(@"^A stored \S+ can't be read \(\w+\)", fault));
        server.Faults.Clear();
    }

    [Fact]
    public void A_feature_that_fails_at_a_sign_in_takes_back_its_own_work_only()
    {
        server.Do((Notifications waiting) => waiting.Leave(ann.Id, default, null));
        Db.Run($"UPDATE notifications SET record = {new byte[] { 255 }}");
        server.Restart(after: TimeSpan.FromDays(1));
        ann.SignIn();
        Assert.NotEmpty(ann.Snapshot.UserQuestsInfo!.Slots!);
        Assert.Contains("Notifications has failed", Assert.Single(server.Faults));
        server.Faults.Clear();
    }
}
