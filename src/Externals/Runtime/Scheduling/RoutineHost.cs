namespace Externals;

/// <summary>Carries everything that <see cref="Run"/> schedules, from one scene to the next.</summary>
public sealed class RoutineHost : BehaviourSingleton<RoutineHost>;
