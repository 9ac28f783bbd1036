using Engine;
using Externals;

namespace Game;

public sealed partial class DefaultEventBroadcasterItemView
{
    public static readonly Template<DefaultEventBroadcasterItemView> Template = new(Build);

    private static ScreenObject Build()
    {
        var (portrait, name, fade) = (new PlayerPicture(), Writing.Line("", Theme.Caption), new GroupAlpha());
        var user = new UserView { AvatarImage = portrait, UsernameText = name };
        var reward = RewardViewLook.Tile(Theme.Round(Theme.SmallestLetters));
        reward.Rect.Place(At.Right, -10, 0, 72, 54);
        var line = new DefaultEventBroadcasterItemView
        {
            UserView = user, RewardView = reward.GetComponent<RewardViewBase>(), FadeCanvasGroup = fade,
        };
        return new ScreenObject("FeedLine")
        {
            Place = (At.Center, 0, 0, 280, 64),
            Components = [new Well { Tone = Theme.Sea }, fade, user, line, new ReadingOrder()],
            Children =
            [
                new ScreenObject("Portrait") { Place = (At.Left, 10, 0, 46, 46), Components = [portrait] },
                new ScreenObject("Name") { Fill = new(66, 0, 88, 0), Components = [name] },
                reward,
            ],
        };
    }
}
