/*
 * Runs one speech bubble as a sequence of tweens: grow, hold, shrink, switch off. Each public
 * method fills one kind of content and hands it to the private Show, which clears what was there
 * and starts the sequence, so a new message replaces a running one. The sequences belong to this
 * component, which lets Clear or a press stop them together. An animated emote is built for each
 * showing, held in currentEmote and destroyed by Clear.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// Shows for a moment what a player has said: a phrase, an emote or a board. A legendary emote doesn't stay in it, but jumps out
/// over the table. A press ends it early, and is still for what lies beneath. Its object is switched off while it says nothing.
/// </summary>
public sealed partial class SpeechBubble : ZuvoBehaviour
{
    private const float GrowSeconds = 0.2f, UsualSeconds = 2, UsualJumpStart = 0.5f, UsualJumpSeconds = 0.3f, JumpScale = 2;

    [Inject] private readonly HapticFeedbackUniversal haptics = null!;
    private SceneObject? currentEmote;

    public required Label Text { get; init; }

    public required Image EmoteImage { get; init; }

    public required TableGraphic BoardImage { get; init; }

    public required RectTransform AnimatedEmoteRoot { get; init; }

    public required RectTransform BubbleImage { get; init; }

    /// <summary>Takes a legendary emote from the bubble to where it lands.</summary>
    public required MoveOnBezierCurve_Animation EmoteMover { get; init; }

    public void ShowBubbleWithText(string message)
    {
        // Set before the call, because SizeForText measures what the label holds.
        Text.Text = message;
        Show(Text.SceneObject, SizeForText(), UsualSeconds);
    }

    public void ShowBubbleWithEmote(Picture? picture)
    {
        EmoteImage.Picture = picture;
        Show(EmoteImage.SceneObject, EmoteSize, UsualSeconds);
    }

    public void ShowBoard(BoardSkin boardMaterial)
    {
        BoardImage.Skin = boardMaterial;
        Show(BoardImage.SceneObject, BoardSize, UsualSeconds);
    }

    /// <summary>Its sound is for the caller to play, who knows whether it is wanted.</summary>
    public void ShowBubbleWithAnimatedEmote(Template template, CollectableEmote? emote)
    {
        var tree = template.Build();
        var animation = tree.GetComponent<AnimatedEmoji>();
        // Show must run before currentEmote is set, since its Clear destroys what that field
        // holds. A tree without AnimatedEmoji stays for the usual two seconds.
        Show(AnimatedEmoteRoot.SceneObject, EmoteSize, animation?.Duration ?? UsualSeconds, () => animation?.Play());
        (currentEmote = tree).Transform.SetParent(AnimatedEmoteRoot, keepWorldPlace: false);
        // Also after Show, whose Clear would kill the jump.
        if (emote?.Tier == SelectableItemTier.Legendary) Jump(animation?.Jump ?? (UsualJumpStart, UsualJumpSeconds));
    }

    protected override void OnUpdated()
    {
        if (!World.Input.WasPressed(PointerButton.Left) || !World.Input.TryLocate(SceneObject, out var place)) return;
        var hand = World.Input.PointerPosition;
        if (hand != Vector2.Clamp(hand, place.Min, place.Max)) return;
        // Stops growing, holding and jumping alike. The bubble then shrinks from the size it has
        // reached, with its content still in it.
        Tweens.Kill(this);
        Shrink(Tweens.Sequence().For(this));
    }

    private void Show(SceneObject content, Vector2 size, float seconds, Action? onGrown = null)
    {
        Clear();
        // Only a hidden bubble starts from nothing; one still visible grows on from its present
        // scale when its message is replaced.
        if (!SceneObject.Active) Rect.LocalScale = Vector3.Zero;
        Rect.SizeDelta = size;
        SceneObject.Active = content.Active = true;
        // A text takes 0.2 s to grow, 2 s to hold and 0.2 s to shrink, 2.4 s in all.
        Shrink(Tweens.Sequence().For(this).Append(Rect.ScaleTo(1, GrowSeconds).Ease(Ease.OutBack))
            .Call(() => onGrown?.Invoke()).Interval(seconds));
    }

    /// <summary>
    /// Continues the given sequence: the whole one from Show, or an empty one after a press, which
    /// then shrinks at once.
    /// </summary>
    private void Shrink(Sequence line) => line.Append(Rect.ScaleTo(0, GrowSeconds)).OnComplete(() =>
    {
        Clear();
        SceneObject.Active = false;
    });

    /// <summary>
    /// Besides hiding all content it undoes Jump, which leaves the path at its end, the emote at
    /// double size and the bubble picture at zero; the next message would inherit that.
    /// </summary>
    private void Clear()
    {
        Tweens.Kill(this);
        Text.SceneObject.Active =
            EmoteImage.SceneObject.Active = BoardImage.SceneObject.Active = AnimatedEmoteRoot.SceneObject.Active = false;
        (EmoteMover.Progress, AnimatedEmoteRoot.LocalScale, BubbleImage.LocalScale) = (0, Vector3.One, Vector3.One);
        currentEmote?.Destroy();
        currentEmote = null;
    }

    /// <summary>
    /// Runs beside the sequence from Show. With the usual times the leap starts after 0.2 + 0.5 =
    /// 0.7 s and lands at 1 s, when the device vibrates; the bubble picture shrinks meanwhile.
    /// </summary>
    private void Jump((float Start, float Seconds) jump) => Tweens.Sequence().For(this)
        .Interval(GrowSeconds + jump.Start)
        .Append(Tweens.Value(0f, 1f, jump.Seconds, share => EmoteMover.Progress = share).Ease(Ease.Linear))
        .Join(AnimatedEmoteRoot.ScaleTo(JumpScale, jump.Seconds).Ease(Ease.Linear)).Join(BubbleImage.ScaleTo(0, GrowSeconds))
        .OnComplete(Vibrate);

    private void Vibrate()
    {
        // Medium unless configured otherwise; a number outside 1 to 3 turns the vibration off.
        switch (FirebaseRemote.Int(FirebaseRemoteKeys.AnimatedEmoteT3HapticVersion, 2))
        {
            case 1: haptics.Vibrate(ImpactFeedbackStyle.Light); break;
            case 2: haptics.Vibrate(ImpactFeedbackStyle.Medium); break;
            case 3: haptics.Vibrate(ImpactFeedbackStyle.Heavy); break;
            default: LogUtil.Log("Not playing haptics because disabled in firebase"); break;
        }
    }
}
