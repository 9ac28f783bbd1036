/*
 * Draws a text bubble and a tapping hand over the menu to lead the player to his card. Build makes
 * the parts, Show starts them, and a click on the card's profile button calls Hide. IsShown keeps
 * the animations from being started or stopped twice.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>A bubble and a hand at the player's card, until he taps it.</summary>
public sealed class ProfileClickPromptView : Component
{
    [Inject] private readonly UserInfoUI card = null!;

    public required Bubble Bubble { get; init; }

    public required FadeInOut BubbleFade { get; init; }

    public required TutorialHandController Hand { get; init; }

    public bool IsShown { get; private set; }

    public static ScreenObject Build()
    {
        // The parts are made first because the view drives the same instances that are placed in
        // the tree below.
        var view = new ProfileClickPromptView { Bubble = new Bubble { MaxWidth = 260 }, BubbleFade = new(), Hand = new() };
        return new ScreenObject("ProfilePrompt")
        {
            Fill = new(0), Components = [view],
            Children =
            [
                new ScreenObject("Bubble")
                {
                    Box = (132, 84, 240, 64),
                    Components =
                    [
                        view.Bubble, new GroupAlpha { BlocksPointer = false }, view.BubbleFade,
                        new TallDialog(isTall => view.Bubble.MaxWidth = isTall ? 184 : 260),
                    ],
                }.InNarrowMenu(static place => place.Box(12, 76, 184, 64)),
                new ScreenObject("Hand") { Fill = new(0), Components = [view.Hand] },
            ],
        };
    }

    public void Show(string translatedText)
    {
        Bubble.Text = translatedText;
        // A second call while the bubble is up changes only its text; the hand and the pop-in go
        // on undisturbed.
        if (IsShown) return;
        IsShown = true;
        Hand.PlayClick(card.Portrait);
        BubbleFade.FadeIn(0.15f);
        // The scale must be zero before the tween, or the bubble would not grow from nothing.
        Bubble.Rect.LocalScale = Vector3.Zero;
        Bubble.Rect.ScaleTo(1, 0.35f).Ease(Ease.OutBack);
    }

    public void Hide()
    {
        // Clicks on the card arrive here even when no prompt is up.
        if (!IsShown) return;
        IsShown = false;
        Hand.Stop();
        BubbleFade.FadeOut();
    }

    protected override void OnStarted() => card.ProfileButton.Clicked += Hide;
}
