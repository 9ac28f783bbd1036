/*
 * Checks how ChargesManager spends charges locally and settles them with the server later. The
 * scripted handler keeps the server's side in balance and writes the received amounts into
 * reports, while whileReporting lets a test act in the middle of a report. TotalCharges is what
 * the player sees, so after settling it has to agree with balance. SignInAs sets the user, the
 * balance and the connection, and can be called again to change accounts.
 */
using DataMainServer;
using DataMainServer.Charges;
using Zuvo.NetworkRpc;

namespace Game.Tests;

public sealed class ChargesManagerTests : ServerTest
{
    private const int ConsumeCharge = 2602;

    private readonly List<int> reports = [];
    private readonly ChargesManager charges;
    private Action? whileReporting;
    private int balance;

    public ChargesManagerTests()
    {
        ZuvoPlayerPrefs.SetImplementation(new PlayerPrefsInMemory());
        Project.Bind<UserRepStorage>();
        Project.BindInterfacesAndSelf<ChargesManager>();
        Project.Start();
        charges = Project.Resolve<ChargesManager>();
        Server.Router.AddCall<ConsumeChargeReq, ConsumeChargeRes>(ConsumeCharge, (_, request) =>
        {
            reports.Add(request.ConsumedChargeCount);
            whileReporting?.Invoke();
            // The answer carries the new balance, which doesn't fall below zero.
            return new() { CurrentChargeCount = balance = Math.Max(0, balance - request.ConsumedChargeCount) };
        });
    }

    /// <summary>
    /// Nine spent charges stay unreported, the tenth triggers a report of 10, and using up the last
    /// of 2 triggers a report of 2 at once.
    /// </summary>
    [Theory]
    [InlineData(20, 9, 11)]
    [InlineData(20, 10, 10, 10)]
    [InlineData(2, 3, 0, 2)] // the third finds nothing to spend
    public void Spending_is_reported_by_tens_and_when_nothing_is_left(int owned, int spent, int left, params int[] expected)
    {
        SignInAs("ann", owned);
        for (int i = 0; i < spent; i++) Assert.Equal(i < owned, charges.ConsumeCharges(1));
        // Spending nothing is refused and must not add a report.
        Assert.False(charges.ConsumeCharges(0));
        Frames(3);
        Assert.Equal(expected, reports);
        Assert.Equal(left, charges.TotalCharges);
    }

    [Fact]
    public void What_is_spent_during_a_report_is_billed_once_and_before_a_waiting_claim()
    {
        SignInAs("ann", 50);
        charges.ConsumeCharges(10);
        charges.ConsumeCharges(3);
        int? balanceAtClaim = null;
        // The claim waits for both reports, so it sees 50 - 10 - 3 = 37 rather than 40.
        charges.RunAfterReportingConsumedCharges(() => balanceAtClaim = balance, null, null);
        Frames(5);
        Assert.Equal([10, 3], reports);
        Assert.Equal((37, 37), (balanceAtClaim, charges.TotalCharges));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_report_without_an_answer_is_repeated_only_if_it_never_arrived(bool hasArrived)
    {
        SignInAs("ann", 50);
        // The action removes itself and the connection, so only the first report breaks. If it had
        // arrived, balance is 40 at the next sign-in and nothing more may be billed; if not,
        // balance is still 50 and the repeated report brings it to 40.
        whileReporting = () =>
        {
            (whileReporting, RpcCallExtensions.MainServer) = (null, null);
            if (hasArrived) balance -= 10;
            throw new IOException("The line is cut.");
        };
        charges.ConsumeCharges(10);
        Frames(30);
        SignInAs("ann", balance);
        Frames(30);
        Assert.Equal((40, 40, 0), (balance, charges.TotalCharges, charges.UnreportedConsumedCharges));
    }

    [Fact]
    public void Offline_a_claim_is_told_so_and_no_other_account_pays()
    {
        SignInAs("ann", 30);
        RpcCallExtensions.MainServer = null;
        charges.ConsumeCharges(5);
        var told = new List<string>();
        charges.RunAfterReportingConsumedCharges(() => told.Add("done"), () => told.Add("failed"), null);
        Frames(110);
        Assert.Equal(["failed"], told);
        SignInAs("ben", 8);
        // Ann's 5 unreported charges must not lower Ben's 8. They are still there when she
        // returns, so her 30 show as 25.
        Assert.Equal(8, charges.TotalCharges);
        SignInAs("ann", 30);
        Assert.Equal(25, charges.TotalCharges);
    }

    private void SignInAs(string userId, int owned)
    {
        // The user comes first, because unreported charges belong to an account and the balance is
        // read against them.
        Project.Resolve<UserRepStorage>().SetUserRepData(new UserRep { UserId = userId });
        charges.SetInfo(new ChargesAuthInfo { CurrentChargeAmount = balance = owned });
        SignIn();
    }
}
