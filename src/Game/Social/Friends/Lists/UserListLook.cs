using Engine;
using Externals;

namespace Game;

/// <summary>The one shape of all dialogs that list players.</summary>
internal static class UserListLook
{
    public const float Width = 680, Side = 36;

    private const float Height = 580, Head = 132, RoomOfNobody = 216;

    /// <param name="name">Of the dialog's object.</param>
    /// <param name="words">Its title, the line below that, and what an empty list says.</param>
    /// <param name="thing">Looks over its edge.</param>
    /// <param name="behaviour">Fills it.</param>
    /// <param name="foot">Room below the list.</param>
    /// <param name="more">Whatever else stands on it.</param>
    /// <param name="dialog">In place of the usual one.</param>
    public static ScreenObject Dialog(
        string name, (string Title, string Line, string Empty) words, Thing thing,
        Func<UserListParts, Component> behaviour, float foot = 24,
        SceneObject[]? more = null, DialogSimple? dialog = null)
    {
        var list = new ScrollList();
        var nobody = SocialLook.Nobody(words.Empty, Width - (4 * Side));
        nobody.Rect.Place(At.Bottom, 0, foot, nobody.Rect.Width, nobody.Rect.Height);
        return DialogScreen.Around(dialog ?? new DialogSimple(), new ScreenObject(name)
        {
            Place = (At.Center, 0, 0, Width, Height),
            Components =
            [
                new DialogFrame { Title = words.Title, Thing = thing }, behaviour(new(list.Content, nobody)),
                new GrowsWithList(list, whileEmpty: Head + RoomOfNobody + foot),
            ],
            Children =
            [
                new ScreenObject("Line")
                {
                    Box = (Side + 4, 92, Width - (2 * Side), 28), Components = [Writing.Line(words.Line, Theme.Body)],
                },
                new ScreenObject("List") { Fill = new(Side, Head, Side - ScrollList.Lane + 4, foot), Components = [list] },
                nobody, .. more ?? [],
            ],
        });
    }
}
