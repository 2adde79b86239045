namespace DravGame;

/// <summary>Who carries out a frame command, and how many parameter bytes that takes at least.</summary>
public sealed record FrameCommandMeta(FrameOpCode Code, int LeastLength, BattleEngine.FrameCommandExec Exec);
