using DataMainServer.CollectablesService;
using Engine;
using Externals;
using Game;
using SkiaSharp;
using Tests.Stage.Gallery;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace Tests.Stage;

public sealed class ItemGalleryTests
{
    [Theory]
    [InlineData(DiceCollectablesId, 8, 8, 200, 190)]
    [InlineData(BoardsCollectablesId, 6, 5, 330, 270)]
    [InlineData(AvatarFramesCollectablesId, 8, 2, 180, 200)]
    public async Task Every_item_stands_on_a_sheet(string collection, int columns, int rows, int width, int height)
    {
        Wings.Register();
        var items = new CollectableList(collection).GetAllItems();
        await Task.WhenAll(items.SelectMany(static item => ItemPainter.Needs(item)).Select(static need => need.Prepare()));
        foreach (var (page, shown) in items.Chunk(columns * rows).Index())
        {
            using var stage = new Stage(width: columns * width, height: rows * height);
            using var sheet = PictureComposer.Compose(new(columns * width, rows * height), 1, canvas =>
            {
                canvas.Clear(Theme.PlasterLow);
                foreach (var (index, item) in shown.Index())
                {
                    canvas.Save();
                    canvas.Translate(index % columns * width, index / columns * height);
                    ItemPainter.Paint(canvas, item, new SKSize(width, height - 26));
                    canvas.Write($"{item.Id} {item.LocalizedName}", width / 2f, height - 16, Theme.Round(16, ColorOf(item.Tier)));
                    canvas.Restore();
                }
            });
            Assert.Empty(stage.Errors);
            if (!Stage.IsLookedAt) continue;
            string path = Path.Combine(Stage.PictureFolder, "gallery", "collections", $"{collection}-{page + 1}.png");
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            await File.WriteAllBytesAsync(path, PictureComposer.ToPng(sheet));
        }
    }

    [Theory]
    [InlineData(24, 79)]
    [InlineData(85, 123)]
    [InlineData(16, 133)]
    public async Task Special_dice_tumble_over_a_collected_board(int board, int dice)
    {
        var skin = BoardDesigns.Of(board);
        await Task.WhenAll([Materials.Prepare(), BoardPictures.Of(skin).Prepare(), .. new[] { Materials.Marble, Materials.Leather }.Select(m => m.Prepare())]);
        using var stage = new Stage(world =>
        {
            var table = new BareTable(world);
            table.PutStart();
            table.Add(DiceLook.BuildHands());
        });
        stage.Frames(1);
        stage.World.Find<BoardModel>()!.Material = skin;
        var animator = stage.World.Find<DiceRollAnimator>()!;
        animator.PlayRollDice(dice + 5, [1, 6], Board.ControllerDirection.REVERSED, instant: false, null);
        stage.Settle();
        animator.PlayRollDice(dice, [5, 5], Board.ControllerDirection.FORWARD, instant: false, null);
        stage.Settle();
        stage.Save($"gallery/collections/table-{board}-{dice}");
        Assert.Equal(ItemCatalogue.Find(DiceCollectablesId, dice)!.Tier == 3, stage.World.FindAll<ParticleEmitter>().Any(static e => e.Name == "Gust"));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public async Task A_legendary_die_is_proud_of_its_emblem()
    {
        await Task.WhenAll(Materials.Prepare(), BoardPictures.Of(BoardSkins.Terrace).Prepare());
        using var stage = new Stage(static world => new BareTable(world).Add(DiceLook.BuildHands()));
        stage.Settle();
        var animator = stage.World.Find<DiceRollAnimator>()!;
        bool lies = false;
        animator.PlayRollDice(123, [1, 6], Board.ControllerDirection.FORWARD, instant: false, () => lies = true);
        stage.RunUntil(() => lies, "rest");
        ContactSheet.Save(stage, "gallery/collections/proud-die", 0.05, new(640, 160, 1180, 560));
        animator.Clear(instant: true);
        stage.Frames(1);
        Assert.DoesNotContain(stage.World.FindAll<ParticleEmitter>(), static emitter => emitter.Name.Contains("Glitter"));
        Assert.Empty(stage.Errors);
    }

    private static SKColor ColorOf(SelectableItemTier tier) =>
        tier switch { SelectableItemTier.Common => Theme.LeafDeep, SelectableItemTier.Rare => Theme.Aegean, _ => Theme.Bloom };
}
