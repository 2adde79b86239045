namespace DravGame;

/// <summary>Handler of a frame command, and the least number of parameter bytes that it needs.</summary>
public sealed record FrameCommandMeta(FrameOpCode Code, int LeastLength, BattleEngine.FrameCommandExec Exec);
