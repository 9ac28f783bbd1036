using DataMainServer;
using WireRecords;

namespace Game;

/// <summary>
/// Tells apart those whose names read alike. Whoever has a name by which another has been known for longer has a number besides, and passes for
/// nobody else; so has who mixes alphabets, as earlier names may.
/// </summary>
/// <param name="known">First those who have been known by their present name for longest.</param>
/// <param name="leaderId">He has no number, whatever his name.</param>
public sealed class Namesakes(IEnumerable<(string? UserId, string? Name)> known, string? leaderId = null)
{
    private readonly ILookup<string, string?> bearers = known.OrderBy(one => one.UserId == leaderId ? 0 : LowestNumberOf(one.Name))
        .ToLookup(static one => PlainLetters.AtAGlance(one.Name ?? ""), static one => one.UserId);

    public string NameOf(UserRep user)
    {
        string name = user.GetLocalizationFixedName();
        int number = user.UserId == leaderId ? 1
            : Math.Max(bearers[PlainLetters.AtAGlance(name)].TakeWhile(id => id != user.UserId).Count() + 1, LowestNumberOf(name));
        return number == 1 ? name : $"{name} ({number})";
    }

    private static int LowestNumberOf(string? name) => Alphabets.AreApart(name ?? "") ? 1 : 2;
}
