/*
 * Holds the layer names as constants, so that code such as GameViewLook.Camera, which builds a
 * mask from three of them, need not repeat the strings.
 */
namespace Game;

/// <summary>The layers by which cameras choose what they show.</summary>
public static class Layers
{
    /// <summary>
    /// The text counts, not the constant's name: IgnoreRaycast, ForegroundFX and FXOverlay have a
    /// space in theirs.
    /// </summary>
    public const string
        Default = "Default", TransparentFX = "TransparentFX", IgnoreRaycast = "Ignore Raycast", Water = "Water", UI = "UI",
        ForegroundFX = "Foreground FX", Transition = "Transition", ARKitPlane = "ARKitPlane", FXOverlay = "FX Overlay",
        RaisedTiles = "RaisedTiles", WinAnimation = "WinAnimation", GameNextPanel = "GameNextPanel",
        DailyBonusAnimation = "DailyBonusAnimation", Overlay3DTrophies = "Overlay3DTrophies", MainMenu3DUI = "MainMenu3DUI",
        GameEndBackgroundFade = "GameEndBackgroundFade", TrophyRender = "TrophyRender", AvatarRender = "AvatarRender";
}
