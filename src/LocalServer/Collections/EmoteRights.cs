using System.Globalization;
using DataMainServer.CollectablesService;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace LocalServer;

/// <summary>In every chat, an emote that has to be collected is for those who have.</summary>
public sealed class EmoteRights(Collectables collectables)
{
    /// <summary>Emotes with another kind of name are everybody's.</summary>
    public const string Prefix = "Emote_";

    /// <param name="senderId">Who would show it.</param>
    /// <param name="emoteName">As a chat writes it. What names no known emote passes: nobody's client shows it.</param>
    /// <exception cref="Refusal">The sender lacks it.</exception>
    public void Demand(string senderId, string? emoteName)
    {
        if (emoteName?.StartsWith(Prefix, StringComparison.Ordinal) == true
            && int.TryParse(emoteName.AsSpan(Prefix.Length), NumberStyles.Integer, CultureInfo.InvariantCulture, out int id)
            && ItemCatalogue.Find(EmotesCollectablesId, id) is not null && !collectables.Owns(senderId, EmotesCollectablesId, id))
            throw new Refusal("The sender hasn't collected this emote");
    }
}
