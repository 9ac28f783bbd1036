using Externals;

namespace Game;

/// <summary>
/// What one player has spent on this device without the server knowing, and the report of it that has no answer yet. Both
/// outlast the program.
/// </summary>
internal readonly record struct ChargeSpending(string? UserId)
{
    public int Unreported => ZuvoPlayerPrefs.GetInt(UnreportedKey);

    private string UnreportedKey => "UNREPORTED_CONSUMED_CHARGES_KEY_" + UserId;

    private string ReportedKey => "UNANSWERED_CHARGES_REPORT_KEY_" + UserId;

    private string BalanceKey => "BALANCE_BEFORE_CHARGES_REPORT_KEY_" + UserId;

    public void Add(int count)
    {
        ZuvoPlayerPrefs.SetInt(UnreportedKey, Math.Max(0, Unreported + count));
        ZuvoPlayerPrefs.Save();
    }

    public void NoteReport(int count, int balance)
    {
        ZuvoPlayerPrefs.SetInt(ReportedKey, count);
        NoteBalance(balance);
    }

    /// <summary>A balance that the unanswered report has not lessened yet.</summary>
    public void NoteBalance(int balance)
    {
        if (!ZuvoPlayerPrefs.HasKey(ReportedKey)) return;
        ZuvoPlayerPrefs.SetInt(BalanceKey, balance);
        ZuvoPlayerPrefs.Save();
    }

    public void SettleAnswered() => Settle(hasArrived: true);

    /// <summary>Only reports lessen a balance: when it has fallen by the last one, just the answer was lost.</summary>
    public void SettleUnanswered(int balance)
    {
        if (!ZuvoPlayerPrefs.HasKey(ReportedKey)) return;
        Settle(hasArrived: balance <= Math.Max(0, ZuvoPlayerPrefs.GetInt(BalanceKey) - ZuvoPlayerPrefs.GetInt(ReportedKey)));
    }

    private void Settle(bool hasArrived)
    {
        int reported = ZuvoPlayerPrefs.GetInt(ReportedKey);
        ZuvoPlayerPrefs.DeleteKey(ReportedKey);
        ZuvoPlayerPrefs.DeleteKey(BalanceKey);
        Add(hasArrived ? -reported : 0);
    }
}
