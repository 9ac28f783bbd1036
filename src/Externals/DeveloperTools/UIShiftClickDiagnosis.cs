using Engine;

namespace Externals;

/// <summary>Tells developers' tools that they may look into the screens: it is there only where the developer check passes.</summary>
public sealed class UIShiftClickDiagnosis : Component;
