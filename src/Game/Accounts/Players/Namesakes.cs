using System.Runtime.CompilerServices;
using DataMainServer;
using Engine;
using WireRecords;

namespace Game;

/// <summary>
/// Tells apart those whose names read alike. Whoever has a name by which another has been known for longer has a number besides, and passes for
/// nobody else; so has who mixes alphabets, as earlier names may.
/// </summary>
/// <param name="known">First those who have been known by their present name for longest.</param>
public sealed class Namesakes(IEnumerable<(string? UserId, string? Name)> known)
{
    /// <summary>Each name is read once: after any news of one friend all are compared anew, and some server may list thousands of long ones.</summary>
    private static readonly ConditionalWeakTable<string, Impression> Impressions = [];

    private readonly ILookup<string, (string? UserId, string? Name)> bearers =
        known.OrderBy(static one => Read(one.Name).LowestNumber).ToLookup(static one => Read(one.Name).Glance);

    /// <param name="user">Whoever it is.</param>
    /// <param name="others">They come after all of these, however long they have had their names.</param>
    public string NameOf(UserRep user, Namesakes? others = null)
    {
        string name = user.GetLocalizationFixedName(), glance = Read(name).Glance;
        int number = bearers[glance].UnionBy(others?.bearers[glance] ?? [], static one => one.UserId)
            .TakeWhile(one => one.UserId != user.UserId).Append((user.UserId, Name: name))
            .Aggregate(0, static (former, one) => Math.Max(former + 1, Read(one.Name).LowestNumber));
        // Where the room is small, the name is shortened, and never the number.
        return number == 1 ? name : $"{GuestWords.Mark(name)} ({number})";
    }

    private static Impression Read(string? name) => Impressions.GetValue(
        name ?? "", static name => new(PlainLetters.AtAGlance(name), Alphabets.AreApart(name) ? 1 : 2));

    private sealed record Impression(string Glance, int LowestNumber);
}
