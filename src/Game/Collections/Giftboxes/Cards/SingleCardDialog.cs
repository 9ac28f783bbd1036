using System.Numerics;
using DataMainServer.Giftboxes;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>One card, face down: it hovers beside a few words, comes to the middle, turns over at a tap and goes at the next.</summary>
public abstract partial class SingleCardDialog : ZuvoBehaviour
{
    private const float HoverStep = 0.5f, InMiddleScale = 1.15f, BeforeTurn = 0.3f, TurnSeconds = 0.3f;

    private static readonly (float X, float Y, float Degrees)[] HoverPoses =
        [(-7, 7, 0.5f), (-7, -7, 1), (0, 0, 1 / 3f), (7, 7, -0.5f), (7, -7, -1), (0, 0, 0)];

    private Tween? hovering;
    private Action? onTap;

    /// <summary>What stands beside the card while it hovers.</summary>
    public required GroupAlpha Words { get; init; }

    [Inject] protected IDialog Dialog { get; private set; } = null!;

    protected GiftboxCardView Card { get; private set; } = null!;

    private GiftboxViews Views { get; } = GiftboxViews.Build([]);

    private BottomPrompt Prompt { get; } = BottomPrompt.Build();

    private Button TapArea { get; } = BottomPrompt.TapArea();

    protected override void OnCreated()
    {
        TapArea.Clicked += () => onTap?.Invoke();
        Card = Views.SpawnCard();
        (Card.Turned, Card.Rect.AnchoredPosition) = (0, HoverPlace);
    }

    protected void StartCardHovering()
    {
        hovering?.Kill();
        var loop = Tweens.Sequence().For(this);
        foreach (var (index, (x, y, degrees)) in HoverPoses.Index())
        {
            var ease = index % 2 == 0 ? Ease.OutSine : Ease.InSine;
            loop.Append(Card.Rect.AnchorTo(HoverPlace + new Vector2(x, y), HoverStep).Ease(ease))
                .Join(Card.Rect.TurnTo(new Vector3(0, 0, degrees), HoverStep).Ease(ease));
        }
        hovering = loop.Loop();
    }

    /// <summary>Only the first reward that can be shown is; without one the dialog closes.</summary>
    protected void PushCardToMiddleAndAllowClaimingReward(IEnumerable<BoxRewardItem>? rewards)
    {
        if (rewards?.FirstOrDefault(reward => Views.FindViewForReward(reward) is not null) is not { } shown)
        {
            Dialog.CloseDialog();
            return;
        }
        var view = Views.FindViewForReward(shown)!;
        view.PauseReward(shown);
        hovering?.Kill();
        hovering = null;
        Words.Interactable = false;
        Tweens.Sequence().For(this)
            .Append(Card.Rect.AnchorTo(HoverPlace, 0.2f).Ease(Ease.OutSine)).Join(Card.Rect.TurnTo(Vector3.Zero, 0.2f).Ease(Ease.OutSine))
            .Join(Words.Rect.AnchorXTo(Words.Rect.AnchoredPosition.X + WordsLeaveBy, 0.4f).Ease(Ease.OutSine))
            .Insert(0.2f, Words.FadeTo(0, 0.2f).Ease(Ease.OutSine))
            .CallAt(0.5f, () =>
            {
                (Words.SceneObject.Active, TapArea.SceneObject.Active, onTap) = (false, true, () => TurnCard(view, shown));
                World.Input.Select(TapArea.SceneObject);
                Prompt.ShowBottomText(LocText.TAP_TO_REVEAL_TEXT);
            })
            .Append(Card.Rect.AnchorTo(new(0, GiftboxViews.CardY), 0.3f).Ease(Ease.OutSine))
            .Join(Card.Rect.ScaleTo(IsTall ? 1 : InMiddleScale, 0.3f).Ease(Ease.OutSine));
    }

    /// <summary>The window has got another shape.</summary>
    private void HoverElsewhere()
    {
        if (hovering is null) return;
        Card.Rect.AnchoredPosition = HoverPlace;
        StartCardHovering();
    }

    private void TurnCard(GiftboxRewardView view, BoxRewardItem reward)
    {
        onTap = Dialog.CloseDialog;
        Prompt.HideBottomText();
        Card.Set(view, reward);
        Tweens.Sequence().For(this).Interval(BeforeTurn)
            .Append(Tweens.Value(0f, 1f, TurnSeconds, share => Card.Turned = share).Ease(Ease.InOutSine))
            .CallAt(BeforeTurn + (TurnSeconds / 2), () =>
            {
                GameSounds.Named("RewardGlitters").Play();
                Sparks.Emit(40);
            })
            .OnComplete(() => view.ShowReward(reward, Card).OnComplete(() => Prompt.ShowBottomText(LocText.TAP_TO_CLAIM_TEXT)));
    }
}
