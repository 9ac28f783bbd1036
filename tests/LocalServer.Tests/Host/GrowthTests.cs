namespace LocalServer.Tests;

public sealed class GrowthTests
{
    /// <summary>The first weeks fill what is kept for some time; after them as much goes as comes.</summary>
    [Fact]
    public void A_month_in_a_lively_town_leaves_hardly_anything_behind()
    {
        using var server = new TestServer(lively: true);
        var player = server.NewPlayer(level: 12, coins: 100_000);
        server.Admit(server.Get<Clubs>().All().First(club => club.RequiredLevel <= 12).Id, player.Id);
        Spend(days: 40);
        long before = server.Get<Database>().Size;
        Spend(days: 30);
        Assert.InRange(server.Get<Database>().Size - before, -200_000, 200_000);

        void Spend(int days)
        {
            for (int day = 0; day < days; day++)
            {
                player.SignIn();
                server.FinishGame(player.Id);
                server.Run(TimeSpan.FromMinutes(40));
                player.Disconnect();
                server.Skip(TimeSpan.FromDays(1) - TimeSpan.FromMinutes(40));
            }
        }
    }
}
