namespace Externals.UI.Tests;

internal static class TestWidgets
{
    /// <summary>A plain button at a place as on a design sheet.</summary>
    public static ScreenObject Button(string name, (float X, float Y, float Width, float Height) box) =>
        new(name) { Box = box, Components = [TestScreen.Face(), new Button()] };
}
