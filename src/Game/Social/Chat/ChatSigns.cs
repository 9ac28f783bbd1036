/*
 * Holds the outlines of chat signs and builds pressable signs from them. Quiet puts the picture
 * under the object that carries the button and recolours it whenever the button's state changes.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The signs that only chats have; see <see cref="Signs"/>.</summary>
public static class ChatSigns
{
    /// <summary>
    /// SVG path data. The circle of Globe ends at 11.99 and not at 12, since an arc that ends where
    /// it starts draws nothing.
    /// </summary>
    public const string
        Stop = "M8 8 H16 V16 H8 Z M10 10 H14 V14 H10 Z M12 12 H12.01",
        Globe = "M12 3.5 A8.5 8.5 0 1 1 11.99 3.5 Z M3.8 12 H20.2 M12 3.5 C7.2 8 7.2 16 12 20.5 C16.8 16 16.8 8 12 3.5",
        Crown = "M4.5 18.5 L3 7.5 L8.5 11.5 L12 5 L15.5 11.5 L21 7.5 L19.5 18.5 Z",
        Shield = "M12 3.5 L19.5 6 V12 C19.5 16 16.5 19 12 20.8 C7.5 19 4.5 16 4.5 12 V6 Z",
        Horn = "M4 10 V14 H8 L16 18.5 V5.5 L8 10 Z M7.5 14.2 L9 19.5 M19.3 9.8 A3.2 3.2 0 0 1 19.3 14.2";

    /// <summary>A sign that can be pressed, for places where a row of glazed buttons would shout.</summary>
    public static ScreenObject Quiet(string name, string sign, Button button, float size = 26)
    {
        var picture = new SignGraphic { Sign = sign, Ink = Theme.SeaDeep, Weight = 2.1f, TakesPointer = false };
        // Disabled, hover and pressed are decided first, so focus changes the colour only in the
        // states that remain. Until the first change the picture keeps the ink set above.
        button.StateChanged += _ => picture.Ink = button.State switch
        {
            ControlState.Disabled => Theme.InkSoft.Alpha(0.4f),
            ControlState.Hover or ControlState.Pressed => Theme.Sea,
            _ => button.ShowsFocus ? Theme.Sea : Theme.SeaDeep,
        };
        return new ScreenObject(name)
        {
            Components = [new Painted { Live = true }, button, new ButtonClickScaler()],
            Children = [new ScreenObject("Sign") { Place = (At.Center, 0, 0, size, size), Components = [picture] }],
        };
    }
}
