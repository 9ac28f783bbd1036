/*
 * Takes the info bubble of a card through showing, moving, hiding and showing again, and checks
 * its text, its picture and its place. The steps build on each other: each starts from the state
 * that the one before has left, so their order matters.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Tests.Stage;

public sealed class CardInfoTests
{
    /// <summary>
    /// Both start inactive, so one that is active later was switched on by the view.
    /// </summary>
    private readonly ScreenObject missing = new("Puzzle") { Active = false }, tooMany = new("Bolt") { Active = false };

    [Fact]
    public void A_card_tells_what_it_lacks_and_its_bubble_never_wanders_off()
    {
        var fade = new FadeInOut();
        var text = new Label { Style = Theme.Body };
        var info = new GiftboxCardPieceInfoView
        {
            InfoText = text,
            InfoFade = fade,
            InfoText1Objs = [missing],
            InfoText2Objs = [tooMany],
            AllowChangingInfoPosition = true,
        };
        using var stage = new Stage(world => new ScreenObject("Screen")
        {
            Components = [new ScreenCanvas()],
            Children =
            [
                new ScreenObject("Card")
                {
                    Components = [info],
                    Children =
                    [
                        new ScreenObject("Bubble")
                        {
                            // The label and the fade given to the view sit on this object, so
                            // fade.Rect below is the bubble's own place, which starts at (0, 80).
                            Place = (At.Center, 0, 80, 320, 60),
                            Components = [new GroupAlpha(), text, fade],
                            Children = [missing, tooMany],
                        },
                    ],
                },
            ],
        }.Transform.SetParent(world.Root.Transform, keepWorldPlace: false));

        // With nothing missing there is nothing to tell, and the bubble must be off.
        info.ShowText1(missing: 0);
        Assert.False(fade.SceneObject.Active);
        info.ShowText1(missing: 3);
        stage.Settle();
        Assert.NotNull(stage.See("Cards still missing: 3"));
        Assert.Equal((true, false), (missing.Active, tooMany.Active));

        // Done twice because the shift must count from the first place: 0 + 200 both times, where
        // adding up would give 400.
        for (int i = 0; i < 2; i++)
        {
            info.ShowText2(fragments: 20, scaleDownAndMoveRight: true);
            Assert.Equal((new Vector2(200, 80), 0.9f), (fade.Rect.AnchoredPosition, fade.Rect.LocalScale.X));
        }
        Assert.NotNull(stage.See("Spare cards: 20. They turn into charges for you."));
        Assert.Equal((false, true), (missing.Active, tooMany.Active));

        info.Hide();
        stage.Settle();
        // Hiding what is already hidden must change nothing.
        info.Hide();
        Assert.False(fade.SceneObject.Active);
        info.ShowText1(missing: 1);
        stage.Settle();
        // A plain showing has to undo the shift, the smaller scale and the fading that came before
        // it.
        Assert.Equal((new Vector2(0, 80), 1, 1), (fade.Rect.AnchoredPosition, fade.Rect.LocalScale.X, fade.GetComponent<GroupAlpha>()!.Alpha));
        Assert.Empty(stage.Errors);
    }
}
