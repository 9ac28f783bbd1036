/*
 * Builds a friend's row for the dialog of private games and fills it from a FriendRep. The ground
 * that marks the chosen friend, the pressable area with the words, and the face are siblings, so
 * each can change without the others. Set may be called again on the same row when the friend
 * changes, and leaves IsChosen as it is. The dialog listens to Button and decides what a press
 * means.
 */
using DataMainServer.Friends;
using Engine;
using Externals;

namespace Game;

/// <summary>A friend who might be challenged. His face opens his profile; the rest of the row picks him.</summary>
public sealed class PlayWithFriendUser : UserRepListItem
{
    public static readonly Template<PlayWithFriendUser> Template = new(static () => new PlayWithFriendUser
    {
        UserView = new UserView
        {
            AvatarImage = new PlayerPicture(), FlagImage = SocialLook.Flag(22), UsernameText = Writing.Line("", Theme.Name),
            LevelText = Writing.Line("", Theme.Plain(15)), CoinsText = Writing.Line("", Theme.Strong(15), At.Right),
        },
    }.Build());

    private readonly Well chosenGround = new() { Tone = Theme.Sea };
    private readonly PresenceDot onlineImage = new();
    private readonly GroupAlpha words = new();

    public Button Button { get; } = new();

    /// <summary>
    /// A copy from the last Set. The dialog sorts by it and refuses to pick a row where it is
    /// false.
    /// </summary>
    public bool Online { get; private set; }

    /// <summary>
    /// The ground's own active state is the store, so there is no second flag to keep in step.
    /// </summary>
    public bool IsChosen { get => chosenGround.SceneObject.Active; set => chosenGround.SceneObject.Active = value; }

    /// <summary>
    /// The friend must have a UserRep. Being offline dims the words to 0.55, but not the face,
    /// which lies outside that group.
    /// </summary>
    public void Set(FriendRep friend)
    {
        SetUserRep(friend.UserRep!);
        Online = friend.Online;
        (onlineImage.Tone, words.Alpha) = Online ? (PresenceDot.Online, 1) : (PresenceDot.Offline, 0.55f);
    }

    private ScreenObject Build() => new("Friend")
    {
        Components =
        [
            new RowGround { Margins = (76, 8) }, UserView, this, new LayoutElement { PreferredHeight = SocialLook.RowHeight },
            new ReadingOrder(),
        ],
        Children =
        [
            new ScreenObject("Chosen") { Active = false, Fill = new(0, 2, 0, 0), Components = [chosenGround] },
            new ScreenObject("Pick")
            {
                Fill = new(0), Components = [new Painted { Live = true }, Button, words],
                Children =
                [
                    new ScreenObject("Name") { Fill = new(76, 8, 12, 32), Components = [UserView.UsernameText!] },
                    new ScreenObject("Level") { Box = (76, 36, 110, 22), Components = [UserView.LevelText!] },
                    new ScreenObject("Coins") { Place = (At.TopRight, -38, -36, 120, 22), Components = [UserView.CoinsText!] },
                    new ScreenObject("Coin")
                    {
                        Place = (At.TopRight, -14, -38, 18, 18), Components = [new ThingGraphic { HasShadow = false }],
                    },
                ],
            },
            SocialLook.Face(UserView, At.Left, 12, 0, 52, onlineImage.OnFace()),
        ],
    };
}
