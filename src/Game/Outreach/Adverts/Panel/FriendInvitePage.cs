using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The page that leads to inviting a friend.</summary>
public sealed class FriendInvitePage : ZuvoBehaviour
{
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly FriendsButton friendsButton = null!;

    public required AdvertCard Card { get; init; }

    public static ScreenObject Build()
    {
        var card = new AdvertCard
        {
            Picture = new RawImageVideoPlayer { FirstFrameTexture = Things.Letter.ToPicture() },
            Headline = { Text = LocText.OFFER_INVITE_FRIENDS }, Action = { Text = LocText.INVITE },
        };
        var player =
            new VideoPlayer { Url = Path.Combine(Resources.Folder, "clips", "friends.clip"), PlaysAtStart = true, IsLooping = true };
        return new ScreenObject("InviteFriendsPage")
        {
            Components =
                [card, player, new RandomizeVideoPlaySpeed(), new StopVideoPlaybackIfADialogIsOpen(), new FriendInvitePage { Card = card }],
        };
    }

    protected override void OnStarted() => Card.Clicked += () =>
        dialogManager.CreateDialog<DialogFadeTo>(SharingInviteDialog.Path)!.SetFadeOutTransform(friendsButton.Rect);
}
