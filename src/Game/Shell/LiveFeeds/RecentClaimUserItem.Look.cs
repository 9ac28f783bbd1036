using Engine;
using Externals;

namespace Game;

public sealed partial class RecentClaimUserItem
{
    /// <summary>The face, and beside it the name above the coins.</summary>
    public static readonly Template<RecentClaimUserItem> Template = new(static () =>
    {
        var (name, coins) = (Writing.Line("", Theme.Strong(Theme.SmallestLetters)), new Price { Style = Theme.Round(16) });
        return Build(164, name, coins, new ScreenObject("Words")
        {
            Box = (52, 0, 108, 48), Components = [new ColumnLayout { Alignment = At.Left, ExpandWidth = true }],
            Children =
            [
                new ScreenObject("Name") { Components = [name, new LayoutElement { PreferredHeight = 22 }] },
                new ScreenObject("Coins") { Components = [coins, new LayoutElement { PreferredHeight = 24 }] },
            ],
        });
    });

    public static readonly Template<RecentClaimUserItem> FaceTemplate = new(static () => Build(48, name: null, coins: null));

    private static ScreenObject Build(float width, Label? name, Price? coins, params ScreenObject[] words)
    {
        var (picture, group) = (new PlayerPicture(), new GroupAlpha());
        var user = new UserView { AvatarImage = picture, UsernameText = name, OpensProfile = false };
        return new ScreenObject("RecentClaim")
        {
            Components =
            [
                group, user, new Button { TakesFocus = false }, new LayoutElement { PreferredWidth = width, PreferredHeight = 48 },
                new RecentClaimUserItem { UserView = user, CoinsText = coins, FadeCanvasGroup = group }, new ReadingOrder(),
            ],
            Children = [new ScreenObject("Face") { Box = (2, 2, 44, 44), Components = [picture] }, .. words],
        };
    }
}
