namespace Externals;

/// <summary>Stands in a scene for others to start routines on, which then end with the scene and not with those who started them.</summary>
public sealed class RoutineContext : ZuvoBehaviour;
