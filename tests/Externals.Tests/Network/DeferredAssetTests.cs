/*
 * Checks when a deferred picture is put into an Image and when it is taken out again, and how
 * ResourceLoader binds keys to paths. Both work on two tiny pictures registered once for the
 * class, Ruby 2 pixels wide and Jade 3, so a width tells which one was loaded. The tests change
 * the scene, let frames pass where loading depends on drawing, and then look at the image.
 */
using SkiaSharp;

namespace Externals.Tests;

public sealed class DeferredAssetTests : LibraryTest
{
    private static readonly DeferredAssetAlwaysProxy<Picture> Ruby = new("DeferredAssetTests/Ruby"), Jade = new("DeferredAssetTests/Jade");

    /// <summary>
    /// Resources.Register is static, so this runs once for the class and not for each test.
    /// </summary>
    static DeferredAssetTests()
    {
        Resources.Register(Ruby.Path, static () => new Picture(SKImage.Create(new SKImageInfo(2, 2))));
        Resources.Register(Jade.Path, static () => new Picture(SKImage.Create(new SKImageInfo(3, 3))));
    }

    /// <summary>
    /// The four signs of the expected text are the four looks in order: row below the visible part,
    /// scrolled into view, scrolled away, switched off. "-+--" thus means that the picture is there
    /// only while it is drawn.
    /// </summary>
    [Theory]
    [InlineData(DeferredImage.LoadBehaviourEnum.LOAD_ON_ENABLE_KEEP_LOADED, "++++")]
    [InlineData(DeferredImage.LoadBehaviourEnum.LOAD_ON_ENABLE_UNLOAD_ON_DISABLE, "+++-")]
    [InlineData(DeferredImage.LoadBehaviourEnum.LOAD_ON_DRAW_UNLOAD_ON_CULL, "-+--")]
    [InlineData(DeferredImage.LoadBehaviourEnum.LOAD_ON_DRAW_UNLOAD_ON_DISABLE, "-++-")]
    public void A_picture_in_a_list_is_there_only_while_it_is_needed(DeferredImage.LoadBehaviourEnum behaviour, string expected)
    {
        var image = new Image();
        var row = new ScreenObject("Row")
        {
            Box = (0, 500, 100, 50),
            Children = [new ScreenObject("Icon") { Fill = default, Components = [image, new DeferredImage { LoadBehaviour = behaviour, DeferredAsset = Ruby }] }],
        };
        var content = new ScreenObject("Content") { Box = (0, 0, 100, 1000), Children = [row] };
        var list = new ScrollView { Content = content.Rect };
        Put(new ScreenObject("List") { Box = (0, 0, 100, 200), Components = [list], Children = [content] });
        Frames(3);
        string seen = Look();
        // The content is 1000 high and the list 200, which leaves 800 to scroll. As 1 is the top,
        // 0.4 hides 0.6 × 800 = 480 above, so 480 to 680 is visible, with the row at 500 to 550
        // inside it.
        list.VerticalNormalizedPosition = 0.4f;
        Frames(1);
        seen += Look();
        list.VerticalNormalizedPosition = 1;
        Frames(1);
        seen += Look();
        row.Active = false;
        // No frame passes before this look: unloading on disable has to happen while the row is
        // being switched off.
        seen += Look();
        Assert.Equal(expected, seen);

        string Look() => image.Picture == null ? "-" : "+";
    }

