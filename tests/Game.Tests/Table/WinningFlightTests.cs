using System.Numerics;

namespace Game.Tests;

public sealed class WinningFlightTests : TestTable
{
    private static readonly Template Sparks = new Template<Transform>(static () => new SceneObject("Sparks"));

    private readonly SpacePicture backdrop = new() { Alpha = 0.6f };

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_checker_shows_itself_to_the_player_and_leaves_no_backdrop_behind(bool isCutShort)
    {
        Open(Position([(5, 1)]), [3, 1]);
        var checker = Points.GetCheckerOnTop(Real(5))!;
        var flight = new GameTileAnimationWinByPlayer
        {
            BackgroundFadeTemplate = new(() => new SceneObject("Backdrop") { Components = [backdrop] }),
            CloseToCamParticlesTemplate = Sparks, PlaceToTableParticlesTemplate = Sparks,
        };
        Vector3 home = new(8, 0, -4);
        bool hasLanded = false;
        Assert.Equal(1.727f, flight.Animate(checker, home, Quaternion.Identity, animDelay: 5, () => hasLanded = true), 0.001f);
        Frames(10, 0.1);
        Assert.Equal(flight.DistanceFromCam, Vector3.Distance(checker.Transform.Position, Camera.Main!.Transform.Position), 0.001f);
        Assert.Equal(0.6f, backdrop.Alpha, 0.01f);

        if (isCutShort) checker.StopFlight();
        Frames(9, 0.1);
        Assert.False(backdrop.Exists());
        Assert.Equal((!isCutShort, !isCutShort), (hasLanded, Vector3.Distance(checker.Transform.Position, home) < 0.001f));
    }
}
