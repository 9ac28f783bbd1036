using Engine;

namespace Externals;

/// <summary>One of several answers to a question.</summary>
public sealed class OptionButtonItem : Component
{
    private Action? onClick;

    /// <summary>Red is for what takes something away, green for what adds or accepts, blue for all else.</summary>
    public enum ButtonColor { Red = 0, Green = 1, Blue = 2 }

    public sealed record OptionData(ButtonColor ButtonColor, string TextTranslated, Action? OnClick)
    {
        /// <summary>When there is no other option, it is taken without asking.</summary>
        public bool AllowDirectUseIfThisIsOnlyOption { get; init; }
    }

    public required GlazedButton Button { get; init; }

    /// <summary>Shows an option in place of any earlier one.</summary>
    /// <param name="data">The option.</param>
    /// <param name="onAnyOptionSelected">Runs after the option's own action.</param>
    public void Set(OptionData data, Action? onAnyOptionSelected)
    {
        Button.Text = data.TextTranslated;
        Button.Kind = data.ButtonColor switch
        {
            ButtonColor.Red => ButtonKind.Terracotta,
            ButtonColor.Green => ButtonKind.Sea,
            _ => ButtonKind.Plaster,
        };
        Button.Clicked -= onClick;
        Button.Clicked += onClick = data.OnClick + onAnyOptionSelected;
    }
}
