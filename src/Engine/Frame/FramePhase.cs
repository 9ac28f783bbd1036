namespace Engine;

/// <summary>The order of a frame. Started, updated, routines and late updated belong to the world itself.</summary>
public enum FramePhase { Input, Started, Updated, Routines, Motion, LateUpdated, Layout, Painted, FrameEnd }
