using System.Numerics;

namespace Engine;

/// <summary>
/// Content with a natural size: a text, a picture. It calls <see cref="Layouts.Changed"/> when that changes.
/// </summary>
public interface ILayoutSource
{
    /// <summary>
    /// The width it would like to have, and the height it needs at the width it has now: widths are laid out first.
    /// </summary>
    Vector2 PreferredSize { get; }

    /// <summary>Widths and heights are asked for one at a time: whoever can find them separately saves work.</summary>
    float PreferredWidth => PreferredSize.X;

    float PreferredHeight => PreferredSize.Y;

    /// <summary>It is never made smaller than this.</summary>
    Vector2 MinSize => Vector2.Zero;
}
