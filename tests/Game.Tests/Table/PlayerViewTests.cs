/*
 * Checks how a player is shown: picture, flag, name and level. The views are put together by hand
 * and injected from a container with the real loaders, while a small web server in the test
 * supplies the pictures. Loading takes frames, so the tests set a player and then run frames until
 * the expected portrait appears. The server's Hold and Release decide when an answer arrives.
 */
using DataMainServer;
using SkiaSharp;

namespace Game.Tests;

public sealed class PlayerViewTests : LibraryTest
{
    private readonly TestWebServer server = new();
    private readonly Container services;

    public PlayerViewTests()
    {
        services = new Container(home: World.Root);
        services.Bind<WebContentLoader>().ToNewObject();
        WebContentBinder.Bind(services);
        services.Bind<AvatarData>();
        services.Bind<AvatarDataParser>();
        services.Bind<AvatarTextureRenderer>();
        services.Bind<AvatarPictureRenderManager>().ToNewObject();
        services.Bind<FlagLoader>();
    }

    /// <summary>
    /// The web server is closed before the base class clears up the rest.
    /// </summary>
    public override void Dispose()
    {
        server.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// The view is made with new, so its services have to be injected here before Set is called.
    /// </summary>
    private UserView MakeView()
    {
        var view = new UserView { AvatarImage = Show(new PlayerPicture()), FlagImage = Show(new Label()), UsernameText = Show(new Label()), LevelText = Show(new Label()) };
        services.Inject(view);
        return view;
    }

    private T Show<T>(T part) where T : Component
    {
        Put(new ScreenObject(typeof(T).Name) { Components = [part] });
        return part;
    }

    /// <summary>
    /// Encodes an empty picture of 8 by 8 pixels, puts it on the server under the path and returns
    /// the full address. It must run before the view asks for that address.
    /// </summary>
    private string Publish(string path)
    {
        using var surface = SKSurface.Create(new SKImageInfo(8, 8));
        using var image = surface.Snapshot();
        server.Pages[path] = image.Encode().ToArray();
        return server.Address + path;
    }

    [Fact]
    public void A_player_is_shown_with_avatar_flag_name_and_level()
    {
        var view = MakeView();
        // Without a player the picture stays empty and nothing throws.
        view.Set(null, true, false);
        Assert.Null(view.AvatarImage!.Portrait);
        view.Set(new UserRep { Name = "Ada", Level = 7, CountryCode = "GR", AvatarData = "2\u0006" }, true, false);
        Assert.Equal(new AvatarData().GetFace(5).FaceSprite, view.AvatarImage.Portrait);
        Assert.Equal(("🇬🇷", "Ada", "Level 7"), (view.FlagImage!.Text, view.UsernameText!.Text, view.LevelText!.Text));
    }

    /// <summary>
    /// There are two answers for a missing flag: the globe when the country is null, empty or "??",
    /// and null when a code such as "QQ" or "Greece" matches no flag. Case doesn't matter.
    /// </summary>
    [Theory]
    [InlineData("US", "🇺🇸")]
    [InlineData("us", "🇺🇸")]
    [InlineData("??", "🌍")]
    [InlineData("", "🌍")]
    [InlineData(null, "🌍")]
    [InlineData("QQ", null)]
    [InlineData("Greece", null)]
    public void Countries_have_flags(string? code, string? flag) => Assert.Equal(flag, new FlagLoader().GetFlag(code));

    [Fact]
    public void Pictures_from_the_web_replace_the_avatar_when_they_can_be_had()
    {
        var view = MakeView();
        view.Set(new UserRep { PictureURL = Publish("/ada") }, true, false);
        // Right after Set the picture is still on its way, so no portrait is there yet.
        Assert.Null(view.AvatarImage!.Portrait);
        FramesUntil(() => view.AvatarImage.Portrait is PhotoPortrait);

        // The address is the same: the picture stays, unless it is to be drawn in any case.
        var shown = view.AvatarImage.Portrait;
        view.Set(new UserRep { PictureURL = server.Address + "/ada" }, true, true);
        // The same object is compared, so a second load that gave an equal picture would fail.
        Assert.Same(shown, view.AvatarImage.Portrait);

        // A page the server doesn't have brings back a drawn portrait in place of the photo of the
        // player before.
        view.Set(new UserRep { PictureURL = server.Address + "/nobody" }, true, true);
        FramesUntil(() => view.AvatarImage.Portrait is Portrait);
        view.Set(new UserRep { PictureURL = "fb://x/12" }, true, true);
        FramesUntil(() => view.AvatarImage.Portrait is Portrait);
    }

    [Fact]
    public void A_picture_that_arrives_late_does_not_show_the_player_before()
    {
        var view = MakeView();
        server.Hold();
        view.Set(new UserRep { PictureURL = Publish("/former") }, false, false);
        // The first request must have reached the server before the player changes; otherwise
        // there would be no late answer to test.
        FramesUntil(() => server.RequestCount == 1);
        view.Set(new UserRep { AvatarData = "2" }, false, false);
        server.Release();
        var loader = services.Resolve<WebContentLoader>();
        // Waits until the old picture has really been dealt with, and three frames more for it to
        // reach the view. Only then does the drawn portrait prove that the late one was turned
        // away.
        FramesUntil(() => !loader.IsLoading(server.Address + "/former"));
        Frames(3);
        Assert.IsType<Portrait>(view.AvatarImage!.Portrait);
    }
}
