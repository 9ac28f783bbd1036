/*
 * Opens a dialog with a single card on which three motions can be tried. Build makes the card, an
 * animator whose states move it, and this component, and puts the last two on the same panel. In
 * each frame the component looks for a pressed key and plays the state that belongs to it.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>A bench for the motions of an offer's card: the keys A, B and C play one each.</summary>
public sealed class ScratchPanelDebug(Animator animator) : Component
{
    public const string Path = "UI/ScratchPanelDebugDialog";

    /// <summary>
    /// The states are defined and played by these names, and the panel prints them beside the keys.
    /// </summary>
    private const string Entry = "NewOfferEntry", Purchase = "MakePurchase", LatePurchase = "MakePurchaseAfterReconnect";

    public static ScreenObject Build()
    {
        var dialog = new DialogSimple();
        var card = new ScreenObject("Card") { Place = (At.Center, 0, 0, 200, 200), Components = [new ThingGraphic { Thing = Things.ScratchCard }] };
        // Every motion ends at scale 1, so they can be played in any order. The purchase swells to
        // 1.25 and sinks back in 0.45 seconds altogether, while the late one opens the card from
        // no width at its full height.
        var animator = new Animator
        {
            States =
            [
                new(Entry) { Play = line => line.Append(card.Transform.ScaleTo(1, 0.4f).From(Vector3.Zero).Ease(Ease.OutBack)) },
                new(Purchase) { Play = line => line.Append(card.Transform.ScaleTo(1.25f, 0.15f)).Append(card.Transform.ScaleTo(1, 0.3f)) },
                new(LatePurchase) { Play = line => line.Append(card.Transform.ScaleTo(1, 0.3f).From(new Vector3(0, 1, 1))) },
            ],
        };
        var panel = Notice.Panel(
            "ScratchPanelDebug", Notice.Room("Bench", 260, card), Notice.Row(Notice.Text($"A  {Entry}\nB  {Purchase}\nC  {LatePurchase}")),
            Notice.Close(dialog));
        panel.AddComponent(animator);
        panel.AddComponent(new ScratchPanelDebug(animator));
        return DialogScreen.Around(dialog, panel);
    }

    protected override void OnUpdated()
    {
        if (World.Input.WasPressed(Key.A)) animator.Play(Entry);
        if (World.Input.WasPressed(Key.B)) animator.Play(Purchase);
        if (World.Input.WasPressed(Key.C)) animator.Play(LatePurchase);
    }
}
