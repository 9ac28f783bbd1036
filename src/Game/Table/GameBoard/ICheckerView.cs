using Board;
using Engine;

namespace Game;

public enum CheckerLayer
{
    DEFAULT,
    RAISED,
}

/// <summary>How a checker looks.</summary>
public interface ICheckerView
{
    void SetChecker(Checker tile);

    /// <summary>Shows that the player may take it.</summary>
    void SetIndicateFlashEffect(bool on);

    /// <summary>What is raised is painted above everything that lies on the board.</summary>
    void SetLayer(CheckerLayer layer);

    void SwitchToHighQuality();

    void SwitchToNormalQuality();

    SceneObject GetSceneObject();

    void StartTrail();

    void StopTrail();
}
