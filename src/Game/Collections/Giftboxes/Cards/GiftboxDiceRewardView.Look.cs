using System.Numerics;
using Engine;
using Externals;
using static Game.GiftboxLook;

namespace Game;

public sealed partial class GiftboxDiceRewardView
{
    private const float EmptySlot = 0.3f, FragmentSize = 80, SlotStep = 68, Inner = PanelWidth - 40;

    private static readonly Vector3 BelowCounter = new(40, -44, 0);

    public static GiftboxDiceRewardView Build(EarningTarget chargesCounter, ScreenObject fragmentLayer)
    {
        var info = new Label { Style = Theme.Plain(18), Alignment = At.Center, MaxLines = 2, BestFit = true };
        var infoFade = new FadeInOut();
        var view = new GiftboxDiceRewardView
        {
            NameText = Writing.Line("", Theme.Round(28), At.Center),
            TierText = Writing.Line("", Theme.Strong(17, Theme.InkSoft), At.Center),
            Slots = [.. Enumerable.Range(0, CollectableManager.CARDS_TO_UNLOCK).Select(static _ => new ThingGraphic())],
            InfoView = new GiftboxCardPieceInfoView { InfoText = info, InfoFade = infoFade }, ChargesCounter = chargesCounter,
            FragmentLayer = fragmentLayer.Rect, Sparks = GiftboxLook.Sparks(420),
            GainText = fragmentLayer.AddComponent(new BrieflyShownText()),
        };
        Centred("Sparks", 0, 0, 1, 1, view.Sparks).Transform.SetParent(fragmentLayer.Rect, keepWorldPlace: false);
        OnPanel(view, 264,
        [
            Centred("Kind", 0, 102, Inner, 26, view.TierText), Centred("Name", 0, 70, Inner, 40, view.NameText),
            Centred("Tray", 0, -10, Inner + 4, 100, new Well { Tone = Theme.Sea }),
            .. view.Slots.Select(static (slot, i) => Centred($"Slot{i}", (i - 1.5f) * SlotStep, -9, FragmentSize, FragmentSize, slot)),
            Centred("Info", 0, -94, Inner, 52, info, new GroupAlpha(), infoFade),
        ]).SceneObject.AddComponent(view.InfoView);
        return view;
    }

    /// <summary>In a row above the large card, or on its upper edge where that is close to the counters.</summary>
    private Vector3 WaitPoint(GiftboxCardView card, int index, int count)
    {
        float aboveCard = TallDialog.IsTall(World.Display) ? -24 : 66;
        return PlaceOf(card.Transform) + new Vector3((index - ((count - 1) / 2f)) * SlotStep, (card.Rect.Height / 2) + aboveCard, 0);
    }

    private ThingGraphic NewFragment(Thing smallCard, GiftboxCardView card)
    {
        var fragment = new ThingGraphic { Thing = smallCard };
        var rect = Centred("Fragment", 0, 0, FragmentSize, FragmentSize, fragment).Rect;
        rect.SetParent(FragmentLayer, keepWorldPlace: false);
        (rect.LocalPosition, rect.LocalScale) = (PlaceOf(card.BottomText.Transform), Vector3.Zero);
        return fragment;
    }
}
