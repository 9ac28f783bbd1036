namespace WireRecords;

/// <summary>A purchase on its way to the server, posted as JSON. The answer is a ProcessPurchaseRes.</summary>
/// <param name="Transaction">Made up by the buyer. The server delivers each once, however often it comes.</param>
/// <param name="Extra">The bytes of a PurchaseExtraData.</param>
public sealed record PurchaseOrder(string Product, string Transaction, byte[]? Extra = null)
{
    public const string Route = "/store/purchases";

    /// <summary>Of the buyer's account. It is added for the journey only.</summary>
    public string? Token { get; init; }

    /// <summary>How long ago the player bought it, which may have been while the line was down.</summary>
    public TimeSpan Age { get; init; }

    /// <summary>Asks a staging server to leave it pending this time.</summary>
    public bool IsHeldBack { get; init; }

    public override string ToString() => $"{Product} ({Transaction})";
}
