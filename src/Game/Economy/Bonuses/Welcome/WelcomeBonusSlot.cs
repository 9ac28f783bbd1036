/*
 * Builds one day's column and shows it in one of four states. Build makes the scene objects and
 * places the slot's own niche, picture, sign, timer and button in them; from then on Set only
 * changes those parts. CalculateSlotState depends on nothing but its arguments, so a caller can
 * work out the state first and pass it to Set.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>One day of the welcome gifts: its picture in a niche, and below it what can be done about it.</summary>
public sealed class WelcomeBonusSlot : Component
{
    private readonly Niche niche = new();
    private readonly GroupAlpha picture = new();
    private readonly SignGraphic sign = new();
    private readonly DateTimeTimer timer = new();

    public enum WelcomeBonusState { CLAIMED = 0, NEXT = 1, CLAIMABLE = 2, LOCKED = 3 }

    /// <summary>A common item of it belongs to the gift.</summary>
    public string? Collection { get; private init; }

    public GlazedButton ClaimButton { get; } = new() { Text = LocText.CLAIM_BUTTON, Kind = ButtonKind.Lemon };

    /// <summary>
    /// With nextNumber 3, slot 2 is CLAIMED and slot 4 is LOCKED whatever claimable says; slot 3 is
    /// CLAIMABLE when it is true and NEXT when it is false.
    /// </summary>
    public static WelcomeBonusState CalculateSlotState(int slotNumber, int nextNumber, bool claimable) =>
        slotNumber < nextNumber ? WelcomeBonusState.CLAIMED
        : slotNumber > nextNumber ? WelcomeBonusState.LOCKED
        : claimable ? WelcomeBonusState.CLAIMABLE
        : WelcomeBonusState.NEXT;

    public static WelcomeBonusSlot Build(int day, Thing gift, string? collection)
    {
        var slot = new WelcomeBonusSlot { Collection = collection };
        return new ScreenObject($"Day{day}")
        {
            Children =
            [
                new ScreenObject("Day")
                {
                    Place = (At.Top, 0, 0, 132, 30),
                    Components = [Writing.Line(Translator.T(LocKey.DAY_X_TEXT, day), Theme.Heading, At.Center)],
                },
                new ScreenObject("Niche") { Place = (At.Top, 0, -38, 128, 172), Components = [slot.niche] },
                new ScreenObject("Gift")
                {
                    Place = (At.Top, 0, -86, 108, 108), Components = [slot.picture, new ThingGraphic { Thing = gift }],
                },
                Foot("Sign", 28, 28, slot.sign),
                Foot("Time", 128, 32, Writing.Line("", Theme.Number, At.Center), slot.timer),
                Foot("Claim", 128, 52, slot.ClaimButton),
            ],
        }.AddComponent(slot);
    }

    /// <summary>
    /// Each part is set for every state, so a slot can pass from any state to any other.
    /// </summary>
    public void Set(WelcomeBonusState state, DateTime opensAt)
    {
        niche.Tone = state switch
        {
            WelcomeBonusState.CLAIMED => Theme.Well,
            WelcomeBonusState.CLAIMABLE => Theme.Bloom,
            WelcomeBonusState.NEXT => Theme.Sea,
            _ => Theme.Aegean.Tint(0.15f),
        };
        // Shades the tone just chosen, so it has to follow the switch.
        niche.Depth = niche.Tone.Shade(state == WelcomeBonusState.CLAIMED ? 0.08f : 0.4f);
        picture.Alpha = state == WelcomeBonusState.CLAIMED ? 0.45f : 1;
        (sign.Sign, sign.Ink) = state == WelcomeBonusState.CLAIMED ? (Signs.Done, Theme.LeafDeep) : (Signs.Lock, Theme.InkSoft);
        // CLAIMABLE and NEXT were given the lock above too; it stays unseen because the sign is
        // off for them.
        sign.SceneObject.Active = state is WelcomeBonusState.CLAIMED or WelcomeBonusState.LOCKED;
        (ClaimButton.SceneObject.Active, ClaimButton.Interactable) = (state == WelcomeBonusState.CLAIMABLE, true);
        timer.SceneObject.Active = state == WelcomeBonusState.NEXT;
        timer.SetDateTime(opensAt);
    }

    /// <summary>
    /// The button stays in view, and the next Set makes it pressable again.
    /// </summary>
    public void DisableButtonUntilNextSet() => ClaimButton.Interactable = false;

    /// <summary>
    /// Centres a part in a strip 52 high: a height of 28 is raised by (52 - 28) / 2 = 12, the
    /// button's 52 by 0.
    /// </summary>
    private static ScreenObject Foot(string name, float width, float height, params Component[] parts) =>
        new(name) { Place = (At.Bottom, 0, (52 - height) / 2, width, height), Components = parts };
}
