using DataMainServer;
using WireRecords;

namespace Game;

/// <summary>
/// Tells apart those whose names read alike. Whoever has a name by which another has been known for longer has a number besides, and passes for
/// nobody else; so has who mixes alphabets, as earlier names may.
/// </summary>
/// <param name="known">First those who have been known by their present name for longest.</param>
public sealed class Namesakes(IEnumerable<(string? UserId, string? Name)> known)
{
    private readonly ILookup<string, (string? UserId, string? Name)> bearers =
        known.OrderBy(static one => LowestNumberOf(one.Name)).ToLookup(static one => PlainLetters.AtAGlance(one.Name ?? ""));

    /// <param name="user">Whoever it is.</param>
    /// <param name="others">They come after all of these, however long they have had their names.</param>
    public string NameOf(UserRep user, Namesakes? others = null)
    {
        string name = user.GetLocalizationFixedName(), glance = PlainLetters.AtAGlance(name);
        int number = bearers[glance].UnionBy(others?.bearers[glance] ?? [], static one => one.UserId)
            .TakeWhile(one => one.UserId != user.UserId).Append((user.UserId, Name: name))
            .Aggregate(0, static (former, one) => Math.Max(former + 1, LowestNumberOf(one.Name)));
        return number == 1 ? name : $"{name} ({number})";
    }

    private static int LowestNumberOf(string? name) => Alphabets.AreApart(name ?? "") ? 1 : 2;
}
