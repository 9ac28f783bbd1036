using Externals;

namespace Game;

/// <summary>A way in which dice are thrown: what the animator plays, how long, and what is heard.</summary>
public readonly record struct DieRollAnimation(string TriggerName, float Duration, AudioUnit? RollSound, float RollSoundDelay);
