namespace LocalServer;

/// <summary>Takes the price for taking back a loss in a competition. The first time is free: the game shows then how it is done.</summary>
public sealed class SecondTries(Shelf<SecondTries.State> shelf, Ledger ledger)
{
    public bool TryPay(string userId, int charges)
    {
        if (shelf.Find(userId) is not null) return ledger.TryTakePrice(userId, charges);
        shelf.Put(userId, new(HadFree: true));
        return true;
    }

    [StoredAs("SecondTries.State")]
    public sealed record State(bool HadFree);
}
