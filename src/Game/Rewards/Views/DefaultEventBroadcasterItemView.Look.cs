/*
 * Builds the object tree of a feed entry, 120 by 94, and hands its parts to the component that
 * fills them later.
 */
using Engine;
using Externals;

namespace Game;

public sealed partial class DefaultEventBroadcasterItemView
{
    public static readonly Template<DefaultEventBroadcasterItemView> Template = new(Build);

    /// <summary>The face beside the reward, and the name below.</summary>
    private static ScreenObject Build()
    {
        // The picture and the label are created here but placed on child objects below; UserView
        // only keeps references to them.
        var user = new UserView { AvatarImage = new PlayerPicture(), UsernameText = Writing.Line("", Theme.Plain(15), At.Center) };
        // The entry starts fully transparent and appears only once Show fades it in. Compact has
        // to put the RewardView on its root object, where the next statement looks for it.
        var (reward, fade) = (RewardViewLook.Compact(Theme.Strong(15), takesClicks: false), new GroupAlpha { Alpha = 0 });
        var entry = new DefaultEventBroadcasterItemView
        {
            UserView = user, RewardView = reward.GetComponent<RewardView>()!, FadeCanvasGroup = fade,
        };
        return new ScreenObject("RecentClaim")
        {
            Components = [entry, user, fade, new Well { Tone = Theme.Sea }, new LayoutElement { PreferredWidth = 120, PreferredHeight = 94 }],
            Children =
            [
                new ScreenObject("Face") { Box = (8, 12, 48, 48), Components = [user.AvatarImage] },
                reward.Placed(At.TopRight, -4, -10, 56, 58),
                new ScreenObject("Name") { Box = (6, 68, 108, 22), Components = [user.UsernameText] },
            ],
        };
    }
}
