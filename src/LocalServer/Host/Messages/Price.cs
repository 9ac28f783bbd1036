namespace LocalServer;

/// <summary>
/// What a message takes from the purses of whoever sends it (see <see cref="Purses"/>), beside its bytes. An account earns
/// <see cref="Word"/> a second, and keeps twenty of them.
/// </summary>
public enum Price
{
    /// <summary>A short look at one's own things, which a program may repeat.</summary>
    Glance = 5,

    /// <summary>Of whatever has no price of its own, unless others hear of it: then it is <see cref="Much"/>.</summary>
    Usual = 10,

    /// <summary>Reaches the other seat at once, and he wants it to.</summary>
    Move = 20,

    /// <summary>A long answer, or news for many.</summary>
    Much = 50,

    /// <summary>Reaches another player, takes his time, or stays for good: an emote, a request, a message, a gift, a new face, a search.</summary>
    Word = 100,
}

/// <summary>Stands on a handler whose message is cheaper or dearer than usual.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CostsAttribute(Price price) : Attribute
{
    public Price Price => price;
}
