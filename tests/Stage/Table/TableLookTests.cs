using System.Numerics;
using Engine;
using Game;
using Tests.Stage.Gallery;

namespace Tests.Stage.Table;

public sealed class TableLookTests
{
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1920, 1080)]
    [InlineData(1024, 768)]
    [InlineData(2560, 1080)]
    public void The_whole_table_is_seen_between_the_columns_beside_it(int width, int height)
    {
        GameAspectRatioHandler fit = null!;
        using var stage = new Stage(world => fit = new BareTable(world).Camera.SceneObject.GetComponent<GameAspectRatioHandler>()!);
        stage.World.Display.Resize(width, height);
        float unit = MathF.Min(width / 1280f, height / 720f);
        var (min, max) = fit.TableOnScreen;
        Assert.InRange(min.X, 216 * unit, width);
        Assert.InRange(max.X, 0, width - (112 * unit));
        Assert.InRange(min.Y, 0, height);
        Assert.InRange(max.Y, 0, height);
        Assert.True((max.X - min.X) > 850 * unit, "It is smaller than it could be.");

        // A camera that sees wider for a while stays so, and the columns where they are.
        float usual = fit.MainCamera.FieldOfView;
        fit.MainCamera.FieldOfView += 5;
        stage.World.Display.Resize(1000, 1000);
        stage.World.Display.Resize(width, height);
        Assert.Equal(usual + 5, fit.MainCamera.FieldOfView, 0.001f);
        Assert.Equal((min, max), fit.TableOnScreen);
    }

    [Fact]
    public void Dice_show_what_was_thrown_and_opposite_faces_add_to_seven()
    {
        for (int value = 1; value <= 6; value++)
        {
            var up = Angles.FromEuler(DieLook.Rotations.GetRotation(value));
            var down = Angles.FromEuler(DieLook.Rotations.GetRotation(7 - value));
            var face = Vector3.Transform(Vector3.UnitY, Quaternion.Inverse(up));
            var opposite = Vector3.Transform(Vector3.UnitY, Quaternion.Inverse(down));
            Assert.True(Vector3.Distance(face, -opposite) < 0.001f, $"{value}");
        }
        Assert.Throws<ArgumentOutOfRangeException>(() => DieLook.Rotations.GetRotation(7));

        // Counted in the picture: the dark pips of a die that lies in the middle.
        using var stage = new Stage(world =>
        {
            var table = new BareTable(world);
            for (int value = 1; value <= 6; value++) table.PutDie(new(-7.7f + (value * 2.2f), DieLook.RestHeight, 0), value, 0);
        });
        stage.Settle();
        using var picture = stage.Capture();
        int last = 0;
        for (int value = 1; value <= 6; value++)
        {
            var middle = Camera.Main!.WorldToScreen(new(-7.7f + (value * 2.2f), DieLook.RestHeight + (DieLook.Size / 2), 0));
            int dark = 0;
            for (int x = -18; x <= 18; x++)
            {
                for (int y = -18; y <= 18; y++)
                {
                    if (picture.GetPixel((int)middle.X + x, 720 - (int)middle.Y + y).Red < 60) dark++;
                }
            }
            Assert.True(dark > last, $"The die of {value} has {dark} dark pixels, the one before {last}.");
            last = dark;
        }
    }

    [Fact]
    public void A_missing_board_is_told_and_the_usual_one_takes_its_place()
    {
        using var stage = new Stage(world => _ = new BareTable(world, "BoardOfNobody"));
        Assert.Contains(stage.Log, line => line.Text.Contains("BoardViewPreset was not found in: Views/Boards/BoardOfNobody"));
        Assert.NotNull(stage.World.FindAll<GameBoardView>().Single());
    }

    [Fact]
    public async Task Who_waits_for_a_board_goes_on_when_it_can_be_seen()
    {
        var skin = BoardSkins.Terrace with { LeafShade = SkiaSharp.SKColors.Olive };
        Wings.Register();
        var usual = Resources.Load<BoardViewPreset>(BoardResourceMap.DEFAULT_BOARD_RESOURCE)!;
        Resources.Register("Views/Boards/Unpainted", () => new BoardViewPresetFreeform
        {
            Name = "Unpainted", View = usual.View, MaterialsToSet = [new(skin, BoardViewLook.Wood)],
        });
        BareTable table = null!;
        using var stage = new Stage(world => table = new BareTable(world, "Unpainted"));
        int seen = 0;
        table.View.WhenSeen(() => seen++);
        stage.Frames(2);
        Assert.Equal(0, seen);
        await BoardPictures.Of(skin).Prepare();
        stage.Frames(2);
        Assert.Equal(1, seen);
        table.View.WhenSeen(() => seen++);
        Assert.Equal(2, seen);
    }

    [Fact]
    public void A_checker_that_comes_in_the_middle_of_a_frame_has_its_shadow_too()
    {
        BareTable table = null!;
        using var stage = new Stage(world => table = new BareTable(world));
        GameChecker checker = null!;
        table.View.StartRoutine(Put());
        stage.Settle();
        var shadow = stage.World.FindAll<CheckerShadowPlane>().Single(shadow => shadow.Target == checker.Transform);
        Assert.InRange(shadow.Transform.LossyScale.X, 0.9f, 1.2f);
        Assert.True(shadow.ShadowRenderer is { IsActive: true, Alpha: > 0.3f });
        checker.Transform.LocalScale = new(0.25f);
        stage.Frames(1);
        Assert.InRange(shadow.Transform.LossyScale.X, 0.2f, 0.3f);

        IEnumerator<Wait> Put()
        {
            yield return Wait.Frame;
            checker = table.Put(20, 1)[0];
        }
    }

    [Fact]
    public void Checkers_that_may_be_taken_wear_a_ring()
    {
        GameChecker checker = null!;
        using var stage = new Stage(world => checker = new BareTable(world).Put(20, 1)[0]);
        stage.Settle();
        Assert.False(HasLemon());
        checker.View.SetIndicateFlashEffect(true);
        stage.Settle();
        Assert.True(HasLemon());
        checker.View.SwitchToNormalQuality();
        checker.View.SetIndicateFlashEffect(false);
        stage.Settle();
        Assert.False(HasLemon());

        bool HasLemon()
        {
            using var picture = stage.Capture();
            var place = Camera.Main!.WorldToScreen(checker.Transform.Position + new Vector3(0, 0.1f, 0.6f));
            return Enumerable.Range(-4, 9).Any(y => picture.GetPixel((int)place.X, 720 - (int)place.Y + y) is { Red: > 240, Green: > 180, Blue: < 120 });
        }
    }
}
