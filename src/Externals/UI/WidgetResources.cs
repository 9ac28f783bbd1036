/*
 * Fills the engine's resource registry with factories, so that other code can load widgets by
 * path, as TooltipManager does with "TooltipCanvas". Register enters them all, and RegisterButton
 * wraps each kind of button in a template with a StylizableButtonView. A path here and the one its
 * user loads must stay the same, and so must the registered type.
 */
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>What the library's widgets ask for by path.</summary>
public static class WidgetResources
{
    private static bool isRegistered;

    /// <summary>Done once, however often the program starts anew in the same process.</summary>
    public static void Register()
    {
        if (isRegistered) return;
        // Set before the work, so a call made from within one of the registrations would return at
        // once.
        isRegistered = true;
        SoundResources.Register();
        TestConfig.Register();
        RegisterButton(StylizableButton.Style.Normal, () => new GlazedButton());
        // Warning and Negative get the same look, but each keeps a path of its own.
        RegisterButton(StylizableButton.Style.Warning, () => new GlazedButton { Kind = ButtonKind.Terracotta });
        RegisterButton(StylizableButton.Style.Positive, () => new GlazedButton { Kind = ButtonKind.Sea });
        RegisterButton(StylizableButton.Style.Negative, () => new GlazedButton { Kind = ButtonKind.Terracotta });
        RegisterButton(StylizableButton.Style.Close, () => new GlazedButton { Sign = Signs.Close });
        RegisterButton(StylizableButton.Style.Invisible, () => new Button());

        Resources.Register(FakeTouchScreenKeyboard.Path, static () => new Template<FakeTouchScreenKeyboard>(FakeTouchScreenKeyboard.Build));
        // These two hand out a Label itself, not a Template of one.
        Resources.Register(StylizableText.PathOf(StylizableText.Style.Normal), static () => new Label { Style = Theme.Body });
        Resources.Register(StylizableText.PathOf(StylizableText.Style.Header), static () => new Label { Style = Theme.Heading });

        // Must equal the TemplatePath in the BrieflyShownText component, which looks for the Label
        // inside to set its words.
        Resources.Register("UI/BrieflyShownText", static () => new Template<Label>(BrieflyShownText));
        Resources.Register(CanvasColorFadeType.TemplatePath, static () => new Template<ScreenCanvas>(CanvasColorFadeType.BuildCanvas));
        Resources.Register("TooltipCanvas", static () => new Template<Tooltip>(TooltipLook.Build));
        Resources.Register("TooltipWithOptionsCanvas", static () => new Template<TooltipWithOptions>(TooltipLook.BuildWithOptions));
        Resources.Register(nameof(MemoryUsageTrackerDisplay), static () => new Template<MemoryUsageTrackerDisplay>(MemoryUsageTrackerDisplayLook.Build));
        // Takes in each value of the Tag enum, so a newly added tag is included without a change
        // here.
        Resources.Register(nameof(TagAllowerConfig), static () => new TagAllowerConfig(Enum.GetValues<TagAllower.Tag>()));
    }

    /// <summary>
    /// The path ends in the name of the enum member: Close becomes
    /// "Stylizable/Buttons/Button_Close". Renaming a member therefore moves its path.
    /// </summary>
    private static void RegisterButton(StylizableButton.Style style, Func<Button> make) =>
        Resources.Register($"Stylizable/Buttons/Button_{style}", () => new Template<StylizableButtonView>(() =>
        {
            // Made inside the builder, so each build has its own button, shared by the view and
            // the list of components.
            var button = make();
            // What draws nothing can still be touched.
            return new ScreenObject($"Button_{style}")
            {
                Components = [new StylizableButtonView { Button = button }, new Painted(), button],
            };
        }));

    /// <summary>
    /// It doesn't take the pointer, so a text that pops up over a button leaves the press to it.
    /// The GroupAlpha for its fade is added by the component that shows it.
    /// </summary>
    private static ScreenObject BrieflyShownText() => new("BrieflyShownText")
    {
        Rect = { SizeDelta = new Vector2(200, 40) },
        Components =
        [
            new Label
            {
                Style = Theme.Round(28, Theme.LemonDeep) with { Outline = new TextOutline(SKColors.White, 3) },
                Alignment = At.Center, Wrap = false, TakesPointer = false,
            },
        ],
    };
}
