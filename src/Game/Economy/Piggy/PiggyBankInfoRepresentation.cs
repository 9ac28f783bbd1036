/*
 * Keeps the latest piggy bank info and coin limit, which SetPiggyBankInfo replaces together before
 * it raises OnInfoChanged, so listeners read a matching pair.
 */
using DataMainServer.PiggyBank;
using Externals;

namespace Game;

/// <summary>What games have put into the player's piggy bank.</summary>
public sealed class PiggyBankInfoRepresentation
{
    public PiggyBankInfoRepresentation(MainServerConnection mainServer) => mainServer.PiggyBankService.OnPiggyBankInfoChanged += change =>
    {
        LogUtil.Log("PiggyBankService_OnPiggyBankInfoChanged");
        // A change from the server replaces the info only; the limit already held is passed in
        // again.
        SetPiggyBankInfo(change.Info, PiggyCoinLimit);
    };

    public event Action? OnInfoChanged;

    /// <summary>None before the first sign-in.</summary>
    public PiggyBankInfo? PiggyBankInfo { get; private set; }

    public long PiggyCoinLimit { get; private set; }

    /// <summary>
    /// Without info the comparison is with null and gives false.
    /// </summary>
    public bool IsPiggyFull => PiggyBankInfo?.PiggyBankTotalCoins >= PiggyCoinLimit;

    public void SetPiggyBankInfo(PiggyBankInfo? piggyBankInfo, long piggyCoinLimit)
    {
        (PiggyBankInfo, PiggyCoinLimit) = (piggyBankInfo, piggyCoinLimit);
        OnInfoChanged?.Invoke();
    }
}
