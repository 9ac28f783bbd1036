/*
 * Compares what the game shows with what the server's books say, and fails the test with the
 * latest log lines when they disagree. Check gathers differences between the two ends, errors and
 * secrets in the log, a nearly spent message allowance and the server's own faults. Two marks
 * carry over from check to check: how much of the log has been read, and when the last check
 * ended. A log line is searched only once, so a secret must be handed to KeepSecret before it can
 * be logged. CheckFiles is called on its own and looks for the same secrets on disk.
 */
using DataMainServer.CollectablesService;
using Engine;
using Externals;
using Game;
using LocalServer;

namespace Tests.Stage;

/// <summary>What must hold whenever a player is back in the menu.</summary>
internal sealed class Audit(OnlineStage stage)
{
    private const int LinesTold = 40;

    private readonly List<string> secrets = [];
    private int readLines;
    private double lastCheck, excusedUntil;

    private Ledger Ledger => stage.Server.Get<Ledger>();

    /// <summary>Something is wrong with the line. The game may complain of it, until its last call has timed out.</summary>
    public void Excuse() => excusedUntil = stage.SecondsRun + 30;

    public void KeepSecret(string secret) => secrets.Add(secret);

    public void Check()
    {
        // Coins still fly, and charges wait for their report.
        const int LongestWait = 40;
        // It waits a second at a time and only while something differs, so a quiet game costs no
        // time. What still differs after 40 seconds is told as a fault.
        for (int seconds = 0; seconds < LongestWait && Differences().Any(); seconds++) stage.Run(1);
        string[] faults = [.. Differences(), .. Complaints(), .. Talkativeness(), .. stage.Server.Faults];
        if (faults.Length > 0)
        {
            var latest = stage.Log.TakeLast(LinesTold).Select(static line => $"  {line.Text}");
            Assert.Fail($"{string.Join('\n', faults)}\nafter\n{string.Join('\n', latest)}\nThe screen: {stage.Keep("audit")}");
        }
        lastCheck = stage.SecondsRun;
    }

    /// <summary>The tokens have a file of their own, which only its owner reads.</summary>
    public void CheckFiles()
    {
        // The list is complete before the first file is read, so a file may be gone by its turn;
        // hence the test for its existence below.
        foreach (string file in Directory.GetFiles(DataFolder.Path, "*", SearchOption.AllDirectories).Where(static file => !file.Contains("token")))
        {
            if (File.Exists(file) && Secrets().Any(File.ReadAllText(file).Contains)) Assert.Fail($"{file} holds a secret.");
        }
    }

    private IEnumerable<string> Secrets() => [.. secrets, .. stage.Get<AuthTokenStorage>().GetTokensForAuthentication()];

    /// <summary>The server slows down whoever sends too much.</summary>
    private IEnumerable<string> Talkativeness()
    {
        double left = stage.Line.FewestLeft;
        if (left < Limits.Messages.InARow / 2) yield return $"The game may send only {left:N0} more messages at once.";
    }

    private IEnumerable<string> Differences()
    {
        // The halves of a pair are compared as boxed objects, and a boxed int 5 does not equal a
        // boxed long 5. Therefore the charges are cast to long, and a new pair needs the same type
        // on both sides.
        var account = stage.Account;
        (string What, object Shown, object True)[] pairs =
        [
            ("coins", stage.World.Find<UserCoinsText>()!.VisibleCurrency, account.Coins),
            ("charges", stage.World.Find<UserChargesText>()!.VisibleCurrency, (long)account.Charges),
            ("level", stage.Get<UserRepStorage>().UserRepData!.Level, account.Level),
            ("sum of the coin log", Ledger.LogOf(account.Id).Sum(static line => line.CoinsDiff), account.Coins),
            ("giftboxes", stage.Get<GiftboxManager>().GetSummedTicketCount(), Tickets(TicketKind.Giftbox)),
            ("free spins", stage.Get<SpinTheWheelBasicNonHourlyClaim>().Tickets, Tickets(TicketKind.FreeSpin)),
            ("scratch cards", stage.Get<ScratchCardRepresentation>().Tickets?.Values.Sum() ?? 0, Tickets(TicketKind.ScratchCard)),
            ("lucky boxes", stage.Get<LuckyBoxRepresentation>().Tickets?.Values.Sum() ?? 0, Tickets(TicketKind.LuckyBox)),
            .. Enum.GetNames<DebugConsoleProjectOptions.CollectionIds>().Select(id => (id,
                (object)Owned(id, stage.Services.Resolve<ICollectableManager>(id).IsUnlocked),
                (object)Owned(id, item => stage.Server.Get<Collectables>().Owns(account.Id, id, item)))),
        ];
        // Paused counters, visible spinners and a left-over click filter count as differences too,
        // so that Check gives them time to end.
        return
        [
            .. pairs.Where(static pair => !pair.Shown.Equals(pair.True)).Select(static pair => $"{pair.What}: {pair.Shown} in the game, {pair.True} on the server"),
            .. stage.World.FindAll<EarningTarget>().Where(static counter => counter.Paused).Select(static counter => $"{PathOf(counter)} is paused"),
            .. stage.World.FindAll<Spinner>().Where(spinner => stage.World.Input.TryLocate(spinner.SceneObject, out _)).Select(static spinner => $"{PathOf(spinner)} turns"),
            .. stage.World.Input.OnFilterClick is null ? [] : (string[])["Clicks are filtered"],
        ];

        int Tickets(TicketKind kind) => Ledger.TicketsOf(account.Id, kind).Values.Sum();

        // Both sides walk through the same catalogue in the same order, so equal ownership gives
        // equal text, such as "1 4 7".
        static string Owned(string collection, Func<int, bool> isOwned) => string.Join(' ', ItemCatalogue.Of(collection).Select(static item => item.Id).Where(isOwned));

        static string PathOf(Component thing) => AutomatedTestingUtils.ObjectPathStr(thing.Transform);
    }

    private IEnumerable<string> Complaints()
    {
        var (lines, hidden) = (stage.Log.Skip(readLines).ToArray(), Secrets().ToArray());
        readLines += lines.Length;
        // Exceptions are told even while errors are excused. Errors are told once the last check
        // lies at or after the end of the excuse: excused until 130 and last checked at 125, a
        // check at 140 still lets them pass, but the one after it does not.
        return
        [
            .. lines.Where(line => line.Exception is not null || (line.Level == LogLevel.Error && lastCheck >= excusedUntil))
                .Select(line => $"{line.Text}\n{line.Exception?.StackTrace ?? Before(line)}"),
            .. lines.Where(line => hidden.Any(line.Text.Contains)).Select(static line => "A secret is logged: " + line.Text),
        ];

        // Stands in where there is no stack trace: up to twelve lines before the error, from the
        // newly read lines only.
        string Before(LogLine error) => string.Concat(lines.TakeWhile(line => line != error).TakeLast(12).Select(static line => $"  after {line.Text}\n"));
    }
}
