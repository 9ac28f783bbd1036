namespace Game;

/// <summary>
/// A dialog beside which a friend's challenge would pass for something else: it may open by itself with a prize or somebody's own words, or the
/// player waits there for an opponent. The challenge waits until that is over.
/// </summary>
public interface IKeepsChallengesBack
{
    bool KeepsChallengesBack => true;
}
