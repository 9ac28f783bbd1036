using DataMainServer;
using Engine;
using Externals;
using Game;

namespace Tests.Stage;

public sealed class UserViewTests
{
    [Theory]
    // An empty address is nobody's picture: the next player in that row has a face of his own.
    [InlineData("https://pictures.invalid/ann.png", true), InlineData("", false), InlineData(null, false)]
    public void A_card_keeps_only_a_picture_that_has_the_same_address_and_always_follows_the_frame(string? address, bool isKept)
    {
        using var stage = new OnlineStage();
        var (picture, frame) = (new PlayerPicture(), new SetFrameWhenChangingAvatar());
        var view = new UserView { AvatarImage = picture };
        stage.Show(new ScreenObject { Components = [picture, frame, view] });
        Set("ann", frameId: 1);
        var shown = picture.Portrait = new PhotoPortrait(new NotificationImages().WatchAd);
        Set("bob", frameId: 2);
        Assert.Equal((isKept, 2), (ReferenceEquals(shown, picture.Portrait), frame.Frame.FrameId));

        void Set(string userId, int frameId) => view.Set(
            new UserRep { UserId = userId, PictureURL = address, AvatarFrameId = frameId },
            delayAvatarRenderingOneFrame: true, ignoreIfWouldChangeToSavePictureUrl: true);
    }
}
