using DataMainServer;
using Engine;
using Externals;
using Game;
using SkiaSharp;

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

    /// <summary>What was painted of them is kept for long, but they are far larger.</summary>
    [Fact]
    public void Photos_that_no_row_shows_any_more_are_not_kept()
    {
        using var stage = new OnlineStage();
        var picture = new PlayerPicture();
        stage.Show(new ScreenObject { Place = (At.Center, 0, 0, 100, 100), Components = [picture] });
        List<WeakReference> photos = [];
        for (int i = 0; i < 10; i++) ShowAnother();
        GC.Collect();
        Assert.InRange(photos.Count(static photo => photo.IsAlive), 0, 2);

        void ShowAnother()
        {
            var photo = PictureComposer.Compose(new(256, 256), 1, static canvas => canvas.Clear(SKColors.Red));
            photos.Add(new WeakReference(photo));
            picture.Portrait = new PhotoPortrait(photo);
            stage.Frames(2);
            stage.Capture().Dispose();
        }
    }
}
