/*
 * Checks that a Limit lets through a burst of three and then refills by one a minute for each
 * name.
 */
namespace LocalServer.Tests;

public class LimitTests
{
    [Fact]
    public void AfterSoManyInARowThereIsOneMoreForEachPause()
    {
        using var server = new TestServer();
        var limit = new Limit(3, TimeSpan.FromMinutes(1));
        var (quotas, clock) = (server.Get<Quotas>(), server.Clock);
        int Use(string? who) => Enumerable.Range(0, 10).Count(_ => quotas.TryUse(limit, who));

        Assert.Equal([3, 3, 10], new[] { "one", "another", null }.Select(Use));
        clock.Now += TimeSpan.FromMinutes(2);
        Assert.Equal(2, Use("one"));
        clock.Now += TimeSpan.FromHours(1);
        // An hour refills no more than three, and asking for four at once takes nothing.
        Assert.Equal((false, 3), (quotas.TryUse(limit, "one", 4), Use("one")));
    }
}
