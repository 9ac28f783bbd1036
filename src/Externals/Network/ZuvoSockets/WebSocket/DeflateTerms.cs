namespace Zuvo.NetworkRpc;

/// <summary>What both sides agreed on for compressing messages (RFC 7692).</summary>
/// <param name="ClientForgets">The server wants each of our messages compressed on its own.</param>
internal sealed record DeflateTerms(bool ClientForgets)
{
    /// <summary>Without parameters: windows of 15 bits on both sides, kept from message to message.</summary>
    public const string Offer = "permessage-deflate";

    /// <summary>Reads the extensions that the server chose; null when it chose none.</summary>
    public static DeflateTerms? Parse(string extensions)
    {
        if (extensions == "") return null;
        if (extensions.Split(';', StringSplitOptions.TrimEntries) is not [Offer, .. var parameters] || !parameters.All(IsKnown))
            throw new WebSocketProtocolException("The server chose an extension that nobody offered.");
        return new DeflateTerms(parameters.Contains("client_no_context_takeover"));
    }

    // What the server says of its own window needs no care: a full window reads what a smaller one wrote.
    private static bool IsKnown(string parameter) =>
        parameter is "client_no_context_takeover" or "server_no_context_takeover" ||
        parameter.StartsWith("server_max_window_bits=", StringComparison.Ordinal);
}
