namespace LocalServer.Tests;

/// <summary>The purse of one player's account, on a test's clock.</summary>
public sealed class TestPurse(TestServer server)
{
    private double content = Purses.MostOfAccount;
    private DateTime looked = server.Now;

    /// <summary>The least that was ever left, as a part of all that it holds.</summary>
    public double Least { get; private set; } = 1;

    public void Pay(Connection by, byte[] frame) => Pay(Purses.SumOf(server.Running.PriceOf(by, frame), frame.Length));

    public void Pay(int sum)
    {
        content = Math.Min(Purses.MostOfAccount, content + ((server.Now - looked).TotalSeconds * Purses.AccountEarnsInSecond));
        content -= sum;
        looked = server.Now;
        Least = Math.Min(Least, content / Purses.MostOfAccount);
    }
}
