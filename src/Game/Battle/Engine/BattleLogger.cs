namespace DravGame;

/// <summary>What happened in each of the last frames of a match, as text, for the day on which two clients disagree.</summary>
public sealed partial class BattleLogger
{
    public void LogBuff(int targetIndex, int casterIndex, int buffId, bool isXXX) { }
    public void LogTalent(Character c, int buffId) { }
    public void LogItem(Character _kCharacter, Item item) { }
}
