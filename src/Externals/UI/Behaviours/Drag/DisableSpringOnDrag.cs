using Engine;

namespace Externals;

/// <summary>Lets go of the <see cref="SimpleSpring"/> beside it while the object is dragged.</summary>
public sealed class DisableSpringOnDrag : Component, IBeginDrag, IEndDrag
{
    public void OnBeginDrag(PointerEvent e) => GetComponent<SimpleSpring>()?.SpringActive = false;

    public void OnEndDrag(PointerEvent e) => GetComponent<SimpleSpring>()?.SpringActive = true;
}
