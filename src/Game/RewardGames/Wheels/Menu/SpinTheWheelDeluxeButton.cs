using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Stands for the paid wheel in the offer row: shows the plate that is on offer, and leaves when the offer ends.</summary>
/// <param name="pictureOf">The picture of a tier.</param>
public sealed class SpinTheWheelDeluxeButton(ThingGraphic picture, Func<int, Thing> pictureOf) : ZuvoBehaviour
{
    private const int FramesBetweenRefreshes = 30, Priority = 60;

    [Inject] private readonly SpinTheWheelDeluxeManager deluxe = null!;

    public static ScreenObject Build() => Build(
        nameof(SpinTheWheelDeluxeButton), Theme.Lemon, static tier => Plates.Paid(tier).Icon,
        static (face, timer) => new SpinTheWheelDeluxeButtonVersion(face, timer));

    /// <summary>Takes the plain button's place during its event, and opens the event's dialog.</summary>
    public static ScreenObject Build(SpinEventLook look) =>
        Build("SpinEventButton", look.Tone, look.Badge, static (_, timer) => new SpecialOfferButton { Timer = timer });

    /// <summary>It never brings itself back.</summary>
    public void Refresh()
    {
        if (!deluxe.CanShow) SceneObject.Active = false;
    }

    public void RefreshButtonVersion()
    {
        int tier = deluxe.CurrentWheelTier;
        if (tier < 0 || tier >= Plates.PaidCount)
        {
            LogUtil.LogError($"Button not assigned for spin the wheel tier {tier}. Defaulting to tier 0.");
            tier = 0;
        }
        picture.Thing = pictureOf(tier);
    }

    protected override void OnStarted()
    {
        Refresh();
        RefreshButtonVersion();
    }

    protected override void OnUpdated()
    {
        if (World.Time.FrameCount % FramesBetweenRefreshes == 0) Refresh();
    }

    private static ScreenObject Build(
        string name, SkiaSharp.SKColor tone, Func<int, Thing> pictureOf, Func<Button, Countdown, Component> opener)
    {
        var picture = new ThingGraphic { HasShadow = false };
        var face = new OfferButton { Picture = picture, Tone = tone };
        var timer = new SpinOfferTimer { TimeLeftText = face.Caption };
        return new ScreenObject(name)
        {
            Components =
                [face, timer, new MiniOfferButton(Priority), new SpinTheWheelDeluxeButton(picture, pictureOf), opener(face, timer)],
        };
    }
}

/// <summary>Counts the plain offer down, and opens its wheel.</summary>
public sealed class SpinTheWheelDeluxeButtonVersion(Button button, Countdown timer) : ZuvoBehaviour
{
    [Inject] private readonly DialogManager dialogs = null!;
    [Inject] private readonly SpinTheWheelDeluxeManager deluxe = null!;
    [Inject] private readonly SpinTheWheelDeluxeClaim claim = null!;
    [Inject] private readonly SpinTheWheelRepresentation wheels = null!;

    public void AssignTimeToTimer() => timer.SetDateTime(deluxe.SpinOfferEndTime);

    protected override void OnStarted()
    {
        button.Clicked += OnClick;
        wheels.OnInfoChanged += AssignTimeToTimer;
        AssignTimeToTimer();
    }

    /// <summary>A free spin keeps the offer open beyond the time of the last paid one, but not its tier.</summary>
    protected override void OnUpdated()
    {
        if (timer.EndUtcTime > TimeGetter.UtcNow || !deluxe.CanShow) return;
        AssignTimeToTimer();
        GetComponent<SpinTheWheelDeluxeButton>()!.RefreshButtonVersion();
    }

    protected override void OnDestroyed() => wheels.OnInfoChanged -= AssignTimeToTimer;

    private void OnClick()
    {
        Analytics.Event("SpinTheWheelOffer_ButtonClicked");
        var origin = deluxe.IsSpinomania ? WheelOrigin.SPINOMANIA : claim.Origin;
        SpinTheWheelContainerDialog.Open(dialogs, dialog => dialog.ShowOfferedWheel("MenuOffer", origin, autoStartOffer: false));
    }
}

/// <summary>An offer lasts minutes and an event days: shows only the units that matter.</summary>
public sealed class SpinOfferTimer : Countdown
{
    protected override string Format(TimeSpan left) => left switch
    {
        { TotalHours: < 1 } => Clock(left, "{1:00}:{2:00}"),
        { Days: 0 } => Translator.T(LocKey.HOURS_TIME, left.Hours),
        _ => Translator.T(LocKey.DAYS_AND_HOURS_TIME, left.Days, left.Hours),
    };
}
