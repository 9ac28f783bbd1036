/*
 * Keeps a plate of prize slots and turns it to a chosen one. SetPrizes makes a slot for each prize
 * with PrizeItemTemplate, and must come before Spin, which divides the circle by their number.
 * UpdateAndAnimatePrizes changes the writing in place. The lists prizes and prizeItems run in the
 * same order, so one index serves both, and WheelPrizeItem turns a prize into what its slot shows.
 */
using System.Numerics;
using DataMainServer.GameEvents;
using Engine;
using Externals;

namespace Game;

/// <summary>Lays the prizes out on the plate, and turns it until one of them lies under the pointer.</summary>
public sealed class WheelSpinner : ZuvoBehaviour
{
    public const float RotationTime = 6.5f, RestTime = 0.25f;
    public const int RotationSpinCount = 6;

    /// <summary>Degrees by which a passing slot bends the pointer.</summary>
    private const float PointerFlick = 16;

    [Inject] private readonly IFrameRateControl frameRate = null!;
    [Inject] private readonly GameEventsManager events = null!;
    private readonly List<WheelPrizeItem> prizeItems = [];
    private List<WheelPrize> prizes = [];
    private bool isSpinning;

    public required RectTransform RotatingWheel { get; init; }

    public required RectTransform Pointer { get; init; }

    /// <summary>Shows the plate with so many fields.</summary>
    public required Action<int> ShowFields { get; init; }

    public required Func<ScreenObject> PrizeItemTemplate { get; init; }

    private bool IsMystery => events.IsEventActive(GameEventId.SPIN_MYSTERY);

    public void SetPrizes(List<WheelPrize> newPrizes)
    {
        // A copy, so that later changes to the caller's list do not reach the slots.
        prizes = [.. newPrizes];
        foreach (var item in prizeItems) item.SceneObject.Destroy();
        prizeItems.Clear();
        ShowFields(prizes.Count);
        foreach (var (index, prize) in prizes.Index())
        {
            var slot = PrizeItemTemplate();
            slot.Transform.SetParent(RotatingWheel, keepWorldPlace: false);
            slot.Transform.LocalEulerAngles = new Vector3(0, 0, 360f / prizes.Count * index);
            prizeItems.Add(slot.GetComponent<WheelPrizeItem>()!);
            prizeItems[index].Set(prize, index, IsMystery);
        }
    }

    /// <summary>The slots shrink, change their sums and grow again.</summary>
    public void UpdateAndAnimatePrizes(List<WheelPrize> newPrizes)
    {
        if (prizes.Count == 0)
        {
            SetPrizes(newPrizes);
            return;
        }
        // The slots stay where they are, and their angles depend on the count, so it cannot change
        // here.
        if (newPrizes.Count != prizes.Count) throw new ArgumentException("Count of old and new prize names must be the same.");
        prizes = [.. newPrizes];
        foreach (var (index, item) in prizeItems.Index())
        {
            // The new writing is set after 1.75 seconds, when the slot is smallest. It is looked
            // up in prizes at that moment, so the list of a later update wins.
            Tweens.Sequence().For(item).Interval(1.5f).Append(item.Transform.ScaleTo(0.25f, 0.25f).Ease(Ease.OutSine))
                .Call(() => item.Set(prizes[index], index, IsMystery)).Append(item.Transform.ScaleTo(1, 0.25f).Ease(Ease.OutBack));
        }
    }

    public void Spin(int targetIndex, Action onComplete)
    {
        // A call during a turn is dropped, and its onComplete is not called.
        if (isSpinning) return;
        isSpinning = true;
        // With 8 prizes a slot is 45 degrees and prize 3 lies at 135. The target 360 - 135 = 225
        // brings it to 360, the right side, where the pointer stands; six whole turns more, up to
        // 2385, end at the same angle.
        float slot = 360f / prizes.Count, target = 360 - (slot * targetIndex);
        WheelSounds.Play(WheelSounds.Roll);
        frameRate.BurstToHighFPS(RotationTime);
        Tweens.Sequence().For(this)
            .Append(Tweens.Value(target, target + (RotationSpinCount * 360), RotationTime, Turn).Ease(Ease.OutCubic))
            .Interval(RestTime)
            .OnComplete(() =>
            {
                // Cleared first, so that onComplete may start another turn.
                isSpinning = false;
                onComplete();
            });

        void Turn(float degrees)
        {
            RotatingWheel.LocalEulerAngles = new Vector3(0, 0, degrees);

            // The border between two slots takes the pointer along for a while, and lets it snap back.
            float push = Math.Clamp(((degrees % slot / slot) - 0.25f) / 0.3f, 0, 2);
            // Up to a quarter of the slot the pointer rests; at 0.55 push is 1 and bends it by the
            // full 16 degrees, at 0.6 it is back to 8, and from 0.65 it rests again. A turn ends
            // on a multiple of slot, hence with the pointer at rest.
            Pointer.LocalEulerAngles = new Vector3(0, 0, -PointerFlick * (push <= 1 ? push : Math.Max(0, 1 - (3 * (push - 1)))));
        }
    }
}

/// <summary>The writing on one slot.</summary>
public sealed class WheelPrizeItem : Component
{
    public required Label CoinsText { get; init; }

    public required Label SpinomaniaPointsText { get; init; }

    public required SceneObject SpinomaniaPointsRoot { get; init; }

    /// <summary>Takes the place of the sum while that is a secret.</summary>
    public required SceneObject Mystery { get; init; }

    public void Set(WheelPrize prize, int index, bool isMysterySpin)
    {
        // In the mystery event the odd slots, 1, 3, 5 and so on, hide their sum. A prize without
        // coins shows neither sum nor question mark.
        bool isSecret = isMysterySpin && index % 2 == 1;
        (CoinsText.SceneObject.Active, Mystery.Active) = (prize.Coins > 0 && !isSecret, prize.Coins > 0 && isSecret);
        CoinsText.Text = prize.CoinsPrefix + CoinFormats.ShortRoundingDown(prize.Coins);
        SpinomaniaPointsRoot.Active = prize.SpinningFrenzyPoints > 0;
        SpinomaniaPointsText.Text = GameUtil.FormatWithCommas(prize.SpinningFrenzyPoints);
    }
}
