using DataMainServer.CollectablesService;
using Engine;
using Game;
using SkiaSharp;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace Tests.Stage;

/// <summary>What must hold for every item, also for those that a later season adds.</summary>
public sealed class ItemDesignTests
{
    public ItemDesignTests()
    {
        Wings.Register();
    }

    [Theory]
    [InlineData(DiceCollectablesId)]
    [InlineData(BoardsCollectablesId)]
    [InlineData(AvatarFramesCollectablesId)]
    public void Every_item_has_a_name_and_a_look_of_its_own_and_every_set_a_tab(string collection)
    {
        using var stage = new Stage();
        var items = new CollectableList(collection).GetAllItems();
        Assert.Equal(ItemCatalogue.Of(collection).Select(static item => item.Id), items.Select(static item => item.Id));
        Assert.All(items, static item => Assert.DoesNotContain("_", item.LocalizedName));
        Assert.All(items.GroupBy(static item => item.SetId), static set => Assert.Contains(set, static item => item.CanDropFromGiftbox));
        Assert.Distinct(items.Select(static object? (item) => item switch
        {
            Dice => DiceDesigns.Of(item.Id)?.Emblem,
            SelectableBoard => BoardDesigns.EmblemOf(item.Id),
            _ => FrameDesigns.Of(item.Id),
        }));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Pips_stand_out_from_their_face() => Assert.Empty(
        from item in ItemCatalogue.Of(DiceCollectablesId)
        let design = DiceDesigns.Of(item.Id)
        where design is not null && Contrast(design.Pips, design.Face) < 3
        select item.Id);

    [Fact]
    public void No_point_or_field_has_the_colour_of_the_dark_checkers() => Assert.Empty(
        from item in ItemCatalogue.Of(BoardsCollectablesId)
        let skin = BoardDesigns.Of(item.Id)
        from color in new[] { skin.PointA.Stain, skin.PointB.Stain, skin.Field.Stain, skin.Scenery?.Land }.OfType<SKColor>()
        let face = CheckerSkin.Aegean.Face
        where Math.Abs(color.Red - face.Red) + Math.Abs(color.Green - face.Green) + Math.Abs(color.Blue - face.Blue) < 70
        select item.Id);

    [Fact]
    public void The_table_finds_the_board_that_the_collection_shows()
    {
        foreach (var board in new CollectableList(BoardsCollectablesId).GetAllItems().Cast<SelectableBoard>().Skip(1))
        {
            Assert.Same(BoardDesigns.Of(board.Id), Resources.Load<BoardViewPreset>(board.BoardTexturePathInResources)?.GetMaterial());
            if (board.HasBoundGroupId) Assert.Equal(new BoardResourceMap(null!, null!).GetByGroupId(board.BoundGroupId), board.BoardTexturePathInResources);
        }
    }

    [Fact]
    public void Rare_dice_have_a_sound_and_an_effect_and_legendary_ones_two_of_each()
    {
        using var stage = new Stage();
        foreach (var dice in new CollectableList(DiceCollectablesId).GetAllItems().Cast<Dice>())
        {
            object?[] extras = [dice.RollSound, dice.DoublesEffectTemplate?.Build(), dice.LoopingSound, dice.BoardEffectTemplate?.Build()];
            Assert.Equal(2 * ((int)dice.Tier - 1), extras.TakeWhile(static extra => extra is not null).Count());
        }
        Assert.Empty(stage.Errors);
    }

    private static double Contrast(SKColor one, SKColor other)
    {
        double a = Luminance(one) + 0.05, b = Luminance(other) + 0.05;
        return Math.Max(a, b) / Math.Min(a, b);

        static double Luminance(SKColor color) => (0.21 * Linear(color.Red)) + (0.72 * Linear(color.Green)) + (0.07 * Linear(color.Blue));

        static double Linear(byte channel) => Math.Pow(channel / 255.0, 2.2);
    }
}
