namespace DravGame;

/// <summary>All against all: heroes gather experience and grow.</summary>
[ModeName("DarwinIsland")]
public class IoMode : EmptyMapScript;
