/*
 * Runs once for each entry of Sheet.All, builds that sheet on a fresh stage in its own language
 * and reading direction, and saves a picture under its name. Materials and pictures are prepared
 * first, because the sheet is built synchronously in the stage's set-up. An error recorded by the
 * stage fails the test.
 */
using Engine;
using Externals;
using Game;

namespace Tests.Stage.Gallery;

/// <summary>
/// Saves a picture of every widget in all its states. To look at them:
/// <c>STAGE_PICTURES=/tmp/pictures dotnet test tests/Stage --filter Gallery</c>
/// </summary>
public sealed class GalleryTests
{
    public static TheoryData<string> Names => [.. Sheet.All.Select(sheet => sheet.Name)];

    [Theory, MemberData(nameof(Names))]
    public async Task Every_widget_can_be_seen_alone(string name)
    {
        IPrepared[] pictures =
        [
            SeaView.Picture,
            TablePictures.Of(BoardSkins.Terrace),
            TablePictures.Of(BoardSkins.Grove),
            TablePictures.Of(BoardSkins.Lagoon),
        ];
        await Task.WhenAll([Materials.Prepare(), .. pictures.Select(picture => picture.Prepare())]);
        // Only the name travels through the test data; Single throws if two sheets share it.
        var sheet = Sheet.All.Single(sheet => sheet.Name == name);
        using var stage = new Stage(world =>
        {
            world.Input.ReadsFromRight = sheet.FromRight;
            var screen = new ScreenObject("Screen") { Components = [new ScreenCanvas()], Children = [sheet.Build()] };
            screen.Transform.SetParent(world.Root.Transform, keepWorldPlace: false);
        }, language: sheet.Language);
        stage.Settle();
        stage.Save("gallery/" + name);
        Assert.Empty(stage.Errors);
    }
}
