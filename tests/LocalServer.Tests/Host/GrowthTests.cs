namespace LocalServer.Tests;

public sealed class GrowthTests
{
    private static readonly TimeSpan Evening = TimeSpan.FromMinutes(5);

    /// <summary>The first weeks fill what is kept for some time; after them as much goes as comes, from month to month.</summary>
    [Fact]
    public void A_lively_town_hardly_grows_any_more_after_a_month()
    {
        using var server = new TestServer(lively: true);
        var player = server.NewPlayer(level: 12, coins: 100_000);
        server.Admit(server.Get<Clubs>().All().First(club => club.RequiredLevel <= 12).Id, player.Id);
        Spend(days: 33);
        long before = server.Get<Database>().Size;
        Spend(days: 30);
        Assert.InRange(server.Get<Database>().Size - before, -200_000, 200_000);

        void Spend(int days)
        {
            for (int day = 0; day < days; day++)
            {
                player.SignIn();
                server.FinishGame(player.Id);
                server.Run(Evening);
                player.Disconnect();
                server.Skip(TimeSpan.FromDays(1) - Evening);
            }
        }
    }
}
