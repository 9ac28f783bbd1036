using Engine;
using Game;

namespace Tests.Stage.Gallery;

/// <summary>Saves pictures of the table: every board, every shape of window, and what is hard to draw.</summary>
public sealed class TableGalleryTests
{
    private static readonly string[] Boards = ["BoardA", "BoardB", "BoardC", "BoardF", "BoardH", "BoardHypergammon", "BoardBlitz", "BoardView_102"];

    public static IEnumerable<object[]> Pictures =>
    [
        .. Boards.Select(board => new object[] { "position", board, 1280, 720 }),
        ["position", "BoardA", 1920, 1080], ["position", "BoardA", 1024, 768], ["position", "BoardA", 2560, 1080],
        ["position", "BoardA", 3840, 2160], ["stacks", "BoardA", 1280, 720], ["opening", "BoardA", 1280, 720],
    ];

    [Theory, MemberData(nameof(Pictures))]
    public async Task The_table_can_be_seen(string what, string board, int width, int height)
    {
        TableResources.Register();
        var material = Resources.Load<BoardViewPreset>($"Views/Boards/{board}")!.GetMaterial()!;
        await Task.WhenAll(Materials.Prepare(), BoardPictures.Of(material).Prepare(), BoardPictures.Of(material, 4).Prepare());
        using var stage = new Stage(world =>
        {
            var table = new BareTable(world, board);
            Action<BareTable> lay = what switch { "stacks" => TableSheet.LayStacks, "opening" => TableSheet.LayOpening, _ => TableSheet.Lay };
            lay(table);
            // They are drawn for this shape; at others, the table is to be seen alone.
            if ((width, height) == (1280, 720)) TableSheet.Surroundings().Transform.SetParent(world.Root.Transform, keepWorldPlace: false);
        }, width, height);
        // Checkers are sharpened a few in each frame, and the stacks are of hundreds.
        stage.Run(what == "stacks" ? 4 : 0.6);
        stage.Save($"gallery/table-{what}-{board}-{width}x{height}");
        Assert.Empty(stage.Errors);
    }
}