    [Fact]
    public void A_picture_from_elsewhere_is_left_alone_until_another_is_asked_for()
    {
        var own = new Picture(SKImage.Create(new SKImageInfo(1, 1)));
        var image = new Image { Picture = own };
        var icon = Put(new ScreenObject("Icon") { Components = [image, new DeferredImage { DeferredAsset = Ruby }] });
        // Switching off and on would load Ruby into an empty image, but a picture set by someone
        // else must survive it.
        icon.Active = false;
        icon.Active = true;
        Assert.Same(own, image.Picture);
        // A new proxy with the same path counts as the same asset, so nothing is replaced. Jade
        // has another path and takes over at once.
        image.SetSpriteDeferredAsset(new DeferredAssetAlwaysProxy<Picture>(Ruby.Path));
        Assert.Same(own, image.Picture);
        image.SetSpriteDeferredAsset(Jade);
        Assert.Equal(3, image.Picture.Size.X);
        icon.Active = false;
        // While the icon is off, the old picture goes but Ruby isn't loaded yet. That happens on
        // switching on, and KEEP_LOADED then holds it through the next switching off.
        image.SetSpriteDeferredAsset(Ruby, DeferredImage.LoadBehaviourEnum.LOAD_ON_ENABLE_KEEP_LOADED);
        Assert.Null(image.Picture);
        icon.Active = true;
        icon.Active = false;
        Assert.Equal(2, image.Picture!.Size.X);
        image.SetSpriteDeferredAsset(new DeferredAssetAlwaysProxy<Picture>(""));
        icon.Active = true;
        Assert.Null(image.Picture);

        // This image has no DeferredImage beside it and is in no scene, yet the call must load the
        // picture immediately.
        var plain = new Image();
        plain.SetSpriteDeferredAsset(Jade);
        Assert.Equal(3, plain.Picture!.Size.X);
        Assert.Empty(Log);
    }

    [Fact]
    public void Resources_are_known_by_own_keys()
    {
        var loader = new ResourceLoader<int, Picture>("DeferredAssetTests/");
        loader.Bind(1, "Ruby");
        loader.Bind(2, "Jade");
        // A key can be bound only once; changing it takes Rebind.
        Assert.Throws<ArgumentException>(() => loader.Bind(1, "Jade"));
        Assert.Equal([2, 3], loader.GetAll().Select(picture => picture.Size.X));
        // Rebinding doesn't touch what is already loaded: Get still returns Ruby, width 2, until
        // Release drops it, and then loads Jade, width 3. The second Release returns false because
        // nothing is held any more.
        loader.Rebind(1, "Jade");
        Assert.Equal(2, loader.Get(1).Size.X);
        Assert.True(loader.Release(1));
        Assert.False(loader.Release(1));
        Assert.Equal(3, loader.Get(1).Size.X);

        Assert.Throws<FileNotFoundException>(() => loader.Get(3));
        Assert.Equal("No binding for key '3' found.", Log.First());
        // A bound key without a resource throws the same exception as an unbound one; only the log
        // tells them apart, here by the full path of prefix and name.
        loader.Bind(3, "Opal");
        Assert.Throws<FileNotFoundException>(() => loader.Get(3));
        Assert.EndsWith("at path 'DeferredAssetTests/Opal'.", Log.Last());
    }

    /// <summary>
    /// P must show a picture and R a different one, while A and B each add a child to the image.
    /// </summary>
    [Fact]
    public void Developers_see_deferred_assets_of_each_kind_at_the_press_of_a_key()
    {
        WidgetResources.Register();
        var image = new Image();
        Put(new ScreenObject("Try") { Components = [new ScreenCanvas(), image, new TestConfigUseCase { Img = image }] });
        Frames(1);
        Press(Key.P);
        var first = image.Picture;
        Press(Key.R);
        Assert.NotNull(first);
        Assert.NotSame(first, image.Picture);
        Press(Key.A);
        Press(Key.B);
        Assert.Equal(["BrieflyShownText", "Curve"], image.SceneObject.Children.Select(child => child.Name));
        Assert.Contains(Log, line => line.EndsWith("3 bezier pts", StringComparison.Ordinal));

        // Down and up each get a frame of their own, so that the press is seen before the release.
        void Press(Key key)
        {
            World.Input.Post(InputEvent.KeyDown(key));
            Frames(1);
            World.Input.Post(InputEvent.KeyUp(key));
            Frames(1);
        }
    }
}
