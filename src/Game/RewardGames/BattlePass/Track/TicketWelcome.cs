/*
 * Plays the flight of a bought ticket over the dialog. Build makes a hidden overlay; Play shows
 * it, runs one sequence of about 3.1 seconds and hides it again before onBack. The dialog's
 * ShowProgress waits on that active flag, so the overlay must go inactive at the end.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>Welcomes a purchase: the ticket leaves its place, is held up in the middle under fireworks, and goes back.</summary>
public sealed class TicketWelcome : Component
{
    private const float Size = 320;

    private readonly GroupAlpha background = new() { Alpha = 0 };
    private readonly ThingGraphic picture = new();
    private readonly ScreenObject fireworks = FireworksLook.Build();

    public ScreenObject Build() => new("TicketWelcome")
    {
        Active = false,
        Fill = new(0),
        Components = [this],
        Children =
        [
            new ScreenObject("Shade") { Fill = new(-2000), Components = [background, new Wash { Color = Theme.Shadow.Alpha(0.7f) }] },
            fireworks,
            new ScreenObject("Ticket") { Place = (At.Center, 0, 0, Size, Size), Components = [picture] },
        ],
    };

    public void Play(ThingGraphic ticket, Action onBack)
    {
        // Ends a welcome still under way, whose onBack then isn't called, so that two sequences
        // don't move the same picture.
        Tweens.Kill(this);
        var (flying, home) = (picture.Rect, Rect.FromScreen(RectTransformUtils.GetRectCenterScreenPosition(ticket.Rect)));
        // The picture is 320 wide, so a ticket of 80 gives a scale of 0.25, and the flight starts
        // and ends at the ticket's own size and place.
        float small = ticket.Rect.Width / Size;
        (SceneObject.Active, fireworks.Active, picture.Thing) = (true, false, ticket.Thing);
        (flying.AnchoredPosition, flying.LocalScale) = (home, new Vector3(small));
        Tweens.Sequence().For(this)
            .Append(background.FadeTo(1, 0.25f).Ease(Ease.OutSine))
            .Call(static () => GameSounds.Named("RewardRises").Play())
            .Append(flying.AnchorTo(Vector2.Zero, 0.5f).Ease(Ease.OutSine)).Join(flying.ScaleTo(1, 0.5f).Ease(Ease.OutSine))
            .Call(Cheer).Interval(2)
            .Call(static () => GameSounds.Named("RewardLands").Play())
            .Append(flying.AnchorTo(home, 0.35f).Ease(Ease.InSine)).Join(flying.ScaleTo(small, 0.35f).Ease(Ease.InSine))
            .Join(background.FadeTo(0, 0.25f).Ease(Ease.InSine))
            .Call(() =>
            {
                SceneObject.Active = false;
                ticket.Transform.PunchScale(new Vector3(0.25f), 0.4f, swings: 4);
                onBack();
            });
    }

    private void Cheer()
    {
        // Play turned these off, so they show only once the ticket has reached the middle.
        fireworks.Active = true;
        WheelSounds.Play(WheelSounds.Cheer);
        foreach (float moment in FireworksLook.Moments) GameSounds.Named("RewardGlitters").PlayWithDelay(this, moment);
    }
}
