using Board;

namespace Game;

/// <summary>Makes checkers for the table, and takes them away.</summary>
public interface IGameCheckerFactory
{
    GameChecker Create(Checker checker);

    void Despawn(GameChecker checker);
}
