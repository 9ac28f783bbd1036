using System.Numerics;
using DataMainServer.CollectablesService;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>How many pieces of an event's prizes the player has, and needs. None while the event isn't on.</summary>
public interface IEventParts
{
    (int Owned, int Required)? DiceParts { get; }

    (int Owned, int Required)? GiftboxParts { get; }
}

public interface IEarningAnimatorDiceGiftboxParts
{
    /// <summary>Flies a piece from a screen point to its counter; the callback runs on arrival.</summary>
    void EarnedGiftboxParts(int giftboxTierIndexedFromOne, Vector2 source, Action? onDone);

    /// <summary>The same for a piece of dice. Without an id it looks like plain dice.</summary>
    void EarnedDiceParts(Vector2 source, Action? onDone, int diceId = -1);

    void EarnedGiftboxPartsInstant();

    void EarnedDicePartsInstant();
}

/// <summary>The two counters of an event's pieces. Each shows what the event holds at the moment when a piece arrives.</summary>
public sealed class EarningAnimatorDiceGiftboxParts : Component, IEarningAnimatorDiceGiftboxParts
{
    private const float Punch = 0.15f, PunchSeconds = 0.15f, FlashSeconds = 0.6f;

    private static readonly Template<ImageBasedEarning> DicePart = PictureFlightLook.Of(Things.Die);
    private static readonly Template<ImageBasedEarning>[] GiftboxParts =
        [.. GiftboxArt.Icons.Select(static box => PictureFlightLook.Of(box))];

    [Inject] private readonly SceneLoader scenes = null!;
    [Inject] private readonly CollectableProvider collectables = null!;
    private SKColor diceColor, giftboxColor;

    public IEventParts? Parts { get; set; }

    /// <summary>Its parent is punched when a piece arrives, as is that of the other.</summary>
    public required Label DicePartsText { get; init; }

    public required Label GiftboxPartsText { get; init; }

    public void EarnedGiftboxParts(int giftboxTierIndexedFromOne, Vector2 source, Action? onDone)
    {
        var flight = Launch(GiftboxParts[Math.Clamp(giftboxTierIndexedFromOne, 1, GiftboxParts.Length) - 1]);
        Fly(flight, source, GiftboxPartsText, giftboxColor, EarnedGiftboxPartsInstant, onDone);
    }

    public void EarnedDiceParts(Vector2 source, Action? onDone, int diceId = -1)
    {
        var flight = Launch(DicePart);
        if (diceId >= 0) flight.SetImgSprite(collectables.Get(diceId, CollectablesServiceConstants.DiceCollectablesId).Icon);
        Fly(flight, source, DicePartsText, diceColor, EarnedDicePartsInstant, onDone);
    }

    public void EarnedGiftboxPartsInstant() => Write(GiftboxPartsText, LocKey.BOX_PARTS_TEXT, Parts?.GiftboxParts, "giftbox");

    public void EarnedDicePartsInstant() => Write(DicePartsText, LocKey.DICE_PARTS_TEXT, Parts?.DiceParts, "dice");

    protected override void OnCreated() => (diceColor, giftboxColor) = (DicePartsText.Style.Color, GiftboxPartsText.Style.Color);

    private static void Write(Label counter, string key, (int Owned, int Required)? parts, string what)
    {
        if (parts is var (owned, required)) counter.Text = Translator.T(key, $"{owned}/{required}");
        else LogUtil.LogError($"Tried to play {what} parts earning animation and key game event was null. You sure event is active?");
    }

    /// <summary>In the scene, so that it outlives the dialog.</summary>
    private ImageBasedEarning Launch(Template<ImageBasedEarning> template) => scenes.Current!.Container.Create(template);

    private void Fly(ImageBasedEarning flight, Vector2 source, Label counter, SKColor usual, Action refresh, Action? onDone) =>
        flight.Show(source, RectTransformUtils.GetRectCenterScreenPosition(counter.Rect), onHit: () =>
        {
            if (this.Exists())
            {
                GameSounds.Named("PartCounted").Play();
                refresh();
                Flash(counter, usual);
            }
            onDone?.Invoke();
        });

    private static void Flash(Label counter, SKColor usual)
    {
        var holder = counter.Transform.Parent!;
        // A punch that began on another one would end swollen.
        Tweens.Complete(holder);
        holder.PunchScale(new(Punch), PunchSeconds, swings: 1);
        Tweens.Value(0f, 1f, FlashSeconds, back => counter.Style = counter.Style with { Color = Theme.Leaf.Mix(usual, back) })
            .Ease(Ease.InSine).For(counter);
    }
}
