using Engine;

namespace Externals;

/// <summary>Marks a part of a template, so that code can find it whatever the template looks like.</summary>
public sealed class LookupTag : Component
{
    public enum Tags { None = 0, Close = 1, Header = 2, Footer = 3 }

    public Tags Tag { get; set; }
}
