namespace Engine;

/// <summary>Something on a scrolled content that wants to know whether it can be seen, to rest while it can't.</summary>
public interface ICullable
{
    /// <summary>It came into the view (true) or left it.</summary>
    void OnCulled(bool isVisible);
}
