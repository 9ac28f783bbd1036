using System.Runtime.CompilerServices;
using Engine;

namespace Game;

/// <summary>
/// Pictures of boards in one size. They are large and the boards are many, so it keeps only the usual board's and those asked for
/// last. Any other is found for as long as somebody holds it, and is painted anew after that.
/// </summary>
/// <param name="kept">How many are kept besides the usual board's.</param>
public sealed class BoardPictureShelf(int kept, Func<BoardSkin, PreparedPicture> create)
{
    private readonly ConditionalWeakTable<BoardSkin, WeakReference<PreparedPicture>> known = [];
    private readonly List<PreparedPicture> recent = [];
    private PreparedPicture? usual;

    public PreparedPicture Of(BoardSkin skin)
    {
        lock (recent)
        {
            if (ReferenceEquals(skin, BoardSkins.Terrace)) return usual ??= create(skin);
            if (!known.TryGetValue(skin, out var trace) || !trace.TryGetTarget(out var picture))
                known.AddOrUpdate(skin, new(picture = create(skin)));
            recent.Remove(picture);
            recent.Add(picture);
            if (recent.Count > kept) recent.RemoveAt(0);
            return picture;
        }
    }
}
