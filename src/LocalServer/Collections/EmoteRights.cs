using System.Globalization;
using DataMainServer.CollectablesService;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace LocalServer;

/// <summary>Checks in all chats that players send only emotes that they own.</summary>
public sealed class EmoteRights(Collectables collectables)
{
    /// <summary>The names of emotes that have to be collected begin so. Everybody has the others.</summary>
    public const string Prefix = "Emote_";

    /// <param name="emoteName">As chats write it. Unknown names pass: clients show nothing for them.</param>
    /// <exception cref="Refusal">The sender doesn't own the emote.</exception>
    public void Demand(string senderId, string? emoteName)
    {
        if (emoteName?.StartsWith(Prefix, StringComparison.Ordinal) == true
            && int.TryParse(emoteName.AsSpan(Prefix.Length), NumberStyles.Integer, CultureInfo.InvariantCulture, out int id)
            && ItemCatalogue.Find(EmotesCollectablesId, id) is not null && !collectables.Owns(senderId, EmotesCollectablesId, id))
            throw new Refusal("The sender hasn't collected this emote");
    }
}
