using Engine;
using Externals;
using static Game.WheelLook;

namespace Game;

public sealed partial class SpinTheWheelContainerDialog
{
    private readonly ClaimingDialog dialog = new();
    private readonly GlazedButton closeButton = new() { Sign = Signs.Close };
    private readonly ImageFadeOutFadeIn loadingPanel = new();
    private readonly SpinWheelRecentWinnerData recentWinners = new();
    private readonly ScreenObject wheelParent = new("Wheels") { Fill = new(0) };

    /// <summary>What stands above and below a wheel's card, and leaves with it.</summary>
    private readonly FadeInOut cardCompany = new() { DisableByDefault = false };

    public static ScreenObject Build()
    {
        var wheels = new SpinTheWheelContainerDialog();
        var winners = new SpinWheelRecentWinnerListView(wheels.recentWinners);
        const float above = (CardHeight / 2) + 42, below = -(CardHeight / 2) - 62;
        return DialogScreen.Around(wheels.dialog, new ScreenObject(nameof(SpinTheWheelContainerDialog))
        {
            Place = (At.Center, 0, -8, 1140, 640),
            Components = [wheels, wheels.recentWinners, new TallSheet(TallSheet.Width, 620, 900)],
            Children =
            [
                wheels.wheelParent,
                new ScreenObject("CardCompany")
                {
                    Fill = new(0),
                    Components = [new GroupAlpha(), wheels.cardCompany],
                    Children =
                    [
                        // In a tall window it is the name plate of the wheel, at its foot.
                        SpinomaniaCounterSelector.Build().Placed(At.Center, CardX - (32 * Onwards), above, CardWidth - 64, 56)
                            .InTallDialog(static place => place.Place(At.Bottom, 0, TallCardBottom + TallCardHeight - 20, CardWidth - 64, 56)),
                        new ScreenObject("Close")
                        {
                            Place = (At.Center, CardX + (((CardWidth / 2) - 25) * Onwards), above, 50, 50), Components = [wheels.closeButton],
                            Children = [FingerRoom.InTheOpen(50)],
                        }.InTallDialog(static place => place.Place(At.TopRight, 4, 38, 50, 50)),
                        SpinWheelRecentWinnerButton.Build(wheels, wheels.recentWinners, winners)
                            .Placed(At.Center, CardX, below + 12, CardWidth, 72)
                            .InTallDialog(static place => place.Place(At.Bottom, 0, -16, TallSheet.Width, 72)),
                        SpinDialogTierSwitcherUI.Build(wheels).Placed(At.Center, CardX, below - 6, CardWidth, 112)
                            .InTallDialog(static place => place.Place(At.Bottom, 0, -24, TallSheet.Width, 82)),
                    ],
                },
                new ScreenObject("Loading")
                {
                    Active = false,
                    Place = (At.Center, CardX, 0, 112, 112),
                    Components = [wheels.loadingPanel, new Panel { Radius = 56 }],
                    Children = [new ScreenObject("Spinner") { Fill = new(24), Components = [new Spinner()] }],
                }.InTallDialog(static place => place.Place(At.Bottom, 0, TallCardBottom + ((TallCardHeight - 112) / 2), 112, 112)),
                SpinningFrenzyPointsDisplay.Build(),
                winners.Build(),
            ],
        });
    }
}
